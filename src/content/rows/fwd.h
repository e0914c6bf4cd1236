/*
 * Lets code name row types without including the headers that define them, so a changed column
 * does not force a rebuild of code that just passes rows along. A declared row can stand in
 * pointers, references, function declarations and as the argument of Rows; reading a member or
 * creating a row needs the full definition. Rows is a vector of shared references to const rows,
 * so copying the vector does not copy the rows, and callers cannot write through it. A new row
 * type must be declared with the same spelling as its definition.
 */
#pragma once

// The rows of all data tables, declared only. The fields of a row are the JSON keys of its table; ids of texts are ids of the
// string tables, and -1 marks a column, a group or a reference that is not used.

#include "engine/core/ref.h"

// Rows as lookups hand them out: shared with the table, and not to be changed.
template<class Row> using Rows = std::vector<Ref<const Row>>;

// hero_rows.h
struct DecompPieceReturnInfo;
struct GradeTable;
struct GradeUpMaterial;
struct LevelUpInfo;
struct LevelUpStat;
struct ObjectPositionSettingData;
struct ProfileInfo;
struct RemoveGradeReturnInfo;
struct RemoveLvUpReturnInfo;
struct RemoveTierReturnInfo;
struct SkinTypeData;
struct StatDefInfo;
struct TierUpInfo;
struct TierUpStat;
struct UnitGradeImgInfo;
struct UnitGroupDef;
struct UnitInfo;
struct UnitPieceSummonInfo;
struct UnitRarenessInfo;
struct UnitRarenessStatInfo;
struct UnitSkinInfo;
struct WaitStoryMonster;
struct WaitStoryUnitSkillUse;

// awakening_rows.h
struct AwakenRoleStatInfo;
struct UnitAwakenBonusReward;
struct UnitAwakenBonusStat;
struct UnitAwakenOpenCondition;
struct UnitAwakenOpenCost;
struct UnitAwakenPartsInfo;
struct UnitAwakenReward;
struct UnitAwakenRoleStat;
struct UnitAwakenRoleStatInfo;
struct UnitAwakenSelectCost;
struct UnitStatEffect;

// skill_rows.h
struct BuffDefInfo;
struct SkillActiveInfoTable;
struct SkillLvUp;
struct SkillPassiveInfoTable;
struct SountEffectPartData;
struct SpecialSkillGradeUpTableInfo;
struct SpecialSkillLearnTableInfo;
struct SpecialSkillListInfo;
struct UnitBaseSkill;
struct UnitSkillPassiveInfo;
struct UnitSkillSlotInfo;

// commander_rows.h
struct BgmGradeUpInfo;
struct BGMInfo;
struct BgmLearnInfo;
struct CommanderInfo;
struct CommanderLvUpTableInfo;
struct CommanderPassiveLvUpInfo;
struct CommanderSkillGroupInfo;
struct CommanderSkillInfo;
struct CommanderTierUpTableInfo;

// passive_rows.h
struct PassiveActiveInfo;
struct PassiveEffectInfo;
struct PassiveGroupInfo;
struct PassiveGroupInfoAll;
struct PassiveGroupTargetEffectInfo;
struct PassiveTargetInfo;

// item_rows.h
struct ItemCristalInfoTable;
struct ItemDef;
struct ItemInfo;
struct ItemInfoTable;
struct ItemSelectBox;
struct ItemSlotOpenState;
struct ItemUniqueEffectInfoTable;
struct RuneGradeUpTable;
struct RuneInfo;
struct SetEffectInfo;
struct StatEffect;
struct StatSetEffect;

// artifact_rows.h
struct ArtifactBaseStatAdd;
struct ArtifactBossCreate;
struct ArtifactCreateTable;
struct ArtifactEnhanceTable;
struct ArtifactFixRandStatGroup;
struct ArtifactListTable;
struct ArtifactOptionEnhanceInfo;
struct ArtifactOptionEnhanceMax;
struct ArtifactOptionEnhanceStat;
struct ArtifactRandStatAdd;
struct ArtifactRandStatSelect;
struct ArtifactUniqueCreateInfo;
struct ArtifactUniqueEffect;

// accessory_rows.h
struct AccessoryData;
struct AccessoryFusionRatio;
struct AccessoryInfo;
struct AccessoryRandStatRange;
struct AccessorySupport;
struct GachaAcceList;

// scene_card_rows.h
struct SceneCardCreateCost;
struct SceneCardCreateSlot;
struct SceneCardCreateUnitBonus;
struct SceneCardEventCreate;
struct SceneCardEventInfo;
struct SceneCardEventResult;
struct SceneCardInfo;
struct SceneCardLevelInfo;
struct sceneCardPack;
struct SceneCardSkill;
struct SceneCardStat;

