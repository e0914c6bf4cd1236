#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// A scene card that the player owns.
struct BRSceneCard {
    std::int64_t UID = -1;
    std::int32_t ID = -1;
    std::int32_t EXP = 0; // with the grade, this gives the level
    std::int32_t SkillGrade = 0;
    std::int64_t EquipUnitUID = -1; // the hero who wears it, or -1
    std::int32_t CardType = 0;
    std::int32_t LockEnable = 0;

    FIELDS(UID, ID, EXP, SkillGrade, EquipUnitUID, CardType, LockEnable)

    bool IsGolden() const { return CardType == 1; }
    // Its values are the experience, the skill grade and the card type.
    Ref<BRResourceInfo> ToBRResource() const;
};
