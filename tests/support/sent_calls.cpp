/*
 * Both overloads pass the session's own proxy on, so whatever that session sends afterwards lands
 * in the returned SentCalls.
 */
#include "support/sent_calls.h"

#include "net/protocol/game_server_c2s_proxy.h"
#include "net/protocol/match_server_c2s_proxy.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"

Ref<SentCalls> SentCalls::Of(BRNetGameServer& session)
{
    return Of(*session.proxy);
}

Ref<SentCalls> SentCalls::Of(BRNetMatchServer& session)
{
    return Of(*session.proxy);
}
