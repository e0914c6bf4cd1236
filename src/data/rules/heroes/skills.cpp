/*
 * Works out which skills a hero has and finds the rows behind them. The base skills of the hero's
 * row fill the slots first, then active awakening nodes replace them where their level is higher;
 * the special skill is read from the finished map. The upgrade functions build on each other:
 * sorted steps, the first one not learned, then whether it can be learned now. The last two
 * functions choose at random for the idle fight.
 */
#include "data/rules/heroes/skills.h"

#include "base/enums/battle/unit_skill_type.h"
#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_scene_card.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/tables/row_search.h"
#include "data/player/battles/battle_random.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/tables.h"
#include "data/rules/items/scene_cards.h"
#include "engine/core/sort.h"

namespace BMUnit {

namespace {

// Drawn for looks only, so the battle's generator stays untouched.
template<class T> const T& PickOne(const std::vector<T>& choices)
{
    // The list must not be empty, as the index is drawn from its size; both callers test for that
    // first.
    return choices[BMUserInfo::GetLocalPlayRand(0, CountOf(choices))];
}

} // namespace

Ref<const UnitSkillData> GetUnitSkillInfo(std::int32_t skillID)
{
    return heroTables->skillInfo.Get(skillID);
}

Ref<const SkillActiveInfoTable> GetActiveSkillInfo(std::int32_t skillID)
{
    return heroTables->skillActiveInfo.Get(skillID);
}

Ref<const DamageEffectData> GetDamageEffectInfo(std::int32_t damageEffectID)
{
    return heroTables->damageEffectInfo.Get(damageEffectID);
}

Ref<const UnitMotionMoveData> GetMotionInfo(std::int32_t motionID)
{
    return heroTables->motionInfo.Get(motionID);
}

Ref<const UnitMotionCameraMoveData> GetMotionCameraInfo(std::int32_t motionCameraID)
{
    return heroTables->motionCameraInfo.Get(motionCameraID);
}

SkillMap GetBaseSkill(std::int32_t unitID, std::int32_t skinIndex)
{
    SkillMap skills;
    // A hero without a base row starts with no slots, though GetSkillList can still add some from
    // awakening.
    const auto base = heroTables->unitBaseSkill.Get(unitID);
    if (!base)
        return skills;
    // The level isn't set here, so it keeps the default of UnitSkillSlotInfo, which is what
    // awakening levels are compared with.
    const auto put = [&](SkillSlot slot, std::int32_t skillID) {
        skills.Set(slot, Ref<UnitSkillSlotInfo>::Of({.skill_ID = skillID, .skin_Index = skinIndex}));
    };
    put(SkillSlot::Chain1, base->skill_ID_1);
    put(SkillSlot::Chain2, base->skill_ID_2);
    put(SkillSlot::Chain3, base->skill_ID_3);
    // Despite its name, specialSlot holds a skill ID; values below 1 leave the special slot out of
    // the map.
    if (base->specialSlot >= 1)
        put(SkillSlot::ChainSkill, base->specialSlot);
    return skills;
}

// A slot ends with the highest level found, the earliest on a tie.
SkillMap GetSkillList(const BRUnitInfo& hero)
{
    const std::int32_t skinIndex = hero.GetSkinIndex();
    SkillMap skills = GetBaseSkill(hero.ID, skinIndex);
    for (const auto& node : GetActiveAwakenParts(hero)) {
        const auto kind = static_cast<UnitSkillType>(node->unitSkillType);
        if (kind != UnitSkillType::ChainSkill && kind != UnitSkillType::SpecialSkill)
            continue;
        // The lookup adds an empty entry for a new slot, and the test below fills it at once, so
        // no null skill stays in the map.
        Ref<UnitSkillSlotInfo>& skill = skills[static_cast<SkillSlot>(node->skillSlotType)];
        // The strict comparison settles ties: with nodes of levels 2, 3 and 3, the second one is
        // kept.
        if (!skill || skill->skill_level < node->skilllevel)
            skill = Ref<UnitSkillSlotInfo>::Of({node->skillID, node->skilllevel, skinIndex});
    }
    return skills;
}

Ref<const SpecialSkillListInfo> GetSpecialSkill(std::int32_t specialSkillID)
{
    return heroTables->SpecialSkillList.Get(specialSkillID);
}

Ref<const SpecialSkillListInfo> GetSpecialSkill(const BRUnitInfo& hero)
{
    const auto special = GetSpecialSkillWithLevel(hero);
    // The result is null both when the slot is empty and when the skill's ID has no row.
    return special ? special->info : nullptr;
}

std::optional<LearnedSpecialSkill> GetSpecialSkillWithLevel(const BRUnitInfo& hero)
{
    const auto skill = GetSkillList(hero).Get(SkillSlot::ChainSkill);
    if (!skill)
        return std::nullopt;
    // The slot's skill ID serves as the special skill ID. If it has no row, `info` is null
    // although the optional holds a level.
    return LearnedSpecialSkill{GetSpecialSkill(skill->skill_ID), skill->skill_level};
}

Ref<BRSceneCard> GetSpecialSkillSceneCard(const BRUnitInfo& hero)
{
    // An ID of -1 means that the card, at its skill grade, carries no special skill.
    return FindFirst(hero.vecSceneCardInfo,
                     [](const BRSceneCard& card) { return GetSceneCardSpecialID(card.ID, card.SkillGrade) != -1; });
}

std::vector<Ref<const SkillLvUp>> GetSkillLvTreeList(std::int32_t slot)
{
    // The steps are a copy, so sorting them leaves the table as it was loaded.
    auto steps = heroTables->skillLvUp.Get(slot);
    SortBy(steps, [](const auto& step) { return step->skillLv; });
    return steps;
}

Ref<const SkillLvUp> GetNextSkillInfo(const BRUnitInfo& hero, std::int32_t slot)
{
    // This relies on the steps being sorted by level, so that the first one not learned is the
    // next one. It is null once all are learned.
    return FindFirst(GetSkillLvTreeList(slot), [&](const auto& step) { return !HasLearnedAwakenParts(hero, step.partsInfoID); });
}

bool CheckLearnNextSkill(const BRUnitInfo& hero, std::int32_t slot)
{
    const auto next = GetNextSkillInfo(hero, slot);
    return next && CheckAwakenLean(hero, next->partsInfoID) == BMError::None;
}

SkillSlot GetWaitStoryUnitUseSkill(std::int32_t unitID)
{
    const auto row = heroTables->waitStoryUnitSkillUse.Get(unitID);
    if (!row)
        return SkillSlot::None;
    std::vector<SkillSlot> allowed;
    if (row->ChainSkill_1 == 1)
        allowed.push_back(SkillSlot::Chain1);
    if (row->ChainSkill_2 == 1)
        allowed.push_back(SkillSlot::Chain2);
    if (row->ChainSkill_3 == 1)
        allowed.push_back(SkillSlot::Chain3);
    // With the flags 1, 0 and 1 the choice is between Chain1 and Chain3. With no flag set there is
    // nothing to draw from.
    return allowed.empty() ? SkillSlot::None : PickOne(allowed);
}

std::int32_t GetWaitStoryMonster()
{
    const std::int32_t stage = BMUserInfo::State().SelectDungeon;
    // The key has the season first and the floor second, as LoadSkillPresentation groups the
    // table.
    const auto& monsters =
        GroupOf(heroTables->waitStoryMonster, {BMContents::GetDunegonSeason(stage), BMContents::GetDungeonFlow(stage)});
    return monsters.empty() ? -1 : PickOne(monsters)->MonsterID;
}

} // namespace BMUnit
