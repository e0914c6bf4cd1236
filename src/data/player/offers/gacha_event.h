#pragma once

#include "engine/core/date_time.h"
#include "engine/core/ref.h"

struct BRGachaEvent;
struct BRGachaEventReward;
struct BRResourceInfo;

// The event box and its rewards.
namespace BMUserInfo {

// The last record of the list stays.
void ChangeGachaEventInfo(const std::vector<Ref<BRGachaEvent>>& events);

void AddGachaEventReward(const Ref<BRGachaEventReward>& reward);
void AddGachaEventReward(const std::vector<Ref<BRGachaEventReward>>& rewards);
void ClearGachaEventReward();
std::vector<Ref<BRGachaEventReward>> GetGachaEventReward();
Ref<BRGachaEventReward> GetGachaEventRewardInfo(std::int32_t index);
// Whether some reward has this key and amount.
bool GetGachaEventRewardInfo(const BRResourceInfo& reward);

// Whether the wait since the last free ticket is over; openEnableTime is set to its end.
bool CheckGachaEventFreeEnableTime(DateTime& openEnableTime);

} // namespace BMUserInfo
