#pragma once

// The pictures of heroes and items, by their ids. An id that the tables lack is logged; it leaves a picture as it was,
// and gives a new sprite or button that shows an empty pane.

#include "ZRButton.h"

#include <string>

enum class Icon : uint8_t {
    // By the id of a hero
    HeroDisplay, ///< the whole figure
    HeroHead,
    HeroCircle,
    HeroBubble,
    HeroFrame, ///< by its stars
    HeroBackdrop,
    FriendSkill,
    AttackType,
    AttributeBall,
    // By the number of a picture
    DisplayByNumber,
    // By the id of an item
    Item, ///< a fragment shows its hero's head
    ItemFrame,
    ItemButton,
};

/// The glass that is laid over an icon in its frame.
constexpr std::string_view kIconGloss = "new_ui/HeroFrame_lucency.png";

/// Empty for an id that the tables lack, and for 0, which stands for nobody.
std::string iconName(Icon icon, uint16_t id);

engine::Sprite* createIcon(Icon icon, uint16_t id);
CZRButton* createIconButton(Icon icon, uint16_t id);
// These take null for a sprite or button.
void setIcon(engine::Sprite* sprite, Icon icon, uint16_t id);
void setIcon(CZRButton* button, Icon icon, uint16_t id);

// The same under a name for each picture: CreateHeroIcon(id), SetHeroIcon(sprite, id), SetHeroIconBtn(button, id).

template <Icon Kind>
engine::Sprite* createSpriteOf(uint16_t id)
{
    return createIcon(Kind, id);
}

template <Icon Kind>
CZRButton* createButtonOf(uint16_t id)
{
    return createIconButton(Kind, id);
}

template <Icon Kind, class Target>
void setIconOf(Target* target, uint16_t id)
{
    setIcon(target, Kind, id);
}

inline constexpr auto CreateHeroIcon = createSpriteOf<Icon::HeroHead>;
inline constexpr auto SetHeroIcon = setIconOf<Icon::HeroHead, engine::Sprite>;
inline constexpr auto CreateHeroIconBtn = createButtonOf<Icon::HeroHead>;
inline constexpr auto SetHeroIconBtn = setIconOf<Icon::HeroHead, CZRButton>;
inline constexpr auto CreateHeroCircleIcon = createSpriteOf<Icon::HeroCircle>;
inline constexpr auto SetHeroCircleIcon = setIconOf<Icon::HeroCircle, engine::Sprite>;
inline constexpr auto CreateHeroCircleIconBtn = createButtonOf<Icon::HeroCircle>;
inline constexpr auto SetHeroCircleIconBtn = setIconOf<Icon::HeroCircle, CZRButton>;
inline constexpr auto CreateBubbleIcon = createSpriteOf<Icon::HeroBubble>;
inline constexpr auto SetBubbleIcon = setIconOf<Icon::HeroBubble, engine::Sprite>;
inline constexpr auto CreateBubbleBtn = createButtonOf<Icon::HeroBubble>;
inline constexpr auto SetBubbleBtn = setIconOf<Icon::HeroBubble, CZRButton>;
inline constexpr auto CreateHeroFrame = createSpriteOf<Icon::HeroFrame>;
inline constexpr auto SetHeroFrame = setIconOf<Icon::HeroFrame, engine::Sprite>;
inline constexpr auto CreateHeroFrameBtn = createButtonOf<Icon::HeroFrame>;
inline constexpr auto SetHeroFrameBtn = setIconOf<Icon::HeroFrame, CZRButton>;
inline constexpr auto CreateItemFrame = createSpriteOf<Icon::ItemFrame>;
inline constexpr auto SetItemFrame = setIconOf<Icon::ItemFrame, engine::Sprite>;
inline constexpr auto CreateItemFrameBtn = createButtonOf<Icon::ItemFrame>;
inline constexpr auto SetItemFrameBtn = setIconOf<Icon::ItemFrame, CZRButton>;
inline constexpr auto CreateFreSkillIcon = createSpriteOf<Icon::FriendSkill>;
inline constexpr auto SetFreSkillIcon = setIconOf<Icon::FriendSkill, engine::Sprite>;
inline constexpr auto CreateAtkTypeIcon = createSpriteOf<Icon::AttackType>;
inline constexpr auto SetAtkTypeIcon = setIconOf<Icon::AttackType, engine::Sprite>;
inline constexpr auto CreateAttributeIcon = createSpriteOf<Icon::AttributeBall>;
inline constexpr auto SetAttributeIcon = setIconOf<Icon::AttributeBall, engine::Sprite>;
inline constexpr auto CreateHeroMap = createSpriteOf<Icon::HeroBackdrop>;
inline constexpr auto SetHeroMap = setIconOf<Icon::HeroBackdrop, engine::Sprite>;
inline constexpr auto CreateItemIcon = createSpriteOf<Icon::Item>;
inline constexpr auto SetItemIcon = setIconOf<Icon::Item, engine::Sprite>;
inline constexpr auto SetHeroDisplayByImageIdx = setIconOf<Icon::DisplayByNumber, engine::Sprite>;

// With `byNumber` the id is that of a picture, not of a hero.
engine::Sprite* CreateHeroDisplay(uint16_t id, bool byNumber = false);
CZRButton* CreateHeroDisplayBtn(uint16_t id, bool byNumber = false);
void SetHeroDisplay(engine::Sprite* sprite, uint16_t id, bool byNumber = false);
void SetHeroDisplayBtn(CZRButton* button, uint16_t id, bool byNumber = false);

/// A button that shows an item in all three states; null for an item that has no such picture.
CZRButton* CreateIconBtn(uint16_t item);
void SetItemBtnIcon(CZRButton* button, uint16_t item);
