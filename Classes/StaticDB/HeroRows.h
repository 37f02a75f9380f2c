#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

/// The stat that a step of the advance ladder or a fetter raises.
enum E_Bonus_Type : uint8_t { kBonusHp = 1, kBonusAttack, kBonusSpeed, kBonusFriendSkill };

/// A kind of hero (hero.tsv). Speeds are in hundredths; a `...Step` is the gain of one level.
struct T_HeroInfo {
    uint16_t ID = 0;
    uint16_t NameID = 0;
    uint8_t Star = 0;
    uint8_t Race = 0;
    uint8_t AtkType = 0;
    uint8_t Attribute = 0;
    uint8_t PassiveType = 0;
    uint32_t DevourExp = 0; ///< what it gives when it is fed to another hero
    uint16_t Hp = 0;
    uint16_t Attack = 0;
    uint16_t Speed = 0;
    uint16_t ActiveSklID = 0;  ///< the unique skill
    uint16_t PassiveSklID = 0; ///< the friend skill, set off by a team-mate's touch
    uint16_t PassiveSklAtk = 0;
    uint16_t PassiveSklAtkStep = 0;
    uint32_t SellPrice = 0;
    uint16_t HpStep = 0;
    uint16_t AttackStep = 0;
    uint16_t SpeedStep = 0;
    uint16_t EvolveID = 0; ///< 0 for a last form
    std::array<uint16_t, 4> EvolveItemID = {};
    std::array<uint8_t, 4> EvolveItemNum = {};
    uint32_t EvolveGold = 0;
    uint16_t LeaderShip = 0;
    uint16_t TempleStone = 0; ///< what it yields when it is refined
    uint32_t AdvanceHp = 0;   ///< the bonus at the top of the advance ladder
    uint32_t AdvanceAttack = 0;
    uint32_t AdvanceSpeed = 0;
    uint32_t FosterHpMax = 0; ///< the most that training adds
    uint32_t FosterAttackMax = 0;
    uint32_t FosterSpeedMax = 0;
    uint16_t FetterID = 0; ///< the key of its family, and the number of its pictures
    std::vector<uint16_t> TalentIDs;
};

/// A step of the advance ladder (hero_advance.tsv).
struct T_HeroAdvanceInfo {
    using ItemCounts = std::vector<std::pair<uint8_t, uint16_t>>;

    uint8_t AdvanceLv = 0; ///< the stage, from 1
    /// `E_Bonus_Type` and the share of the hero's full bonus that is reached here, in ten-thousandths.
    std::vector<std::pair<uint8_t, uint16_t>> AttAdd;
    std::vector<std::pair<uint8_t, int32_t>> Cost; ///< currency (1 soul stones, else gold) and amount
    std::vector<ItemCounts> Items;                 ///< a hero of attribute `a` needs group `a - 1`
    uint8_t NeedOffering = 0;                      ///< the step also takes a hero of the same kind
};

/// The experience that leads from one hero level to the next (monster_exp.tsv).
struct T_HeroExpInfo {
    uint8_t Lvl = 0;
    std::vector<int32_t> Exp; ///< by star - 1; 0 where the way ends
};

/// A bond: the bonus that a family gets while all members stand in the formation.
struct T_Fetters {
    std::string NameID; ///< the text id of its title, in figures
    std::vector<uint16_t> FetterIDs;
    uint8_t AttType = 0;  ///< `E_Bonus_Type`
    uint8_t AttValue = 0; ///< per cent
};

/// The bonds of a family (relation.tsv).
struct T_Fetters_Info {
    uint16_t ID = 0;
    std::vector<T_Fetters> Fetters;
};

/// What its bonds give a hero in one formation, in per cent.
struct T_Fetter_DB {
    uint8_t HpAdd = 0;
    uint8_t AttackAdd = 0;
    uint8_t SpeedAdd = 0;
    uint8_t FreSklAtkAdd = 0;
    std::vector<uint16_t> FetterIdxs; ///< the places in `T_Fetters_Info::Fetters` of the complete bonds
};
