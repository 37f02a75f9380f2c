/*
 * Turns the text columns of table rows into the fields of the row structs. The readRow overloads
 * hand the RowReader their targets in column order, with skip holding the place of an unused
 * column, so adding or dropping an argument shifts the columns after it. A target is either a
 * plain field or a reader, a function that takes the column's Field, splits it and stores the
 * pieces. The small builders at the top make such readers and nest in one another for lists within
 * lists.
 */
#include "TableColumns.h"

#include "RowReader.h"

#include <algorithm>

namespace {

// The shapes of columns. Each answers a function for `RowReader`, to be used in the same statement.

/// "a:b:c".
auto parts(auto&&... targets)
{
    // Targets are captured by reference, temporaries too, and a temporary dies with the statement
    // that made it. A stored reader would then write through a dead reference.
    return [&](Field field) { field.readParts(targets...); };
}

/// "a:b", or one number for both.
auto pair(auto& first, auto& second)
{
    return [&](Field field) { field.readPair(first, second); };
}

/// Something for every entry of a list, empty entries included.
auto each(char separator, auto readEntry)
{
    // The separator and readEntry are copied because both are parameters of this function and gone
    // once it has returned.
    return [=](Field field) {
        for (const Field entry : field.split(separator))
            readEntry(entry);
    };
}

/// A list whose entries are appended to `entries`.
template <class Entry>
auto list(std::vector<Entry>& entries, char separator, auto readEntry)
{
    // The vector grows by one for each piece. The new element's reference is used up before the
    // next entry can move the vector's storage.
    return each(separator, [&entries, readEntry](Field entry) { readEntry(entry, entries.emplace_back()); });
}

/// A list whose entries fill fixed slots. Entries beyond them are dropped.
template <class Entry, size_t size>
auto slots(std::array<Entry, size>& entries, char separator, auto readEntry)
{
    return [=, &entries](Field field) {
        const std::vector<Field> pieces = field.split(separator);
        // With three slots, "a,b" fills the first two and leaves the third as it was, while
        // "a,b,c,d" loses d.
        for (size_t i = 0; i < std::min(size, pieces.size()); ++i)
            readEntry(pieces[i], entries[i]);
    };
}

/// A list of pairs that fill two arrays side by side.
auto pairSlots(auto& firsts, auto& seconds, auto readEntry)
{
    return [&, readEntry](Field field) {
        const std::vector<Field> pieces = field.split(',');
        // Only the length of firsts bounds the loop, so seconds must be at least as long.
        // "12:3,15:1" read as pairs puts 12 and 15 in firsts, 3 and 1 in seconds.
        for (size_t i = 0; i < std::min(firsts.size(), pieces.size()); ++i)
            readEntry(pieces[i], firsts[i], seconds[i]);
    };
}

/// A column in which the text `nothing` stands for no entries.
auto unless(std::string_view nothing, auto read)
{
    // The exact text is compared: with "0" as nothing, "00" is still read. The view must outlive
    // the reader, which a string literal does.
    return [=](Field field) {
        if (field.text() != nothing)
            read(field);
    };
}

/// "1,2,3" without its zeros.
auto ids(std::vector<uint16_t>& found)
{
    // "3,0,7" appends 3 and 7, so an index in found doesn't tell the place in the column.
    return each(',', [&found](Field entry) {
        if (const auto id = entry.number<uint16_t>())
            found.push_back(id);
    });
}

/// A field that is wider than its column.
template <class Narrow>
auto narrow(auto& target)
{
    // The number is parsed as Narrow and only then assigned, so the column's range applies, not
    // the field's.
    return [&](Field field) { target = field.number<Narrow>(); };
}

constexpr auto plainEntry = [](Field field, auto& entry) { field.readInto(entry); };
// A lone number lands in both halves of the pair: "5" gives (5, 5).
constexpr auto pairEntry = [](Field field, auto& entry) { field.readPair(entry.first, entry.second); };

/// Waves "#" of slots ",".
template <class Slot>
auto waves(T_DungeonInfo::Waves<Slot>& all, void (*readSlot)(Field, Slot&))
{
    // The outer slots splits the waves; the inner one is built anew for each wave and splits its
    // entries. With readMonsterSlot, "7:1:2:1,8:3:4:1#9:5:6:2" puts monsters 7 and 8 in the first
    // wave and 9 in the second.
    return unless("0", slots(all, '#', [=](Field wave, auto& inWave) { slots(inWave, ',', readSlot)(wave); }));
}

auto dropProps(std::vector<T_DropPropInfo>& props)
{
    const auto readProp = [](Field field, T_DropPropInfo& prop) { field.readParts(prop.PropID, prop.X, prop.Y); };
    return unless("0", list(props, ',', readProp));
}

auto rewards(std::vector<T_RewardInfos>& all)
{
    // The count stands before the id: "3:50:7" is kind 3, count 50, id 7.
    return list(all, ',',
                [](Field field, T_RewardInfos& reward) { field.readParts(reward.kind, reward.count, reward.id); });
}

// Entries of single tables.

void readItemCounts(Field group, T_HeroAdvanceInfo::ItemCounts& items)
{
    // list() only builds the reader; the trailing (group) runs it at once. "101:2,102:5" gives the
    // pairs (101, 2) and (102, 5).
    list(items, ',', [](Field field, auto& item) { field.readParts(item.first, item.second); })(group);
}

/// "members,kind:per cent,title".
void readBond(Field field, T_Fetters& bond)
{
    // "1:2:3,4:10,500" gives FetterIDs 1, 2 and 3, AttType 4, AttValue 10 and NameID 500. front()
    // and back() rely on split giving at least one piece.
    const std::vector<Field> pieces = field.split(',');
    pieces.front().readInto(list(bond.FetterIDs, ':', plainEntry));
    if (pieces.size() > 1)
        pieces[1].readPair(bond.AttType, bond.AttValue);
    pieces.back().readInto(bond.NameID);
}

void readMonsterSkill(Field field, T_MonsterSkillInfo& skill)
{
    field.readParts(skill.SkillID, narrow<uint16_t>(skill.Attack), skill.PropX, skill.PropY);
}

void readItemDrop(Field field, T_ItemDrop& drop)
{
    field.readParts(drop.ItemID, drop.Value2, drop.Value3);
}

void readMonsterSlot(Field field, T_DungeonMonsterInfo& slot)
{
    field.readParts(slot.MonsterID, slot.X, slot.Y, slot.Lvl);
}

void readPropSlot(Field field, T_DungeonPropInfo& slot)
{
    field.readParts(slot.PropID, slot.X, slot.Y);
}

void readMaterial(Field field, T_FusionInfo::Material& material)
{
    field.readPair(material.ItemID, material.Num);
}

/// "kind:value", where the value is a hero, an item x 1000 + its count, or an amount.
void addTaskReward(Field field, T_TaskInfo& task)
{
    constexpr uint8_t hero = 4, item = 5;
    uint8_t kind = 0;
    uint16_t id = 0, count = 0;
    // The kind decides how the value is read, so this relies on readParts filling its targets from
    // left to right. "4:17" gives id 17, count 1; "5:3002" gives id 3, count 2; "1:500" gives id
    // 0, count 500.
    field.readParts(kind, [&](Field value) {
        if (kind == hero) {
            value.readInto(id);
            count = 1;
        } else if (kind == item) {
            // Read as int32_t because one piece of item 70 is already 70001, more than uint16_t
            // holds. The encoding leaves room for counts up to 999.
            id = static_cast<uint16_t>(value.number<int32_t>() / 1000);
            count = static_cast<uint16_t>(value.number<int32_t>() % 1000);
        } else {
            value.readInto(count);
        }
    });
    // All three vectors grow by one whatever the kind, so one index names the same reward in each
    // of them.
    task.RewardTypes.push_back(kind);
    task.RewardIDs.push_back(id);
    task.RewardNums.push_back(count);
}

/// "action:align:x:y:a:b", where a and b are the size of a click's area or the end of a slide.
void readGuideAction(Field field, T_GuidePage& page)
{
    // The action must be known before the last two parts can be placed, hence a second pass over
    // the same field that skips the first four. Ending in "80:60", a click gets Width 80 and
    // Height 60, a slide gets EndPos (80, 60). Other actions leave both as they were.
    field.readParts(page.Action, page.Align, page.Pos.x, page.Pos.y);
    if (page.Action == kGuideClick)
        field.readParts(skip, skip, skip, skip, page.Width, page.Height);
    else if (page.Action == kGuideSlide)
        field.readParts(skip, skip, skip, skip, page.EndPos.x, page.EndPos.y);
}

} // namespace

