/*
 * Builds the bar once from four boxes, a title and an experience bar, and then only rewrites its
 * labels. The refresh methods read the player afresh, while the two counters take their amounts
 * from the caller, so that a change can be shown rolling. Gold and diamonds share their code
 * through purse, which picks the icon and label to work on.
 */
#include "TopBar.h"

#include "AudioManager.h"
#include "Player.h"
#include "Shell.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextHome = 40037;

constexpr int kButtonPriority = -16;

} // namespace

void showPlayerExp(CZRLabelFont* label, ProgressBar* bar)
{
    const CPlayer* player = CPlayer::Instance();
    const uint32_t total = CStaticDB::Instance()->getPlayerLvlTotalExp(player->getLvl());
    label->setString(fmt::format("{}/{}", player->getExp(), total));
    // With 12 of 50 the bar stands at 24 percent. A level without a total shows a full bar, which
    // also avoids dividing by zero.
    bar->setPercentage(total == 0 ? 100 : 100.f * static_cast<float>(player->getExp()) / static_cast<float>(total));
}

TopBar* TopBar::create(const WidgetHandler& onBoxClick)
{
    auto* bar = makeWithInit<TopBar>();
    // The handler comes in here because init takes no arguments. Callers get a bar whose labels
    // exist, as the refresh methods need.
    bar->build(onBoxClick);
    return bar;
}

void TopBar::build(const WidgetHandler& onBoxClick)
{
    const auto page = Page(this).area(kKeepTop);
    m_Area = page;
    page.picture({320, 930}, "new_ui/MainTop_BG1.png");
    m_Title = page.picture({320, 865}, "new_ui/MainTop_BG2.png").text({320, 35}, 43, textOf(kTextHome)).fit(190);
    page.picture({320, 891}, "new_ui/hp_background.png");
    m_ExpBar = page.bar({320, 891}, "new_ui/hp_cyan.png");
    m_Exp = page.text({320, 891}, 34);

    // The boxes share one handler, so the tag is what tells it which was pressed.
    const auto addPlus = [&](const Page& box, float x, Box tag) {
        box.button({x, 20}, "new_ui/icon_plusbtn.png", onBoxClick).tag(tag).priority(kButtonPriority).range(2);
    };

    const auto name = page.picture({100, 928}, "new_ui/MainName_BG.png");
    name.button(name.middle(), "new_ui/MainName_BG.png", onBoxClick).tag(kNameBox).priority(kButtonPriority);
    m_Name = name.text({126, 19}, 2).fit(110).z(2);
    m_Level = name.picture({32, 20}, "new_ui/lv_BG.png").text({34, 32}, 140).fit(46);

    const auto stamina = page.picture({263, 928}, "new_ui/MainVitality_BG.png");
    addPlus(stamina, 88, kStaminaBox);
    stamina.picture({13, 19}, "new_ui/Icons_Stamina.png").scale(0.85f);
    m_Stamina = stamina.text({48, 19}, 53).color(kGold).fit(46);

    const auto gold = page.picture({406, 928}, "new_ui/btn_2.png");
    addPlus(gold, 118, kGoldBox);
    m_Gold.icon = gold.picture({15, 19}, "new_ui/Icon_Golds.png").scale(0.7f);
    m_Gold.amount = gold.text({68, 19}, 53).color(kGold).fit(62);

    const auto diamonds = page.picture({549, 928}, "new_ui/btn_2.png");
    addPlus(diamonds, 118, kDiamondBox);
    m_Diamonds.icon = diamonds.picture({15, 20}, "new_ui/Icon_Diamonds.png").scale(0.75f);
    m_Diamonds.amount = diamonds.text({66, 20}, 53).color(kGold).fit(70);
}

void TopBar::setTitle(std::string_view title)
{
    m_Title->setString(title);
}

void TopBar::refreshName()
{
    m_Name->setString(CPlayer::Instance()->getName());
}

void TopBar::refreshLevel()
{
    m_Level->setNumber(CPlayer::Instance()->getLvl());
    showPlayerExp(m_Exp, m_ExpBar);
}

void TopBar::refreshStamina()
{
    m_Stamina->setNumber(CPlayer::Instance()->getManual());
}

void TopBar::setAmount(Counter counter, int32_t amount)
{
    // A roll still under way would go on writing to the label over the amount set here.
    stateCenter()->unregisterNumJumpEft(purse(counter).amount);
    purse(counter).amount->setNumber(amount);
}

void TopBar::roll(Counter counter, int32_t before, int32_t now)
{
    setAmount(counter, before); // an earlier roll could outlast this one and leave its own amount standing
    stateCenter()->registerNumJumpEft(kNumJumpPlain, before, now, purse(counter).amount, 0.1f, 2);
    // A loss, or no change, still counts on the label but gets no sound or particles.
    if (now <= before)
        return;

    // Only the sound depends on the bar being visible in the main menu scene; the particles are
    // started either way.
    if (isVisible() && gameManager()->getSceneState() == kSceneStateMainMenu)
        AudioManager::Instance()->PlayAudioEffect(kSoundStar);
    if (counter == MainMenuEvents::kDiamondCounter)
        CStateCenter::playParticle("BattleSkill/DropGoldPu_1.plist", m_Area, {500, 930});
    else
        for (const char* coins : {"Particle/jinbi_3.plist", "Particle/jinbi_4.plist", "Particle/jinbi_5.plist"})
            CStateCenter::playParticle(coins, m_Area, {355, 930});
}

void TopBar::bounce(Counter counter)
{
    CZRLabelFont* label = purse(counter).amount;
    // A bounce that comes during another replaces it. The scales are absolute, so the label still
    // ends at 1 however large it was when interrupted.
    label->stopAllActions();
    label->run(sequence(scaleTo(0.1f, 1.1f), scaleTo(0.1f, 1)));
}

Vec2 TopBar::iconInWorld(Counter counter) const
{
    const Node* icon = purse(counter).icon;
    // The middle is in the icon's own coordinates, as toWorldSpace is called on the icon itself.
    return icon->toWorldSpace(icon->contentSize().middle());
}
