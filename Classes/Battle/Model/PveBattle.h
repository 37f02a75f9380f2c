#pragma once

#include "BattleField.h"
#include "MonsterRound.h"
#include "StarConditions.h"
#include "WaitTimers.h"
#include "WeakPointPlan.h"

#include <memory>

struct MSG_DUNGEON_MONSTER_DB;
struct MSG_DUNGEON_PROP_DB;
struct MSG_RESP_DUNGEON_INFO;
struct MSG_RESP_ENTER_WORLD_DUNGEON;
struct MSG_RESP_WORLD_DUNGEON_INFO;
struct T_Keep_Dungeon_Stage_DB;

/// What bringing a fallen hero back would cost now.
struct ReviveOffer {
    uint8_t slot = 0;
    bool forGold = false; ///< between two waves; in the player's turn it is paid in diamonds
    uint8_t bought = 0;   ///< revives of that kind so far
    int price = 0;

    bool operator==(const ReviveOffer&) const = default;
};

/// A fight, without drawing. One object serves fight after fight.
///
/// The server's replies set it up, the battle layer gives it time and launches, and it tells `BattleView` what
/// happens. The same replies and launches always give the same fight. This class holds the course of a fight; the
/// units and the questions about them are in `BattleField`, the rules of a turn in the files of `namespace fight`.
class PveBattle : public BattleField {
public:
    PveBattle();
    ~PveBattle();

    // Setting up, in this order

    /// The aid entry that the player has chosen, or `kNoSlot`.
    void SetAidPos(uint8_t position) { m_AidPos = position; }
    /// Takes the team, and goes on from the player's kept fight if that is of this stage; any other is forgotten.
    /// False if the team has no hero that the tables know.
    bool InitDungeonData(const MSG_RESP_ENTER_WORLD_DUNGEON& enter);
    /// False if it holds no monster, or a wave whose first one the tables don't know.
    bool InitMonsterData(const MSG_RESP_DUNGEON_INFO& content);
    void InitPropData(const MSG_RESP_DUNGEON_INFO& content);
    /// In place of the two before. False if the tables don't know the boss.
    bool InitWorldBossData(const MSG_RESP_WORLD_DUNGEON_INFO& content);
    void Start() { SetState(kPveStateInitData); }

    // Driving

    /// Runs the whole steps that fit into the time, and carries the rest over.
    void Update(uint32_t ms);
    /// The player lets go. With `unique` the aid hero goes if it was chosen, else the unique skill if it is ready.
    void UINoticeHeroAttack(int16_t angle, bool unique);
    void SetUseAidHeroCur(bool use) { m_Turn.useAidHero = use; }
    void SetAutoBattle(bool on) { m_bAutoBattle = on; }
    /// Freezes the fight. Each call of `Update` takes one step's time off, however long its frame was.
    void SetHitWaitTime(int ms) { m_HitWaitTime = ms; }
    /// Goes on to the next wave, if the fight waits for that.
    void CallNextBatchEvent();
    /// Enters a state at once. Only `Start` leaves the last one.
    void SetState(E_PveBattle_State state);
    /// Ends the fight as it stands.
    void Dispose() { SetState(kPveStateSendOverMsgToSrv); }
    // What a dialogue holds back until it closes
    void OfferGuide();
    void ReportEnd() const;

    // Reviving

    /// Only for a fallen hero, while the fight waits for a launch or for the next wave, and never against a world boss.
    /// None while the server has yet to answer the last one.
    std::optional<ReviveOffer> GetReviveOffer(uint8_t slot) const;
    /// Whether the player can pay.
    bool IsHeroCanRevive(const ReviveOffer& offer) const;
    /// Keeps the offer for which the server is about to be asked. False if it no longer stands.
    bool AcceptReviveOffer(const ReviveOffer& offer);
    /// The accepted offer has been granted, perhaps so late that the fight has gone on. Does nothing without one, or
    /// once the fight is decided.
    void CallHeroRevive();
    /// The accepted offer has been refused, or comes too late.
    void DropAcceptedRevive();
    /// What the server has yet to answer.
    const std::optional<ReviveOffer>& GetAcceptedRevive() const { return m_Progress.acceptedRevive; }
    uint8_t GetHeroReviveNum() const { return m_Progress.goldRevives; }
    uint8_t GetHeroReviveCreditNum() const { return m_Progress.creditRevives; }

    // How it stands