void readRow(RowReader& row, T_MapresumeInfo& text)
{
    row(text.ID, text.Text);
}

void readRow(RowReader& row, T_RandNameInfos& name)
{
    row(name.ID, name.Name);
}

void readRow(RowReader& row, T_HeroInfo& hero)
{
    // One evolve item as "id:count", stored at the same index of EvolveItemID and EvolveItemNum.
    const auto material = [](Field field, uint16_t& id, uint8_t& count) { field.readPair(id, count); };
    row(hero.ID, hero.NameID, hero.Star, hero.Race, hero.AtkType, hero.Attribute, hero.PassiveType, hero.DevourExp,
        hero.Hp, hero.Attack, hero.Speed, hero.ActiveSklID, hero.PassiveSklID, hero.PassiveSklAtk,
        hero.PassiveSklAtkStep, skip, hero.SellPrice, hero.HpStep, hero.AttackStep, hero.SpeedStep, hero.EvolveID,
        pairSlots(hero.EvolveItemID, hero.EvolveItemNum, material), hero.EvolveGold, hero.TempleStone, hero.LeaderShip,
        narrow<uint16_t>(hero.AdvanceHp), narrow<uint16_t>(hero.AdvanceAttack), narrow<uint16_t>(hero.AdvanceSpeed),
        narrow<uint16_t>(hero.FosterHpMax), narrow<uint16_t>(hero.FosterAttackMax),
        narrow<uint16_t>(hero.FosterSpeedMax), narrow<uint8_t>(hero.FetterID), ids(hero.TalentIDs));
}

