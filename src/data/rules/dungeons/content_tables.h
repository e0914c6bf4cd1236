/*
 * Keeps the loaded tables of dungeons and other contents in one record, together with two searches
 * over the dungeons. LoadDungeonInfo fills the record and the rules reach it through Tables().
 * Lists suit tables that are searched by some column, ByID gives one row for a key, and Groups
 * gives several rows that share one. DungeonsWhere picks dungeons from the record, and StagesWhere
 * builds on it to give the stages of one mode in order.
 */
#pragma once

#include "base/enums/modes/contents_type.h"
#include "base/type3_key.h"
#include "content/rows/dungeon_speed_info.h"
#include "content/rows/rows.h"
#include "content/tables/row_search.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"
#include "engine/core/sort.h"

// The rows are only declared here, which keeps their headers out of every file that includes this
// one. Code that reads the fields of a row has to include the header that defines it.
struct AlienDungeonDebuffInfo;
struct AlienRewardGroup;
struct AlienRewardInfo;
struct AlienWorldDungeon;
struct AlienWorldRewardInfo;
struct ArenaMissionPoint;
struct ArenaTierInfo;
struct BRResourceInfo;
struct ChoiceCubeSummonList;
struct ContentOpenType;
struct ContentsObjectDataVer2;
struct DailyReward;
struct DailyRewardGroup;
struct DimensionGapInfoExcel;
struct DimensionGapPointRewardExcel;
struct DimensionGapTurnPointExcel;
struct FestaDungeonList;
struct FloatingBtnInfo;
struct FloorNameInfo;
struct GachaListInfo;
struct GachaSelectSummonInfo;
struct GuildDungeonRewardGroup;
struct GuildDungeonRewardInfo;
struct GuildWarInfo;
struct GuildWarRewardGroup;
struct HerodungeonBuff;
struct HeroDungeonChapterData;
struct HerodungeonOpenSpec;
struct InstantGoalExcel;
struct MonsterPattern;
struct RefreshInfoTable;
struct RequestGroupInfo;
struct RequestInfo;
struct RequestReward;
struct RequestUnitSlot;
struct RewardRankingExcel;
struct SceneCardCreateCost;
struct SceneCardCreateSlot;
struct SceneCardEventInfo;
struct sceneCardPack;
struct SlotLimitInfo;
struct StoryInfo;
struct StorySetInfo;
struct TutorialAITeamInfo;
struct WorldRaidDungeonReward;
struct WorldRaidPositionInfo;

// The tables of dungeons and of the other contents. The rules read them; nothing changes them after loading.
struct ContentTables {
    // One row for each key. The key is a column chosen in the loader and is not always the row's
    // own id: arena tiers use Tier, for example.
    template<class Row> using ByID = OrderedMap<std::int32_t, Ref<const Row>>;
    // The rows that share a key, together in one list.
    template<class Row> using Groups = OrderedMap<std::int32_t, Rows<Row>>;

    // Dungeons of every mode
    OrderedMap<std::int32_t, Ref<DungeonData>> dungeonInfo;
    ByID<ContentsObjectDataVer2> contentsObjectData;
    Rows<SlotLimitInfo> slotLimitInfo;
    Rows<DungeonPassive> dungeonPassive;
    Rows<MonsterPattern> monsterPattern;
    // A single object held by value, not a list of rows.
    DungeonSpeedInfo dungeonSpeed;

    // The story
    Rows<FloorNameInfo> floorNameInfoList;
    Rows<DungeonMissionData> dungeonMissionData;
    Rows<StarSystemReward> starSystemReward;
    Rows<FastRewardTime> FastRewardTimeInfo;
    // By storySetID.
    ByID<StorySetInfo> storySetInfo;
    Rows<StoryInfo> storyInfo;
    Rows<TutorialAITeamInfo> tutorialAITeamInfo;

    // Towers, bosses and event dungeons
    OrderedMap<Type3Key, Ref<const DungeonData>> trainingTowerInfo; // by group and stage
    // By rewardGroup. The entries are resources built from the table's columns while loading, not
    // the rows themselves.
    Groups<BRResourceInfo> dicOrdealDungeonRewardGroup;
    Rows<DailyReward> dailyReward;
    Rows<DailyRewardGroup> dailyRewardGroup;
    // Holds just the rows whose dungeon is also in dungeonInfo.
    Rows<FestaDungeonList> festaDungeonList;

