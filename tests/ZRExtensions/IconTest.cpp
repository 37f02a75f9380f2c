/*
 * Checks that heroes, items and rewards get the right pictures, names and marks from the real
 * tables. An unknown id doesn't make a call fail but is logged, so the tests count captured
 * problems as well as reading the sprites back. The last test covers enciphered picture files.
 */
#include "EngineTest.h"
#include "Files.h"
#include "HeroPortrait.h"
#include "LogCapture.h"
#include "RealTables.h"
#include "Sol.h"
#include "TemporaryFolder.h"
#include "Toolkit.h"

#include <gmock/gmock.h>

using testing::IsEmpty;

namespace {

constexpr uint16_t kUnknown = 60606;
constexpr uint16_t kFragment = 10001;

class IconTest : public EngineTest {
protected:
    IconTest() { loadSheet("Pet/Pet_0.plist"); }

    RealTables tables;
    // Declared after tables, so it starts once they are loaded, yet before the constructor's body
    // loads the sheet.
    LogCapture log;
};

} // namespace

TEST_F(IconTest, ThePackageHasEveryPictureOfEveryHeroAndItem)
{
    using enum Icon;
    // The icons are thrown away: a missing picture betrays itself only in the log.
    for (const T_HeroInfo& hero : tables->getHeroInfos())
        for (const Icon icon : {HeroDisplay, HeroHead, HeroCircle, HeroBubble, HeroFrame, HeroBackdrop, FriendSkill,
                                AttackType, AttributeBall})
            createIcon(icon, hero.ID);
    for (const T_ItemInfo& item : tables->getItemInfos())
        for (const Icon icon : {Item, ItemFrame, ItemButton})
            createIcon(icon, item.ID);
    EXPECT_THAT(log.problems, IsEmpty());
}

TEST_F(IconTest, AnUnknownIdIsLoggedAndChangesNothing)
{
    Sprite* sprite = CreateHeroIcon(1);
    const std::string before = sprite->pictureName();
    // Id 0 is passed over in silence, while an unknown id is logged; both leave the picture alone.
    SetHeroIcon(sprite, 0);
    EXPECT_THAT(log.problems, IsEmpty());
    SetHeroIcon(sprite, kUnknown);
    SetItemIcon(sprite, kUnknown);
    EXPECT_EQ(sprite->pictureName(), before);
    EXPECT_EQ(log.problems.size(), 2u);

    EXPECT_NE(CreateHeroDisplay(kUnknown), nullptr);
    EXPECT_NE(CreateHeroFrameBtn(kUnknown), nullptr);
    HeroPortrait::create(kUnknown, {true, true, true});
    EXPECT_EQ(log.problems.size(), 5u);
}

TEST_F(IconTest, TheSourceDecidesWhatARewardsKindMeans)
{
    const std::string head = iconName(Icon::HeroHead, 1);
    // The fragment's NameID serves twice, as the hero id of its picture and as the text id of its
    // name.
    const std::string fragment = iconName(Icon::HeroHead, tables->getItemInfo(kFragment)->NameID);
    const std::string fragmentName = textOf(tables->getItemInfo(kFragment)->NameID);
    // The steps share one icon and label and run in order. The last two have no picture of their
    // own and expect the head left by the step before, with name, scale and mark reset. Kind 3 is
    // a fragment for the daily login but a hero for an achievement.
    const struct {
        E_Reward_Type source;
        uint8_t kind;
        uint16_t id;
        std::string picture, name;
        float scale;
        bool marked;
    } steps[] = {
        {kRewardBagItem, 4, kFragment, fragment, fragmentName, 0.9f, true},
        {kRewardDailyLogin, 3, 0, fragment, fragmentName, 1, false},
        {kRewardMainTask, 5, kFragment, fragment, fragmentName, 0.9f, true},
        {kRewardDailyTask, 1, 0, "new_ui/Icons_Exp.png", textOf(40465), 1, false},
        {kRewardDailyTask, 2, 0, "new_ui/Icon_Golds.png", textOf(40419), 1, false},
        {kRewardDailyLogin, 2, 0, "new_ui/Icon_Diamonds.png", textOf(40093), 1, false},
        {kRewardAchievement, 3, 1, head, textOf(tables->getHeroInfo(1)->NameID), 0.9f, false},
        {kRewardBossRankMail, 4, kFragment, fragment, fragmentName, 1, false},
        {kRewardVip, 3, 1, head, textOf(tables->getHeroInfo(1)->NameID), 0.9f, false},
        {kRewardVip, 4, kUnknown, head, "", 1, false},
        {kRewardVip, 8, 0, head, "", 1, false},
    };

    const auto icon = Page(scene()).picture({});
    const Node* mark = icon.picture({}).tag(kFragmentMarkTag);
    CZRLabelFont* label = CZRLabelFont::create(37);
    for (const auto& step : steps) {
        // The index works because step is a reference into steps; a copy would make the difference
        // meaningless.
        SCOPED_TRACE(&step - steps);
        SetRewardIconInfo(step.source, icon, label, step.kind, step.id);
        EXPECT_EQ(icon->pictureName(), step.picture);
        EXPECT_EQ(label->getText(), step.name);
        EXPECT_EQ(icon->scale(), step.scale);
        EXPECT_EQ(mark->isVisible(), step.marked);
    }
}

TEST_F(IconTest, AProtectedPictureIsDecipheredOnce)
{
    std::string bytes = Files::read("new_ui/btn_6.png").value();
    // The first 100 bytes stay plain; the span lets the rest be changed in place.
    Sol::Instance()->EncryptData(std::span(bytes).subspan(100));
    TemporaryFolder folder;
    folder.provide("protected.png", bytes);

    const Picture picture = DecryptImg("protected.png");
    EXPECT_EQ(picture.size, Size(140, 60));
    EXPECT_EQ(CZRButton::createWithEncryptSpriteFrameName("protected.png")->image()->picture(), picture);
    // Checked before the missing file is asked for, so the log speaks only for the protected
    // picture.
    EXPECT_THAT(log.problems, IsEmpty());
    EXPECT_FALSE(DecryptImg("missing.png"));
}