void readRow(RowReader& row, T_HeroAdvanceInfo& step)
{
    // "Nothing" is an empty column for the two ';' lists but "0" for Items, so the unless texts
    // can't be swapped.
    row(step.AdvanceLv, skip, unless("", list(step.AttAdd, ';', pairEntry)),
        unless("", list(step.Cost, ';', pairEntry)), unless("0", list(step.Items, '#', readItemCounts)),
        step.NeedOffering);
}

void readRow(RowReader& row, T_HeroExpInfo& level)
{
    // Appends, so the six uses below depend on the columns being read from left to right: Exp[0]
    // comes from the first of them.
    const auto star = [&](Field field) { field.readInto(level.Exp.emplace_back()); };
    row(level.Lvl, star, star, star, star, star, star);
}

void readRow(RowReader& row, T_Fetters_Info& family)
{
    // An empty column adds no bond. With only the first and third filled, Fetters has two entries,
    // and the index no longer tells the column.
    const auto bond = unless("", [&](Field field) { readBond(field, family.Fetters.emplace_back()); });
    row(family.ID, bond, bond, bond, bond, bond);
}

void readRow(RowReader& row, T_MonsterInfo& monster)
{
    // The column is in hundredths: 150 becomes 1.5. Dividing by 100.0 rather than 100 keeps the
    // fraction.
    const auto scale = [&](Field field) { monster.Scale = static_cast<float>(field.number<int32_t>() / 100.0); };
    row(monster.ID, monster.DisplayID, monster.Quality, monster.Race, monster.Attribute, monster.Hp,
        list(monster.Skills, ',', readMonsterSkill), skip, unless("0", list(monster.ItemDrops, ',', readItemDrop)),
        unless("0", list(monster.HeroDrops, ',', pairEntry)), monster.OjRadius, scale, monster.CenterY, skip,
        dropProps(monster.DropProps), ids(monster.TalentIDs), dropProps(monster.DropProps2), monster.ShowTalkID,
        ids(monster.TalkIDs));
}

