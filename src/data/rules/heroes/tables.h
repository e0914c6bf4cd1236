#pragma once

#include "base/enums/battle/unit_buff_type.h"
#include "base/enums/heroes/e_unit_ability_type.h"
#include "base/type3_key.h"
#include "content/rows/rows.h"
#include "content/tables/table_cipher.h"
#include "engine/core/managed.h"
#include "engine/core/ordered_map.h"
#include "engine/flow/sequence.h"

struct BuffDefInfo;
struct DamageEffectData;
struct DecompPieceReturnInfo;
struct GradeTable;
struct GradeUpMaterial;
struct LevelUpInfo;
struct LevelUpStat;
struct ObjectPositionSettingData;
struct PassiveGroupInfo;
struct PremiumUnitCreateInfo;
struct ProfileInfo;
struct RemoveGradeReturnInfo;
struct RemoveLvUpReturnInfo;
struct RemoveTierReturnInfo;
struct SkillActiveInfoTable;
struct SkillLvUp;
struct SkillPassiveInfoTable;
struct SkinTypeData;
struct SpecialSkillGradeUpTableInfo;
struct SpecialSkillLearnTableInfo;
struct SpecialSkillListInfo;
struct StatDefInfo;
struct TierUpInfo;
struct TierUpStat;
struct UnitAwakenBonusReward;
struct UnitAwakenBonusStat;
struct UnitAwakenOpenCondition;
struct UnitAwakenOpenCost;
struct UnitAwakenPartsInfo;
struct UnitAwakenReward;
struct UnitAwakenRoleStat;
struct UnitAwakenRoleStatInfo;
struct UnitAwakenSelectCost;
struct UnitBaseSkill;
struct UnitGroupDef;
struct UnitInfo;
struct UnitMotionCameraMoveData;
struct UnitMotionMoveData;
struct UnitPieceSummonInfo;
struct UnitRarenessInfo;
struct UnitRarenessStatInfo;
struct UnitSkillData;
struct UnitSkinInfo;
struct WaitStoryMonster;
struct WaitStoryUnitSkillUse;

// The tables of heroes: filled at start-up, then only read. A comment names the key where the table's name does not.
struct HeroTables {
    template<class Row, class Key = std::int32_t> using Map = OrderedMap<Key, Ref<const Row>>;
    template<class Row, class Key = std::int32_t> using Groups = OrderedMap<Key, Rows<Row>>;

    // Heroes and their looks
    Map<UnitInfo> unitInfo;
    Map<UnitGroupDef> groupInfo;
    Map<UnitSkinInfo> unitSkinInfo;
    Rows<SkinTypeData> skinTypeData;
    Map<ProfileInfo> profileInfo;
    Map<StatDefInfo, EUnitAbilityType> unitStatDefInfos;
    Ref<const ObjectPositionSettingData> objectBasePosition;

    // Growth
    Map<LevelUpInfo> levelUpInfo;
    Map<LevelUpStat, Type3Key> levelUpStatInfo; // stat table, level
    Map<TierUpInfo, Type3Key> tierUpInfo;       // tier, element
    Map<TierUpStat> tierUpStatInfo;
    Map<GradeTable> gradeTable;
    Groups<GradeUpMaterial, Type3Key> gradeUpMaterial; // hero, grade
    Rows<UnitRarenessInfo> unitRarenessInfo;
    Map<UnitRarenessStatInfo, Type3Key> unitRarenessStatInfo; // hero, rareness, ability

    // Making and releasing heroes
    Map<UnitPieceSummonInfo> dicUnitPieceSummon;
    Rows<PremiumUnitCreateInfo> premiumUnitCreateInfoList;
    Map<DecompPieceReturnInfo> DecompPieceReturn;           // rareness
    Map<RemoveGradeReturnInfo, Type3Key> RemoveGradeReturn; // grade, element
    Map<RemoveLvUpReturnInfo> RemoveLvUpReturn;
    Map<RemoveTierReturnInfo, Type3Key> RemoveTierReturn; // tier, element

    // Awakening
    Map<UnitAwakenPartsInfo, Type3Key> unitAwakenPartsInfo;      // hero, node
    Groups<UnitAwakenOpenCondition> unitAwakenOpenCondition;     // hero
    Groups<UnitAwakenOpenCost, Type3Key> unitAwakenOpenCost;     // hero, node
    Groups<UnitAwakenSelectCost, Type3Key> unitAwakenSelectCost; // hero, radio group
    Groups<UnitAwakenBonusStat, Type3Key> unitAwakenBonusStat;   // hero, node
    Map<UnitAwakenBonusReward, Type3Key> unitAwakenBonusReward;  // hero, node
    Map<UnitAwakenReward, Type3Key> unitAwakenReward;            // reward group, index
    Rows<UnitAwakenRoleStat> unitAwakenRoleStat;
    Map<UnitAwakenRoleStat> unitAwakenRoleStatByID;
    Map<UnitAwakenRoleStatInfo> unitAwakenRoleStatInfo; // role stat point type

    // Skills
    Map<UnitBaseSkill> unitBaseSkill;
    Map<UnitSkillData> skillInfo;
    Map<SkillActiveInfoTable> skillActiveInfo;
    Map<PassiveGroupInfo> passiveInfo;
    Map<SkillPassiveInfoTable> skillPassiveInfo;
    Map<SpecialSkillListInfo> SpecialSkillList;
    Map<SpecialSkillLearnTableInfo> SpecialSkillLearnTable;
    Map<SpecialSkillGradeUpTableInfo> SpecialSkillGradeUpTable;
    Groups<SkillLvUp> skillLvUp; // skill slot
    Map<BuffDefInfo, UnitBuffType> unitBuffDef;

    // How skills are played
    Map<DamageEffectData> damageEffectInfo;
    Map<UnitMotionMoveData> motionInfo;
    Map<UnitMotionCameraMoveData> motionCameraInfo;
    Map<WaitStoryUnitSkillUse> waitStoryUnitSkillUse;    // hero
    Groups<WaitStoryMonster, Type3Key> waitStoryMonster; // season, floor
};

namespace BMUnit {

inline Managed<HeroTables> heroTables;

// Loads the tables of heroes and of items, replacing what was loaded. The first faulty table ends it with its error.
Sequence LoadUnitInfo();

// Turns the stored text of a table back into JSON.
inline constexpr auto& TextDecrypt = DecryptTable;

} // namespace BMUnit