    E_PveBattle_State GetState() const { return m_State; }
    /// The id of the stage.
    uint16_t GetBaseID() const { return m_BaseID; }
    bool IsGuideStage() const { return m_BaseID >= 1 && m_BaseID <= 13; }
    bool IsWorldBossFight() const;
    uint32_t GetRandParam() const { return m_Progress.randParam; }
    /// Waves count from 0. After the victory this is one more than the last.
    uint8_t GetBatch() const { return m_Progress.batch; }
    uint8_t GetMaxBatch() const { return m_MaxBatch; }
    uint8_t GetRemainBatch() const { return m_MaxBatch - GetBatch(); }
    bool IsLastBatch() const { return GetBatch() == m_MaxBatch; }
    bool IsBossBatch() const { return m_bBossBatch; }
    /// Whether the first wave since the set-up is still arriving.
    bool IsInitBatchUpdate() const { return m_Progress.firstBatchPending; }
    bool IsNextBatchWait() const { return m_Progress.waitsForNextBatch; }
    /// Rounds count from 1, through all waves.
    uint32_t GetRound() const { return m_Progress.round; }
    /// 0 to 3 from `Start` on.
    uint8_t GetAttackerIdx() const { return m_Progress.attacker; }
    /// Null before `Start`.
    Hero* GetAttackHero() const { return GetAttackerIdx() < kHeroSlots ? GetHero(GetAttackerIdx()) : nullptr; }
    bool IsAutoBattle() const { return m_bAutoBattle; }
    uint8_t GetAidPos() const { return m_AidPos; }
    bool IsUseAidHeroCur() const { return m_Turn.useAidHero; }
    uint8_t GetUseAidHeroNum() const { return m_Progress.aidLaunches; }
    uint16_t GetCombo() const { return m_Turn.combo; }
    /// The stars of a victory, else 0.
    uint8_t getScore() const { return m_Progress.score; }
    /// The base ids of the monsters of all waves, with repeats.
    std::vector<uint16_t> GetMonsterKinds() const;
    /// Where the unit with that object id was placed, in whichever wave; null if nowhere.
    const MSG_DUNGEON_MONSTER_DB* GetMonsterDBByID(uint32_t id) const;
    const MSG_DUNGEON_PROP_DB* GetPropDBByID(uint32_t id) const;

    // For the rules

    /// Holds a state back for at least that long.
    void SetWaitTime(E_PveBattle_State state, int ms) { m_UIWaits.hold(state, ms); }
    /// Enters a state once `ms`, and whatever else holds it back, is over; at once if nothing does.
    void ProgressState(E_PveBattle_State state, int ms = 0);
    void AddCombo(uint8_t hits);
    void AddBossByHitValue(int damage);
    StarConditions& GetStarConditions() { return m_Stars; }
    const StarConditions& GetStarConditions() const { return m_Stars; }

private:
    struct Replies;

    /// What counts up in the course of a fight.
    struct Progress {
        uint32_t randParam = 0;
        uint8_t batch = 0;
        uint32_t round = 1;
        uint32_t batchRound = 1;
        uint8_t attacker = kNoSlot;
        uint8_t aidLaunches = 0;
        uint8_t goldRevives = 0;
        uint8_t creditRevives = 0;
        std::optional<ReviveOffer> acceptedRevive;
        int bossDamage = 0;
        uint8_t score = 0;
        bool firstBatchPending = true;
        bool waitsForNextBatch = false;
    };

    /// The launch under way, or the last one.
    struct Turn {
        T_Point direction;
        bool unique = false;
        bool useAidHero = false;
        uint16_t combo = 0;
    };

    // PveBattle.cpp
    void _step();

    // BattleSetup.cpp
    void _clear();
    void _setUpAfresh();
    void _resume(const T_Keep_Dungeon_Stage_DB& kept);
    void _setUpHeroes();
    void _updateBatchMonsterData();
    void _updateBatchPropData();
    void _progressIsBossComing();

    // BattleStates.cpp
    void _enterInitData();
    void _enterBatchUpdate();
    void _enterFirstBatch();
    void _enterLaterBatch();
    void _enterHeroAtkChange();
    void _enterHeroAtkReady();
    void _enterUniqueSklEftWait();
    void _enterHeroAttack();
    void _enterHeroRoundOver();
    void _enterRoundCalt();
    void _enterMonsterAtkReady();
    void _enterMonsterAttack();
    void _enterMonsterAtkOver();
    void _enterBatchOver();
    void _enterFailure();
    void _enterVictory();
    void _enterSendOverMsg();
    void _chooseNextAttacker();
    void _offerLaunch();
    bool _endsBatch();
    void _noticeHeroSklRoundSub();

    std::unique_ptr<Replies> m_Replies;
    E_PveBattle_State m_State = kPveStateNone;
    uint16_t m_BaseID = 0;
    uint8_t m_MaxBatch = 0;
    uint8_t m_AidPos = kNoSlot;
    bool m_bBossBatch = false;
    bool m_bAutoBattle = false;
    int m_HitWaitTime = 0;
    uint32_t m_FillFrameDt = 0; ///< the time that hasn't made a whole step yet
    Progress m_Progress;
    Turn m_Turn;
    WaitTimers m_UIWaits;
    WeakPointPlan m_WeakPlan;
    StarConditions m_Stars{*this};
    MonsterRound m_MonsterRound;
};
