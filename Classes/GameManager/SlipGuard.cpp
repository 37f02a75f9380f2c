#include "SlipGuard.h"

#include "DoubleTapGuard.h"
#include "Node.h"
#include "PopupScreen.h"

using namespace engine;

namespace {

constexpr float kPointsApart = 40;

/// A button may stay where it is and do something else, which its words tell.
std::string wordsOn(const Node& node)
{
    std::string words(node.shownText());
    for (const Node* child : node.children())
        if (child->isVisible())
            words += wordsOn(*child);
    return words;
}

} // namespace

bool SlipGuard::isSecond(const Touch& touch) const
{
    return m_Began - m_LastEnd < kDoubleTapGap && touch.startLocation.distanceTo(m_LastPlace) < kPointsApart;
}

/// Some pop-ups act as soon as they are touched, so a new one isn't even told.
bool SlipGuard::mayBegin(const Touch& touch)
{
    m_Began = director().playedTime();
    m_ChangesBefore = PopupScreen::changes();
    return !isSecond(touch) || m_ChangesBefore == m_Changes;
}

/// A finger that rests is no half of a double tap.
bool SlipGuard::hasStayed()
{
    return director().playedTime() - m_Began >= kDoubleTapGap;
}

bool SlipGuard::mayEnd(const Touch& tap, const Node& taker)
{
    const std::string words = wordsOn(taker);
    if (!isSecond(tap))
        m_TargetSince = m_Began - kDoubleTapGap;
    else if (&taker != m_Target || words != m_Words)
        m_TargetSince = m_LastEnd;

    m_LastEnd = director().playedTime();
    m_LastPlace = tap.location;
    m_Changes = m_ChangesBefore;
    m_Target = &taker;
    m_Words = words;
    return hasStayed() || m_Began - m_TargetSince >= kDoubleTapGap;
}
