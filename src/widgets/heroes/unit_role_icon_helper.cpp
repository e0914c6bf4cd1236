/*
 * Stores the given role type and has BMUnit draw its icon into roleIcon.
 */
#include "widgets/heroes/unit_role_icon_helper.h"

#include "data/rules/heroes/looks/sprites.h"
#include "engine/ui/graphics/image.h"

COMPONENT(UnitRoleIconHelper)

void UnitRoleIconHelper::SetIcon(EUnitRoleplayType type)
{
    typeRole = type;
    BMUnit::SetUnitRoleTypeIcon(ToInt(type), roleIcon);
}
