/*
 * Plays the paired star particles, finds the dungeon that gives a result its name, and brings the
 * hub to the tower.
 */
#include "result_screen.h"

#include "DungeonRecords.h"
#include "DungeonRows.h"
#include "EffectQueue.h"
#include "Player.h"
#include "ScreenHelpers.h"
#include "hub_events.h"
#include "mode_events.h"

void playStarBurst(engine::Node* parent, engine::Vec2 position, float scale)
{
    EffectQueue::playParticle("Particle/StarAppear_0.plist", parent, position, 0, scale);
    EffectQueue::playParticle("Particle/StarAppear_1.plist", parent, position, 0, scale);
}

uint16_t resultDungeon(uint16_t fought)
{
    if (CPlayer::Instance()->getFightingType() != kFightingWorldBoss)
        return fought;
    // During a world boss fight the current boss decides; if there is none, the id that was passed
    // in stands.
    const T_WorldBossDungeon_DB* boss = WorldBossEvents::get().getNowWorldBoss();
    return boss ? boss->dungeonId.get() : fought;
}

void turnHubToTower()
{
    if (MainMenuEvents::get().getLayerState() == kMainLayerClimbTower)
        ClimbTowerEvents::get().refresh();
    else
        turnTo(kMainLayerClimbTower);
}
