/*
 * Fills heroTables from the fetched unit tables, one loader for each subject. Map keeps one row
 * for a key, Group keeps several, and List keeps the rows in a plain list. The keys chosen here
 * must agree with the lookups elsewhere, above all the order of columns in two-part keys. The
 * fetch has to finish before any loader runs, and heroTables must already exist.
 */
#include "data/rules/heroes/tables.h"

#include "content/rows/battle/damage_effect_rows.h"
#include "content/rows/battle/motion_camera_rows.h"
#include "content/rows/battle/motion_rows.h"
#include "content/rows/battle/passive_rows.h"
#include "content/rows/battle/skill_effect_rows.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/summon_rows.h"
#include "content/tables/row_search.h"
#include "content/tables/table_loader.h"
#include "data/rules/items/tables.h"

namespace BMUnit {

namespace {

// The key of a table that is looked up by two of its columns.
template<class Row> auto Columns(std::int32_t Row::* first, std::int32_t Row::* second)
{
    // The member pointers are captured by value, so the returned function stays usable after this
    // call ends. Their order matters: columns holding 2 and 3 make a different key from 3 and 2.
    return [=](const Row& row) { return Type3Key::GetKey(row.*first, row.*second); };
}

// A table that is one object, whose one member lists the rows.
template<class Table, class Row> void MapMember(std::string_view asset, std::vector<Ref<Row>> Table::* rows,
                                                HeroTables::Map<Row>& map, std::int32_t Row::* key,
                                                RepeatedKey repeated = RepeatedKey::Refuse)
{
    // The rows are taken out of the wrapper object and indexed by `key`. Unless the caller chooses
    // otherwise, a repeated key is refused.
    TablePack::Index(asset, UnitTables.Object<Table>(asset).*rows, map, key, repeated);
}

void LoadHeroes()
{
    UnitTables.Map("UnitList", heroTables->unitInfo, &UnitInfo::UnitID);
    UnitTables.Map("GroupDef", heroTables->groupInfo, &UnitGroupDef::GroupID);
    UnitTables.Map("unitSkinList", heroTables->unitSkinInfo, &UnitSkinInfo::skinItemID);
    UnitTables.List("skinType", heroTables->skinTypeData);
    UnitTables.Map("profileInfo", heroTables->profileInfo, &ProfileInfo::profileID);
    UnitTables.Map("unitStatDef", heroTables->unitStatDefInfos, &StatDefInfo::StatType);
    // The position settings are a single object and not a list of rows, so they are held directly
    // and need no key.
    heroTables->objectBasePosition =
        Ref<ObjectPositionSettingData>::Of(UnitTables.Object<ObjectPositionSettingData>("PositionSetting"));
}

void LoadGrowth()
{
    UnitTables.Map("LevelUpTable", heroTables->levelUpInfo, &LevelUpInfo::Lv);
    // Levels repeat from one stat table to the next, so the level alone can't be the key: level 10
    // of table 1 and level 10 of table 2 are separate rows.
    UnitTables.Map("lvUpStat", heroTables->levelUpStatInfo, Columns(&LevelUpStat::LevelStatTbl, &LevelUpStat::Level));
    UnitTables.Map("TierUpTable", heroTables->tierUpInfo, Columns(&TierUpInfo::Tier, &TierUpInfo::ElementID));
    UnitTables.Map("tierUpStat", heroTables->tierUpStatInfo, &TierUpStat::tier_Id);
    UnitTables.Map("GradeTable", heroTables->gradeTable, &GradeTable::Grade);
    // One grade step of a hero can need several materials, so rows with the same hero and grade
    // are kept together.
    UnitTables.Group("GradeUpMaterial", heroTables->gradeUpMaterial, Columns(&GradeUpMaterial::unitID, &GradeUpMaterial::grade));
    UnitTables.List("rarenessInfo", heroTables->unitRarenessInfo);
    UnitTables.Map("unitRarenessStatInfo", heroTables->unitRarenessStatInfo, &UnitRarenessStatInfo::Key);
}

void LoadMakingAndReleasing()
{
    // ResourceType2 is the ID of the hero that the pieces belong to; GetUnitPieceSummonInfo looks
    // rows up by hero ID.
    UnitTables.Map("UnitPieceSummon", heroTables->dicUnitPieceSummon, &UnitPieceSummonInfo::ResourceType2);
    UnitTables.List("PremiumUnitCreate", heroTables->premiumUnitCreateInfoList);
    UnitTables.Map("DecompPieceReturn", heroTables->DecompPieceReturn, &DecompPieceReturnInfo::Rareness);
    // The row's Key must combine grade and element in that order, since GetRemoveGradeReturnInfo
    // asks for {grade, elementID}. The tier table follows the same pattern with the tier first.
    UnitTables.Map("RemoveGradeReturn", heroTables->RemoveGradeReturn, &RemoveGradeReturnInfo::Key);
    UnitTables.Map("RemoveLvUpReturn", heroTables->RemoveLvUpReturn, &RemoveLvUpReturnInfo::Lv);
    UnitTables.Map("RemoveTierReturn", heroTables->RemoveTierReturn, &RemoveTierReturnInfo::Key);
}

void LoadAwakening()
{
    UnitTables.Map("unitAwakenPartsInfo", heroTables->unitAwakenPartsInfo, &UnitAwakenPartsInfo::Key);
    UnitTables.Group("unitAwakenOpenCondition", heroTables->unitAwakenOpenCondition, &UnitAwakenOpenCondition::unitID);
    // Costs are grouped by hero and node, because opening one node can take several resources.
    UnitTables.Group("unitAwakenOpenCost", heroTables->unitAwakenOpenCost,
                     Columns(&UnitAwakenOpenCost::unitID, &UnitAwakenOpenCost::partsInfoID));
    UnitTables.Group("unitAwakenSelectCost", heroTables->unitAwakenSelectCost,
                     Columns(&UnitAwakenSelectCost::unitID, &UnitAwakenSelectCost::radioBoxGroup));

    // The bonuses are indexed by their own Key first and then regrouped by hero and node, so that
    // one lookup finds all bonuses of a node. The map in between is only needed for this step.
    HeroTables::Map<UnitAwakenBonusStat, Type3Key> bonuses;
    UnitTables.Map("unitAwakenBonusStat", bonuses, &UnitAwakenBonusStat::Key);
    Regroup(bonuses, heroTables->unitAwakenBonusStat, Columns(&UnitAwakenBonusStat::unitID, &UnitAwakenBonusStat::partsInfoID));

    UnitTables.Map("unitAwakenBonusReward", heroTables->unitAwakenBonusReward, &UnitAwakenBonusReward::Key);
    UnitTables.Map("unitAwakenReward", heroTables->unitAwakenReward, &UnitAwakenReward::Key);
    UnitTables.List("unitAwakenRoleStat", heroTables->unitAwakenRoleStat);
    // This indexes the list filled just above, so it has to come after it. When an ID repeats, the
    // index holds its first row, while the list still has them all for GetUnitAwakenRoleStatList.
    TablePack::Index("unitAwakenRoleStat", heroTables->unitAwakenRoleStat, heroTables->unitAwakenRoleStatByID,
                     &UnitAwakenRoleStat::awakenRoleStatID, RepeatedKey::KeepFirst);
    UnitTables.Map("unitAwakenRoleStatInfo", heroTables->unitAwakenRoleStatInfo, &UnitAwakenRoleStatInfo::roleStatPointType,
                   RepeatedKey::KeepFirst);
}

void LoadSkills()
{
    UnitTables.Map("unitBaseSkill", heroTables->unitBaseSkill, &UnitBaseSkill::unitID);
    // A skill ID may occur more than once here, and the last row wins, unlike the passives below,
    // where a repeated ID is refused.
    MapMember("SkillData", &UnitSkillDataAll::skill, heroTables->skillInfo, &UnitSkillData::skillID, RepeatedKey::KeepLast);
    UnitTables.Map("SkillActiveInfo", heroTables->skillActiveInfo, &SkillActiveInfoTable::ActiveSkillID);
    MapMember("PassiveEffect", &PassiveGroupInfoAll::allData, heroTables->passiveInfo, &PassiveGroupInfo::passiveID);
    UnitTables.Map("SkillPassiveInfo", heroTables->skillPassiveInfo, &SkillPassiveInfoTable::PassiveSkillID);
    UnitTables.Map("SpecialSkillList", heroTables->SpecialSkillList, &SpecialSkillListInfo::SpecialSkillID);
    UnitTables.Map("SpecialSkillLearnTable", heroTables->SpecialSkillLearnTable, &SpecialSkillLearnTableInfo::LearnTable);
    UnitTables.Map("SpecialSkillGradeUpTable", heroTables->SpecialSkillGradeUpTable, &SpecialSkillGradeUpTableInfo::GradeUpTable);
    // Each slot has many steps, in no promised order; GetSkillLvTreeList sorts them by level when
    // asked.
    UnitTables.Group("skillLvUp", heroTables->skillLvUp, &SkillLvUp::skillSlot);
    UnitTables.Map("unitBuffDef", heroTables->unitBuffDef, &BuffDefInfo::buffType);
}

void LoadSkillPresentation()
{
    // Damage effects, motions and camera moves each come as one object around a list, hence
    // MapMember instead of Map.
    MapMember("DamageEffectData", &DamageEffectDataAll::damage, heroTables->damageEffectInfo, &DamageEffectData::damageEffectID);
    MapMember("skillmotion", &UnitMotionMoveAllData::motionAllList, heroTables->motionInfo, &UnitMotionMoveData::ID);
    MapMember("skillmotioncamera", &UnitMotionCameraMoveAllData::motionAllList, heroTables->motionCameraInfo,
              &UnitMotionCameraMoveData::ID);
    // For a repeated hero the first row decides which skills may be shown.
    UnitTables.Map("waitStorySkillUse", heroTables->waitStoryUnitSkillUse, &WaitStoryUnitSkillUse::UnitID,
                   RepeatedKey::KeepFirst);
    // A floor can have several monsters, from which GetWaitStoryMonster draws one. Season and
    // floor must stay in this order to match its key.
    UnitTables.Group("waitStoryMonster", heroTables->waitStoryMonster,
                     Columns(&WaitStoryMonster::SeasonID, &WaitStoryMonster::Floor));
}

} // namespace

Sequence LoadUnitInfo()
{
    // The coroutine waits here until the tables have arrived; each loader below reads from them
    // directly.
    co_await UnitTables.Fetch();
    LoadHeroes();
    LoadGrowth();
    LoadMakingAndReleasing();
    // The loaders fill separate members of heroTables, but all of them must have run before the
    // lookups can rely on the tables.
    LoadAwakening();
    LoadSkills();
    LoadSkillPresentation();
    // The item tables are loaded in the same sequence, so whoever waits for it gets hero and item
    // tables together.
    LoadItemTables();
}

} // namespace BMUnit
