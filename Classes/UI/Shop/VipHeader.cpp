/*
 * Builds the header for the player's VIP level and fills it on refresh. Both the level and the
 * progress are measured in charged credit, against thresholds from the VIP table. At the highest
 * level the way to the next is hidden and the bar is full.
 */
#include "VipHeader.h"

#include "Player.h"
#include "Toolkit.h"
#include "VipManager.h"

namespace {

constexpr uint16_t kTextMissing = 40448;

} // namespace

VipHeader* VipHeader::create()
{
    auto* header = make<VipHeader>();
    const Page page(header);
    page.picture({-235, 0}, "new_ui/icon_vip.png");
    header->m_Level = page.text({-190, 0}, 63).leftEnd().color(kGold);
    page.text({-85, 0}, 35, word("EXP"));
    page.picture({110, 0}, "new_ui/VipProgressIconBG.png");
    header->m_Bar = page.bar({110, 0}, "new_ui/VipProgressIcon.png", 0);

    // Grouped so that one switch hides the whole way to the next level. It stays hidden until
    // refresh has found such a level.
    const Page way = page.group().hidden();
    header->m_WayToNext = way.node();
    header->m_Credit = way.text({110, 0}, 54);
    way.picture({-70, -56}, "new_ui/title_bg.png");
    header->m_Missing = way.text({10, -56}, 37).rightEnd().fit(290);
    way.picture({48, -56}, "new_ui/icon_vip.png").scale(0.8f);
    header->m_NextLevel = way.text({84, -56}, 59).leftEnd().color(kGold);
    return header;
}

const T_VipInfo* VipHeader::refresh()
{
    const CVipManager& levels = *CVipManager::Instance();
    const T_VipInfo* own = levels.GetPlayerVipInfo(CPlayer::Instance());
    if (!own)
        return nullptr;

    m_Level->setNumber(own->level);
    if (own->level >= levels.GetVipMaxLvl()) {
        m_WayToNext->setVisible(false);
        m_Bar->setPercentage(100);
        return own;
    }
    const T_VipInfo* next = levels.GetVipInfo(own->level + 1);
    if (!next)
        return nullptr;

    // Both are counted from the own level's threshold. With thresholds of 100 and 300 and a credit
    // of 150, need is 200 and have is 50: the bar stands at 25 and 150 are missing.
    const int64_t need = int64_t{next->chargeCredit} - own->chargeCredit;
    const int64_t have = int64_t{CPlayer::Instance()->getChargeCredit()} - own->chargeCredit;
    m_WayToNext->setVisible(true);
    // Two levels with the same threshold would mean a division by zero, so the bar is then shown
    // full.
    m_Bar->setPercentage(need > 0 ? 100 * float(have) / float(need) : 100);
    m_Credit->setString(fmt::format("{}/{}", have, need));
    m_Missing->setString(formatText(kTextMissing, need - have));
    m_NextLevel->setNumber(next->level);
    return own;
}
