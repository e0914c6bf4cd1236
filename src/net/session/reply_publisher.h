#pragma once

#include "net/session/reply_stream.h"

// The writing end of the sessions' streams: for their handlers, and for tests that stand in for those.
struct ReplyPublisher {
    template<class T> static void Publish(const ReplyStream<T>& stream, std::type_identity_t<T> value = {})
    {
        stream.subject.Publish(std::move(value));
    }
};
