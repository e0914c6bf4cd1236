/*
 * Reads the request tables by key, with no filtering or sorting of its own. Boards and kinds of
 * request come back as single rows, rewards and hero slots as the rows that share a group id.
 */
#include "data/rules/requests/requests.h"

#include "content/rows/content_rows.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/requests/request_rows.h"

namespace BMContents {

Ref<const RequestInfo> GetRequestInfo(std::int32_t sceneType)
{
    return Tables().dicRequestInfo.Get(sceneType);
}

Ref<const RequestGroupInfo> GetRequestGroupInfo(std::int32_t requestID)
{
    return Tables().dicRequestGroupInfo.Get(requestID);
}

Rows<RequestReward> GetRewardGroup(std::int32_t rewardGroup)
{
    return Tables().dicRequestReward.Get(rewardGroup);
}

Rows<RequestUnitSlot> GetRequestUnitSlotInfoList(std::int32_t requestUnitGroup)
{
    return Tables().dicRequestUnitSlotInfo.Get(requestUnitGroup);
}

} // namespace BMContents
