/*
 * Tracks errands by SceneType in the player state, so a place holds one request at a time, and
 * finds the heroes that suit a slot. Completion is not stored as it happens: GetRequestState works
 * it out from the start time and the current time at each call, and CheckClearRequest relies on
 * that.
 */
#include "data/player/offers/npc_requests.h"

#include "base/record_lists.h"
#include "base/records/events/br_request_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/content_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/player/server_time.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/requests/request_rows.h"
#include "data/rules/requests/requests.h"

namespace BMUserInfo {

namespace {

bool Fits(const BRUnitInfo& unit, const RequestUnitSlot& slot)
{
    // For one given hero, the first value is his ID and the second the lowest grade.
    if (slot.RequestSlotType == RequestUnitSlot::ForOneHero)
        return unit.ID == slot.RequestSlotVal1 && unit.Grade >= slot.RequestSlotVal2;
    if (slot.RequestSlotType != RequestUnitSlot::ForGroupAndElement)
        return false;
    const auto row = BMUnit::GetUnitInfo(unit.ID);
    // A value of -1 leaves the group or element open. With the values -1, 2 and 4, a hero of
    // element 2 and at least grade 4 fits, whatever his group. Without a content row he does not
    // fit.
    return row && (slot.RequestSlotVal1 == -1 || row->GroupID == slot.RequestSlotVal1) &&
           (slot.RequestSlotVal2 == -1 || row->ElementID == slot.RequestSlotVal2) && unit.Grade >= slot.RequestSlotVal3;
}

} // namespace

void AddRequest(const Ref<BRRequestInfo>& request)
{
    State().DicRequest.Set(request->SceneType, request);
}

void AddRequest(const std::vector<Ref<BRRequestInfo>>& requests)
{
    for (const auto& request : requests)
        AddRequest(request);
}

void DelRquest(const std::vector<Ref<BRRequestInfo>>& requests)
{
    for (const auto& request : requests)
        State().DicRequest.Remove(request->SceneType);
}

Ref<BRRequestInfo> GetRequest(std::int32_t sceneType)
{
    return State().DicRequest.Get(sceneType);
}

bool CheckClearRequest(std::int32_t sceneType)
{
    const auto request = GetRequest(sceneType);
    return request && request->GetRequestState() == BRRequestInfo::STATE::COMPLETE;
}

std::vector<Ref<BRUnitInfo>> GetRequestUseUnit()
{
    std::vector<Ref<BRUnitInfo>> away;
    // Errands whose time is up count too, until DelRquest removes them. Uids that GetUnitInfo does
    // not find are skipped.
    for (const auto& [sceneType, request] : State().DicRequest)
        for (const auto uid : request->vecUnitUID)
            if (const auto unit = GetUnitInfo(uid))
                away.push_back(unit);
    return away;
}

std::vector<Ref<BRUnitInfo>> GetUnitListRequestSlot(const RequestUnitSlot& slot)
{
    return Filtered(GetUnitList(), [&](const BRUnitInfo& unit) { return Fits(unit, slot); });
}

} // namespace BMUserInfo

BRRequestInfo::STATE BRRequestInfo::GetRequestState() const
{
    if (StateFlag == ToInt(STATE::PREPARE))
        return STATE::PREPARE;
    // Only a running errand needs its group row, which holds the duration. Without that row, or
    // with another flag, the state is UNKNOWN.
    const auto group = StateFlag == ToInt(STATE::INPROGRESS) ? BMContents::GetRequestGroupInfo(RequestID) : nullptr;
    if (!group)
        return STATE::UNKNOWN;
    // An errand begun at 10:00 with a RequestTime of 90 is complete just after 11:30; at 11:30
    // exactly it is still in progress.
    return tmStart.AddMinutes(group->RequestTime) < BMUserInfo::GetTime() ? STATE::COMPLETE : STATE::INPROGRESS;
}