void readRow(RowReader& row, T_SkillInfo& skill)
{
    // 25 becomes 250. The product is formed as an int and then cut to 16 bits, so 6553 is the
    // largest column value that fits.
    const auto hundredths = [&](Field field) { skill.Interval = static_cast<uint16_t>(field.number<uint16_t>() * 10); };
    row(skill.ID, skill.NameID, skip, skill.Round, skill.ResumeID, skill.Type, skill.Range, skill.Times,
        skill.EffectType, skill.AtkAttribute, skill.Width, hundredths, skill.Count, skill.UniqueType,
        skill.LaunchTarget, skill.LaunchRound, skill.HitEffect, skill.HitRound, skill.EffectParam1, skill.EffectParam2,
        skip, skill.PropID);

    // The blast that ends a multiple attack doesn't set off the team-mates' friend skills.
    constexpr uint8_t multipleAttack = 3, blast = 1, blastWithoutFriends = 10;
    // Has to follow the reading of the row, as it tests two fields filled there. Type 1 becomes 10
    // with UniqueType 3 and stays 1 with any other.
    if (skill.UniqueType == multipleAttack && skill.Type == blast)
        skill.Type = blastWithoutFriends;
}

void readRow(RowReader& row, T_TalentInfo& talent)
{
    row(talent.ID, talent.NameID, talent.ResumeID, talent.TriggerType, talent.TriggerParam, talent.EffectType,
        talent.EffectParam, talent.Round, talent.Value1, talent.Value2);
}

void readRow(RowReader& row, T_PropInfo& prop)
{
    // The five skips in a row are five separate columns; all must stay for DropProps to get its
    // own.
    row(prop.ID, prop.Style, prop.Scale, prop.Type, prop.Spe, prop.Round, prop.Param1, prop.Param2, prop.OjRadius,
        prop.AppearRound, prop.AppearInterval, prop.ExistRound, prop.Hp, prop.FixedDamage, prop.IsBlock, prop.IsOnce,
        skip, skip, skip, skip, skip, dropProps(prop.DropProps), prop.Width, prop.Height, prop.TalentType, prop.TalkID);
}

/// A plan has as many columns as it likes.
void readRow(RowReader& row, T_WeakInfo& plan)
{
    // Shared by the columns after the first. "0" adds no position; any other lone number fills
    // both Edge and Offset.
    const auto position = unless("0", [&](Field field) {
        T_WeakShowPos& place = plan.Positions.emplace_back();
        field.readPair(place.Edge, place.Offset);
    });
    row.readColumn(0, plan.ID);
    for (size_t column = 1; column < row.columns(); ++column)
        row.readColumn(column, position);
}

void readRow(RowReader& row, T_WorldInfo& world)
{
    row(world.ID, world.NameID, skip, world.Type, world.IconType, list(world.DungeonIDs, ':', plainEntry), skip,
        world.PosX, world.PosY);
}

void readRow(RowReader& row, T_DungeonInfo& stage)
{
    // "1:0,2:50" gives StarType 1 and 2 with StarValue 0 and 50.
    const auto condition = [](Field field, uint8_t& kind, uint16_t& value) { field.readParts(kind, value); };
    // Whatever number the column holds becomes the enum's value, so the table and E_Fighting_Type
    // have to agree.
    const auto fightingType = [&](Field field) { stage.FightingType = E_Fighting_Type{field.number<uint8_t>()}; };
    row(stage.ID, stage.NameID, stage.WorldID, stage.PreID, stage.Manual, skip, waves(stage.Monsters, readMonsterSlot),
        stage.Exp, stage.Gold, stage.DayTimes, pairSlots(stage.StarType, stage.StarValue, condition), stage.MapStyle,
        skip, waves(stage.Props, readPropSlot), fightingType, skip, stage.BuyPrice, stage.BuyTimes, stage.MusicType,
        stage.NeedFighter, stage.HeroID, stage.ResumeID, list(stage.PlotIDs, ':', plainEntry), stage.SoulStone,
        stage.SweepItemID);
}

