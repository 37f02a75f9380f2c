/*
 * Keeps a fixed pool of labels, each with a plate as its child, and passes them between a free
 * list and a shown list. Showing a message takes a free label, or the oldest shown one when none
 * is free, starts the same fade on label and plate, and stacks the shown labels anew. The end of
 * the label's fade gives it back to the pool.
 */
#include "ZRTip.h"

#include "Actions.h"
#include "NineSlice.h"
#include "Page.h"

using namespace engine;

namespace {

constexpr Vec2 kRestingPlace{320, 600};
constexpr float kLineHeight = 40;
constexpr float kMostWidth = 570;
constexpr float kPlateHeight = 44;
constexpr float kPlateMargin = 26;
constexpr int kPlateTag = 1;

Action fadeInSteps()
{
    return sequence(delay(CZRTip::kSecondsToRead), fadeTo(0, 192), delay(0.5f), fadeTo(0, 128), delay(0.4f),
                    fadeTo(0, 64), delay(0.3f));
}

} // namespace

bool CZRTip::init()
{
    const Page page = Page(this).area();
    for (int i = 0; i < kMostTips; ++i) {
        const auto label = page.text(kRestingPlace, 43).fit(kMostWidth).hidden();
        label.panel({0, -2}, "new_ui/ScreenTip_BG.png", {}).z(-1).tag(kPlateTag);
        m_Free.push_back(label);
    }
    return true;
}

void CZRTip::setText(std::string_view text, Color color)
{
    if (m_Free.empty())
        retire(m_Shown.front());
    CZRLabelFont* label = m_Free.back();
    m_Free.pop_back();
    m_Shown.push_back(label);

    label->setString(text);
    label->setColor(color);
    label->setOpacity(255);
    label->setVisible(true);
    label->run(sequence(fadeInSteps(), call(this, &CZRTip::retire, label)));

    // A label's opacity doesn't reach its children.
    Node* plate = label->childByTag(kPlateTag);
    plate->setContentSize({label->textSize().width + 2 * kPlateMargin, kPlateHeight});
    plate->setOpacity(255);
    plate->stopAllActions();
    plate->run(fadeInSteps());

    // With three shown, the oldest at index 0 is moved by 2 * 40 = 80 and the newest by 0.
    for (size_t i = 0; i < m_Shown.size(); ++i)
        m_Shown[i]->setPosition(kRestingPlace + Vec2(0, m_Shown.size() - 1 - i) * kLineHeight);
}

void CZRTip::retire(CZRLabelFont* label)
{
    // A label retired early still has its closing call pending, which would later put it into
    // m_Free a second time.
    label->stopAllActions();
    label->setVisible(false);
    std::erase(m_Shown, label);
    m_Free.push_back(label);
}
