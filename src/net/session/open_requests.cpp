#include "net/session/open_requests.h"

#include "net/protocol/reply_ids.h"
#include "net/transport/message.h"
#include "net/transport/rmi_channel.h"

namespace {

constexpr float ReplySeconds = 20;
// While the program slept in the background, no reply could be handed out.
constexpr float LongestFrame = 1;

} // namespace

void OpenRequests::Add(std::int32_t requestID)
{
    if (const auto replyID = ReplyIDOf(requestID))
        requests.push_back({requestID, *replyID});
}

void OpenRequests::Forget(std::int32_t requestID)
{
    if (requestID == RmiChannel::AnyRequest)
        wereCutOff |= !std::exchange(requests, {}).empty();
    else
        RemoveOldest(&Request::id, requestID);
}

bool OpenRequests::ProcessReceivedMessage(Message& msg)
{
    RemoveOldest(&Request::replyID, msg.ID());
    return false;
}

std::vector<std::int32_t> OpenRequests::TakeOverdue(float frameSeconds)
{
    for (Request& request : requests)
        request.secondsWaited += std::min(frameSeconds, LongestFrame);

    std::vector<std::int32_t> overdue;
    for (; !requests.empty() && requests.front().secondsWaited > ReplySeconds; requests.erase(requests.begin()))
        overdue.push_back(requests.front().id);
    return overdue;
}

void OpenRequests::RemoveOldest(std::int32_t Request::* key, std::int32_t value)
{
    if (const auto oldest = std::ranges::find(requests, value, key); oldest != requests.end())
        requests.erase(oldest);
}
