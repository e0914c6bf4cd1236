#pragma once

#include "data/player/player_state.h"
#include "sample/server/core/record_cache.h"

namespace Server {

struct Realm;
struct Visitor;

// An account that a transaction has read.
struct OpenAccount {
    // A record that a handler has asked for by its number.
    struct Fetched {
        std::string_view kind;
        std::int64_t key;

        bool operator==(const Fetched&) const = default;
    };

    std::int32_t id = -1;
    PlayerState state;
    std::vector<Ref<BREventInfo>> events; // as they run for this account
    std::vector<Fetched> fetched;
};

// One request, or one other piece of the servers' work. While it lasts, the player's state, the time and the event list are the
// servers'. Without Commit nothing of it is kept or sent.
class Transaction {
public:
    // Throws outside of one.
    static Transaction& Current();

    explicit Transaction(Realm& realm, Ref<Visitor> caller = nullptr);
    ~Transaction();

    void Commit();

    // Lets the store's clock and the event list follow.
    void SetTime(DateTime time);

    Realm& realm;
    const Ref<Visitor> caller;
    DateTime now;
    RecordCache records;
    OrderedMap<std::int32_t, Ref<OpenAccount>> accounts;
    Ref<OpenAccount> account; // the one in which the work is done, if any
    std::vector<std::function<void()>> afterCommit;

    PlayerState blank; // these two stand in while the work is in no account
    std::vector<Ref<BREventInfo>> events;

private:
    void Leave();

    std::vector<Ref<BREventInfo>> clientEvents;
};

} // namespace Server