    // Dimension gap
    Rows<DimensionGapInfoExcel> dimensionGapInfos;
    // By InstantID.
    ByID<InstantGoalExcel> InstantGoal;
    Rows<DimensionGapTurnPointExcel> dimensionGapTurnPoint;
    Rows<DimensionGapPointRewardExcel> dimensionGapPointReward;

    // Hero dungeons
    Rows<HeroDungeonChapterData> heroDungeonChapterData;
    Rows<HerodungeonOpenSpec> herodungeonOpenSpec;
    Rows<HerodungeonBuff> herodungeonBuff;

    // Alien dungeons
    Rows<AlienWorldDungeon> alienWorldDungeon;
    Rows<AlienDungeonDebuffInfo> alienDungeonDebuffInfo;
    // By DungeonID. The rewards in dicAlienRewardGroup are grouped by RewardGroup instead.
    ByID<AlienRewardInfo> dicAlienRewardInfo;
    ByID<AlienWorldRewardInfo> dicAlienWorldRewardInfo; // by reward group
    Groups<AlienRewardGroup> dicAlienRewardGroup;

    // World raid
    Rows<WorldRaidPositionInfo> worldRaidPositionInfo;
    Rows<WorldRaidDungeonReward> worldRaidDungeonReward;

    // Guild raid and guild wars
    ByID<GuildDungeonRewardInfo> dicGuildDungeonRewardInfo;
    Groups<GuildDungeonRewardGroup> dicGuildDungeonRewardGroup;
    Rows<GuildWarInfo> guildWarInfo;
    Rows<GuildWarRewardGroup> guildWarRewardGroup;

    // Arenas
    ByID<ArenaTierInfo> arenaTierInfo;
    ByID<ArenaTierInfo> tagArenaTierInfo;
    ByID<ArenaTierInfo> worldArenaTierInfo;
    ByID<RefreshInfoTable> RefreshInfo; // by ContentsType
    Rows<ArenaMissionPoint> arenaMissionPoint;
    Rows<RewardRankingExcel> rewardRanking;

    // Summons and scene cards
    ByID<GachaListInfo> gachaListInfo;
    // By GachaID, like gachaListInfo.
    ByID<GachaSelectSummonInfo> gachaSelectSummonInfo;
    Rows<ChoiceCubeSummonList> choiceCubeSummonList;
    Rows<sceneCardPack> vecSceneCardPack;
    ByID<SceneCardCreateSlot> dicSceneCardCreateSlot;
    Rows<SceneCardCreateCost> listSceneCardCreateCost;
    // By EventCreateID. The entries are not const like those of ByID, because the loader assembles
    // a trade from several rows: first its costs, then its result.
    OrderedMap<std::int32_t, Ref<SceneCardEventInfo>> dicSceneCardEventInfo;

    // Requests
    ByID<RequestInfo> dicRequestInfo; // by screen
    ByID<RequestGroupInfo> dicRequestGroupInfo;
    // By RewardGroup, while the unit slots below are grouped by RequestUnitGroup.
    Groups<RequestReward> dicRequestReward;
    Groups<RequestUnitSlot> dicRequestUnitSlotInfo;

    // Screens
    ByID<ContentOpenType> dicContentOpenType;
    // Searched by sceneType. A screen without a row shows neither button.
    Rows<FloatingBtnInfo> floatingBtnInfo;
};

namespace BMContents {

// The reference allows changes because the loader fills the record through the same type. Rules
// should only read from it.
ContentTables& Tables();

// The dungeons that pass the test, in the order of the dungeon list.
template<class Test> Rows<DungeonData> DungeonsWhere(Test test)
{
    // The new list refers to the dungeons of the table and does not copy them. Its order belongs
    // to the caller, so StagesWhere can sort it without disturbing dungeonInfo.
    const auto dungeons = Filtered(Tables().dungeonInfo, test);
    return {dungeons.begin(), dungeons.end()};
}

// The dungeons of one mode that pass the test, lowest stage first.
template<class Test> Rows<DungeonData> StagesWhere(ContentsType mode, Test test)
{
    // The mode is compared first, so the test runs only on dungeons of that mode and can rely on
    // the fields which that mode fills.
    auto stages = DungeonsWhere([&](const DungeonData& dungeon) { return dungeon.modeType == mode && test(dungeon); });
    // Stage_index counts within a group. Unless the test settles on one group, the groups are
    // interleaved: stage 1 of groups 1 and 2 both come before stage 2 of either.
    SortBy(stages, [](const auto& stage) { return stage->Stage_index; });
    return stages;
}

} // namespace BMContents
