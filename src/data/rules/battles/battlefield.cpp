/*
 * Answers where the camera, the walls, the teams and the units of a battle belong. Most questions
 * take the same path: the selected dungeon and the current wave give a layout id, the id gives a
 * layout, and the layout gives a team's places and then a single unit's. Each step may come up
 * empty, and the field helpers then supply a fallback. The answers depend on the selected dungeon,
 * the selected content and the reported wave, so these must be set before anything is placed.
 */
#include "data/rules/battles/battlefield.h"

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/team_type.h"
#include "base/enums/battle/unit_position_type.h"
#include "base/enums/battle/unit_team.h"
#include "base/enums/modes/contents_type.h"
#include "content/rows/dungeon_rows.h"
#include "content/tables/row_search.h"
#include "data/player/player_state.h"
#include "data/rules/battles/battlefield_layout.h"
#include "data/rules/battles/unit_util.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/core/enum.h"
#include "engine/core/geometry.h"
#include "engine/core/managed.h"

namespace BMContents {

namespace {

constexpr std::int32_t DefaultLayout = 1;
constexpr float ControlCameraDrop = 0.7f;

// What the camera is given when the table has no battlefield at all.
constexpr float FallbackOrthographicSize = 30;
constexpr float FallbackFarClipPlane = 1000;

// The wave is the one thing remembered here. GetObjectDataID reads it at each call, so the same
// dungeon id can give another layout after SetCurrentWave.
struct State {
    std::int32_t currentWave = 0;
};
Managed<State> state;

// The layout is looked up anew for every question, so a change of dungeon or wave takes effect at
// once.
Ref<const ContentsObjectDataVer2> SelectedLayout()
{
    return GetObjectData(BMUserInfo::State().SelectDungeon);
}

// A field of a record that may be none.
template<class Record, class Value> Value FieldOr(const Ref<const Record>& record, Value Record::* field, Value fallback)
{
    // The field is named by a member pointer, so one helper serves layouts, teams and units alike.
    return record ? (*record).*field : fallback;
}

// The same, falling back on what a new record holds.
template<class Record, class Value> Value FieldOrDefault(const Ref<const Record>& record, Value Record::* field)
{
    // An empty record is built just to read its initial value, so the fallback follows the
    // record's own declaration.
    return FieldOr(record, field, Record().*field);
}

} // namespace

void SetCurrentWave(std::int32_t wave)
{
    state->currentWave = wave;
}

Ref<const ContentsObjectDataVer2> GetContentsObjectData(std::int32_t layoutID)
{
    // An id that the table lacks leads to layout 1. The callers still check for null, in case that
    // one is missing too.
    if (auto layout = Tables().contentsObjectData.Get(layoutID))
        return layout;
    return Expected(Tables().contentsObjectData.Get(DefaultLayout), "ContentsObjectDataVer2", DefaultLayout);
}

std::int32_t GetObjectDataID(std::int32_t dungeonID)
{
    const auto dungeon = GetDungeonData(dungeonID);
    if (!dungeon)
        return DefaultLayout;

    const auto& boss = dungeon->personalBossInfo;
    // The first wave, and every dungeon without a personal boss, uses the dungeon's own layout.
    if (state->currentWave == 0 || !boss)
        return dungeon->ObjectDataID;
    // The third layout is optional, and an id below 1 means there is none. Wave 1 takes
    // ObjectDataID_2; wave 2 and later take ObjectDataID_3 if it is, say, 7, but stay on
    // ObjectDataID_2 if it is 0.
    return state->currentWave >= 2 && boss->ObjectDataID_3 >= 1 ? boss->ObjectDataID_3 : boss->ObjectDataID_2;
}

Ref<const ContentsObjectDataVer2> GetObjectData(std::int32_t dungeonID)
{
    return GetContentsObjectData(GetObjectDataID(dungeonID));
}

Vec3 GetBaseUnitCameraPosition()
{
    return FieldOr(SelectedLayout(), &ContentsObjectDataVer2::posUnitCamera, Vec3{});
}

Vec3 GetBaseControlCameraPosition()
{
    const auto layout = SelectedLayout();
    // The camera is lowered only if there is a layout: a height of 5 becomes 4.3, while a missing
    // layout gives the plain zero vector.
    return layout ? layout->posUnitCamera - Vec3{0, ControlCameraDrop, 0} : Vec3{};
}

Vec3 GetBaseUnitCameraRotation()
{
    return FieldOr(SelectedLayout(), &ContentsObjectDataVer2::rotationUnitCamera, Vec3{});
}

float GetBaseUnitCameraOrthographicSize()
{
    // This reads the same field as GetBaseCameraOthZoom, but falls back on 30 where that one takes
    // the value of a new record.
    return FieldOr(SelectedLayout(), &ContentsObjectDataVer2::OrthographicSize, FallbackOrthographicSize);
}

float GetBaseCameraOthZoom()
{
    return FieldOrDefault(SelectedLayout(), &ContentsObjectDataVer2::OrthographicSize);
}

float GetBaseUnitCameraFarClipPlane()
{
    return FieldOr(SelectedLayout(), &ContentsObjectDataVer2::farClipPlane, FallbackFarClipPlane);
}

float GetBaseCameraPositionZ()
{
    // The fallback is applied to the whole position, and z is taken from the result.
    return FieldOrDefault(SelectedLayout(), &ContentsObjectDataVer2::posUnitCamera).z;
}

Vec3 GetCenterPosition()
{
    return FieldOr(SelectedLayout(), &ContentsObjectDataVer2::posCenter, Vec3{});
}

float GetLeftWallDist()
{
    return FieldOrDefault(SelectedLayout(), &ContentsObjectDataVer2::leftWallDist);
}

float GetRightWallDist()
{
    return FieldOrDefault(SelectedLayout(), &ContentsObjectDataVer2::rightWallDist);
}

Ref<const ContentsTeamObjectData> GetTeamObjectData(UnitTeam team)
{
    // The layout's places go by team, so the sides are renamed before the search. If the player
    // fights as Team2p, asking for Team2p finds the places of Team1p, and asking for his
    // opponent's team finds those of Team2p. Positions, cameras, team types and unit places all
    // come through here and so stay consistent with each other.
    if (BMUserInfo::State().SelectContents == ContentsType::WorldArena)
        team = UnitUtil::IsMyTeam(team) ? UnitTeam::Team1p : UnitTeam::Team2p;

    const auto layout = SelectedLayout();
    if (!layout)
        return {};
    // A layout need not describe every team; the result is then null, which the callers turn into
    // their fallbacks.
    return FindBy(layout->teamData, &ContentsTeamObjectData::unitTeam, team);
}

Vec3 GetTeamPosition(UnitTeam team)
{
    return FieldOr(GetTeamObjectData(team), &ContentsTeamObjectData::posTeam, Vec3{});
}

Vec3 GetTeamCameraPosition(UnitTeam team)
{
    return FieldOr(GetTeamObjectData(team), &ContentsTeamObjectData::posCamera, Vec3{});
}

TeamType GetTeamType(UnitTeam team)
{
    // In the world arena this is the type of the place that the team was given, not of the team
    // asked for.
    return FieldOrDefault(GetTeamObjectData(team), &ContentsTeamObjectData::teamType);
}

Ref<const UnitPositionData> GetUnitObjectData(UnitTeam team, EUnitPosition position)
{
    const auto places = GetTeamObjectData(team);
    if (!places)
        return {};
    // The position is searched among the places of the team found above, so a swap of sides in the
    // world arena applies to units too.
    return FindBy(places->posUnit, &UnitPositionData::posType, position);
}

Vec3 GetUnitPosition(UnitTeam team, EUnitPosition position)
{
    return FieldOrDefault(GetUnitObjectData(team, position), &UnitPositionData::pos);
}

std::string GetUnitSortingLayer(UnitTeam team, EUnitPosition position)
{
    // The layer's name is the spelling of the enumerator itself, so renaming one changes the layer
    // that units are drawn on.
    return std::string(EnumName(FieldOrDefault(GetUnitObjectData(team, position), &UnitPositionData::sortingLayer)));
}

UnitPositionType GetUnitPositionType(UnitTeam team, EUnitPosition position)
{
    return FieldOrDefault(GetUnitObjectData(team, position), &UnitPositionData::unitPositionType);
}

} // namespace BMContents
