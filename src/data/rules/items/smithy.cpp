/*
 * Small rules for the smithy's slots: who may use one, what it yields, what finishing early costs,
 * and which group an item forges into. They share no state; rank and time come from BMUserInfo.
 */
#include "data/rules/items/smithy.h"

#include "base/records/items/br_scene_card_slot.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "data/player/server_time.h"
#include "data/player/user_rank.h"
#include "data/rules/items/items.h"

namespace BMUnit {

namespace {

constexpr std::int32_t NoRequirement = -1;
constexpr std::int64_t MinutesPerItem = 30;

} // namespace

bool IsSmithySlotAllowed(const SceneCardCreateSlot& row)
{
    return row.OpenType == NoRequirement || BMUserInfo::GetUserRank() >= row.OpenVal;
}

std::int32_t GetSmithySlotResult(const BRSceneCardSlot& slot)
{
    // The scene card goes first. If both ids are -1, the artifact's -1 is the answer.
    return slot.ResultSceneCardID != -1 ? slot.ResultSceneCardID : slot.ResultArtifactID;
}

std::int64_t GetSmithyFinishNowCost(const BRSceneCardSlot& slot)
{
    // The division drops the remainder and 1 is added: 95 minutes left cost 95 / 30 + 1 = 4, and
    // 29 cost 1. The clamp to 0 keeps the cost at 1 once the end time has passed; 60 minutes late
    // would otherwise give -1.
    const std::int64_t minutesLeft = (slot.tmEndTime - BMUserInfo::GetTime()).TotalMinutes();
    return std::max<std::int64_t>(minutesLeft, 0) / MinutesPerItem + 1;
}

std::int32_t GetArtifactCreateGroup(std::int32_t itemID)
{
    const auto item = BMUnit::GetItemInfo(itemID);
    return item ? item->artifactCreateID : -1;
}

} // namespace BMUnit
