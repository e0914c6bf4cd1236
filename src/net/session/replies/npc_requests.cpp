/*
 * Applies the changes that come with each step of a request and then tells its stream. Completing
 * a request or collecting its reward also shows the gains and passes them on.
 */
#include "net/game_server/npc_requests.h"
#include "net/protocol/game/npc_requests.h"
#include "net/protocol/game/npc_requests_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

REPLY(GetRequest, Changes changes)
{
    Apply(changes);
    Publish(OnGetRequest, 0);
}

REPLY(RequestStart, Changes changes)
{
    Apply(changes);
    Publish(OnRequestStart, 0);
}

REPLY(RenewRequest, Changes changes)
{
    Apply(changes);
    Publish(OnRenewRequest, 0);
}

REPLY(RequestInstantComplete, Changes changes)
{
    // GainAndShow runs before Publish, so the changes are applied and the popup asked for by the
    // time subscribers get the rewards.
    Publish(OnRequestInstantComplete, GainAndShow(changes));
}

REPLY(GetRequestReward, Changes changes)
{
    Publish(OnGetRequestReward, GainAndShow(changes));
}

REFUSAL(GetRequestReward)
{
    // The stream hears of the refusal before the error popup is asked for.
    Publish(OnGetRequestRewardErrorCallback, error);
    ShowServerError(error);
}
