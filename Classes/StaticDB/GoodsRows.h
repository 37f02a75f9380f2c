#pragma once

#include <cstdint>
#include <vector>

/// The values of `T_ItemInfo::Type`.
enum E_Item_Type : uint8_t {
    kItemProp = 1,
    kItemFragment = 2,
    kItemMaterial = 3,
    kItemTraining = 4,
    kItemOther = 5,
};

/// A kind of item (item.tsv).
struct T_ItemInfo {
    uint16_t ID = 0;
    uint16_t NameID = 0; ///< for a fragment also the id of its hero
    uint8_t Type = 0;    ///< 1 on the board of props, 2 a hero's fragment; others only choose pictures
    uint16_t FusionID = 0;
    uint8_t FrameID = 0;
    uint16_t ResumeID = 0;
    bool Flag = false; ///< it can be used from the bag
};

/// A level of the player (player_lvl.tsv).
struct T_PlayerInfo {
    uint8_t Lvl = 0;
    uint32_t Exp = 0;       ///< what fills this level
    uint16_t ManualMax = 0; ///< the stamina limit, before the VIP bonus
    uint8_t HeroGrids = 0;
};

/// A recipe (fusion.tsv).
struct T_FusionInfo {
    struct Material {
        uint16_t ItemID = 0;
        uint8_t Num = 0;
    };

    uint16_t ID = 0;
    uint8_t Type = 0;     ///< 1 makes an item, 2 a hero from fragments
    uint8_t CostType = 0; ///< 1 gold
    uint32_t Cost = 0;
    std::vector<Material> Materials;
};

/// An offer of the item shop (shop.tsv).
struct T_ShopInfo {
    uint16_t ID = 0;
    uint8_t PriceType = 0; ///< 1 diamonds
    uint16_t Price = 0;
    uint16_t GoodsID = 0;
    uint8_t GoodsType = 0; ///< 1 diamonds, 2 stamina, 3 gold, 4 friendship points, 5 item, 6 soul stones
    uint16_t GoodsNum = 0;
    uint8_t BuyLimit = 0;
};
