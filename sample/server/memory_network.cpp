/*
 * Carries bytes between pairs of ends in memory. A dialled end does nothing until its Handle is
 * started with a listener; the next Deliver then makes the server's end, links the two and hands
 * the server's Handle to the taker. From then on Step moves what one end has queued to the other's
 * listener, chunk by chunk, and last of all its closing. A linked end stays in the list until both
 * are over, so queued bytes outlive the Handle that sent them.
 */
#include "sample/server/memory_network.h"

#include <deque>

struct MemoryNetwork::End {
    enum class Phase { Dialing, Accepted, Open, Closed, Aborted };

    bool IsOver() const { return phase == Phase::Closed || phase == Phase::Aborted; }

    Phase phase = Phase::Dialing;
    bool isServers = false;
    std::shared_ptr<SocketListener> listener;
    // Weak, because each end names the other: two strong links would keep both alive for ever.
    std::weak_ptr<End> other;
    std::deque<std::string> outgoing;
};

class MemoryNetwork::Handle final : public Socket {
public:
    explicit Handle(std::shared_ptr<End> end) : end(std::move(end)) {}
    ~Handle() override { Finish(End::Phase::Closed); }

    void Start(std::shared_ptr<SocketListener> listener) override { end->listener = std::move(listener); }
    void Abort() override { Finish(End::Phase::Aborted); }

    void Send(std::string bytes) override
    {
        if (!end->IsOver())
            end->outgoing.push_back(std::move(bytes));
    }

private:
    void Finish(End::Phase phase)
    {
        // The first ending counts: after Abort, the destructor's Closed changes nothing. The queue
        // is kept, for the other end to read.
        if (!end->IsOver())
            end->phase = phase;
        end->listener = nullptr;
    }

    std::shared_ptr<End> end;
};

Dialer MemoryNetwork::Dial()
{
    // The dialer keeps a pointer to this network, so the network must outlive it.
    return [this](const ServerAddress&) { return std::make_unique<Handle>(ends.emplace_back(std::make_shared<End>())); };
}

int MemoryNetwork::Deliver()
{
    int moves = 0;
    for (int before = -1; std::exchange(before, moves) != moves;) {
        // A copy, since Connect adds to the list during the round. The new end gets its turn in
        // the next round.
        for (const auto& end : std::vector(ends))
            moves += Step(end);
    }
    std::erase_if(ends, [](const auto& end) {
        const auto other = end->other.lock();
        return end->IsOver() && (!other || other->IsOver());
    });
    return moves;
}

void MemoryNetwork::Cut()
{
    for (const auto& end : std::vector(ends)) {
        if (end->IsOver() || end->phase == End::Phase::Dialing)
            continue;
        end->outgoing.clear();
        end->phase = End::Phase::Aborted;
        if (const auto listener = std::exchange(end->listener, nullptr))
            listener->OnFailed("cut");
    }
}

// Lets one thing happen to an end. What the other end has sent arrives before its closing does.
bool MemoryNetwork::Step(const std::shared_ptr<End>& end)
{
    // This copy keeps the listener alive if its own callback ends the Handle.
    const auto listener = end->listener;
    if (!listener || end->IsOver())
        return false;
    if (end->phase == End::Phase::Dialing) {
        Connect(end);
        return true;
    }
    if (std::exchange(end->phase, End::Phase::Open) == End::Phase::Accepted) {
        listener->OnOpened();
        return true;
    }

    const auto other = end->other.lock();
    // This holds back the server's closing too, not only its bytes.
    if (holdsReplies && other->isServers)
        return false;
    if (!other->outgoing.empty()) {
        std::string& oldest = other->outgoing.front();
        const std::string chunk = oldest.substr(0, chunkSize);
        // With a chunkSize of 4, six bytes arrive as 4 and then 2, and OnSent comes with the
        // second chunk. Two sends are never joined into one chunk.
        if (oldest.erase(0, chunk.size()).empty()) {
            other->outgoing.pop_front();
            if (other->listener)
                other->listener->OnSent();
        }
        listener->OnReceived(chunk);
        return true;
    }
    if (!other->IsOver())
        return false;

    end->phase = other->phase;
    if (other->phase == End::Phase::Aborted)
        listener->OnFailed("reset");
    else
        listener->OnClosedByPeer();
    return true;
}

void MemoryNetwork::Connect(const std::shared_ptr<End>& end)
{
    if (!isReachable) {
        end->phase = End::Phase::Aborted;
        std::exchange(end->listener, nullptr)->OnFailed("refused");
        return;
    }
    const auto serverEnd =
        ends.emplace_back(std::make_shared<End>(End{.phase = End::Phase::Accepted, .isServers = true, .other = end}));
    end->phase = End::Phase::Accepted;
    end->other = serverEnd;
    take(std::make_unique<Handle>(serverEnd));
}
