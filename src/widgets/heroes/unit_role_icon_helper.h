/*
 * Pairs a role type with the image that shows it; SetIcon changes both together.
 */
#pragma once

#include "base/enums/heroes/e_unit_roleplay_type.h"
#include "engine/scene/component.h"

class Image;

// The icon of a role.
class UnitRoleIconHelper : public Component {
public:
    EUnitRoleplayType typeRole = EUnitRoleplayType::RoleplayType0;
    Link<Image> roleIcon;
    FIELDS_OF(Component, typeRole, roleIcon)

    void SetIcon(EUnitRoleplayType type);
};
