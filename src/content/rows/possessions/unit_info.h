/*
 * Plain record of one unit, with heroes and monsters sharing the same fields. The defaults differ
 * from field to field, so a value that was never filled cannot be recognised by one common test.
 */
#pragma once

#include "engine/core/fields.h"

// A hero or a monster.
struct UnitInfo {
    std::int32_t UnitID = 0;
    std::int32_t NameID = 0;
    std::int32_t EngNameID = 0;
    std::int32_t Boss = 0;
    std::int32_t Skin_ID = 0;
    std::int32_t DetailIMG = 0;
    float HPPosY = 0;
    std::int32_t NormalTierMax = 0;
    std::int32_t viewTreeID = 0;
    std::int32_t MaxGrade = 0;
    std::int32_t awakenRewardGroup = 0;
    std::int32_t UnitPieceID = 0;
    float UnitPieceFrequency = 0;
    std::int32_t GroupID = 0;
    std::int32_t ElementID = 0;
    std::int32_t RoleType = 0;
    float UnitSize = 0;
    // A default-made record has 1 here and in `ViewSize`, but 0 in `UnitSize`.
    float ShadowSize = 1;
    float ViewSize = 1;
    std::int32_t ShadowFlag = 1;
    // Starts at -1, which keeps an unfilled value apart from an ID of 0.
    std::int32_t AuraID = -1;
    std::int32_t materialSoundType = -1;
    std::int32_t IsHero = 0;
    std::int32_t phaseInID = -1;
    std::int32_t phaseOutID = -1;
    std::int32_t Rareness = -1;
    std::int32_t LevelStatTbl = 0;
    std::int32_t dieCountPoint = 0;

    // Names every member in declaration order, so a new member has to be added here as well.
    FIELDS(UnitID, NameID, EngNameID, Boss, Skin_ID, DetailIMG, HPPosY, NormalTierMax, viewTreeID, MaxGrade, awakenRewardGroup,
           UnitPieceID, UnitPieceFrequency, GroupID, ElementID, RoleType, UnitSize, ShadowSize, ViewSize, ShadowFlag, AuraID,
           materialSoundType, IsHero, phaseInID, phaseOutID, Rareness, LevelStatTbl, dieCountPoint)
};
