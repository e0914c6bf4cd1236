#pragma once

#include "engine/core/managed.h"
#include "engine/flow/stream.h"

// One of a session's streams. Everybody may listen; publishing takes net/session/reply_publisher.h:
//     session.OnRequestFailed().Subscribe(this, [this](const FailedRequest& failed) { ... });
template<class T> class ReplyStream {
public:
    Stream<T> operator()() const { return subject; }

private:
    friend struct ReplyPublisher;
    const Subject<T>& Source() const { return subject; }
    Subject<T> subject;
};

// What the one session with the game or the match server tells of a reply, after it was applied to the player's state. Each
// stands alone in net/game_server or net/match_server, so that a new one concerns only who listens to its topic:
//     GameServer::OnUnitLevelUpAck().Subscribe(this, [this](std::int32_t error) { ... });
// A stream of int32 carries, as a rule, the reply's BMError. Most others, and some of those, publish only on success.
template<class T> class SessionStream {
public:
    Stream<T> operator()() const { return *subject; }

private:
    friend struct ReplyPublisher;
    const Subject<T>& Source() const { return *subject; }
    mutable Managed<Subject<T>> subject;
};
