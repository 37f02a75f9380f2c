#pragma once

#include "ZRUpdateLayer.h"
#include "shell_types.h"

#include <array>
#include <string>

namespace engine {
class Armature;
}
class CCommonTip;
class CGameNotice;
class ItemResume;

/// What the item bubble tells of.
enum E_Resume_Kind : uint8_t { kResumeItem = 1, kResumeHero };

/// Owns the pop-ups, which are made once and then only shown and hidden. The common tip, the notice and the item
/// bubble are there from the start; the staged load makes the others, as ScreenTable.cpp lists them.
class CTipLayerCenter : public CZRUpdateLayer {
public:
    static constexpr int kCopyMapSkeletons = 11;

    static CTipLayerCenter* create() { return engine::makeWithInit<CTipLayerCenter>(); }
    CTipLayerCenter();
    ~CTipLayerCenter() override;
    bool init() override;

    /// Makes a pop-up, hidden, unless it exists. The one for the name is made only for a player who has none.
    void createContent(E_Popup id);

    CCommonTip* getCommonTip() const { return m_CommonTip; }
    CGameNotice* getGameNotice() const { return m_Notice; }

    // The others are null until they have been made, and while the game has no such pop-up.

    CZRUpdateLayer* getPopup(E_Popup id) const { return id <= kPopupLast ? m_Popups[id] : nullptr; }
    template <class Popup>
    Popup* popup() const
    {
        for (CZRUpdateLayer* layer : m_Popups)
            if (auto* found = dynamic_cast<Popup*>(layer))
                return found;
        return nullptr;
    }

    // Templates only so that a pop-up's header is needed where its getter is called, and not here.
    // clang-format off
    template <class T = class CSortMenu> T* getSortMenu() const { return popup<T>(); }
    template <class T = class CSelAuto> T* getSelAuto() const { return popup<T>(); }
    template <class T = class CBattleResult> T* getBattleResult() const { return popup<T>(); }
    template <class T = class CBattleDefeat> T* getBattleDefeat() const { return popup<T>(); }
    template <class T = class CSetting_Sound> T* getSetting_Sound() const { return popup<T>(); }
    template <class T = class CReadMail> T* getReadMail() const { return popup<T>(); }
    template <class T = class CInitName> T* getInitName() const { return popup<T>(); }
    template <class T = class CGuide> T* getGuide() const { return popup<T>(); }
    template <class T = class CChangeHeroInfo> T* getChangeHeroInfo() const { return popup<T>(); }
    template <class T = class CFriendFunction> T* getFriendFunction() const { return popup<T>(); }
    template <class T = class CItemFunsion> T* getItemFunsion() const { return popup<T>(); }
    template <class T = class GameRecharge> T* getGameRecharge() const { return popup<T>(); }
    template <class T = class CGetGold> T* getGetGold() const { return popup<T>(); }
    template <class T = class EvolutionEff> T* getEvolutionEff() const { return popup<T>(); }
    template <class T = class CDropInfo> T* getDropInfo() const { return popup<T>(); }
    template <class T = class CDungeonCheckInfo> T* getDropCheckInfo() const { return popup<T>(); }
    template <class T = class AddYrjpFriend> T* getAddYrjpFriend() const { return popup<T>(); }
    template <class T = class CStoryResume> T* getStoryResume() const { return popup<T>(); }
    template <class T = class CCommonReward> T* getCommonReward() const { return popup<T>(); }
    template <class T = class CTowerRewardPre> T* getTowerRewardPre() const { return popup<T>(); }
    template <class T = class CTowerRank> T* getTowerRank() const { return popup<T>(); }
    template <class T = class CBossAwardRank> T* getBossAwardRank() const { return popup<T>(); }
    template <class T = class CEggTwisted> T* getEggTwisted() const { return popup<T>(); }
    template <class T = class CPlot> T* getPlot() const { return popup<T>(); }
    template <class T = class GameVip> T* getGameVip() const { return popup<T>(); }
    template <class T = class CMonthSignIn> T* getMonthSignIn() const { return popup<T>(); }
    template <class T = class CSpeShield> T* getSpeShield() const { return popup<T>(); }
    template <class T = class GameQuestion> T* getGameQuestion() const { return popup<T>(); }
    // clang-format on

    bool isShown(E_Popup id) const { return getPopup(id) && getPopup(id)->isVisible(); }
    /// Whether a guide, a dialogue or a summary waits for a tap.
    bool isTalking() const;
    /// Does nothing before the staged load has made that pop-up.
    void openPopup(E_Popup id);

    /// An empty title shows the usual one. A plain message is dropped while the tutorial is on the screen, and
    /// the tip about a lost connection gives way only to another that leads on.
    void openCommonTip(const std::string& text, const std::string& title, E_Tip_Type kind);
    bool showsConnectionLost() const;
    /// Beside a point of the window.
    void openItemResume(E_Resume_Kind kind, uint16_t id, engine::Vec2 position);
    void closeItemResum();
    void openCartoon(uint8_t number);
    /// Asks a player who has no name for one.
    void checkPlayerName();

    /// Hides the pop-ups and the notice, and on request the common tip, unless that is about a refused name.
    void closeAllTip(bool commonTipToo);
    /// Hides only what the player can do without, should they stay after all.
    void closeForExitDialog();

    // The tutorial. The offline fight has none.

    /// Starts a guide unless it is finished.
    void openGuide(int guide);
    /// The player has done what the guide asked for.
    void noticeGuideContinue();
    /// Hides the guide and leaves it running.
    void pauseGuide();
    /// Hides the guide and ends it where it stands.
    void abandonGuide();
    void finishGuide(int guide);

    /// The animation of a world on the dungeon map, counted from 0; null for any other number.
    engine::Armature* getCopyMapSkeleton(int world);

private:
    void addHidden(CZRUpdateLayer* popup, int z);
    void createCopyMapSkeletons();

    CGameNotice* m_Notice = nullptr;
    CCommonTip* m_CommonTip = nullptr;
    ItemResume* m_ItemResume = nullptr;
    std::array<CZRUpdateLayer*, kPopupLast + 1> m_Popups{};
    std::array<engine::RefPtr<engine::Armature>, kCopyMapSkeletons> m_CopyMapSkeletons;
};
