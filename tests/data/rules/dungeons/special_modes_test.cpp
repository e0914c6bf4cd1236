/*
 * Pins down the lookups of the special modes: dimension gaps, hero dungeons, world and guild
 * raids, arenas, the choice cube and Heart Heater. Some tests read the sample's own tables, others
 * first install a few rows with SetTable so that order, ties and gaps are known. Where an event
 * changes an answer, StartEvent comes before the lookup that has to feel it. The last test misses
 * rows on purpose and then empties whole tables, and expects neutral answers such as null, -1, 0
 * or an empty text.
 */
#include "base/enums/bm_error.h"
#include "base/enums/modes/guild_raid_difficulty_type.h"
#include "content/rows/arena_rows.h"
#include "content/rows/dimension_gap_rows.h"
#include "content/rows/dungeon_rows.h"
#include "content/rows/summon_rows.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/content_rules_test.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rewards.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_buffs.h"
#include "data/rules/guild/guild_raid.h"
#include "data/rules/guild/guild_tables.h"
#include "data/rules/guild/guild_wars.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "data/rules/heart_heater/heart_heater_tables.h"
#include "data/rules/modes/special_mode_rows.h"
#include "data/rules/modes/special_modes.h"
#include "data/rules/modes/world_raid.h"
#include "data/rules/modes/world_raid_rows.h"
#include "data/rules/summons/summon_lists.h"

namespace {

using namespace BMContents;
using testing::ElementsAre;
using testing::IsEmpty;

using SpecialModes = ContentRulesTest;

TEST_F(SpecialModes, GapBandsIncludeTheirBounds)
{
    // Level 0 lies below the first band and belongs to no group.
    EXPECT_FALSE(GetDimensionGapLevelInfo(0));
    // Levels 19 and 20 stand on either side of the border between groups 1 and 2, so a bound read
    // as exclusive would lose one of them.
    for (const auto& [level, group] : {std::pair(1, 1), {19, 1}, {20, 2}, {500, 3}})
        EXPECT_EQ(GetDimensionGapLevelInfo(level)->DimensionGapGroup, group) << level;
}

TEST_F(SpecialModes, EventsShortenAndHideHeroDungeons)
{
    EXPECT_THAT(IDsOf(GetHeroDungeonStageList(2)), ElementsAre(10021, 10022, 10023));
    EXPECT_THAT(GetUnitIDHerodungeonBuff(10023), ElementsAre(2, 8));

    // The count "many" is unreadable, so this event must not stand in the way of the next one,
    // whose 2 cuts the three stages to the first two.
    StartEvent(6008, {"67", "many"});
    const auto limit = StartEvent(6008, {"67", "2"});
    // Names chapter 3 and the units 8 and 14. Chapter 2 still lists unit 14 below, so the hiding
    // reaches no further than the named chapter.
    StartEvent(8005, {"3", "8,14"});
    EXPECT_THAT(IDsOf(GetHeroDungeonStageList(2)), ElementsAre(10021, 10022));
    EXPECT_THAT(ColumnOf(GetChaptorHeroDungeonList(3), &HeroDungeonChapterData::UnitID), ElementsAre(2, 59));
    EXPECT_THAT(ColumnOf(GetChaptorHeroDungeonList(2), &HeroDungeonChapterData::UnitID), ElementsAre(14, 15, 27));

    // limit is the running event itself, so the change acts at once. A negative count empties the
    // list; it does not lift the limit as unreadable text does.
    limit->Arg2 = "-5";
    EXPECT_THAT(GetHeroDungeonStageList(2), IsEmpty());
}

TEST_F(SpecialModes, RaidsAreFoundByGroupAndPartySize)
{
    EXPECT_THAT(GetWorldRaidGroupList(), ElementsAre(1, 2, 3, 4));
    EXPECT_EQ(GetWorldRaidDungeonID(2, 2), 50202);
    // Group 2 exists but has no dungeon for a party of three, which gives -1 and not the nearest
    // party size.
    EXPECT_EQ(GetWorldRaidDungeonID(2, 3), -1);
    EXPECT_EQ(GetWorldRaidDungeonJoinCost(2)->Value1, 2000);

    // Asks for the highest reward index first and then for that step. Its 15 kills equal the count
    // of the last wave below, so the two tables agree. Index 9 has no row and answers with a kill
    // count of -1.
    const auto step = GetWorldRaidDungeonRewardToBrResourceList(50201, GetWorldRaidMaxRewardIndex(50201));
    EXPECT_EQ(Describe(step.rewards), "137/40103 x 1");
    EXPECT_EQ(step.killCount, 15);
    EXPECT_EQ(GetWorldRaidDungeonRewardToBrResourceList(50201, 9).killCount, -1);
    EXPECT_EQ(GetWorldRaidWaveMonsterKillCount(50201, GetWorldRaidMaxWave(50201))->monsterKillCount, 15);
}

TEST_F(SpecialModes, ASwitchHidesTheLaterSoloRaids)
{
    // 50102 drops out because it is for two players. The other two are sorted by group, so 50201
    // of group 8 comes before 50101 of group 9 although the table has them the other way round.
    SetTable(DungeonTables, "worldRaidDungeonList", R"([{"dungeon_ID": 50101, "groupID": 9, "partyCount": 1},
        {"dungeon_ID": 50102, "groupID": 1, "partyCount": 2}, {"dungeon_ID": 50201, "groupID": 8, "partyCount": 1}])");
    EXPECT_THAT(IDsOf(GetWorldRaidSinglePlayDungeonList()), ElementsAre(50201, 50101));
    // The same event number limits hero dungeons above under another first argument. Here it takes
    // 50101 off the end of the list.
    StartEvent(6008, {"8"});
    EXPECT_THAT(IDsOf(GetWorldRaidSinglePlayDungeonList()), ElementsAre(50201));
}

