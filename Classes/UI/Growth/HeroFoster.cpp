/*
 * Trains one hero by asking for a rolled change and then keeping it, giving it up or rolling
 * again. Changes that wait for a decision are held by hero id in m_Changes, and _refreshInfo draws
 * the whole screen from the hero's record, that map and the chosen payment. A waiting change swaps
 * the count buttons for the result buttons. Requests note their hero in m_Unanswered, which is
 * cleared when a change is added or deleted and tells resetConnect whose change to drop.
 */
#include "HeroFoster.h"

#include "CommonTexts.h"
#include "GameXML.h"
#include "GrowthParts.h"
#include "HeroRecords.h"
#include "Player.h"
#include "StarRow.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextCap = 40034;
constexpr uint16_t kTextTraining = 40255;
constexpr uint16_t kTextEachTime = 40320;
constexpr uint16_t kTextNeedsVip = 40453;
constexpr uint16_t kTextNoItems = 40478;
constexpr uint16_t kTextGiveUp = 40479;
constexpr uint16_t kTextTrain = 40485;
constexpr uint16_t kTextAgain = 40486;
constexpr uint16_t kTextFullyTrained = 40491;
constexpr uint16_t kTextTrained = 41200;
constexpr uint16_t kTextChange = 41201;

GrowthPrice priceOf(bool withDiamonds, int rolls)
{
    return trainingPrice(*CGameXML::Instance(), withDiamonds, rolls);
}

uint16_t trainingItem()
{
    return CGameXML::Instance()->getHeroFosterItemID();
}

} // namespace

bool CHeroFoster::init()
{
    const Page page = Page(this).area();
    page.panel({320, 445}, "new_03/HeroEvolutionBG.png", {640, 622 + GetAdaptiveAddHeight()});
    HubFrame(this).title(textOf(kTextTraining));
    createHeroInfo(page);
    createPayment(page);
    createButtons(page);
    Page(this).backButton(&CHeroFoster::OnBackBtnClicked);
    return true;
}

void CHeroFoster::createHeroInfo(const Page& page)
{
    page.button({150, 629}, "new_03/HeroSelBG.png", &CHeroFoster::OnBackBtnClicked).scale(0.86f, 0.8f);
    m_Figure = page.picture({150, 632}).scale(kSmallFigure);
    page.picture({455, 702}, "new_03/CommonBg_2.png");
    m_Name = page.text({455, 702}, 42).fit(280);
    m_Stars = page.add({455, 654}, StarRow::create(34, 0.85f));
    page.picture({412, 600}, "new_03/LvIcon.png");
    m_Level = page.text({446, 600}, 41).leftEnd();
    m_Power = page.add({455, 548}, StatLine::create(kStatPower, 240));

    page.panel({320, 438}, "new_03/FosterHeroBG.png", {584, 152});
    page.text({420, 496}, 35, textOf(kTextTrained)).rightEnd().fit(110);
    m_Outlook = page.text({592, 496}, 35).rightEnd().fit(150);
    for (Stat stat : kBodyStats) {
        // The stat's value sets the row's height and is also its index in m_Rows, so the values in
        // kBodyStats must stay below the array's size. Value 1 gives 462 - 37 = 425.
        const float y = 462 - 37 * stat;
        m_Rows[stat] = {page.add({175, y}, StatLine::create(stat, 270)),
                        page.text({420, y}, 37).rightEnd().color(kMint).fit(110),
                        page.text({592, y}, 37).rightEnd().fit(150)};
    }
}

