/*
 * Turns an icon kind and an id into the name of a picture, and makes or changes sprites and
 * buttons with it. All of them get the name from iconName, which goes to the hero table, to the
 * item table or straight to a numbered picture. An empty name means that there is no picture: new
 * sprites and buttons then show the pane, except in CreateIconBtn, which gives null.
 */
#include "Icons.h"

#include "Log.h"
#include "PlatformManager.h"
#include "SpriteFrames.h"
#include "StaticDB.h"

using namespace engine;

namespace {

constexpr std::string_view kTrainingItem = "new_03/Foster.png";

std::string displayName(uint16_t number)
{
    const std::string file = fmt::format("Pet/PetDisplayIcon_{}.png", number);
    return PlatformManager::Instance()->IsIconDecrypt() ? decryptedName(file) : file;
}

std::string headName(uint16_t number)
{
    return fmt::format("Pet/HeroIcon_{}.png", number);
}

std::string frameName(uint8_t quality)
{
    return fmt::format("new_ui/HeroIconFrame_{}.png", quality);
}

std::string itemName(uint16_t id)
{
    return fmt::format("PetItem_{}.png", id);
}

// Takes the id of a skill, not of a hero. An unknown skill gives an empty name even though its
// hero is known.
std::string friendSkillName(uint16_t skillId)
{
    constexpr uint8_t kLooksLikeFirst = 10;
    constexpr uint8_t kHasSubtypes = 11;

    const T_SkillInfo* skill = CStaticDB::Instance()->getSkillInfo(skillId);
    if (!skill) {
        logProblem("No picture for the unknown skill {}", skillId);
        return {};
    }
    // Type 11 with UniqueType 3 gives "FriendSkillIcon_11_3.png"; type 10 shares the picture of
    // type 1, and other types use their own number.
    if (skill->Type == kHasSubtypes)
        return fmt::format("FriendSkillIcon_{}_{}.png", skill->Type, skill->UniqueType);
    return fmt::format("FriendSkillIcon_{}.png", skill->Type == kLooksLikeFirst ? 1 : skill->Type);
}

std::string heroIconName(Icon icon, uint16_t id)
{
    const T_HeroInfo* hero = CStaticDB::Instance()->getHeroInfo(id);
    if (!hero) {
        logProblem("No picture for the unknown hero {}", id);
        return {};
    }

    // The files are numbered by fields of the hero's row, not by the id itself, so heroes with
    // equal fields share a picture.
    switch (icon) {
    case Icon::HeroDisplay: return displayName(hero->FetterID);
    case Icon::HeroCircle: return fmt::format("Pet/PetIcon_{}.png", hero->FetterID);
    case Icon::HeroBubble: return fmt::format("PetBubble_{}.png", hero->Attribute);
    case Icon::HeroFrame: return frameName(hero->Star);
    case Icon::HeroBackdrop: return fmt::format("Pet/HeroMap_{}.jpg", hero->Attribute);
    case Icon::FriendSkill: return friendSkillName(hero->PassiveSklID);
    case Icon::AttackType: return fmt::format("new_03/Spr_{}.png", hero->AtkType);
    case Icon::AttributeBall: return fmt::format("new_ui/AttributeIconBall_{}.png", hero->Attribute);
    // HeroHead has no case of its own and ends here.
    default: return headName(hero->FetterID);
    }
}

std::string itemButtonName(const T_ItemInfo& item)
{
    constexpr uint16_t kFirstMaterialWithPicture = 30000;

    switch (item.Type) {
    case kItemProp:
    case kItemOther: return itemName(item.ID);
    case kItemFragment: return headName(item.ID);
    // Material 30000 has a picture of its own, while 29999 still shows the training one.
    case kItemMaterial: return item.ID >= kFirstMaterialWithPicture ? itemName(item.ID) : std::string(kTrainingItem);
    case kItemTraining: return std::string(kTrainingItem);
    // Other types have no button picture. Unlike an unknown id, this isn't logged.
    default: return {};
    }
}

std::string itemIconName(Icon icon, uint16_t id)
{
    const T_ItemInfo* item = CStaticDB::Instance()->getItemInfo(id);
    if (!item) {
        logProblem("No picture for the unknown item {}", id);
        return {};
    }

    if (icon == Icon::ItemFrame)
        return frameName(item->FrameID);
    if (icon == Icon::ItemButton)
        return itemButtonName(*item);
    // A fragment's NameID is the id of a hero, so its head comes from the hero table, and a
    // missing hero is logged there.
    return item->Type == kItemFragment ? heroIconName(Icon::HeroHead, item->NameID) : itemName(id);
}

std::string nameOrPane(Icon icon, uint16_t id)
{
    const std::string name = iconName(icon, id);
    return name.empty() ? std::string(kIconGloss) : name;
}

Icon displayIcon(bool byNumber)
{
    return byNumber ? Icon::DisplayByNumber : Icon::HeroDisplay;
}

} // namespace

std::string iconName(Icon icon, uint16_t id)
{
    // Returns before any table is asked, so that an empty place isn't logged as a problem.
    if (id == 0)
        return {};

    switch (icon) {
    // The number goes into the file name as it is; no table checks it.
    case Icon::DisplayByNumber: return displayName(id);
    case Icon::Item:
    case Icon::ItemFrame:
    case Icon::ItemButton: return itemIconName(icon, id);
    default: return heroIconName(icon, id);
    }
}

Sprite* createIcon(Icon icon, uint16_t id)
{
    return Sprite::create(nameOrPane(icon, id));
}

CZRButton* createIconButton(Icon icon, uint16_t id)
{
    return CZRButton::create(nameOrPane(icon, id));
}

void setIcon(Sprite* sprite, Icon icon, uint16_t id)
{
    SetSpriteDisplayFrame(sprite, iconName(icon, id));
}

void setIcon(CZRButton* button, Icon icon, uint16_t id)
{
    // The setter is a member of the button, so null has to be caught here. The sprite version
    // hands its pointer on to SetSpriteDisplayFrame.
    if (button)
        button->setNormalStateTexName(iconName(icon, id));
}

Sprite* CreateHeroDisplay(uint16_t id, bool byNumber)
{
    return createIcon(displayIcon(byNumber), id);
}

CZRButton* CreateHeroDisplayBtn(uint16_t id, bool byNumber)
{
    return createIconButton(displayIcon(byNumber), id);
}

void SetHeroDisplay(Sprite* sprite, uint16_t id, bool byNumber)
{
    setIcon(sprite, displayIcon(byNumber), id);
}

void SetHeroDisplayBtn(CZRButton* button, uint16_t id, bool byNumber)
{
    setIcon(button, displayIcon(byNumber), id);
}

CZRButton* CreateIconBtn(uint16_t item)
{
    // Asks iconName directly instead of nameOrPane, so that the caller can tell a missing picture
    // by the null.
    const std::string name = iconName(Icon::ItemButton, item);
    return name.empty() ? nullptr : CZRButton::create(name, name, name);
}

void SetItemBtnIcon(CZRButton* button, uint16_t item)
{
    if (!button)
        return;
    const std::string name = iconName(Icon::ItemButton, item);
    // All three states change together; otherwise the button would show the former item while it
    // is pressed or disabled.
    button->setNormalStateTexName(name);
    button->setSelectedStateTexName(name);
    button->setDisabledStateTexName(name);
}
