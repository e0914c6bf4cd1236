#pragma once

#include "net/session/reply_stream.h"

class Message;
class RmiStub;
class ServerSession;

// The writing end of the sessions' streams: for their handlers, and for tests that stand in for those.
struct ReplyPublisher {
    template<template<class> class Source, class T>
    static void Publish(const Source<T>& stream, std::type_identity_t<T> value = {})
    {
        stream.Source().Publish(std::move(value));
    }

    // For tests: as the handler of the reply to the session's oldest open request.
    template<class T>
    static void Answer(ServerSession& session, const SessionStream<T>& stream, std::type_identity_t<T> value = {})
    {
        BeginAnswer(session);
        Publish(stream, std::move(value));
        EndAnswer(session);
    }

    // For tests: hands a message out as the session's pump does.
    static void Deliver(ServerSession& session, RmiStub& stub, Message& message);

private:
    static void BeginAnswer(ServerSession& session);
    static void EndAnswer(ServerSession& session);
};
