#pragma once

#include "engine/flow/stream.h"

// One of a session's streams. Everybody may listen; publishing takes net/session/reply_publisher.h:
//     BRNetGameServer::Instance().OnLogin().Subscribe(this, [this](std::int32_t error) { ... });
template<class T> class ReplyStream {
public:
    Stream<T> operator()() const { return subject; }

private:
    friend struct ReplyPublisher;
    Subject<T> subject;
};
