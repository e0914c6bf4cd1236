#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/team_type.h"
#include "base/enums/battle/unit_position_type.h"
#include "base/enums/battle/unit_team.h"
#include "engine/core/geometry.h"
#include "engine/core/ref.h"

struct ContentsObjectDataVer2;
struct ContentsTeamObjectData;
struct UnitPositionData;

// Where camera, teams and units stand. What takes no dungeon id answers for the selected dungeon, and has a fallback for a
// battlefield, team or position that the table lacks.
namespace BMContents {

// Boss dungeons change their battlefield between waves (counted from 0): report a wave before placing anything in it.
void SetCurrentWave(std::int32_t wave);

// The layout of that id, else layout 1.
Ref<const ContentsObjectDataVer2> GetContentsObjectData(std::int32_t layoutID);
// The layout of a dungeon in the current wave.
std::int32_t GetObjectDataID(std::int32_t dungeonID);
Ref<const ContentsObjectDataVer2> GetObjectData(std::int32_t dungeonID);

Vec3 GetBaseUnitCameraPosition();
// The camera while the player places chain blocks.
Vec3 GetBaseControlCameraPosition();
// Euler angles in degrees.
Vec3 GetBaseUnitCameraRotation();
float GetBaseUnitCameraOrthographicSize();
// The size from which a skill's zoom starts.
float GetBaseCameraOthZoom();
float GetBaseUnitCameraFarClipPlane();
float GetBaseCameraPositionZ();

Vec3 GetCenterPosition();
float GetLeftWallDist();
float GetRightWallDist();

// In the world arena the player's side always takes the first team's places.
Ref<const ContentsTeamObjectData> GetTeamObjectData(UnitTeam team);
Vec3 GetTeamPosition(UnitTeam team);
Vec3 GetTeamCameraPosition(UnitTeam team);
TeamType GetTeamType(UnitTeam team);

Ref<const UnitPositionData> GetUnitObjectData(UnitTeam team, EUnitPosition position);
Vec3 GetUnitPosition(UnitTeam team, EUnitPosition position);
// The layer's name.
std::string GetUnitSortingLayer(UnitTeam team, EUnitPosition position);
UnitPositionType GetUnitPositionType(UnitTeam team, EUnitPosition position);

} // namespace BMContents
