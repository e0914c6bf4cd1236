// The requests on which three characters send the player's heroes.
#include "data/player/offers/npc_requests.h"

#include "base/enums/rewards/counters.h"
#include "content/rows/content_rows.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/requests/request_rows.h"
#include "data/rules/requests/requests.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/npc_requests.h"

namespace Server {

namespace {

using enum BRRequestInfo::STATE;

// Refuses a request whose ID the table doesn't hold, so callers can use the row without checking
// it.
Ref<const RequestGroupInfo> KindOf(const BRRequestInfo& request)
{
    return Require(BMContents::GetRequestGroupInfo(request.RequestID));
}

// Any of the character's requests but the one that is given back.
std::int32_t DrawRequest(std::int32_t sceneType, std::int32_t givenBack = -1)
{
    const std::int32_t group = Require(BMContents::GetRequestInfo(sceneType))->RequestGroupID;
    // The default of -1 is meant to match no row, which leaves the whole group to draw from. The
    // draw is weighted by Frequency.
    const auto kinds = Filtered(BMContents::Tables().dicRequestGroupInfo.Values(), [=](const RequestGroupInfo& kind) {
        return kind.RequestGroupID == group && kind.RequestID != givenBack;
    });
    return Draw(kinds, &RequestGroupInfo::Frequency)->RequestID;
}

Ref<BRRequestInfo> HandOut(std::int32_t sceneType, std::int32_t requestID)
{
    // Each request handed out costs one RequestCount of that character, also when the veteran's
    // account is made.
    Pay(ResourceType::RequestCount, sceneType, 1);
    const auto request = Ref<BRRequestInfo>::Of({sceneType, requestID, ToInt(PREPARE), Now()});
    BMUserInfo::AddRequest(request);
    return request;
}

std::vector<Ref<BRUnitInfo>> FreeHeroesFor(const RequestUnitSlot& slot)
{
    // Fitting the slot isn't enough: heroes who are in use for a request are taken out by their
    // UID.
    const auto away = BMUserInfo::GetRequestUseUnit();
    return Filtered(BMUserInfo::GetUnitListRequestSlot(slot), [&](const BRUnitInfo& hero) {
        return !AnyOf(away, [&](const BRUnitInfo& other) { return other.UID == hero.UID; });
    });
}

// Doesn't look at the state, so the callers decide whether the request may end. The rewards are
// granted and counted before the request is removed, and the count goes by the group, not by the
// single request.
void Finish(const Ref<BRRequestInfo>& request)
{
    const auto kind = KindOf(*request);
    for (const auto& row : BMContents::GetRewardGroup(kind->RewardGroup))
        Grant(*row->GetReward());
    Count(Counters::RequestsCompleted, kind->RequestGroupID);
    BMUserInfo::DelRquest({request});
}

void SendLastHeroes(BRRequestInfo& request, double minutesAgo)
{
    // Takes the last free hero for each slot, which leaves the front of the list alone. There must
    // be at least one, as back() has no answer for an empty list.
    for (const auto& slot : BMContents::GetRequestUnitSlotInfoList(KindOf(request)->RequestUnitGroup))
        request.vecUnitUID.push_back(FreeHeroesFor(*slot).back()->UID);
    request.StateFlag = ToInt(INPROGRESS);
    // Set back in time, a request of 60 minutes that was sent 45 minutes ago has 15 left, and one
    // of 30 is over.
    request.tmStart = Now().AddMinutes(-minutesAgo);
}

} // namespace

HANDLER(GetRequest, std::vector<std::int32_t> sceneTypes)
{
    // A character whose request is still held is skipped, so asking again neither pays nor draws a
    // second time.
    for (const std::int32_t sceneType : sceneTypes)
        if (!BMUserInfo::GetRequest(sceneType))
            HandOut(sceneType, DrawRequest(sceneType));
    Reply(Changes());
}

HANDLER(RenewRequest, std::int32_t sceneType)
{
    const auto request = OwnRequest(sceneType);
    Require(request->GetRequestState() == PREPARE);
    Pay(*BMContents::GetRequestInfo(sceneType)->GetRefreshCost());
    // The present ID is passed along so that the draw can't return it. The request stays the same
    // object with a new ID, and no further RequestCount is paid.
    request->RequestID = DrawRequest(sceneType, request->RequestID);
    Reply(Changes());
}

HANDLER(RequestStart, std::int32_t requestID, std::vector<std::int64_t> heroUIDs)
{
    const auto request =
        Require(FindFirst(State().DicRequest.Values(), [=](const BRRequestInfo& held) { return held.RequestID == requestID; }));
    const auto slots = BMContents::GetRequestUnitSlotInfoList(KindOf(*request)->RequestUnitGroup);
    Require(request->GetRequestState() == PREPARE);
    // The sizes must agree before the loop, which uses one index for both lists.
    Require(heroUIDs.size() == slots.size(), BMError::ErrorRequestEnoughtUnitCount);
    for (std::size_t i = 0; i < slots.size(); ++i) {
        // Heroes are matched by position: the first UID must fit the first slot. The right heroes
        // in another order can be refused.
        Require(AnyOf(FreeHeroesFor(*slots[i]), [&](const BRUnitInfo& hero) { return hero.UID == heroUIDs[i]; }));
        request->vecUnitUID.push_back(heroUIDs[i]);
    }
    request->StateFlag = ToInt(INPROGRESS);
    request->tmStart = Now();
    Reply(Changes());
}

HANDLER(GetRequestReward, std::int32_t sceneType)
{
    const auto request = OwnRequest(sceneType);
    // COMPLETE is never stored in StateFlag by these handlers, which set only PREPARE and
    // INPROGRESS. GetRequestState has to tell that the time is up.
    Require(request->GetRequestState() == COMPLETE);
    Finish(request);
    Reply(Changes());
}

// One that has ended meanwhile costs nothing.
HANDLER(RequestInstantComplete, std::int32_t sceneType)
{
    const auto request = OwnRequest(sceneType);
    // Reads the stored flag, which still says INPROGRESS after the time has run out. A request
    // that ended while the player was deciding therefore passes.
    Require(request->StateFlag == ToInt(INPROGRESS));
    const TimeSpan left = request->tmStart.AddMinutes(KindOf(*request)->RequestTime) - Now();
    // The cast drops the started minute: 14.5 minutes left are priced as 14. After the end the
    // number is zero or negative.
    Pay(ResourceType::TotalCash, -1, BRRequestInfo::InstanceCompleteCostValue(static_cast<std::int32_t>(left.TotalMinutes())));
    Finish(request);
    Reply(Changes());
}

WHEN(TimePasses)
{
    for (const auto& request : State().DicRequest.Values())
        NotAhead(request->tmStart);
}

// One is new, one running and one finished.
WHEN(MadeVeteran)
{
    // The IDs are fixed instead of drawn, so the veteran starts with the same three requests each
    // time. The last two are sent equally long ago, and their own RequestTime decides which is
    // over.
    HandOut(1, 13);
    SendLastHeroes(*HandOut(2, 22), 45);
    SendLastHeroes(*HandOut(3, 31), 45);
}

} // namespace Server
