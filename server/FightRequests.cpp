/*
 * Runs a player's fights, from entering a stage through the client's reports of damage to the pay
 * at the end. The fight lives in session.fight, its monsters in session.field and their remaining
 * health in session.monsterHealth, and setUpField fills all three together. Loot gathers in the
 * fight as monsters die and reaches the account only when leaveDungeon finds the fight won.
 * keepFight puts a copy into account.keptFight, from which resumeFight can set the field up again.
 * A sweep uses none of this state: it rolls the drops of a whole stage in one request.
 */
#include "DungeonRecords.h"
#include "Helpers.h"
#include "Modes.h"
#include "OfflineFight.h"
#include "Topic.h"

namespace server {

namespace {

/// In per cent, by a monster's quality: common, elite, boss. A row's first egg may name a chance of its own.
constexpr int kItemChance[] = {30, 50, 100};
constexpr int kEggChance[] = {6, 12, 25};

const T_DungeonInfo& stageOf(const Session& session, uint16_t id)
{
    // The result points into the static tables, so the reference stays good for the whole request;
    // it is formed only after require has passed the pointer.
    const T_DungeonInfo* stage = session.tables.getDungeonInfo(id);
    require(stage, "there is no such stage");
    return *stage;
}

bool hasStaminaAndRoom(const Session& session, const T_DungeonInfo& stage)
{
    // This only tests the price. The stamina itself goes in payStamina, when the fight ends or a
    // stage is swept.
    return session.account.stamina >= stage.Manual && hasRoomForHeroes(session.account, session.tables);
}

bool mayPlayStory(const Session& session, const T_DungeonInfo& stage)
{
    return isStoryStageOpen(session.account, session.tables, stage) && hasStaminaAndRoom(session, stage);
}

/// Whether the player may fight there; takes what is paid on entering. The world boss has a door of its own.
bool admit(Session& session, const T_DungeonInfo& stage)
{
    // Tutorial stages pass without any test of stamina or room. Only the tower takes something
    // here, and it asks for no stamina at this point. The world boss ends in the default case, so
    // enterDungeon can't start that fight.
    switch (stage.FightingType) {
    case kFightingStory: return isTutorialDungeon(stage.ID) || mayPlayStory(session, stage);
    case kFightingEvent:
    case kFightingElite: return hasPlayLeft(session, stage) && hasStaminaAndRoom(session, stage);
    case kFightingTower: return takeTowerPlay(session, stage);
    default: return false;
    }
}

bool fightsAlong(const Fight& fight, uint32_t hero)
{
    // Empty team slots and a missing aid hero have the id 0, so without the first test a request
    // for hero 0 would match one of them.
    return hero != 0 &&
           (hero == fight.aidHero.id || std::ranges::any_of(fight.team, [hero](auto& own) { return own.id == hero; }));
}

void requireFight(const Session& session)
{
    // A dungeon id of 0 stands for no fight, here as in account.keptFight.
    require(session.fight.dungeon != 0, "no fight is going on");
}

/// The monsters of all waves, in their order.
std::vector<MSG_DUNGEON_MONSTER_DB> monstersOn(const MSG_RESP_DUNGEON_INFO& field, size_t firstWave = 0)
{
    std::vector<MSG_DUNGEON_MONSTER_DB> monsters;
    // Slots with baseId 0 are empty and are left out. A firstWave past the last wave gives an
    // empty list, and isStillToFight relies on that to refuse such a wave.
    for (size_t wave = firstWave; wave < field.monsters.size(); ++wave)
        for (const MSG_DUNGEON_MONSTER_DB& monster : field.monsters[wave])
            if (monster.baseId != 0)
                monsters.push_back(monster);
    return monsters;
}

/// Sets the field up from the wave that the fight has reached.
void setUpField(Session& session, const Fight& fight)
{
    session.fight = fight;
    // The field is built with all its waves even for a resumed fight, because dropLoot divides the
    // gold by the number of all monsters.
    session.field = makeDungeonContent(stageOf(session, fight.dungeon), ObjectIds::Distinct, session.tables);
    session.monsterHealth.clear();
    // Only monsters from the reached wave on get health. For a fight kept at batch 2, those of
    // waves 0 and 1 have no entry, so takeRoundReport passes over them and their loot can't drop
    // twice.
    for (const MSG_DUNGEON_MONSTER_DB& monster : monstersOn(session.field, fight.stage.batch))
        if (const T_MonsterInfo* kind = session.tables.getMonsterInfo(monster.baseId))
            session.monsterHealth[monster.id] = kind->Hp;
}

/// Sets the field up and lets the client in.
void begin(Session& session, const Fight& fight)
{
    // The field must be set up before the reply, since the client's next requests are checked
    // against it.
    setUpField(session, fight);
    session.reply(MSG_RESP_ENTER_DUNGEON{.dungeonId = fight.dungeon,
                                         .heroes = fight.team,
                                         .aidHero = fight.aidHero,
                                         .randomParam = fight.stage.randomParam});
}

/// Rolls the item and the egg that a monster leaves.
MSG_RESP_DUNGEON_OBJECT_DEAD rollDrop(Session& session, const MSG_DUNGEON_MONSTER_DB& monster)
{
    MSG_RESP_DUNGEON_OBJECT_DEAD drop{.kind = kWireMonster, .id = monster.id};
    const T_MonsterInfo* kind = session.tables.getMonsterInfo(monster.baseId);
    if (!kind)
        return drop;

    engine::Random& random = session.realm.random;
    // The quality is forced into 1 to 3 before it becomes an index: 0 gives index 0, and 7 gives
    // index 2. A row with an odd quality thus can't read past the chance tables.
    const int quality = std::clamp<int>(kind->Quality, 1, std::ssize(kItemChance)) - 1;
    // Picks one entry at random. It needs a list that isn't empty, which both uses make sure of
    // first.
    const auto anyOf = [&](const auto& list) { return list[random.below(static_cast<int>(list.size()))]; };
    if (!kind->ItemDrops.empty() && random.below(100) < kItemChance[quality]) {
        const T_ItemDrop item = anyOf(kind->ItemDrops);
        drop.itemId = item.ItemID;
        // A row that names no count still gives one piece.
        drop.itemCount = std::max<uint16_t>(item.Value2, 1);
    }
    if (kind->HeroDrops.empty())
        return drop;
    // Only the first egg's second value is looked at, and it holds for the whole list. With 40
    // there, an egg falls in 40 per cent of cases; with 0 or 1 the table decides, which is 12 per
    // cent for quality 2. Which egg it is gets rolled separately.
    const int ownChance = kind->HeroDrops.front().second;
    if (random.below(100) < (ownChance > 1 ? ownChance : kEggChance[quality]))
        drop.heroBaseId = anyOf(kind->HeroDrops).first;
    return drop;
}

void addToLoot(std::vector<T_Drop>& loot, const MSG_RESP_DUNGEON_OBJECT_DEAD& drop)
{
    // Zero means that the monster left nothing of that kind, so one death adds between zero and
    // three entries.
    if (drop.amount != 0)
        loot.push_back({E_DropType_Gold, 0, drop.amount});
    if (drop.itemId != 0)
        loot.push_back({E_DropType_Item, drop.itemId, drop.itemCount.get()});
    if (drop.heroBaseId != 0)
        loot.push_back({E_DropType_Hero, drop.heroBaseId, 1});
}

/// The monsters carry the stage's gold in equal shares, so that the counter of the fight ends at what the result pays.
void dropLoot(Session& session, uint32_t monsterId)
{
    // All waves count here, also those before a resumed one, so that a monster's share stays the
    // same after a resume.
    const auto monsters = monstersOn(session.field);
    // The search result is used without a test for the end. The id must therefore belong to
    // session.field, which holds for ids found in monsterHealth, as setUpField fills that from the
    // same field.
    const auto dead = std::ranges::find_if(monsters, [=](auto& monster) { return monster.id == monsterId; });
    const auto goldOfFirst = [&](size_t count) {
        // Gold due after the first count monsters, multiplied before dividing so that rounding
        // never adds up. With 100 gold and 3 monsters the totals are 0, 33, 66 and 100, so the
        // shares are 33, 33 and 34.
        return stageOf(session, session.fight.dungeon).Gold * count / monsters.size();
    };
    const auto before = static_cast<size_t>(dead - monsters.begin());

    MSG_RESP_DUNGEON_OBJECT_DEAD drop = rollDrop(session, *dead);
    drop.amount = static_cast<uint32_t>(goldOfFirst(before + 1) - goldOfFirst(before));
    // A share can be 0 when there is less gold than monsters; 2 gold among 5 monsters gives 0, 0,
    // 1, 0 and 1. Such a drop names no currency.
    drop.currency = drop.amount != 0 ? kCurrencyGold : kCurrencyNone;
    addToLoot(session.fight.loot, drop);
    session.reply(drop);
}

/// Stamina is paid at the end, where the result screen expects it.
void payStamina(Account& account, const T_DungeonInfo& stage)
{
    // The stamina stops at 0: with 3 left and a price of 5, the account ends at 0 and not at -2.
    account.stamina = std::max(account.stamina - stage.Manual, 0);
}

void grantWin(Session& session, const T_DungeonInfo& stage, std::span<const T_Drop> loot)
{
    Account& account = session.account;
    // Gold comes from the stage row alone. The loot holds gold entries too, but the loop below
    // passes over them, or the same gold would be paid twice.
    earn(account.gold, stage.Gold);
    addExp(account, session.tables, stage.Exp);
    for (const T_Drop& drop : loot) {
        if (drop.kind == E_DropType_Item)
            addItem(account, drop.id, static_cast<int>(drop.count));
        else if (drop.kind == E_DropType_Hero)
            addHero(account, drop.id);
    }

    // Each kind of stage keeps its own count of wins. The world boss doesn't come through here,
    // since leaveDungeon pays it by endBossTry, so the last branch is left to story stages outside
    // the tutorial.
    if (stage.FightingType == kFightingElite)
        countEliteWin(session);
    else if (stage.FightingType == kFightingEvent)
        countEventWin(session, stage.ID);
    else if (stage.FightingType == kFightingTower)
        climbFloor(session, stage);
    else if (!isTutorialDungeon(stage.ID))
        countDeed(account, session.tables, Deed::WinStoryStage);
}

/// Ends the fight without a word about its outcome.
Fight takeFight(Session& session)
{
    // The client has counted dropped items as its own already; the next push puts that right if it must.
    for (const T_Drop& drop : session.fight.loot)
        if (drop.kind == E_DropType_Item)
            addItem(session.known, drop.id, static_cast<int>(drop.count));
    // The kept copy goes together with the running fight; otherwise a fight that has been paid
    // could be resumed and paid again.
    session.account.keptFight = {};
    return std::exchange(session.fight, {});
}

/// A fight of the formation in use, in place of any other; nothing when no hero stands in it.
std::optional<Fight> newFight(Session& session, uint16_t stage)
{
    // Builds the fight from copies of the heroes, so later changes to the account don't reach a
    // team that is already fighting.
    const Account& account = session.account;
    Fight fight{.dungeon = stage};
    for (size_t slot = 0; slot < kTeamSize; ++slot)
        if (const uint32_t hero = account.formations[account.formationInUse][slot]; account.heroes.contains(hero))
            fight.team[slot] = account.heroes.at(hero);
    // This comes before anything is ended, so an empty formation leaves a running or kept fight as
    // it was. A slot whose hero is no longer in the account counts as empty.
    if (std::ranges::all_of(fight.team, [](auto& hero) { return hero.id == 0; }))
        return std::nullopt;

    // The returned fight is dropped on purpose: the loot of a fight that gets replaced is not
    // paid, and no stamina is taken for it.
    takeFight(session);
    endBossTry(session);
    // The number is part of the stage record, so a kept fight goes back to the client with the
    // number stored in that record.
    fight.stage.randomParam = static_cast<uint32_t>(session.realm.random.next());
    return fight;
}

bool resumeFight(Session& session, const MSG_REQUEST_KEEP_DUNGEON&)
{
    // The kept fight is not cleared by resuming. It stays until the fight ends, another takes its
    // place or the client drops it, so it can be resumed more than once.
    if (session.account.keptFight.dungeon == 0)
        return false;
    begin(session, session.account.keptFight);
    return true;
}

bool enterDungeon(Session& session, const MSG_REQUEST_ENTER_DUNGEON& request)
{
    const T_DungeonInfo& stage = stageOf(session, request.dungeonId);
    // Either both aid fields are filled or neither is; one without the other is turned down before
    // anything is paid or ended.
    const bool withAid = request.aidPosition != kNoAid;
    require(withAid == (request.aidUserId != 0), "aid position and aid player disagree");

    // A client that was told of a kept fight goes on with it, by whichever way it comes to that stage.
    if (session.fight.dungeon == 0 && session.account.keptFight.dungeon == stage.ID)
        return resumeFight(session, {});

    // admit goes first, so a stage that is closed to the player leaves the running fight alone.
    // Resuming above skips admit, which means that a tower play is not taken a second time.
    std::optional<Fight> fight = admit(session, stage) ? newFight(session, stage.ID) : std::nullopt;
    if (!fight)
        return false;
    if (withAid) {
        const std::optional<MSG_HERO_DB> lent = takeHelper(session, request.aidUserId);
        if (!lent)
            return false;
        // The lent hero is kept apart from the team. The lender's id is stored as well, because
        // leaveDungeon thanks that player at the end.
        fight->aidHero = *lent;
        fight->aidPosition = request.aidPosition;
        fight->aidUserId = request.aidUserId;
    }
    begin(session, *fight);
    return true;
}

bool enterBossFight(Session& session, const MSG_REQUEST_ENTER_WORLD_DUNGEON& request)
{
    require(request.bossId == kWorldBossId && request.dungeonId == kWorldBossStage, "there is no such boss");
    // newFight must run before takeBossTry, since it ends any earlier try by endBossTry and would
    // otherwise end the new one. The try is taken last, only once a team stands and no aid was
    // asked for.
    const std::optional<Fight> fight = newFight(session, request.dungeonId);
    if (!fight || request.aidPosition != kNoAid || !takeBossTry(session.account))
        return false;

    // begin is not used here because the boss has an entry reply of its own; the field is set up
    // in the same way.
    setUpField(session, *fight);
    session.reply(MSG_RESP_ENTER_WORLD_DUNGEON{.dungeonId = fight->dungeon,
                                               .bossId = kWorldBossId,
                                               .state = MSG_RESP_WORLDBOSS_INFO::kOpen,
                                               .heroes = fight->team,
                                               .randomParam = fight->stage.randomParam});
    return true;
}

bool tellBossContent(Session& session, const MSG_REQUEST_WORLD_DUNGEON_INFO& request)
{
    require(session.fight.dungeon == kWorldBossStage && request.bossId == kWorldBossId, "that boss was not entered");
    // The boss is the first monster of the first wave. This is a copy, so filling in its health
    // leaves session.field unchanged.
    MSG_DUNGEON_MONSTER_DB boss = session.field.monsters[0][0];
    const T_MonsterInfo* kind = session.tables.getMonsterInfo(boss.baseId);
    if (!kind)
        return false;
    boss.hp = kind->Hp;
    session.reply(MSG_RESP_WORLD_DUNGEON_INFO{.currentHp = boss.hp, .boss = boss});
    return true;
}

bool tellDungeonContent(Session& session, const MSG_REQUEST_DUNGEON_INFO& request)
{
    requireFight(session);
    require(request.dungeonId == session.fight.dungeon, "another stage was entered");
    // The whole field goes out, including waves that a resumed fight has already passed.
    session.reply(session.field);
    return true;
}

void checkLaunch(Session& session, const MSG_REQUEST_DUNGEON_HERO_ATTACK& request)
{
    // Only checks the request: it sends nothing and changes no health. Damage arrives later by
    // takeRoundReport.
    requireFight(session);
    require(fightsAlong(session.fight, request.heroId), "that hero is not in the fight");
    require(!request.byAid || session.fight.aidHero.id != 0, "the fight has no aid hero");
}

void takeRoundReport(Session& session, const MSG_REQUEST_DUNGEON_ROUND_RET& request)
{
    requireFight(session);
    // The count comes from the client and decides how many entries are read, so it must fit the
    // array. Entries after it are ignored.
    require(request.count >= 1 && request.count <= request.changes.size(), "a report has 1 to 20 entries");

    for (const MSG_DUNGEON_ROUND_DB& change : firstOf(request.changes, request.count)) {
        require(change.kind == kWireHero || change.kind == kWireMonster || change.kind == kWireProp,
                "no such kind of unit");
        const auto monster = session.monsterHealth.find(change.id);
        // Heroes, props and monsters without health are skipped and not refused. A monster that
        // has died has no entry any more, so a second report of its death drops nothing.
        if (change.kind != kWireMonster || monster == session.monsterHealth.end())
            continue;
        // Only losses reported by a hero count towards the boss, and each counts in full, even
        // beyond the health that was left. The value is widened before its sign is turned, because
        // the lowest number of a signed type has no positive counterpart in that type.
        if (session.fight.dungeon == kWorldBossStage && request.reporterKind == kWireHero && change.hpChange < 0)
            countBossDamage(session, -int64_t{change.hpChange});
        monster->second += change.hpChange;
        if (monster->second <= 0) {
            // The entry goes as soon as health reaches 0 or less, which is what limits a monster
            // to one drop. dropLoot finds the monster in session.field and doesn't need the entry.
            session.monsterHealth.erase(monster);
            dropLoot(session, change.id);
        }
    }
}

bool reviveHero(Session& session, const MSG_REQUEST_RESURGENCE& request)
{
    requireFight(session);
    require(fightsAlong(session.fight, request.heroId), "that hero is not in the fight");
    // Gold and credit revives are counted separately. This is a reference, so the increment below
    // lands in the fight itself.
    uint8_t& revives = request.withGold ? session.fight.stage.goldRevives : session.fight.stage.creditRevives;
    // The client names the count it started from, so a request that is repeated after a paid
    // revive no longer matches and isn't charged again.
    require(request.revivesBefore == revives, "the client has counted other revives");

    Account& account = session.account;
    const T_VipInfo& vip = vipLevelOf(account);
    // The price grows with each revive: the first costs one unit, the third three. The limit of
    // the VIP level is tested before pay, so nothing is taken once it is reached.
    const bool granted = request.withGold
                             ? revives < vip.goldRevives && pay(account.gold, (revives + 1) * kGoldPerRevive)
                             : revives < vip.creditRevives && pay(account.credit, (revives + 1) * kCreditPerRevive);
    if (!granted)
        return false;
    ++revives;
    session.reply(MSG_RESP_HERO_REVIVE{.result = 1});
    return true;
}

/// Whether all monsters from that wave on are alive. Else a fight that is resumed there would drop their loot again.
bool isStillToFight(const Session& session, size_t wave)
{
    // An empty list means that the wave doesn't exist. Monsters without a table row never had
    // health, so they count as alive; otherwise one of them would stop the fight from being kept.
    const auto monsters = monstersOn(session.field, wave);
    return !monsters.empty() && std::ranges::all_of(monsters, [&](const MSG_DUNGEON_MONSTER_DB& monster) {
        return session.monsterHealth.contains(monster.id) || !session.tables.getMonsterInfo(monster.baseId);
    });
}

void keepFight(Session& session, const MSG_REQUEST_RECORD_DUNGEON& request)
{
    requireFight(session);
    Fight& fight = session.fight;
    require(request.stage.dungeonId == fight.dungeon, "another stage was entered");
    require(isStillToFight(session, request.stage.batch), "the stage has no such wave to come");

    // The client may not have heard of the last revive yet.
    const auto [goldRevives, creditRevives] = std::pair(fight.stage.goldRevives, fight.stage.creditRevives);
    // The client's record replaces the whole stage part, with its wave and random number. The
    // revive counts were copied out before and are put back, or the price and limit of the next
    // revive would follow the client's numbers.
    fight.stage = request.stage;
    fight.stage.goldRevives = goldRevives;
    fight.stage.creditRevives = creditRevives;
    fight.heroes = request.heroes;
    // Where the tutorial goes on is decided by its guides.
    if (!isTutorialDungeon(fight.dungeon))
        session.account.keptFight = fight;
}

void dropKeptFight(Session& session, const MSG_REQUEST_DEL_REC_DUNGEON&)
{
    // Giving up a kept fight costs its stamina just as leaving it would, but its loot is lost.
    // Without a table row for the stage nothing is charged.
    if (const T_DungeonInfo* stage = session.tables.getDungeonInfo(session.account.keptFight.dungeon))
        payStamina(session.account, *stage);
    session.account.keptFight = {};
}

/// The score that the client hears. A floor of the tower is won only with its condition, and a try at the world boss
/// with any damage.
uint8_t verdictOn(const Session& session, const T_DungeonInfo& stage, uint8_t score)
{
    // The client's score plays no part for the boss: the answer is 1 when damage waits to be
    // booked and 0 when none does.
    if (stage.FightingType == kFightingWorldBoss)
        return session.account.modes.boss.unbooked > 0;
    // A tower floor knows no partial win. A score of 2 is as lost as 0, and so is a full score on
    // a floor that isn't the one to fight.
    if (stage.FightingType == kFightingTower && (score < kStarsPerStage || !isFloorToFight(session.account, stage)))
        return MSG_RESP_LEAVE_DUNGEON::kLost;
    return score;
}

bool leaveDungeon(Session& session, const MSG_REQUEST_LEAVE_DUNGEON& request)
{
    requireFight(session);
    require(request.dungeonId == session.fight.dungeon, "another stage was entered");
    require(request.score >= 0 && request.score <= kStarsPerStage, "a score is 0 to 3");

    Account& account = session.account;
    const T_DungeonInfo& stage = stageOf(session, request.dungeonId);
    // From here on session.fight is empty, so the loot and the helper are read from this copy.
    // Stamina is then paid whatever the score.
    const Fight fight = takeFight(session);
    payStamina(account, stage);
    // Only now, because entering and going away again costs nothing.
    if (fight.aidUserId != 0 && !isTutorialDungeon(stage.ID))
        thankHelper(session, fight.aidUserId);

    // The tutorial costs nothing, so it pays only once.
    MSG_RESP_LEAVE_DUNGEON result{.dungeonId = stage.ID, .score = verdictOn(session, stage, request.score)};
    // The stars must be read before they are raised further down. A tutorial stage without stars
    // pays on its first win, and the stars set then stop the next one from paying.
    const bool pays = result.score > 0 && !(isTutorialDungeon(stage.ID) && starsOf(account, stage.ID) > 0);
    if (pays && stage.FightingType == kFightingWorldBoss) {
        result.gold = endBossTry(session);
    } else if (pays) {
        grantWin(session, stage, fight.loot);
        result.exp = stage.Exp;
        result.gold = stage.Gold;
    }
    // Only a better score is stored, so a later win with 2 stars leaves 3 stars standing.
    if (stage.FightingType == kFightingStory && result.score > starsOf(account, stage.ID))
        account.stars[stage.ID] = result.score;
    session.reply(result);
    return true;
}

/// The client goes home, and must not take the items along that it has counted as its own already.
MessageBytes abandonFight(const Session& session, const MSG_REQUEST_LEAVE_DUNGEON&)
{
    // Several encoded messages are joined into one run of bytes, the item counts first and the end
    // of the fight last.
    MessageBytes messages;
    const auto add = [&](const auto& record) { std::ranges::copy(encode(record), std::back_inserter(messages)); };
    // The account has not received the loot yet, since that happens only on a win, so its counts
    // are the true ones. An item that the player doesn't own goes out as 0.
    const auto& items = session.account.items;
    for (const T_Drop& drop : session.fight.loot)
        if (const uint16_t id = drop.id; drop.kind == E_DropType_Item)
            add(MSG_RESP_UPDATE_ITEM{.item = {id, items.contains(id) ? items.at(id) : uint16_t{0}}});
    add(MSG_RESP_LEAVE_DUNGEON{.score = MSG_RESP_LEAVE_DUNGEON::kAbandoned});
    return messages;
}

bool sweepDungeon(Session& session, const MSG_REQUEST_RUSH_DUNGEON& request)
{
    const T_DungeonInfo& stage = stageOf(session, request.dungeonId);
    Account& account = session.account;
    // Besides its item, a sweep needs full stars from an earlier win and whatever a story fight
    // needs: an open stage, stamina and room for heroes.
    if (!takeItem(account, stage.SweepItemID, 1) || starsOf(account, stage.ID) < kStarsPerStage ||
        !mayPlayStory(session, stage))
        return false;

    // A stage has at most 48 monsters, and the reply room for 60 of each.
    MSG_RESP_CLEAN_OUT result{.dungeonId = stage.ID, .gold = stage.Gold, .exp = stage.Exp};
    std::vector<T_Drop> loot;
    // Moves on for every monster, also for one that leaves nothing. Item and egg at the same index
    // therefore belong to the same monster, and a 0 marks what did not drop.
    size_t position = 0;
    for (const auto& monster : monstersOn(makeDungeonContent(stage, ObjectIds::Distinct, session.tables))) {
        MSG_RESP_DUNGEON_OBJECT_DEAD drop = rollDrop(session, monster);
        // Must be set before addToLoot, so that the account gains just the one piece the client
        // sees; a row with a count of 3 would otherwise pay 3.
        drop.itemCount = 1; // the reply has no counts
        result.itemIds[position] = drop.itemId;
        result.heroBaseIds[position++] = drop.heroBaseId;
        addToLoot(loot, drop);
    }

    payStamina(account, stage);
    grantWin(session, stage, loot);
    session.reply(result);
    return true;
}

void sendKeptFight(Session& session)
{
    // This goes out at login even when nothing is kept. The loot follows as rows, so the client
    // knows what the fight had gathered.
    const Fight& kept = session.account.keptFight;
    session.send(MSG_RESP_PLAYER_DATA_KEEP_DUNGEON{.stage = kept.stage,
                                                   .replacedPosition = kept.aidPosition,
                                                   .heroes = kept.heroes},
                 kept.loot);
}

} // namespace

Topic fightTopic()
{
    Topic topic;
    // The handlers here that return nothing stand without a second argument. Leaving is paired
    // with a function, abandonFight, because its messages depend on the loot of the fight.
    topic.routes = {
        route(enterDungeon, MSG_RESP_ENTER_DUNGEON{}),
        readOnly(route(tellDungeonContent, MSG_RESP_DUNGEON_INFO{})),
        route(enterBossFight, MSG_RESP_ENTER_WORLD_DUNGEON{}),
        readOnly(route(tellBossContent, MSG_RESP_WORLD_DUNGEON_INFO{})),
        readOnly(route(checkLaunch)),
        route(takeRoundReport),
        route(reviveHero, MSG_RESP_HERO_REVIVE{}),
        route(keepFight),
        readOnly(route(resumeFight, MSG_RESP_ENTER_DUNGEON{})),
        route(dropKeptFight),
        route(leaveDungeon, abandonFight),
        route(sweepDungeon, MSG_RESP_CLEAN_OUT{}),
    };
    topic.sendAtLogin = sendKeptFight;
    return topic;
}

} // namespace server
