/*
 * Turns a hero's record into a unit ready for battle or preview. SetUnitInfo sets identity, place,
 * skills and passives, and fills in what the hero's table row gives. SetUnitAbility then computes
 * base abilities from the record and the team's role stats, and InitUnitAbility sets current HP to
 * the maximum.
 */
#include "battle/units/unit_setup.h"

#include "base/records/heroes/br_party_info.h"
#include "battle/core/play_base_team.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/unit_stats.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/battlefield.h"
#include "data/rules/heroes/abilities.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/items/item_stats.h"

namespace {

void TakeTableRow(BasePlayUnit& unit, const UnitInfo& row)
{
    unit.roleType = static_cast<EUnitRoleplayType>(row.RoleType);
    unit.groupID = row.GroupID;
    unit.MeleeAttackXGap = row.UnitSize * 0.5f;
    unit.shootMaterial = row.materialSoundType;
    unit.dieCountPoint = row.dieCountPoint;
    unit.isHero = row.IsHero == 1;
    // This can set the flag but not clear it, so a unit marked as a boss beforehand stays one when
    // the row says 0.
    unit.isBoss |= row.Boss != 0;
}

} // namespace

void SetUnitInfo(BasePlayUnit& unit, Link<Battle> battle, Ref<BRUnitInfoAndItem> hero, UnitTeam team, EUnitPosition position,
                 TeamType teamType)
{
    unit.battle = battle;
    unit.unitInfo = hero;
    unit.team = team;
    unit.teamType = teamType;
    unit.position = position;
    unit.unitPositionType = BMContents::GetUnitPositionType(team, position);
    unit.dealmeta = {.team = team, .teamType = teamType, .unitInfo = hero, .pos = position};

    unit.skillList = BMUnit::GetSkillList(*hero);
    unit.passiveScriptList = BMUnit::GetPassiveList(*hero);
    unit.bonusPassive = BMUnit::GetItemPassiveList(*hero);
    // Without a row for this ID, the fields that TakeTableRow sets keep their earlier values.
    if (const auto row = BMUnit::GetUnitInfo(hero->ID))
        TakeTableRow(unit, *row);
}

void SetUnitInfo(BasePlayUnit& unit, Link<Battle> battle, const BRPartyInfo& party, UnitTeam team, TeamType teamType)
{
    const auto hero = BRUnitInfoAndItem::CreateUnitInfo(BMUserInfo::GetUnitInfo(party.UnitUID));
    SetUnitInfo(unit, battle, hero, team, static_cast<EUnitPosition>(party.SlotIndex), teamType);
}

void SetUnitAbility(BasePlayUnit& unit, Link<PlayBaseTeam> teamInfo)
{
    using enum EUnitAbilityType;
    const RoleStatMap noRoleStats;
    const RoleStatMap& roleStats = teamInfo ? teamInfo->awakenRoleStat : noRoleStats;
    const HeroAbilities abilities(*unit.unitInfo, roleStats);

    unit.teamInfo = teamInfo;
    for (std::int32_t type = 0; type < ToInt(Max); ++type)
        unit.baseAbility[type] = abilities.Total(static_cast<EUnitAbilityType>(type));
    // Needs teamInfo and the base HP from the loop. A base of 1000 and passives of +0.2 store
    // 1200, so passing HP to GetTotalPassiveAbility again later would apply the passives twice.
    unit.baseAbility[ToInt(HP)] = GetTotalPassiveAbility(unit, HP);
    unit.totalPower = static_cast<float>(BMUnit::GetTotalPower(unit.unitInfo, {.roleStats = roleStats}));
}

void InitUnitAbility(BasePlayUnit& unit)
{
    unit.currentHP = unit.calcHP = unit.GetMaxHP();
    // Published after both HP fields are set, so that listeners read the new values.
    unit.OnChangeHP.Publish(0);
}
