#pragma once

#include "net/protocol/rmi_stub.h"

// The requests of a session whose replies are still to come. As a receiver it only listens, ahead of the one that handles them.
class OpenRequests final : public RmiStub {
public:
    void Add(std::int32_t requestID);
    // AnyRequest stands for all.
    void Forget(std::int32_t requestID);
    bool ProcessReceivedMessage(Message& msg) override;

    // Lets one frame pass. Answers the requests that have waited too long, and forgets them.
    std::vector<std::int32_t> TakeOverdue(float frameSeconds);
    // Whether a link has broken under an open request since this was last asked. The server may have done what was asked.
    bool TakeWereCutOff() { return std::exchange(wereCutOff, false); }

private:
    struct Request {
        std::int32_t id;
        std::int32_t replyID;
        float secondsWaited = 0;
    };

    void RemoveOldest(std::int32_t Request::* key, std::int32_t value);

    std::vector<Request> requests;
    bool wereCutOff = false;
};
