#include "data/rules/hub_alarms.h"

#include "base/enums/rewards/eevent.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/dungeons/br_dungeon_auto_play_info.h"
#include "base/records/events/br_attendance_event.h"
#include "base/records/events/br_event_info.h"
#include "base/records/items/br_scene_card_slot.h"
#include "base/records/summons/br_gacha_event.h"
#include "content/rows/event_rows.h"
#include "data/player/offers/events.h"
#include "data/player/offers/gacha_event.h"
#include "data/player/offers/summons.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/server_time.h"
#include "data/rules/dungeons/idle_rewards.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/events/events.h"

namespace BMUserInfo {

namespace {

constexpr std::int32_t FirstCube = 1;

bool HasGiftWaiting(const Ref<BRAttendanceEvent>& event)
{
    return IsAttendanceRunning(*event) && BMEvent::HasUnclaimedDay(*event);
}

bool IsEmpty(const Ref<BRSceneCardSlot>& slot)
{
    return slot->ResultSceneCardID == -1 && slot->ResultArtifactID == -1;
}

} // namespace

bool IsAlarmDimensionGacha()
{
    const auto namesTheCube = [](const Ref<BREventInfo>& event) { return ParseInt(event->Arg1) == FirstCube; };
    if (std::ranges::none_of(BMEvent::TryGetEventTime(EventKind::HeroCube), namesTheCube) ||
        GetIsOverGachaLimitCurSeasonInfo(FirstCube))
        return false;
    return IsCubeReady(FirstCube);
}

bool IsAlarmGachaEvent()
{
    if (GetResourceValue(ResourceType::GachaEventTicket) >= 1)
        return true;
    DateTime nextTicket;
    return CheckGachaEventFreeEnableTime(nextTicket) &&
           State().gachaEvent->GachaFreeRecvCount < BMResource::eventRandomGainInfo().dailyTicketCount;
}

bool IsAlarmAnyAttendance()
{
    return BMEvent::GetIsAttendanceAlram() || std::ranges::any_of(GetAttendaceEventList(), HasGiftWaiting) ||
           BMEvent::GetIsSevenDayEventAlram();
}

bool HasFinishedSceneCardSlot()
{
    return std::ranges::any_of(GetSceneCardSlotList(),
                               [](const auto& slot) { return !IsEmpty(slot) && IsTimeReached(slot->tmEndTime); });
}

bool HasFreeSceneCardSlot()
{
    return std::ranges::any_of(GetSceneCardSlotList(), IsEmpty);
}

std::optional<float> GetIdleRewardPercent()
{
    const auto& idle = State().UserDungoenAutoPlayInfo;
    if (!idle || idle->RewardPeriodHours <= 0)
        return std::nullopt;
    const float period = float(idle->RewardPeriodHours) * 60;
    const double minutesLeft = (BMContents::GetIdleRewardEnd(*idle) - GetTime()).TotalMinutes();
    return (period - std::clamp(float(std::trunc(minutesLeft)), 0.0f, period)) / period * 100;
}

bool IsIdleRewardFull()
{
    const auto& idle = State().UserDungoenAutoPlayInfo;
    return idle && idle->DungeonID != -1 && IsTimeReached(BMContents::GetIdleRewardEnd(*idle));
}

} // namespace BMUserInfo