TEST_F(SpecialModes, ARaidPlacesItsPlayersAndChangesItsBoss)
{
    SetTable(DungeonTables, "worldRaidDungeonList", R"([{"dungeon_ID": 50101, "BossID": 7, "BossID2p": 8, "BossID3p": 9}])");
    // Phases 0, 1 and 2 read BossID, BossID2p and BossID3p. Phase 3 has no column and falls back
    // to the first boss, 7.
    for (const auto& [phase, boss] : {std::pair(0, 7), {1, 8}, {2, 9}, {3, 7}})
        EXPECT_EQ(GetWorldRaidPhaseBossID(50101, phase), boss) << phase;

    // Two rows match two players and slot 1; the others differ in slot or party size. The matches
    // come back in order of position, 10 before 14, not in table order.
    SetTable(DungeonTables, "worldRaidPositionInfo", R"([
        {"partyCount": 2, "userSlot": 1, "position": 14}, {"partyCount": 2, "userSlot": 0, "position": 1},
        {"partyCount": 2, "userSlot": 1, "position": 10}, {"partyCount": 1, "userSlot": 1, "position": 2}])");
    EXPECT_THAT(GetWorldRaidUnitPositions(2, 1), ElementsAre(EUnitPosition::EBack_1, EUnitPosition::EBack_5));
}

TEST_F(SpecialModes, AGuildRaidEndsWithTheFirstOfItsHighestStages)
{
    // Two rows of area 1 share stage index 2 on purpose. Sorting by index keeps their table order,
    // which gives 42102, 42101, 42201, and the last stage is the first of the tied rows, 42101,
    // not the last element of the list.
    SetTable(DungeonTables, "GuildDungeonInfo", R"([
        {"dungeonID": 42101, "areaID": 1, "stageIndex": 2}, {"dungeonID": 42102, "areaID": 1, "stageIndex": 1},
        {"dungeonID": 42201, "areaID": 1, "stageIndex": 2}, {"dungeonID": 42301, "areaID": 3, "stageIndex": 5}])");

    EXPECT_THAT(IDsOf(GetGuildDungeonInfo(GuildRaidDifficultyType::Easy)), ElementsAre(42102, 42101, 42201));
    EXPECT_EQ(GetGuildDungeonLastStageInfo(GuildRaidDifficultyType::Easy)->dungeon_ID, 42101);
    EXPECT_EQ(GetGuildRadeGradeType(42301), GuildRaidDifficultyType::Hard);
    EXPECT_EQ(GetGuildRadeGradeType(1), GuildRaidDifficultyType::None);
}

TEST_F(SpecialModes, EachArenaReadsItsOwnRows)
{
    // The row belongs to the tag arena alone, so the ordinary arena finds nothing for the same
    // group and answers -1 beside the tag arena's 7.
    SetTable(DungeonTables, "arenaMissionPoint", R"([{"contentsID": 20003, "groupID": 1, "winPoint": 7}])");
    // The tiers come back from the highest down. Tier 9 exists just in this table, so the ordinary
    // lookup must not find it.
    SetTable(DungeonTables, "TagArenaTierInfo", R"([{"Tier": 2}, {"Tier": 9}, {"Tier": 4}])");

    EXPECT_THAT(ColumnOf(GetTagArenaTierInfo(), &ArenaTierInfo::Tier), ElementsAre(9, 4, 2));
    EXPECT_FALSE(GetArenaTierInfo(9));
    EXPECT_EQ(std::pair(GetArenaMissionPoint(1), GetTagArenaMissionPoint(1)), std::pair(-1, 7));
    EXPECT_EQ(std::pair(GetArenaTierRewardMax(), GetTagArenaTierRewardMax()), std::pair(4800, 200));
}

