#include "net/session/reply_binding.h"

#include "framework/popups/error_popups.h"

#include <unordered_map>

namespace Replies {

namespace {

// The ids of all protocols differ, so one table serves both sessions.
Ending::Steps& StepsOf(std::int32_t requestID)
{
    static std::unordered_map<std::int32_t, Ending::Steps> table;
    return table[requestID];
}

} // namespace

Ending::Ending(std::int32_t requestID, Step Steps::* which, Step step)
{
    StepsOf(requestID).*which = step;
}

void Ending::Conclude(ServerSession& session, std::int32_t requestID, std::int32_t error)
{
    const Steps steps = StepsOf(requestID);
    if (session.Refused(requestID, error))
        steps.refuse ? steps.refuse(error) : BMPopupBox::ShowServerError(error);
    if (steps.tell)
        steps.tell(error);
}

} // namespace Replies
