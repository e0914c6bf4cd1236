#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/team_type.h"
#include "base/enums/battle/unit_position_type.h"
#include "base/enums/battle/unit_team.h"
#include "engine/core/fields.h"
#include "engine/core/geometry.h"
#include "engine/core/ref.h"

// The layers in which the world is drawn, back to front.
ENUM(UnitSortingLayerType, Default = 0, SL1 = 1, SL2 = 2, SL3 = 3, SL4 = 4, SL5_Unit = 5, SL6 = 6, SL7 = 7, SL8 = 8, SL9 = 9,
     SL10 = 10)

// Where the unit of one party position stands.
struct UnitPositionData {
    EUnitPosition posType = EUnitPosition::ECommander;
    UnitPositionType unitPositionType = UnitPositionType::Right;
    std::int32_t sortRayer = 0; // draw order within the sorting layer
    UnitSortingLayerType sortingLayer = UnitSortingLayerType::SL5_Unit;
    Vec3 pos;
    Vec3 scale;

    FIELDS(posType, unitPositionType, sortRayer, sortingLayer, pos, scale)
};

// Where one team stands, and where the camera looks at it from.
struct ContentsTeamObjectData {
    UnitTeam unitTeam = UnitTeam::None;
    TeamType teamType = TeamType::None;
    Vec3 posTeam{-2, 0, 3};
    Vec3 posCamera{-1.3f, 1.2f, -4.89f};
    std::vector<Ref<UnitPositionData>> posUnit;

    FIELDS(unitTeam, teamType, posTeam, posCamera, posUnit)
};

// A battlefield: its camera, its centre, its walls and its teams.
struct ContentsObjectDataVer2 {
    std::int32_t ID = 0;
    Vec3 posUnitCamera{0, 2.5f, -7.5f};
    Vec3 rotationUnitCamera{10, 0, 0}; // Euler angles in degrees
    float OrthographicSize = 1.85f;
    float farClipPlane = 100;
    Vec3 posCenter{0, 0, 3};
    float leftWallDist = -3;
    float rightWallDist = 3;
    std::vector<Ref<ContentsTeamObjectData>> teamData;

    FIELDS(ID, posUnitCamera, rotationUnitCamera, OrthographicSize, farClipPlane, posCenter, leftWallDist, rightWallDist,
           teamData)
};

// The file of all battlefields.
struct ContentsObjectDataListVer2 {
    std::vector<Ref<ContentsObjectDataVer2>> data;

    FIELDS(data)
};

// A battlefield in the first format, which knows exactly two teams.
struct ContentsObjectData {
    std::int32_t ID = 0;
    Vec3 posUnitCamera{0, 2.5f, -7.5f};
    Vec3 rotationUnitCamera{10, 0, 0};
    float OrthographicSize = 1.85f;
    float farClipPlane = 100;
    Vec3 posLeftTeam{-2, 0, 3};
    Vec3 posRightTeam{2, 0, 3};
    Vec3 posAllyCamera{-1.3f, 1.2f, -4.89f};
    Vec3 posEnermyCamera{1.3f, 1.2f, -4.89f};
    std::vector<Ref<UnitPositionData>> posAlly;
    std::vector<Ref<UnitPositionData>> posEnermy;

    FIELDS(ID, posUnitCamera, rotationUnitCamera, OrthographicSize, farClipPlane, posLeftTeam, posRightTeam, posAllyCamera,
           posEnermyCamera, posAlly, posEnermy)
};

// A file of battlefields in the first format.
struct ContentsObjectDataList {
    std::vector<Ref<ContentsObjectData>> data;

    FIELDS(data)
};