TEST_F(SpecialModes, ALockedHeroIsKnownToTheChoiceCubeButNotOffered)
{
    // Units 42 and 59 of the first argument vanish from the offer, while 27 of the second stays in
    // it. The membership check below still knows 42.
    StartEvent(8000, {"42,59", "27"});
    EXPECT_THAT(ColumnOf(GetChoiceCubeSummonUnitList(), &ChoiceCubeSummonList::UnitID),
                ElementsAre(27, 44, 77, 2, 9, 10, 80, 85));
    EXPECT_TRUE(ContainsChoiceCubeSummonList(42));
}

TEST_F(SpecialModes, HeartHeaterMovesLeadToTheNextLine)
{
    struct Case {
        std::int32_t from, to;
        bool allowed;
    };
    // The cases are a step to the next line, a step within a line, one back, one that skips a line
    // and one to a point that does not exist. Just the first is allowed.
    for (const auto& [from, to, allowed] : {Case{0, 2, true}, {1, 2, false}, {3, 1, false}, {0, 3, false}, {7, 99, false}})
        EXPECT_EQ(BMHeartHeater::IsMovable(from, to), allowed) << from << " to " << to;
    EXPECT_EQ(BMHeartHeater::GetLastPointIndex(), 10);

    // With the first argument fixed at 1, the other two decide whether grade 1, both grades or
    // grade 2 may follow. For 9 there is nothing to follow, so the list is empty.
    EXPECT_THAT(BMHeartHeater::GetNextChapterGradeList(1, 0, 3), ElementsAre(1));
    EXPECT_THAT(BMHeartHeater::GetNextChapterGradeList(1, 1, 1), ElementsAre(1, 2));
    EXPECT_THAT(BMHeartHeater::GetNextChapterGradeList(1, 2, 2), ElementsAre(2));
    EXPECT_THAT(BMHeartHeater::GetNextChapterGradeList(9, 0, 0), IsEmpty());
    EXPECT_EQ(Describe(BMHeartHeater::GetChapterDisplayRewards(1, 0)), "37/-1 x 70, 0/-1 x 2000, 7/-1 x 2");
}

TEST_F(SpecialModes, MissingRowsAnswerNeutrallyAndAreLoggedOnce)
{
    TakeWarnings();
    EXPECT_EQ(GetWorldRaidBossID(1), -1);
    EXPECT_EQ(GetWorldRaidMaxWave(1), -1);
    // Two lookups miss in the same table but leave one warning, so a rule asked again and again
    // does not flood the log. This must be read before the lookups below add their own.
    EXPECT_THAT(TakeWarnings(), ElementsAre(testing::HasSubstr("worldRaidDungeonList")));

    EXPECT_FALSE(GetWorldRaidDungeonJoinCost(9));
    EXPECT_FALSE(GetWaveMapNumber(999, 0));
    EXPECT_FALSE(CheckContentsOpenUserRank(999));
    EXPECT_FALSE(GetFiestaEventDungeonReward(1));
    EXPECT_THAT(GetDungeonRewardTimeInfo(999), IsEmpty());
    // Unlike the null answers above, this one is a row with the group -1, so its field can be read
    // without a check.
    EXPECT_EQ(GetAlienBossRewardInfo(1)->ClearRewardGroup, -1);
    EXPECT_EQ(GetGuildDungeonLastStageIndex(GuildRaidDifficultyType::None), -1);
    EXPECT_EQ(GetGuildWarsPveDungeonID(99), -1);
    // Equal damage can earn stars where the last argument is known, so the 0 comes from 99 having
    // no row.
    EXPECT_EQ(GetGuildWarsPveGetStarPoint(5, 5, 99), 0);
    EXPECT_FALSE(GetGuildWarsBossUnitInfo(99));

    // Goes further than the missed keys above: the tables now have no rows at all, so rules that
    // look for a first or last row must cope with emptiness.
    BMGuild::Tables() = {};
    BMHeartHeater::Tables() = {};
    EXPECT_EQ(BMGuild::GetGuildLevel(100), 0);
    EXPECT_EQ(BMGuild::GetNextGuildLevelUpExp(100), 0);
    EXPECT_EQ(BMGuild::GetGuildWarsbuffDesc(1), "");
    EXPECT_EQ(BMHeartHeater::GetStoryGroupByGrade(0), -1);
    EXPECT_EQ(BMHeartHeater::GetLastPointIndex(), -1);

    // A dungeon whose mode's table does not know it.
    SetTable(DungeonTables, "dungeonlist", R"([{"dungeon_ID": 1, "modeID": 0}, {"dungeon_ID": 77, "modeID": 14}])");
    EXPECT_EQ(CheckDungeonOpen(77), BMError::Error_InvaildDungeon);
}

} // namespace