void CHeroFoster::createPayment(const Page& page)
{
    // The flag doubles as the index into m_Marks: false is 0 and true is 1.
    for (const bool withDiamonds : {false, true}) {
        const GrowthPrice price = priceOf(withDiamonds, 1);
        const Page row = page.group({0, withDiamonds ? 256.0f : 324.0f});
        row.panel({320, 0}, "new_03/CommonBg_18.png", {584, 62});
        const auto radio = row.button({62, 0}, "new_03/RadioBG.png", [=, this] { OnCircleBgBtnClicked(withDiamonds); });
        m_Marks[withDiamonds] = radio.range(1.5f).picture({}, "new_03/Radio.png");
        row.picture({112, 0}, withDiamonds ? "new_03/DiamondFoster.png" : "PetItem_20001.png").scale(0.6f);
        row.text({140, 0}, 37, textOf(kTextEachTime)).leftEnd().fit(96);
        // One number stands for both currencies, which holds as long as each way of paying charges
        // only one of them and leaves the other at zero.
        row.amount({314, 0}, withDiamonds ? Reward::Diamonds : Reward::Gold)->setNumber(price.diamonds + price.gold);
        for (const GrowthPrice::Material& material : price.materials) {
            row.icon({407, 0}, Icon::Item, material.item).scale(0.55f);
            row.text({433, 0}, 39, std::to_string(material.count)).leftEnd().fit(32);
            row.text({544, 0}, 35, textOf(kTextOwned)).rightEnd().fit(72);
            // _refreshInfo writes to this label without a null test, so at least one of the two
            // prices has to list a material. If there are more, the last one drawn keeps the
            // label.
            m_OwnedItems = row.text({552, 0}, 37).leftEnd().color(kGold).fit(50);
        }
    }
}

void CHeroFoster::createButtons(const Page& page)
{
    const Page counts = page.group({0, 184});
    m_CountButtons = counts.node();
    float x = 130;
    // Buttons stand 190 apart, so the first three land at 130, 320 and 510, just where the result
    // buttons are. Only one of the two groups is visible at a time.
    for (const uint8_t rolls : kTrainingRolls) {
        counts.button({x, 0}, "new_ui/btn_6.png", [=, this] { OnSelNumBtnClicked(rolls); })
            .caption(formatText(kTextTrain, rolls), 39);
        x += 190;
    }

    const Page results = page.group({0, 184});
    m_ResultButtons = results.node();
    results.button({130, 0}, "new_ui/btn_5.png", &CHeroFoster::OnGiveUpBtnClicked).caption(textOf(40476), 39);
    // The caption starts empty because it names the number of rolls, which _refreshInfo fills in
    // from m_Rolls.
    m_Again = results.button({320, 0}, "new_ui/btn_5.png", &CHeroFoster::OnNextBtnClicked).caption({}, 39)->caption();
    results.button({510, 0}, "new_ui/btn_6.png", &CHeroFoster::OnSureBtnClicked).caption(textOf(40477), 39);
}

// What is shown

void CHeroFoster::initInfo(uint32_t hero)
{
    m_Target = hero;
    m_WithDiamonds = false;
    _refreshInfo();
}

void CHeroFoster::_refreshInfo()
{
    const auto hero = findOwnedHero(m_Target);
    if (!hero)
        return;
    const auto& [record, kind] = *hero;

    setIcon(m_Figure, Icon::HeroDisplay, kind.ID);
    m_Name->setString(textOf(kind.NameID));
    m_Stars->setHero(kind.ID);
    m_Level->setString(fmt::format("{}/{}", record.level, levelCapOf(*CStaticDB::Instance(), record)));
    m_Power->setValue(ownedStats(m_Target, record.level)[kStatPower]);

    const HeroStats untrained = bareStats(kind.ID, record.level, record.advance);
    // Both arrays are indexed by Stat, so their order of hp, attack, speed has to match the values
    // of that enum.
    const int trained[] = {record.fosterHp, record.fosterAttack, record.fosterSpeed};
    const uint32_t caps[] = {kind.FosterHpMax, kind.FosterAttackMax, kind.FosterSpeedMax};
    const T_FosterChange change = getFosterChange(m_Target);
    // Three zeros mean that nothing waits, so a stored change of all zeros counts as none too.
    const bool waits = change != T_FosterChange{};
    m_Outlook->setString(textOf(waits ? kTextChange : kTextCap));
    for (Stat stat : kBodyStats) {
        const Row& row = m_Rows[stat];
        row.line->setValue(untrained[stat]);
        row.trained->setString(changeText(stat, trained[stat]));
        // The last column has two uses: the waiting change, or the cap if none waits. A change of
        // -3 is coral, 0 or +5 is mint, and a cap is white.
        row.outlook->setString(waits ? changeText(stat, change[stat]) : statText(stat, int(caps[stat])));
        row.outlook->setColor(!waits ? kWhite : change[stat] < 0 ? kCoral : kMint);
    }

    m_Marks[false]->setVisible(!m_WithDiamonds);
    m_Marks[true]->setVisible(m_WithDiamonds);
    m_OwnedItems->setNumber(CPlayer::Instance()->getItemNums(trainingItem()));
    m_CountButtons->setVisible(!waits);
    m_ResultButtons->setVisible(waits);
    m_Again->setString(formatText(kTextAgain, m_Rolls));
}