void readRow(RowReader& row, T_DungeonReward_Info& chests)
{
    const auto chest = [&](Field field) {
        // One index describes one chest across the three vectors. The order in which the arguments
        // are evaluated doesn't matter, since each reference points into a different vector.
        field.readParts(chests.Stars.emplace_back(), chests.Types.emplace_back(), chests.Nums.emplace_back());
    };
    row(chests.WorldID, each(',', chest));
}

void readRow(RowReader& row, T_ItemInfo& item)
{
    // Only the exact text "0" clears the flag; an empty column sets it.
    const auto flag = [&](Field field) { item.Flag = field.text() != "0"; };
    row(item.ID, item.NameID, skip, skip, item.Type, item.FusionID, item.FrameID, item.ResumeID, flag);
}

void readRow(RowReader& row, T_PlayerInfo& level)
{
    row(level.Lvl, level.Exp, level.ManualMax, level.HeroGrids, skip, skip, skip);
}

void readRow(RowReader& row, T_FusionInfo& recipe)
{
    row(recipe.ID, parts(recipe.Type), unless("", list(recipe.Materials, ',', readMaterial)),
        pair(recipe.CostType, recipe.Cost), skip);
}

void readRow(RowReader& row, T_ShopInfo& offer)
{
    // The number precedes the id in the goods: "2:10:301" is GoodsType 2, GoodsNum 10, GoodsID
    // 301.
    row(offer.ID, parts(offer.PriceType, offer.Price), parts(offer.GoodsType, offer.GoodsNum, offer.GoodsID),
        offer.BuyLimit);
}

void readRow(RowReader& row, T_AchievementInfo& step)
{
    // The condition's first part is passed over: "7:2:30" fills CondParam with 2 and CondValue
    // with 30.
    row(step.ID, step.NameID, step.ResumeID, pair(step.RewardType, step.RewardValue), step.Mark, step.SubMark,
        parts(skip, step.CondParam, step.CondValue));
}

void readRow(RowReader& row, T_TaskInfo& task)
{
    // Conditions write to the same three fields, so of several full entries the last one stands.
    // Rewards accumulate instead.
    row(task.ID, task.NameID, task.ResumeID, task.Type, task.PreID, skip,
        each(',', parts(task.CondType, task.CondParam, task.CondValue)),
        each(',', [&](Field field) { addTaskReward(field, task); }), skip);
}

void readRow(RowReader& row, T_DailyReward& gift)
{
    // "1:100,2:5" gives RewardTypes 1 and 2 with RewardNums 100 and 5, matched by index.
    const auto reward = [&](Field field) {
        field.readParts(gift.RewardTypes.emplace_back(), gift.RewardNums.emplace_back());
    };
    row(gift.Day, each(',', reward));
}

void readRow(RowReader& row, T_TowerRewardInfos& floor)
{
    row(floor.ID, rewards(floor.Rewards));
}

void readRow(RowReader& row, T_AccumulativeHarmRank& rank)
{
    row(rank.Harm, rewards(rank.Rewards));
}

void readRow(RowReader& row, T_HarmAwardRank& rank)
{
    // Not pair(), which would copy a lone number into both. "4:10" sets RankMin 4 and RankMax 10,
    // while "1" sets RankMin and leaves RankMax as it was.
    const auto range = [&](Field field) {
        const std::vector<Field> ends = field.split(':');
        ends.front().readInto(rank.RankMin);
        if (ends.size() > 1)
            ends.back().readInto(rank.RankMax);
    };
    row(range, rewards(rank.Rewards));
}

void readRow(RowReader& row, T_GuidePage& page)
{
    row(
        page.GuideID, page.Lv, ids(page.DialogIDs), [&](Field field) { readGuideAction(field, page); }, page.ArrowDir);
}

void readRow(RowReader& row, T_PlotPageInfo& page)
{
    row(page.PlotID, page.Slot, page.SubSlot, page.ImageID, page.Name, page.Text, page.AudioID);
}

void readRow(RowReader& row, T_PlayerQuestionInfo& question)
{
    // Answers are cut at '#', so a comma inside an answer stays part of its text.
    row(question.ID, question.Question, list(question.Answers, '#', plainEntry), question.MultiSel);
}
