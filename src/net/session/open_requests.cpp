/*
 * Matches incoming messages to the requests that wait for them. Requests stand in the order of
 * sending. A reply takes out the oldest one that expects its ID and keeps it in answering while
 * the reply is handled; those cut off or overdue move to lost, where the owner collects them.
 */
#include "net/session/open_requests.h"

#include "engine/core/log.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/reply_ids.h"
#include "net/transport/message.h"

namespace {

constexpr float ReplySeconds = 20;
// While the program slept in the background, no reply could be handed out.
constexpr float LongestFrame = 1;

// Of all sessions, so that the numbers also tell which request was the later one.
RequestNumber latest = 0;

} // namespace

// A request for which ReplyIDOf gives no reply is not kept, gets no number and leaves lastSent as
// it was.
void OpenRequests::Add(std::int32_t requestID)
{
    const auto replyID = ReplyIDOf(requestID);
    if (!replyID)
        return;
    lastSent = ++latest;
    requests.push_back({{.requestID = requestID, .number = lastSent}, *replyID, BMScene::ChangeCount()});
}

bool OpenRequests::IsAskerHere() const
{
    return !answering || (askersScreen == BMScene::ChangeCount() && !BMScene::isMoveScene());
}

// What is lost alone has hardly been sent, so it is the newest of its kind.
void OpenRequests::Lose(std::int32_t requestID)
{
    if (requestID == RmiChannel::AnyRequest) {
        wereCutOff |= !requests.empty();
        for (const Request& request : std::exchange(requests, {}))
            lost.push_back(request.asFailed);
        // An entry without a request of its own, so lost is not empty even when nothing was open.
        lost.push_back({});
        return;
    }
    const auto newest = std::ranges::find(requests.rbegin(), requests.rend(), requestID,
                                          [](const Request& request) { return request.asFailed.requestID; });
    if (newest == requests.rend())
        return lost.push_back({.requestID = requestID});
    lost.push_back(newest->asFailed);
    // base() of a reverse iterator points one past its element, hence the step back.
    requests.erase(std::prev(newest.base()));
}

bool OpenRequests::ProcessReceivedMessage(Message& msg)
{
    // Without this, a notice could pass for the reply to an earlier request.
    answering.reset();
    if (const auto oldest = std::ranges::find(requests, msg.ID(), &Request::replyID); oldest != requests.end()) {
        answering = oldest->asFailed;
        askersScreen = oldest->screen;
        requests.erase(oldest);
    }
    return false;
}

// Call it only while a request is open, since front() needs one.
void OpenRequests::AnswerOldest()
{
    answering = requests.front().asFailed;
    askersScreen = requests.front().screen;
    requests.erase(requests.begin());
}

bool OpenRequests::LoseOverdue(float frameSeconds)
{
    // A frame of 300 seconds counts as 1. At that pace 20 frames are not yet over the limit, and
    // the 21st is.
    for (Request& request : requests)
        request.secondsWaited += std::min(frameSeconds, LongestFrame);

    const auto isOverdue = [](const Request& request) { return request.secondsWaited > ReplySeconds; };
    // The same time is added to all, so the older ones at the front are overdue first and the
    // search can stop at the first that is not.
    const auto waiting = std::ranges::find_if_not(requests, isOverdue);
    for (const Request& request : std::ranges::subrange(requests.begin(), waiting)) {
        Log::Warning("request {} is lost: no reply has come", request.asFailed.requestID);
        lost.push_back(request.asFailed);
    }
    const bool wereAny = waiting != requests.begin();
    requests.erase(requests.begin(), waiting);
    return wereAny;
}
