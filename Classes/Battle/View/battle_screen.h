#pragma once

// What all the pictures of a fight share. The field's points are those of the battle layer.

#include "BattleGeometry.h"
#include "Geometry.h"

class CBattleUI;
class Hero;
class PveBattle;

/// The fight that is on the screen.
PveBattle& battle();
/// Its layer, from the moment that it is being built. Only for what stands on that layer.
CBattleUI& battleUI();

/// Not an empty slot, nor a hero that sits the fight out.
bool takesPart(const Hero& hero);

inline engine::Vec2 toVec(T_Point point)
{
    return {point.x, point.y};
}

inline T_Point toPoint(engine::Vec2 vector)
{
    return {vector.x, vector.y};
}

/// What is drawn over what on the battle layer.
enum E_BattleUI_ZOrder : int {
    kZMap = 0,
    kZFallen = 1,
    kZArrow = 51,
    kZWallTrap = 52,
    kZProp = 53,
    kZMonsterShade = 99,
    kZMonster = 100,
    kZObstacle = 101,
    kZBossDeath = 101,
    kZFlash = 102,
    kZSmog = 103,
    kZRevive = 104,
    kZHeroShade = 199, ///< less the slot
    kZAidHero = 199,
    kZConvey = 200,
    kZHero = 203, ///< less the slot
    kZHeroDust = 204,
    kZSkill = 206,
    kZBurst = 207,
    kZHit = 208,
    kZWallHit = 210,
    kZCutIn = 212,
    kZMenu = 300,
    kZDrop = 301,
    kZDamage = 302,
    kZCombo = 303,
    kZStartBanner = 304,
    kZBanner = 305,
    kZNextBatch = 310,
    kZSpeech = 311,
};
