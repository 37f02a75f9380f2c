/*
 * Lays two sheets side by side on one slider behind a clipped window, skills on the left and bonds
 * on the right. Setting a hero rebuilds the rows of both and jumps back to the skills. A swipe
 * moves the slider through follow, and letGo picks the sheet on which it comes to rest. At rest
 * the arrow towards the other sheet shows; while the finger moves the slider, neither does.
 */
#include "HeroInfoPanel.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "HeroValues.h"
#include "NineSlice.h"
#include "Toolkit.h"

namespace {

constexpr float kSheetWidth = kDesignSize.width;
constexpr float kSettleSeconds = 0.2f;
constexpr size_t kBondRows = 4;
constexpr uint16_t kTextNoBonds = 41202;

/// Answers the page for what else stands in the row, which counts from the height of its name.
Page addAbility(const Page& sheet, float y, std::string_view title, const Ability& ability)
{
    const Page row = sheet.group({0, y});
    row.picture({346, 0}, "new_ui/change_describeBG.png").scale(1, 0.85f);
    row.picture({85, 0}, "new_ui/heroInfo_SkillBG.png");
    row.picture({85, 0}, title);
    row.text({155, 0}, 37, ability.name).leftEnd().fit(290).color(kGold);
    row.text({34, -33}, 35, ability.resume).leftEnd().fit(550);
    return row;
}

} // namespace

bool HeroInfoPanel::init()
{
    const Page slider = Page(this).add({}, shearView({0, 0}, {kSheetWidth, 400})).group();
    m_Slider = slider.node();
    for (const Sheet sheet : {kSkills, kBonds}) {
        // The skills start at 0 and the bonds one sheet width further right, so moving the slider
        // by one width to the left brings them into the window.
        const float left = kSheetWidth * static_cast<float>(sheet);
        m_Grounds[sheet] = slider.panel({left + 320, 253}, "new_ui/PlayerInfoLvBG.png", {620, 225});
        m_Rows[sheet] = slider.group({left, 0});
    }
    slider.picture({kSheetWidth + 68, 254}, "new_ui/TextIcon_23.png");
    m_Arrows[kSkills] = slider.picture({kSheetWidth - 20, 236}, "new_03/ArrowRight.png").run(pulse(0.5f, 0.9f, 0.75f));
    m_Arrows[kBonds] = slider.picture({kSheetWidth + 20, 236}, "new_03/ArrowLeft.png").run(pulse(0.5f, 0.9f, 0.75f));
    setTouchEnabled(true);
    return true;
}

void HeroInfoPanel::setHero(const HeroValues& hero)
{
    showSkills(hero);
    showBonds(hero);
    // A glide still under way would go on moving the slider and end on its own sheet, so it is
    // stopped before the jump.
    stopGliding();
    restOn(kSkills);
}

void HeroInfoPanel::showSkills(const HeroValues& hero)
{
    // Only the rows go. The grounds and arrows hang on the slider itself and outlive a change of
    // hero.
    m_Rows[kSkills]->removeAllChildren();
    const Page sheet(this, m_Rows[kSkills]);
    const HeroAbilities abilities = abilitiesOf(*hero.kind);

    const Page unique = addAbility(sheet, 337, "new_ui/skillname_1.png", abilities.unique);
    unique.text({522, 0}, 35, textOf(kTextRounds)).rightEnd().fit(72);
    unique.text({530, 0}, 55, std::to_string(abilities.rounds)).leftEnd();

    const Page friendly = addAbility(sheet, 269, "new_ui/skillname_2.png", abilities.friendSkill);
    friendly.picture({494, 0}, "new_ui/heroInfo_power.png");
    friendly.text({530, 0}, 55, std::to_string(hero.skillPower)).leftEnd().fit(70);

    addAbility(sheet, 201, "new_ui/skillname_3.png", abilities.talent);
}

void HeroInfoPanel::showBonds(const HeroValues& hero)
{
    m_Rows[kBonds]->removeAllChildren();
    const std::vector<Bond> bonds = bondsOf(*hero.kind);
    if (bonds.empty())
        addEmptyHint(Page(this, m_Rows[kBonds]), {355, 253}, kTextNoBonds);
    // Three rows of 68 and four rows of 51 both fill 204, so the block always fits the ground.
    // With three bonds the rows centre on 321, 253 and 185. Bonds beyond the fourth aren't listed.
    const float height = bonds.size() < kBondRows ? 68 : 51;
    for (size_t i = 0; i < std::min(bonds.size(), kBondRows); ++i) {
        const Page row = Page(this, m_Rows[kBonds]).group({0, 355 - height * (static_cast<float>(i) + 0.5f)});
        row.panel({355, 0}, "new_ui/change_describeBG.png", {520, height - 4});
        row.picture({178, 0}, "new_ui/btn_1.png").scale(1.29f, 1.05f);
        row.text({178, 0}, 35, bonds[i].name).fit(156).color(kGold);
        row.text({438, 0}, 34, bonds[i].resume, {336, height}, Align::MiddleLeft);
    }
}

void HeroInfoPanel::restOn(Sheet sheet)
{
    m_Slider->setPosition({sheet == kSkills ? 0 : -kSheetWidth, 0});
    m_Arrows[kSkills]->setVisible(sheet == kSkills);
    m_Arrows[kBonds]->setVisible(sheet == kBonds);
}

bool HeroInfoPanel::takesFingerAt(Vec2 point) const
{
    // The grounds travel with the slider, so the point is brought into its space before the boxes
    // are compared.
    return std::ranges::any_of(
        m_Grounds, [&](const Node* ground) { return ground->boundingBox().contains(m_Slider->toNodeSpace(point)); });
}

void HeroInfoPanel::follow(float way)
{
    // The slider can't be pulled past either sheet: from -100, a way of 150 stops at 0.
    m_Slider->setPosition({std::clamp(m_Slider->position().x + way, -kSheetWidth, 0.0f), 0});
    for (Node* arrow : m_Arrows)
        arrow->setVisible(false);
}

void HeroInfoPanel::letGo(int flick)
{
    const float from = m_Slider->position().x;
    // A flick to the left goes to the bonds and one to the right to the skills, wherever the
    // slider is. Without a flick the nearer sheet wins, and exactly half way counts as the bonds.
    const Sheet sheet = (flick != 0 ? flick < 0 : from <= -kSheetWidth / 2) ? kBonds : kSkills;
    const float to = sheet == kSkills ? 0 : -kSheetWidth;
    // Even with no way to go, restOn is needed to bring back the arrow that follow hid.
    if (from == to)
        return restOn(sheet);

    const auto move = [this](float x) { m_Slider->setPosition({x, 0}); };
    glide(from, to, kSettleSeconds, move, [this, sheet] { restOn(sheet); });
}
