#pragma once

#include "engine/core/enum.h"

// The kinds of equipment, which are also a hero's equipment slots.
ENUM(EItemType,
    None = 0,
    Weapon = 1,
    Armor = 2,
    Gloves = 3,
    Boots = 4,
    Accessories = 5,
    Rune = 6,
    ArtifactWeapon = 7,
    ArtifactArmor = 8,
    SceneCardSlot1 = 9,
    SceneCardSlot2 = 10,
    SceneCardSlot3 = 11,
    MaterialArtifact = 12,
    Accessory1 = 13,
    Accessory2 = 14,
    ExclusiveLook = 15,
    MaterialAccessory = 16,
    Skin = 17)
