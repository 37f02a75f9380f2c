/*
 * Declares the first-hero screen as an update layer that also implements InitSelPetEvents. Its
 * widgets are held as raw pointers that start out null, so code that fills the panel has to run
 * after they have been set.
 */
#pragma once

#include "ZRUpdateLayer.h"
#include "boot_events.h"

#include <array>

class CZRLabelFont;
class HeroCarousel;
class Page;

namespace engine {
class Sprite;
}

/// Where a new player chooses one of three heroes: a carousel, and below it what the one in its middle can do.
class CInitSelPet : public CZRUpdateLayer, public InitSelPetEvents {
public:
    static CInitSelPet* create() { return engine::makeWithInit<CInitSelPet>(); }
    bool init() override;
    void setUpdate(bool show, unsigned) override;
    uint8_t getSelIdx() const override;

private:
    // kStats is the count and sizes m_Stats, so a new stat goes before it: with three stats its
    // value is 3.
    enum Stat { kHp, kAttack, kSpeed, kStats };

    struct StatRow {
        engine::Node* bar = nullptr;
        CZRLabelFont* value = nullptr;
    };

    void createStats(const Page& page);
    void createPanel(const Page& page);
    void _setPetInfo();
    void showStat(Stat stat, const std::string& value, float barLength);
    void OnSureBtnClick();

    HeroCarousel* m_Carousel = nullptr;
    // The braces make all five pointers null; without them they would start out undefined.
    std::array<engine::Node*, 5> m_Stars{};
    std::array<StatRow, kStats> m_Stats{};
    engine::Sprite* m_Portrait = nullptr;
    engine::Sprite* m_Attribute = nullptr;
    engine::Sprite* m_AttackType = nullptr;
    engine::Sprite* m_FriendSkillIcon = nullptr;
    CZRLabelFont* m_Name = nullptr;
    CZRLabelFont* m_Level = nullptr;
    CZRLabelFont* m_Power = nullptr;
    CZRLabelFont* m_UniqueSkill = nullptr;
    CZRLabelFont* m_FriendSkill = nullptr;
};
