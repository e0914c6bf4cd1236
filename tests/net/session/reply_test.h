#pragma once

#include "data/player/player_state.h"
#include "framework/popups/popup_box_base.h"
#include "net/protocol/match_server_s2c_proxy.h"
#include "net/protocol/match_server_s2c_stub.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"
#include "net/session/reply_stream.h"
#include "net/transport/message.h"
#include "support/trace.h"
#include "support/world_test.h"

namespace GameServerS2C {
class Proxy;
} // namespace GameServerS2C

// The base of tests of the handlers: what `game` and `match` send is handled at once, and every popup only keeps its record.
class ReplyTest : public WorldTest {
    // Held so that a new call compiles only the tests that use it.
    const Ref<GameServerS2C::Proxy> gameProxy;

protected:
    static constexpr auto Reliable = RmiContext::Reliable;

    ReplyTest();

    // The types of the popups that were asked for since the last call; a toast or a message as its text.
    std::string Popups();

    // The record of the last of those.
    template<class Arg> Ref<Arg> Shown() const { return lastShown.As<Arg>(); }

    // Notes each value of the stream in the trace, as the function makes it.
    template<template<class> class Source, class T, class F = std::identity> void Note(const Source<T>& stream, F text = {})
    {
        stream().Subscribe(&lifetime, [this, text](const T& value) { trace(std::invoke(text, value)); });
    }

    BRNetGameServer& session = BRNetGameServer::Instance();
    BRNetMatchServer& matchSession = BRNetMatchServer::Instance();
    PlayerState& player = BMUserInfo::State();
    GameServerS2C::Proxy& game;
    MatchServerS2C::Proxy match;
    Trace trace;

private:
    Ref<PopupBoxArg> lastShown;
};
