#pragma once

#include "base/enums/modes/alien_type.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/guild_raid_difficulty_type.h"
#include "content/rows/rows.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "engine/core/ref.h"

struct AlienDungeon;
struct DimensionGapListExcel;
struct FestaDungeonList;
struct GuildDungeonInfo;
struct HeroDungeonInfo;
struct OrdealDungeonInfo;
struct PersonalBossInfo;
struct TrainingTowerInfo;
struct WorldRaidDungeonList;

// One dungeon of any mode: its row of the dungeon list, completed by the table of its mode. Never changed after loading.
struct DungeonData : DungeonListData {
    ContentsType modeType = ContentsType::Dungeon; // the inherited modeID stays 0
    std::int32_t Stage_index = 0;                  // within its group
    std::int32_t NextDungeonID = 0;
    std::int32_t UseTickCount = 0; // the cost of a play; in a hard dungeon, of a defeat
    std::int32_t subtitleID = 0;
    bool mainStage = false;

    // Story and hard dungeons
    std::int32_t star_1_MissionID = 0;
    std::int32_t star_2_MissionID = 0;
    std::int32_t star_3_MissionID = 0;
    std::int32_t openCoolTime = 0;
    std::int32_t prevHardDungeonID = 0; // -1 for none

    // Hero dungeons
    std::int32_t UnitID = 0;

    // Training towers
    std::int32_t TrainingTowerGroup = 0;
    std::int32_t CheckPoint = 0; // 1 marks a save stage
    std::int32_t UnitPieceRewardCount = 0;

    // Dimension gap
    std::int32_t DimensionGapGroup = 0;
    std::int32_t MinUnitGrade = 0;
    std::int32_t StagePoint = 0;
    std::int32_t TunrPointGroup = 0;
    std::int32_t InstantGroupID = 0;
    std::int32_t missionID = 0; // the daily mission of clearing it

    // Alien dungeons
    std::int32_t alienPartyID = 0;
    std::int32_t alienMonsterID = 0;
    std::int32_t alienName = 0;
    AlienType alienType = AlienType::NORMAL_BOSS;
    std::int32_t alienTicketType1 = 0;

    // Guild raid
    GuildRaidDifficultyType areaID = GuildRaidDifficultyType::None;
    std::int32_t areaName = 0;
    std::int32_t areaMonsterID = 0;
    std::int32_t guildOpenRank = 0;
    std::int32_t guildOpenCost = 0;
    std::int32_t guildClearPoint = 0;

    // Whole rows, none in a dungeon of another mode
    Ref<const OrdealDungeonInfo> ordealInfo;
    Ref<const PersonalBossInfo> personalBossInfo;
    Ref<const WorldRaidDungeonList> worldRaidDungeonList;

    Rows<BRDungeonMonsterData> monsterList;
    Rows<BRDungeonFixedRewardData> fixedReward;
    Rows<BRDungeonRewardTimeData> timeReward;

    std::int32_t DungeonID() const { return dungeon_ID; }
    std::int32_t Floor() const { return floor; }
    std::int32_t FloorIndex() const { return floor_index; }
    ContentsType ModeType() const { return modeType; }
    std::int32_t SlotLimitID() const { return slotLimitInfo; }
    std::int32_t ScenarioID() const { return scenarioID; }
    std::int32_t OpenLv() const { return openLv; }
    std::int32_t PreDungeonID() const { return preDungeonID; }
    const Rows<BRDungeonMonsterData>& MonsterList() const { return monsterList; }
    const Rows<BRDungeonFixedRewardData>& FixedReward() const { return fixedReward; }
    const Rows<BRDungeonRewardTimeData>& rewardTime() const { return timeReward; }

    // Each takes over a row of one table and sets the mode that this table stands for.
    void LoadDungeonScript(const Ref<const DungeonListData>& row);
    void LoadDungeonScript(const Ref<const HeroDungeonInfo>& row);
    void LoadDungeonScript(const Ref<const TrainingTowerInfo>& row);
    void LoadDungeonScript(const Ref<const DimensionGapListExcel>& row);
    void LoadDungeonScript(const Ref<const AlienDungeon>& row);
    void LoadDungeonScript(const Ref<const GuildDungeonInfo>& row);
    void LoadDungeonScript(const Ref<const HardStoryDungeon>& row);
    void LoadDungeonScript(const Ref<const OrdealDungeonInfo>& row);
    void LoadDungeonScript(const Ref<const PersonalBossInfo>& row);
    void LoadDungeonScript(const Ref<const NormalStoryDungeonList>& row);
    void LoadDungeonScript(const Ref<const FestaDungeonList>& row);
    void LoadDungeonScript(const Ref<const WorldRaidDungeonList>& row);
};
