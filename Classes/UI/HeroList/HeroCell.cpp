/*
 * A cell that switches between three looks without being rebuilt. build creates the parts of all
 * of them once, and the show methods change pictures, texts and visibility. Everything that
 * belongs to a hero hangs under m_Info and is hidden in one go, while the frame stays in every
 * look.
 */
#include "HeroCell.h"

#include "OwnedHeroes.h"
#include "Toolkit.h"

#include <fmt/core.h>

namespace {

constexpr std::string_view kPlainFrame = "new_ui/HeroIconFrame_1.png";
constexpr float kIconScale = 0.875f;

} // namespace

HeroCell* HeroCell::create(const Handlers& handlers)
{
    auto* cell = make<HeroCell>();
    cell->build(handlers);
    return cell;
}

void HeroCell::build(const Handlers& handlers)
{
    const Page cell(this);
    m_Frame = cell.picture({}, kPlainFrame).scale(kIconScale);
    m_Purchase = cell.rowButton({}, "new_ui/AddHero_BG.png", handlers.buySlots).scale(kIconScale);

    const auto info = cell.group();
    m_Info = info;
    // Reads m_Hero at the moment of the touch, so a reused cell reports the hero it shows now. The
    // handler is copied, as the caller's Handlers need not outlive build.
    m_Portrait = info.rowButton({}, kIconGloss, [this, tap = handlers.tap] { tap(m_Hero); })
                     .on(kLayerEventLongPress, [this, press = handlers.longPress] { press(m_Hero); })
                     .noEffect()
                     .scale(kIconScale);
    m_Attribute = info.picture({-40, 37}).scale(0.75f);
    m_FriendSkill = info.picture({37, -31}).scale(0.44f);
    m_Mark = info.picture({});
    m_Tick = info.picture({}, "new_ui/Tick_Icon.png").scale(1.2f);
    m_Level = info.text({-48, -35}, 34).leftEnd();
    m_Value = info.text({50, 38}, 34).rightEnd().color(kGold).fit(74);
    m_Name = info.text({0, -59}, 35).fit(110);
}

void HeroCell::showHero(uint32_t hero, E_HeroSortKey key, std::string_view mark, bool ticked)
{
    // Used unchecked, as is the hero's kind below: the hero must be owned and known to the tables.
    // CHeroList::fillRow asks kindOfHero first.
    const MSG_HERO_DB& record = *CPlayer::Instance()->getHeroInfo(hero);
    m_Hero = hero;
    setIcon(m_Frame, Icon::HeroFrame, record.baseId);
    setIcon(m_Portrait, Icon::HeroCircle, record.baseId);
    setIcon(m_Attribute, Icon::AttributeBall, record.baseId);
    setIcon(m_FriendSkill, Icon::FriendSkill, record.baseId);
    m_Level->setString(fmt::format("Lv{}", record.level));
    m_Value->setString(sortValueText(hero, key));
    SetHeroNameWithAdvance(m_Name, textOf(kindOfHero(hero)->NameID), record.advance);

    if (!mark.empty())
        m_Mark->setPicture(mark);
    // With no mark the last picture stays loaded and is merely hidden.
    m_Mark->setVisible(!mark.empty());
    m_Tick->setVisible(ticked);
    m_Portrait->setColor(ticked || !mark.empty() ? kGrey : kWhite);
    m_Info->setVisible(true);
    m_Purchase->setVisible(false);
}

void HeroCell::showEmptySlot()
{
    // The frame may still be that of the hero shown before.
    m_Frame->setPicture(kPlainFrame);
    m_Info->setVisible(false);
    m_Purchase->setVisible(false);
}

void HeroCell::showPurchase()
{
    // Must come first, because it hides the purchase button too.
    showEmptySlot();
    m_Purchase->setVisible(true);
}
