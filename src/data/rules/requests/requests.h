#pragma once

#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct RequestGroupInfo;
struct RequestInfo;
struct RequestReward;
struct RequestUnitSlot;

// The errands on which the world's characters send heroes.
namespace BMContents {

// The request board of a screen.
Ref<const RequestInfo> GetRequestInfo(std::int32_t sceneType);
// One kind of request.
Ref<const RequestGroupInfo> GetRequestGroupInfo(std::int32_t requestID);
// The rewards and the hero slots that such a kind names.
Rows<RequestReward> GetRewardGroup(std::int32_t rewardGroup);
Rows<RequestUnitSlot> GetRequestUnitSlotInfoList(std::int32_t requestUnitGroup);

} // namespace BMContents
