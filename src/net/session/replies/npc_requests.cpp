#include "net/session/replies/handler.h"

using namespace GameReplies;

REPLY(GetRequest, Changes changes)
{
    Apply(changes);
    Publish(Session().OnGetRequest, 0);
}

REPLY(RequestStart, Changes changes)
{
    Apply(changes);
    Publish(Session().OnRequestStart, 0);
}

REPLY(RenewRequest, Changes changes)
{
    Apply(changes);
    Publish(Session().OnRenewRequest, 0);
}

REPLY(RequestInstantComplete, Changes changes)
{
    Publish(Session().OnRequestInstantComplete, GainAndShow(changes));
}

REPLY(GetRequestReward, Changes changes)
{
    Publish(Session().OnGetRequestReward, GainAndShow(changes));
}

REFUSAL(GetRequestReward)
{
    Publish(Session().OnGetRequestRewardErrorCallback, error);
    ShowServerError(error);
}