// The changes that wait

CHeroFoster::T_FosterChange CHeroFoster::getFosterChange(uint32_t hero) const
{
    return m_Changes.contains(hero) ? m_Changes.at(hero) : T_FosterChange{};
}

// A new roll replaces the hero's earlier one instead of adding to it. The redraw is for m_Target,
// which may be another hero than the one named here.
void CHeroFoster::AddChangeInfo(uint32_t hero, int16_t hp, int16_t attack, int16_t speed)
{
    m_Changes[hero] = {hp, attack, speed};
    m_Unanswered = 0;
    _refreshInfo();
}

void CHeroFoster::DeleteChangeInfo(uint32_t hero)
{
    m_Changes.erase(hero);
    m_Unanswered = 0;
    _refreshInfo();
}

/// The server may have rolled anew or kept what is shown here, and its answer been lost.
void CHeroFoster::resetConnect()
{
    // If no request is open the id is 0, so no hero's change is erased and the call merely
    // redraws.
    DeleteChangeInfo(m_Unanswered);
}

// The buttons

void CHeroFoster::OnCircleBgBtnClicked(bool withDiamonds)
{
    // A tap on the mark already chosen is dropped before the click sound.
    if (withDiamonds == m_WithDiamonds)
        return;
    playClick();
    // A limit of zero bars payment with diamonds. The choice is stored only after this check, so a
    // refusal leaves the old mark in place.
    if (withDiamonds && CStaticDB::Instance()->getPlayerAttLimit(kAttLimitDiamondFoster) == 0)
        return openTip(kTextNeedsVip);
    m_WithDiamonds = withDiamonds;
    _refreshInfo();
}

void CHeroFoster::OnSelNumBtnClicked(uint8_t rolls)
{
    // Must be stored first: the shared handler reads m_Rolls for the price and the request, and
    // rolling again later reuses it.
    m_Rolls = rolls;
    OnNextBtnClicked();
}

void CHeroFoster::OnNextBtnClicked()
{
    playClick();
    const auto hero = findOwnedHero(m_Target);
    if (!hero)
        return;
    const GrowthPrice price = priceOf(m_WithDiamonds, m_Rolls);
    if (isFullyTrained(*CStaticDB::Instance(), hero->record))
        return openTip(kTextFullyTrained);
    if (!hasMaterials(price))
        return openTip(kTextNoItems);
    // The order matters, as each test runs only if those before it passed. A tap refused for lack
    // of funds never reaches the tap guard, and m_Unanswered is set only if the request was really
    // sent.
    if (checkFunds(Currency::Diamonds, price.diamonds) && checkFunds(Currency::Gold, price.gold) && m_Taps.passes() &&
        sendAndWait(MSG_REQUEST_FOSTER_HERO{.withCredit = m_WithDiamonds, .times = m_Rolls, .heroId = m_Target}))
        m_Unanswered = m_Target;
}

void CHeroFoster::OnSureBtnClicked()
{
    playClick();
    // Keeping a change is noted as unanswered as well, since a lost reply leaves it unknown
    // whether the server has already applied it.
    if (findOwnedHero(m_Target) && sendAndWait(MSG_REQUEST_FOSTER_SURE{.heroId = m_Target}))
        m_Unanswered = m_Target;
}

void CHeroFoster::OnGiveUpBtnClicked()
{
    playClick();
    // Nothing is given up yet. The tip only asks, and sentGiveUpMsg does the work.
    openTip(kTextGiveUp, kTipFosterGiveUp);
}

void CHeroFoster::sentGiveUpMsg()
{
    if (!findOwnedHero(m_Target))
        return;
    // Unlike the other two requests, this one doesn't wait: the change is dropped here at once,
    // which also brings back the count buttons.
    SendLink::get().SendMsg(MSG_REQUEST_FOSTER_GIVEUP{.heroId = m_Target});
    DeleteChangeInfo(m_Target);
}

void CHeroFoster::OnBackBtnClicked()
{
    playClick();
    turnToHeroList(kHeroListFosterTarget);
}
