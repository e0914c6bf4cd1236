/*
 * Works out a monster's HP by building a unit from its dungeon row and totalling that unit's HP
 * ability, with no role stats added.
 */
#include "sample/server/game/monsters.h"

#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/heroes/abilities.h"

namespace Server {

double MaxHPOf(const BRDungeonMonsterData& row)
{
    const auto monster =
        BRUnitInfoAndItem::CreateUnitInfo(-1, row.unit_id, row.unit_level, row.unit_tier, row.unit_grade, row.unit_rareness);
    const RoleStatMap noRoleStats;
    return HeroAbilities(*monster, noRoleStats).Total(EUnitAbilityType::HP);
}

} // namespace Server
