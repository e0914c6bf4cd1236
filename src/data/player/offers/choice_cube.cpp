/*
 * Keeps one cube record per summon and decides whether a cube can be used. CheckChoiceCubeSummon
 * joins the parts: the event must run, the picked hero must pass IsChoiceCubeSummonableUnit, and
 * TryGetChoiceCubeSummonCountInfo must show a summon left. The first step that fails decides the
 * error.
 */
#include "data/player/offers/choice_cube.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/summons/br_gacha_choice_cube_info.h"
#include "content/tables/constants.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/events/summon_events.h"
#include "data/rules/summons/summon_lists.h"

namespace BMUserInfo {

namespace {

Ref<BRGachaChoiceCubeInfo> CubeOf(std::int32_t gachaID)
{
    return FindBy(State().gachaChoiceCubeInfo, &BRGachaChoiceCubeInfo::gachaID, gachaID);
}

} // namespace

void AddGachaChoiceCubeInfo(const Ref<BRGachaChoiceCubeInfo>& cube)
{
    ReplaceAsLast(State().gachaChoiceCubeInfo, cube, &BRGachaChoiceCubeInfo::gachaID);
}

void AddGachaChoiceCubeInfo(const std::vector<Ref<BRGachaChoiceCubeInfo>>& cubes)
{
    for (const auto& cube : cubes)
        AddGachaChoiceCubeInfo(cube);
}

std::int32_t GetChoiceCubeSummonUnitID(std::int32_t gachaID)
{
    const auto cube = CubeOf(gachaID);
    // IsChoiceCubeSummonableUnit reports this -1 as no hero selected, so a missing record and an
    // unmade choice end in the same error.
    return cube ? cube->summonHeroID : -1;
}

std::optional<ChoiceCubeCount> TryGetChoiceCubeSummonCountInfo(std::int32_t gachaID)
{
    const auto cube = CubeOf(gachaID);
    if (!cube || !BMContents::GetGachaInfo(gachaID))
        return std::nullopt;
    const auto summonMax = BMEvent::GetChoiceCubeSummonMaxCount(gachaID);
    // This also keeps the bounds valid for std::clamp below, which needs the upper one to be no
    // less than the lower.
    if (summonMax < 1)
        return std::nullopt;
    // Clamping keeps the remainder between 0 and summonMax. With a maximum of 10, a count of 3
    // leaves 7 and a count of 12 leaves 0, not -2.
    return ChoiceCubeCount{summonMax - std::clamp(cube->summonCount, 0, summonMax), summonMax};
}

BMError IsChoiceCubeSummonableUnit(std::int32_t unitID)
{
    if (unitID == -1)
        return BMError::Error_ChoiceCubeNotSelectSummonUnit;
    const auto unit = GetUnitInfoFromID(unitID);
    if (!unit)
        return BMError::Error_ChoiceCubeNoHaveUnit;
    if (unit->Level < BMResource::GetChoiceCubeSummonHeroRequestMinLevel())
        return BMError::Error_ChoiceCubeNotEnoughHeroLevel;
    if (!BMContents::ContainsChoiceCubeSummonList(unitID))
        return BMError::Error_ChoiceCubeNoHaveSummonList;
    return BMError::None;
}

BMError CheckChoiceCubeSummon(std::int32_t gachaID)
{
    if (!BMEvent::CheckChoiceCubeEvent(gachaID))
        return BMError::Error_ChoiceCubeCanNotFoundEventInfo;
    if (const auto error = IsChoiceCubeSummonableUnit(GetChoiceCubeSummonUnitID(gachaID)); error != BMError::None)
        return error;
    const auto count = TryGetChoiceCubeSummonCountInfo(gachaID);
    if (!count)
        return BMError::Error_ChoiceCubeCanNotFoundEventInfo;
    return count->remainCount < 1 ? BMError::Error_ChoiceCubeRemainSummonCountIsZero : BMError::None;
}

} // namespace BMUserInfo