// shop_rows.h
struct CashBoxInfo;
struct GuildShopLevelInfo;
struct MonthlyDeal;
struct OrdealShopGoodsGoodsInfo;
struct OrdealShopGoodsGroup;
struct PackmanGoodsInfo;
struct PackmanLevelInfo;
struct PackmanNPCInfo;
struct RankUpPack;
struct ScriptAdvertiseInfo;
struct ScriptShopInfo;
struct ShopFormDef;
struct ShopRelation;

// summon_rows.h
struct ChoiceCubeSummonList;
struct CollectionBookInfo;
struct CubeRewardInfo;
struct CubeRewardList;
struct GachaListInfo;
struct GachaRatioNotice;
struct GachaSelectSummonInfo;
struct GachaUnitPiece;
struct GachaUnitPieceResult;
struct PremiumUnitCreateInfo;

// pass_rows.h
struct HeroPassMissionList;
struct PassPointMission;
struct PassTypeInfo;

// event_rows.h
struct Attendance;
// Has the same six resource columns as Attendance, but is told apart by nation, event type and day
// instead of set and day.
struct AttendanceEventInfo;
struct EventCollection;
struct EventCollectionDefine;
struct EventCollectionReward;
struct EventList;
struct EventRandomGainInfo;
struct EventRandomGainReward;
// Carries resource types without amounts, so its GetReward asks for a resource with zero values.
struct EventRewardView;
struct RelayMissionEvent;

// dungeon_rows.h
struct AlienDungeonDebuffInfo;
// All thirteen columns start at -1, so a reward group that is not filled in reads as not used.
struct AlienRewardInfo;
struct AlienWorldRewardInfo;
// Defined in dungeon_speed_info.h; code that reads its two speeds includes that header.
struct DungeonSpeedInfo;
// A default row already names floor 1 and monster 2000001, so an unfilled row cannot be spotted by
// a floor of 0 or -1.
struct FloorNameInfo;
// Written with a small d, unlike HeroDungeonInfo. Another spelling would quietly declare a new
// type, and the error would first show where a member is used.
struct HerodungeonBuff;
struct HeroDungeonInfo;
struct HerodungeonOpenSpec;
struct OrdealDungeonInfo;
// Its turnChargeMana starts at 2, while the one in OrdealDungeonInfo starts at 0.
struct PersonalBossInfo;
struct SlotLimitInfo;
struct TrainingTowerInfo;
struct TutorialAITeamInfo;
struct WorldRaidPositionInfo;

// dimension_gap_rows.h
struct DimensionGapInfoExcel;
struct DimensionGapListExcel;
// Returns a list of resources from GetReward, whereas the GetReward of the event rows returns a
// single one.
struct DimensionGapPointRewardExcel;
struct DimensionGapTurnPointExcel;
struct InstantGoalExcel;

// arena_rows.h
struct ArenaTierInfo;
struct RefreshInfoTable;
struct RewardRankingExcel;

// heart_heater_rows.h
struct HHChapterViewInfo;
struct HHChapterViewItemInfo;
struct HHLineInfo;
struct HHPassive;
struct HHStoryGroupInfo;

// content_rows.h
struct ContentOpenType;
struct FloatingBtnInfo;
struct RequestGroupInfo;
struct RequestInfo;
struct StoryInfo;
struct StorySetInfo;

// guild_rows.h
struct GuildBuffInfo;
struct GuildCommonInfo;
struct GuildDungeonInfo;
// Built from a GuildDungeonInfo by its static From, which copies members of the same names.
struct GuildDungeonRewardInfo;
struct GuildLevelInfo;
struct GuildWarBuffInfo;
struct GuildWarInfo;

// resource_rows.h
struct ConstValueTable;
struct GMResourceInfo;
struct MonthlyReliefBuff;
struct ReliefBonus;
struct ReliefDef;
// A different type from BRResourceInfo, which the row headers that return it declare for
// themselves.
struct ResourceInfo;
struct ResourceRefreshInfo;
struct ScriptUserRankEXP;

// mission_rows.h
struct MissionClearCost;
struct ScriptAchievement;
// Has the same seven columns as ScriptMissionReward, yet the two are unrelated types, so a list of
// one cannot be passed for the other.
struct ScriptAchievementReward;
struct ScriptMissionInfo;
struct ScriptMissionReward;

// sound_rows.h
struct EffectSoundInfo;
struct VoiceLanguageInfo;
struct VoiceSoundInfo;

// tutorial_rows.h
struct TutorialOpenSpec;
struct TutorialSkipFlag;

// sandbox_rows.h
struct TestUnitInfo;
