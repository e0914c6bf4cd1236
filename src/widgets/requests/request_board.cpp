/*
 * Finds the types for which a new request can be fetched, and picks the words that fit a request's
 * state.
 */
#include "widgets/requests/request_board.h"

#include "content/rows/content_rows.h"
#include "data/player/offers/npc_requests.h"
#include "data/player/possessions/resources.h"
#include "widgets/requests/request_simple_ui.h"

namespace RequestBoard {

std::vector<std::int32_t> MissingRequests()
{
    using enum RequestSimpleUI::ESceneType;
    std::vector<std::int32_t> missing;
    // With a request for DIMENSION_GACHA, a count of 2 for SHOP and of 0 for PACKMAN_SHOP, only
    // SHOP is missing.
    for (const std::int32_t type : {ToInt(DIMENSION_GACHA), ToInt(SHOP), ToInt(PACKMAN_SHOP)})
        if (!BMUserInfo::GetRequest(type) && BMUserInfo::GetResourceValue(ResourceType::RequestCount, type) > 0)
            missing.push_back(type);
    return missing;
}

std::int32_t Words(const RequestInfo& board, BRRequestInfo::STATE state)
{
    using enum BRRequestInfo::STATE;
    // States other than these two fall back to BaseStrID.
    return state == COMPLETE ? board.CompleteStrID : state == INPROGRESS ? board.OngoingStrID : board.BaseStrID;
}

} // namespace RequestBoard
