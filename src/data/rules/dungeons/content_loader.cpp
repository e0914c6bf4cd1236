/*
 * Fills the one ContentTables record that the rules read through Tables(). LoadDungeonInfo fetches
 * both table packs, empties the record and then runs the loaders in turn. The dungeon list has to
 * come first: the tables of the modes and the lists of monsters and rewards complete dungeons that
 * are already in dungeonInfo, and create none. The remaining loaders put their tables into lists,
 * maps by id or groups.
 */
#include "data/rules/dungeons/content_loader.h"

#include "base/type3_key.h"
#include "content/rows/arena_rows.h"
#include "content/rows/content_rows.h"
#include "content/rows/dimension_gap_rows.h"
#include "content/rows/dungeon_rows.h"
#include "content/rows/guild_rows.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "content/rows/resource_columns.h"
#include "content/rows/summon_rows.h"
#include "content/tables/table_loader.h"
#include "data/rules/arenas/arena_mission_point.h"
#include "data/rules/battles/battlefield_layout.h"
#include "data/rules/battles/monster_pattern.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/modes/special_mode_rows.h"
#include "data/rules/modes/world_raid_rows.h"
#include "data/rules/requests/request_rows.h"
#include "engine/core/managed.h"
#include "engine/flow/sequence.h"

namespace BMContents {

namespace {

// Shared by the loaders below, which write to it directly instead of returning their results.
Managed<ContentTables> tables;

// Hands each row to the record of the dungeon that it names. Rows of unknown dungeons are skipped.
template<class Row, class Take> void ForKnownDungeons(std::string_view asset, std::int32_t Row::* dungeonID, Take take)
{
    // The column with the id is passed as a member pointer because the tables name it differently,
    // dungeonID in some and dungeon_ID in others.
    DungeonTables.Each<Row>(asset, [&](const Ref<Row>& row) {
        if (const auto dungeon = tables->dungeonInfo.Get((*row).*dungeonID))
            take(dungeon, row);
    });
}

// Completes dungeons from the table of their mode. Of two tables that name one dungeon, the later sets its mode.
template<class Row> void Merge(std::string_view asset, std::int32_t Row::* dungeonID)
{
    // The row type picks the matching overload of LoadDungeonScript, so a further mode needs an
    // overload there and a call in LoadDungeons.
    ForKnownDungeons(asset, dungeonID, [](const auto& dungeon, const auto& row) { dungeon->LoadDungeonScript(row); });
}

// Adds the rows to one list of their dungeon, chosen by the member pointer. A dungeon that no row
// names keeps an empty list.
template<class Row> void Append(std::string_view asset, Rows<Row> DungeonData::* list)
{
    ForKnownDungeons(asset, &Row::dungeonID, [&](const auto& dungeon, const auto& row) { ((*dungeon).*list).push_back(row); });
}

// Creates the dungeon records that the later tables complete. A dungeon missing from this list
// stays unknown, whatever the other tables say about it.
void LoadDungeonList()
{
    std::vector<Ref<DungeonData>> dungeons;
    DungeonTables.Each<DungeonListData>("dungeonlist", [&](const auto& row) {
        dungeons.push_back(Ref<DungeonData>::Make());
        dungeons.back()->LoadDungeonScript(row);
    });
    // Indexing comes after the rows are taken over, since the key dungeon_ID is set by
    // LoadDungeonScript.
    TablePack::Index("dungeonlist", dungeons, tables->dungeonInfo, &DungeonData::dungeon_ID);
}

// Completes the tower stages and enters the same records in a second map, by group and stage. The
// key is made from fields that LoadDungeonScript sets, so the index is built last. Stage 5 of
// group 2 is then found under GetKey(2, 5) as well as under its dungeon id.
void LoadTrainingTowerList()
{
    std::vector<Ref<DungeonData>> stages;
    ForKnownDungeons("TrainingTowerList", &TrainingTowerInfo::dungeon_ID, [&](const auto& stage, const auto& row) {
        stage->LoadDungeonScript(row);
        stages.push_back(stage);
    });
    TablePack::Index("TrainingTowerList", stages, tables->trainingTowerInfo, Type3Key::GetTrainingTowerKey);
}

// Uses each row twice: it completes the dungeon, and a separate reward record is made from it. A
// row of an unknown dungeon gives neither.
void LoadGuildDungeonInfo()
{
    std::vector<Ref<GuildDungeonRewardInfo>> rewards;
    ForKnownDungeons("GuildDungeonInfo", &GuildDungeonInfo::dungeonID, [&](const auto& stage, const auto& row) {
        stage->LoadDungeonScript(row);
        rewards.push_back(Ref<GuildDungeonRewardInfo>::Of(GuildDungeonRewardInfo::From(*row)));
    });
    TablePack::Index("GuildDungeonInfo", rewards, tables->dicGuildDungeonRewardInfo, &GuildDungeonRewardInfo::dungeonID);
}

// Keeps the rows as well, because the dungeon takes over no more than the id and the cost from
// them.
void LoadFestaDungeonList()
{
    ForKnownDungeons("festaDungeonList", &FestaDungeonList::dungeon_ID, [](const auto& dungeon, const auto& row) {
        dungeon->LoadDungeonScript(row);
        tables->festaDungeonList.push_back(row);
    });
}

// The order of the calls matters beyond the dungeon list. If a dungeon stood in both the hard and
// the normal story table, it would end with the mode, cost and star missions of the normal one,
// which is merged later, but keep the prevHardDungeonID of the hard one.
void LoadDungeons()
{
    LoadDungeonList();
    Merge("HeroDungeonList", &HeroDungeonInfo::dungeon_ID);
    LoadTrainingTowerList();
    Merge("DimensionGapList", &DimensionGapListExcel::dungeonID);
    Merge("AlienDungeonList", &AlienDungeon::dungeonID);
    LoadGuildDungeonInfo();
    Merge("hardStoryDungeonList", &HardStoryDungeon::dungeon_ID);
    Merge("TowerDungeonInfo", &OrdealDungeonInfo::dungeonID);
    Merge("personalBossInfo", &PersonalBossInfo::dungeonID);
    Merge("normalStoryDungeonList", &NormalStoryDungeonList::dungeon_ID);
    LoadFestaDungeonList();
    Merge("worldRaidDungeonList", &WorldRaidDungeonList::dungeon_ID);

    // These three add to lists and leave the mode alone, so their order among themselves is free.
    // They still need the dungeon list before them.
    Append("monsterInfo", &DungeonData::monsterList);
    Append("rewardClear", &DungeonData::fixedReward);
    Append("rewardTime", &DungeonData::timeReward);
}

void LoadBattles()
{
    // The layouts are wrapped in a single object, so that object is read first and the rows in its
    // data are indexed afterwards.
    const auto layouts = DungeonTables.Object<ContentsObjectDataListVer2>("ContentsObjectDataVer2");
    TablePack::Index("ContentsObjectDataVer2", layouts.data, tables->contentsObjectData, &ContentsObjectDataVer2::ID);
    tables->dungeonSpeed = DungeonTables.Object<DungeonSpeedInfo>("dungeonSpeed");
    DungeonTables.List("slotLimitInfo", tables->slotLimitInfo);
    DungeonTables.List("dungeonPassive", tables->dungeonPassive);
    DungeonTables.List("monsterPattern", tables->monsterPattern);
}

// The story sets are the one table here that gets a key. The others stay lists, to be searched by
// their readers.
void LoadStory()
{
    DungeonTables.List("floorname", tables->floorNameInfoList);
    DungeonTables.List("dungeonmission", tables->dungeonMissionData);
    DungeonTables.List("starSystemReward", tables->starSystemReward);
    DungeonTables.List("fastRewardTime", tables->FastRewardTimeInfo);
    DungeonTables.Map("storySetInfo", tables->storySetInfo, &StorySetInfo::storySetID);
    DungeonTables.List("storyInfo", tables->storyInfo);
    DungeonTables.List("TutorialAITeamInfo", tables->tutorialAITeamInfo);
}

void LoadSpecialModes()
{
    // Rows with the same rewardGroup are gathered under one key: three rows of group 7 give one
    // entry with three resources. The first of them creates the entry, and the columns of type and
    // value become a resource at once.
    DungeonTables.Each<TowerDungeonRewardGroup>("TowerDungeonRewardGroup", [](const auto& row) {
        auto& rewards = tables->dicOrdealDungeonRewardGroup[row->rewardGroup];
        rewards.push_back(ResourceOf(row->resourceType1, row->resourceType2, row->resourceValue));
    });
    DungeonTables.List("dailyReward", tables->dailyReward);
    DungeonTables.List("dailyRewardGroup", tables->dailyRewardGroup);

    DungeonTables.List("DimensionGapInfo", tables->dimensionGapInfos);
    DungeonTables.Map("InstantGoal", tables->InstantGoal, &InstantGoalExcel::InstantID);
    DungeonTables.List("DimensionGapTurnPoint", tables->dimensionGapTurnPoint);
    DungeonTables.List("DimensionGapPointReward", tables->dimensionGapPointReward);

    DungeonTables.List("HeroDungeonChapterData", tables->heroDungeonChapterData);
    DungeonTables.List("herodungeonOpenSpec", tables->herodungeonOpenSpec);
    DungeonTables.List("herodungeonBuff", tables->herodungeonBuff);

    DungeonTables.List("worldRaidPositionInfo", tables->worldRaidPositionInfo);
    DungeonTables.List("worldRaidDungeonReward", tables->worldRaidDungeonReward);
}

void LoadAliens()
{
    DungeonTables.List("AlienWorldDungeon", tables->alienWorldDungeon);
    DungeonTables.List("AlienDungeonDebuffInfo", tables->alienDungeonDebuffInfo);
    DungeonTables.Map("AlienRewardInfo", tables->dicAlienRewardInfo, &AlienRewardInfo::DungeonID);
    DungeonTables.Group("AlienRewardGroup", tables->dicAlienRewardGroup, &AlienRewardGroup::RewardGroup);

    // The rows are read into a local list first, so that those with group -1 can be removed before
    // the index is built. Otherwise the map would have an entry under -1.
    auto ranks = DungeonTables.Read<AlienWorldRewardInfo>("AlienWorldRewardInfo");
    std::erase_if(ranks, [](const auto& row) { return row->Reward_Group == -1; });
    TablePack::Index("AlienWorldRewardInfo", ranks, tables->dicAlienWorldRewardInfo, &AlienWorldRewardInfo::Reward_Group);
}

// The raid's reward groups come from the dungeon pack and the guild wars from the unit pack, so
// both packs must have been fetched.
void LoadGuildBattles()
{
    DungeonTables.Group("GuildDunRewardGroup", tables->dicGuildDungeonRewardGroup, &GuildDungeonRewardGroup::rewardGroup);
    UnitTables.List("GuildWarInfo", tables->guildWarInfo);
    UnitTables.List("GuildWarRewardGroup", tables->guildWarRewardGroup);
}

// The three tier tables share one row type and the key Tier. They need separate maps, or tier 3 of
// one arena would collide with tier 3 of another.
void LoadArenas()
{
    DungeonTables.Map("ArenaTierInfo", tables->arenaTierInfo, &ArenaTierInfo::Tier);
    DungeonTables.Map("TagArenaTierInfo", tables->tagArenaTierInfo, &ArenaTierInfo::Tier);
    DungeonTables.Map("WorldArenaTierInfo", tables->worldArenaTierInfo, &ArenaTierInfo::Tier);
    DungeonTables.Map("RefreshInfo", tables->RefreshInfo, &RefreshInfoTable::ContentsID);
    DungeonTables.List("arenaMissionPoint", tables->arenaMissionPoint);
    DungeonTables.List("rewardRanking", tables->rewardRanking);
}

// Both gacha maps use GachaID as their key, so one id leads to the entry in the list and to its
// selection, if there is one.
void LoadSummons()
{
    UnitTables.Map("GachaList", tables->gachaListInfo, &GachaListInfo::GachaID);
    UnitTables.Map("GachaSelectSummon", tables->gachaSelectSummonInfo, &GachaSelectSummonInfo::GachaID);
    UnitTables.List("ChoiceCubeSummonList", tables->choiceCubeSummonList);
}

// The costs must be read before the results, because only a row of costs creates a trade. Two cost
// rows and one result row with the id 5 make one trade with two costs; a result whose id has no
// costs is dropped.
void LoadSceneCards()
{
    UnitTables.List("sceneCardPack", tables->vecSceneCardPack);
    UnitTables.Map("sceneCardCreateSlot", tables->dicSceneCardCreateSlot, &SceneCardCreateSlot::SlotID);
    UnitTables.List("sceneCardCreateCost", tables->listSceneCardCreateCost);

    // A trade is made by its rows of costs. Its last row of results counts.
    UnitTables.Each<SceneCardEventCreate>("sceneCardEventCreate", [](const auto& row) {
        // This is a reference to the entry in the map, so assigning to it below stores the new
        // trade. Later rows of the same id find it filled and just add their cost.
        auto& trade = tables->dicSceneCardEventInfo[row->EventCreateID];
        if (!trade)
            trade = Ref<SceneCardEventInfo>::Of({.eventCreateID = row->EventCreateID});
        trade->cost.push_back(ResourceOf(row->ResourceType1, row->ResourceType2, row->ResourceVal1));
    });
    UnitTables.Each<SceneCardEventResult>("sceneCardEventCreateResult", [](const auto& row) {
        if (const auto trade = tables->dicSceneCardEventInfo.Get(row->EventCreateID))
            trade->result = ResourceOf(row->ResultType1, row->ResultType2, row->ResultVal1);
    });
}

// Requests are found by screen and their details by RequestID. Rewards and unit slots can have
// several rows for one id, hence the groups.
void LoadRequests()
{
    UnitTables.Map("RequestList", tables->dicRequestInfo, &RequestInfo::SceneType);
    UnitTables.Map("RequestGroupInfo", tables->dicRequestGroupInfo, &RequestGroupInfo::RequestID);
    UnitTables.Group("RequestReward", tables->dicRequestReward, &RequestReward::RewardGroup);
    UnitTables.Group("RequestUnitSlot", tables->dicRequestUnitSlotInfo, &RequestUnitSlot::RequestUnitGroup);
}

// CheckContentOpen and GetContentOpenString read the first table, the checks for floating buttons
// the second.
void LoadScreens()
{
    DungeonTables.Map("opencontents", tables->dicContentOpenType, &ContentOpenType::ContentsID);
    DungeonTables.List("floatingBtnInfo", tables->floatingBtnInfo);
}

} // namespace

// Returns the shared record, not a copy. A reload empties and refills it, so references and
// iterators to its entries must not be kept across one.
ContentTables& Tables()
{
    return *tables;
}

// Waits for both packs before it touches the record, so the previous contents can still be read
// during the wait. Emptying the record matters on a second load: lists that grow row by row, such
// as festaDungeonList, would otherwise hold their rows twice.
Sequence LoadDungeonInfo()
{
    co_await DungeonTables.Fetch();
    co_await UnitTables.Fetch();

    *tables = {};
    // There is no co_await from here on, so the sequence does not pause with the tables half
    // filled.
    LoadDungeons();
    LoadBattles();
    LoadStory();
    LoadSpecialModes();
    LoadAliens();
    LoadGuildBattles();
    LoadArenas();
    LoadSummons();
    LoadSceneCards();
    LoadRequests();
    LoadScreens();
}

} // namespace BMContents
