/*
 * Copies table rows into dungeon records, with one overload for each table. The overload for the
 * dungeon list runs first and replaces the whole inherited part. The overload for the table of the
 * mode then sets modeType and overwrites just the fields that its table supplies, so the rest keep
 * their values from the list or their defaults. Some modes also keep a reference to the whole row.
 */
#include "data/rules/dungeons/dungeon_data.h"

#include "base/enums/modes/alien_type.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/guild_raid_difficulty_type.h"
#include "base/type3_key.h"
#include "content/rows/dimension_gap_rows.h"
#include "content/rows/dungeon_rows.h"
#include "content/rows/guild_rows.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/modes/special_mode_rows.h"
#include "data/rules/modes/world_raid_rows.h"

void DungeonData::LoadDungeonScript(const Ref<const DungeonListData>& row)
{
    // Assigns the inherited part alone. Run after an overload of a mode, it would undo values such
    // as preDungeonID or scenarioID.
    static_cast<DungeonListData&>(*this) = *row;
    // Moves the mode out of the inherited number, so that modeType is the single place to read it:
    // a modeID of 3 becomes modeType 3 and leaves 0 behind.
    modeType = static_cast<ContentsType>(std::exchange(modeID, 0));
}

// The predecessor, the layout and the scenario replace those of the dungeon list. The scenario
// comes from the column storyID.
void DungeonData::LoadDungeonScript(const Ref<const HeroDungeonInfo>& row)
{
    modeType = ContentsType::Hero;
    dungeon_ID = row->dungeon_ID;
    UnitID = row->UnitID;
    Stage_index = row->stage_index;
    preDungeonID = row->preDungeonID;
    ObjectDataID = row->ObjectDataID;
    scenarioID = row->storyID;
    subtitleID = row->subtitleID;
}

void DungeonData::LoadDungeonScript(const Ref<const TrainingTowerInfo>& row)
{
    modeType = ContentsType::TrainingTower;
    dungeon_ID = row->dungeon_ID;
    // Group and stage together form the key of trainingTowerInfo, so both must be set before the
    // stage is indexed.
    TrainingTowerGroup = row->TrainingTowerGroup;
    Stage_index = row->Stage_index;
    CheckPoint = row->CheckPoint;
    UnitPieceRewardCount = row->UnitPieceRewardCount;
    UseTickCount = row->UseTicketCount;
    NextDungeonID = row->NextDungeonID;
}

void DungeonData::LoadDungeonScript(const Ref<const DimensionGapListExcel>& row)
{
    modeType = ContentsType::DimensionGap;
    dungeon_ID = row->dungeonID;
    DimensionGapGroup = row->DimensionGapGroup;
    Stage_index = row->Stage_index;
    MinUnitGrade = row->MinUnitGrade;
    StagePoint = row->StagePoint;
    TunrPointGroup = row->TunrPointGroup;
    InstantGroupID = row->InstantGroupID;
    NextDungeonID = row->NextDungeonID;
    // This field takes the mission for the daily clear. The star missions of story dungeons have
    // fields of their own.
    missionID = row->DailyClearMissionID;
}

void DungeonData::LoadDungeonScript(const Ref<const AlienDungeon>& row)
{
    modeType = ContentsType::AlienNomalDungeon;
    dungeon_ID = row->dungeonID;
    // Replaces the floor_index that came from the dungeon list.
    floor_index = row->FloorID;
    Stage_index = row->Stage_index;
    preDungeonID = row->PreDungeonID;
    NextDungeonID = row->NextDungeonID;
    alienMonsterID = row->AlienMonsterID;
    alienName = row->AlienName;
    alienPartyID = row->alienPartyID;
    alienType = static_cast<AlienType>(row->AlienType);
    // The price is split over two fields: the amount goes here, the kind of ticket into
    // alienTicketType1.
    UseTickCount = row->ResourceVal1;
    alienTicketType1 = row->ResourceType1;
}

void DungeonData::LoadDungeonScript(const Ref<const GuildDungeonInfo>& row)
{
    modeType = ContentsType::GuildDungeon;
    dungeon_ID = row->dungeonID;
    preDungeonID = row->preDungeonID;
    NextDungeonID = row->nextDungeonID;
    Stage_index = row->stageIndex;
    // The area number of the table doubles as the difficulty, so it has to match the values of
    // GuildRaidDifficultyType.
    areaID = static_cast<GuildRaidDifficultyType>(row->areaID);
    areaName = row->areaName;
    areaMonsterID = row->guildMonsterID;
    guildOpenRank = row->openGuildRank;
    guildOpenCost = row->openCost;
    guildClearPoint = row->ClearPoint;
}

void DungeonData::LoadDungeonScript(const Ref<const HardStoryDungeon>& row)
{
    modeType = ContentsType::HardDungeon;
    dungeon_ID = row->dungeon_ID;
    // Goes into a field of its own, so preDungeonID keeps the value from the dungeon list and the
    // two predecessors stay apart.
    prevHardDungeonID = row->preDungeonID;
    UseTickCount = row->FailCost_Val1;
    star_1_MissionID = row->star_1_MissionID;
    star_2_MissionID = row->star_2_MissionID;
    star_3_MissionID = row->star_3_MissionID;
    openCoolTime = row->openCoolTime;
}

void DungeonData::LoadDungeonScript(const Ref<const OrdealDungeonInfo>& row)
{
    modeType = ContentsType::OrdealTower;
    dungeon_ID = row->dungeonID;
    // The row is kept whole, and its other columns are read through ordealInfo. The floor is also
    // copied to Stage_index, by which StagesWhere sorts.
    ordealInfo = row;
    Stage_index = row->floor;
}

void DungeonData::LoadDungeonScript(const Ref<const PersonalBossInfo>& row)
{
    modeType = ContentsType::BossDungeon;
    dungeon_ID = row->dungeonID;
    personalBossInfo = row;
    // As in the ordeal tower, the floor serves as the stage, so the bosses sort from the lowest
    // floor up.
    Stage_index = row->floor;
}

// Sets neither a stage nor a predecessor; preDungeonID stays as the dungeon list gave it.
void DungeonData::LoadDungeonScript(const Ref<const NormalStoryDungeonList>& row)
{
    modeType = ContentsType::Dungeon;
    dungeon_ID = row->dungeon_ID;
    UseTickCount = row->cost_Val1;
    star_1_MissionID = row->star_1_MissionID;
    star_2_MissionID = row->star_2_MissionID;
    star_3_MissionID = row->star_3_MissionID;
    openCoolTime = row->openCoolTime;
}

void DungeonData::LoadDungeonScript(const Ref<const FestaDungeonList>& row)
{
    modeType = ContentsType::EventDungeon;
    dungeon_ID = row->dungeon_ID;
    UseTickCount = row->cost_Val1;
}

void DungeonData::LoadDungeonScript(const Ref<const WorldRaidDungeonList>& row)
{
    modeType = ContentsType::WorldRaid;
    dungeon_ID = row->dungeon_ID;
    preDungeonID = row->preDungeonID;
    worldRaidDungeonList = row;
    // The name from the raid's table is stored as the subtitle. Stage_index is not set here, so
    // sorting by stage does not order these dungeons.
    subtitleID = row->dungeon_Name;
}

// Reads the two fields that the training tower overload fills. For a dungeon of another mode they
// normally hold 0, so the key means nothing there.
Type3Key Type3Key::GetTrainingTowerKey(const DungeonData& stage)
{
    return GetKey(stage.TrainingTowerGroup, stage.Stage_index);
}
