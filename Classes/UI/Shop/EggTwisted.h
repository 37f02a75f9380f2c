#pragma once

#include "EggOffers.h"
#include "PopupScreen.h"
#include "shop_events.h"

namespace engine {
class Armature;
class Sprite;
} // namespace engine
class CTeamDisplay_Sky;
class EggPrize;

/// The hatching of one egg or of several, and what came out. A touch skips the wait.
class CEggTwisted : public PopupScreen, public EggTwistedEvents {
public:
    static CEggTwisted* create() { return engine::makeWithInit<CEggTwisted>(); }
    bool init() override;

    /// What has been asked of the server.
    void setEggNum(uint8_t eggs, E_Egg_Type type);
    void clearEggContainer() override;
    void addItemID(const T_EggInfo& result) override { m_Results.push_back(result); }

    bool onTouchBegan(const engine::Touch&) override;

private:
    void onShow(unsigned) override;
    void onHide() override;

    void _callSingleEggEffect();
    void _callTenEggEffect();
    void revealSingle();
    void revealNext();
    void _callFiveStarHeroEft();
    void _callTenHeroBGEft(EggPrize* prize);
    void showButtons(bool withDetails);
    void _callOver();
    /// Of a movement of the egg, in the colour of the one that was bought.
    void playEgg(std::string movement);

    void _callHeroInfo();
    void _callContinue();

    CTeamDisplay_Sky* m_Sky = nullptr;
    /// Holds all that belongs to one hatching.
    engine::Node* m_Stage = nullptr;
    engine::Armature* m_Egg = nullptr;
    engine::Node* m_Buttons = nullptr;
    engine::Node* m_Details = nullptr;
    engine::Sprite* m_PriceIcon = nullptr;
    CZRLabelFont* m_Price = nullptr;

    E_Egg_Type m_Type = kDiamondEgg;
    uint8_t m_EggNum = 1;
    std::vector<T_EggInfo> m_Results;
    /// Those of the results that have been revealed; children of the stage.
    std::vector<EggPrize*> m_Prizes;
    bool m_CanSkip = false;
};
