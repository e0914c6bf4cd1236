#pragma once

#include "net/protocol/rmi_stub.h"
#include "net/session/failed_request.h"

// The requests of a session whose replies are still to come. As a receiver it only listens, ahead of the one that handles them.
class OpenRequests final : public RmiStub {
public:
    void Add(std::int32_t requestID);
    // That one, or with AnyRequest all, won't be answered any more.
    void Lose(std::int32_t requestID);
    bool ProcessReceivedMessage(Message& msg) override;

    // The request whose reply is being handled; none while that is a notice.
    RequestNumber Answering() const { return answering ? answering->number : 0; }
    // Whether the screen still stands on which it was sent. A notice concerns every screen.
    bool IsAskerHere() const;
    // The end of its handling.
    std::optional<FailedRequest> TakeAnswered() { return std::exchange(answering, std::nullopt); }
    // For those who stand in for a server: the oldest request is being answered.
    void AnswerOldest();

    RequestNumber LastSent() const { return lastSent; }

    // Lets one frame pass, and loses the requests that have waited too long. Answers whether there were any.
    bool LoseOverdue(float frameSeconds);
    std::vector<FailedRequest> TakeLost() { return std::exchange(lost, {}); }
    // Whether a link has broken under an open request since this was last asked. The server may have done what was asked.
    bool TakeWereCutOff() { return std::exchange(wereCutOff, false); }

private:
    struct Request {
        FailedRequest asFailed;
        std::int32_t replyID;
        std::int32_t screen; // as BMScene counts them
        float secondsWaited = 0;
    };

    std::vector<Request> requests; // the oldest first
    std::vector<FailedRequest> lost;
    std::optional<FailedRequest> answering;
    std::int32_t askersScreen = 0; // of that one
    RequestNumber lastSent = 0;
    bool wereCutOff = false;
};
