/*
 * Builds one stage row of an event, with its name, stamina, needed power, plays left and buttons.
 * What is fixed is written once in build(); refresh() changes only the color of the power and the
 * two counts. The row keeps just the id of its stage and looks the rest up when needed, so
 * refresh() relies on the stage being in the table.
 */
#include "EventStageRow.h"

#include "CommonTexts.h"
#include "CountBadge.h"
#include "DungeonCheckInfo.h"
#include "Shell.h"
#include "StageEntry.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextPlaysLeft = 40194;
constexpr uint16_t kTextNoMoreToBuy = 40238;

} // namespace

// Makes the node first and fills it afterwards, since build() adds children and button handlers to
// the finished row.
EventStageRow* EventStageRow::create(const T_DungeonInfo& stage, int difficulty)
{
    auto* row = make<EventStageRow>();
    row->build(stage, difficulty);
    return row;
}

void EventStageRow::build(const T_DungeonInfo& stage, int difficulty)
{
    m_Stage = stage.ID;
    const Page row = Page(this).rowButton({}, "new_ui/btn_10.png", &EventStageRow::OnActiveDungeonBtnClicked);
    row.picture({-236, 24}, "new_03/DifficulBg.png");
    row.picture({-236, 24}, fmt::format("new_03/DifficulIcon_{}_1.png", difficulty));
    row.picture({-55, 24}, "new_03/CommonBg_2.png");
    row.text({-172, 25}, 41, textOf(stage.NameID)).leftEnd().fit(310);
    row.button({212, 20}, "new_ui/btn_16.png", &EventStageRow::OnBuyTimesBtnClicked).caption(textOf(40714), 35, {0, 1});
    m_Badge = row.add({286, 46}, CountBadge::create());

    row.button({-266, -26}, "new_ui/CopyInfo_Btn.png", &EventStageRow::OnDropBtnClicked).scale(0.9f).range(1.3f);
    row.text({-234, -27}, 35, textOf(kTextStamina)).leftEnd().fit(90);
    row.text({-140, -27}, 37, std::to_string(stage.Manual)).leftEnd();
    row.picture({20, -27}, "new_03/FighterBg.png");
    row.picture({-68, -26}, "new_03/FightBgIcon.png");
    row.text({-46, -27}, 35, textOf(kTextPower)).leftEnd().color(kGold).fit(70);
    m_Power = row.text({30, -27}, 37, std::to_string(stage.NeedFighter)).leftEnd().fit(90);
    row.text({252, -28}, 35, textOf(kTextPlaysLeft)).rightEnd().fit(110);
    m_PlaysLeft = row.text({270, -28}, 39).fit(30);
}

void EventStageRow::refresh(uint32_t teamPower)
{
    const T_DungeonInfo& stage = *CStaticDB::Instance()->getDungeonInfo(m_Stage);
    // A team that just reaches the needed power is up to it: with 5000 needed, 4999 shows coral
    // and 5000 gold.
    m_Power->setColor(teamPower < stage.NeedFighter ? kCoral : kGold);
    m_PlaysLeft->setNumber(eventPlaysLeft(stage));
    // The badge repeats the number of plays left, so both have to be set from the same count.
    m_Badge->setCount(eventPlaysLeft(stage));
}

void EventStageRow::OnActiveDungeonBtnClicked()
{
    playClick();
    // The row does no checks of its own on plays or power; it hands the stage on, marked as one of
    // an event.
    challengeStage(m_Stage, kCopyTypeActive);
}

void EventStageRow::OnBuyTimesBtnClicked()
{
    // The text passed along is this row's wording for when no more plays can be bought.
    offerEventPlay(*CStaticDB::Instance()->getDungeonInfo(m_Stage), kTextNoMoreToBuy);
}

void EventStageRow::OnDropBtnClicked()
{
    // The pop-up is given its stage before it opens, so that it doesn't come up with that of
    // another row.
    popups()->getDropCheckInfo()->RefreshDungeon(m_Stage);
    popups()->openPopup(kPopupDungeonCheckInfo);
}
