/*
 * Keeps the player's data in step with the server's day, clock and events, and reacts when the
 * server ends or doubts the session. Replies set request flags on the session instead of sending
 * the follow-up requests themselves. A new day is found by comparing the stored daily season with
 * the incoming one.
 */
#include "base/enums/modes/season_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_season_value.h"
#include "content/texts/word_filter.h"
#include "data/player/login.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "framework/popup_args/notices.h"
#include "framework/popups/message_popups.h"
#include "net/game_server/server_info.h"
#include "net/game_server/session.h"
#include "net/protocol/game/server_info.h"
#include "net/protocol/game/server_info_replies.h"
#include "net/protocol/game/session.h"
#include "net/protocol/game/session_replies.h"
#include "net/session/replies/handler.h"
#include "net/session/session_popups.h"

using namespace GameReplies;

namespace {

constexpr std::int32_t NotLoggedIn = -7;
constexpr float SystemNoticeSeconds = 5;

// Has to be called before Apply, while the store still holds the former value. Stored 41 and told
// 42 gives true; 42 and 42 gives false. If either side has no daily value the answer is false, so
// a store not yet filled doesn't count as a new day.
bool BeginsNewDay(const Changes& changes)
{
    const auto known = BMUserInfo::GetBRSeasonValue(SeasonType::Daily);
    const auto told = FindBy(changes->vecSeasonValue, &BRSeasonValue::iSeasonType, ToInt(SeasonType::Daily));
    return known && told && known->iSeasonValue != told->iSeasonValue;
}

} // namespace

CODE_ON(CheckServerInfo, OnCheckServerinfo)
REPLY(CheckServerInfo, DateTime tmCurr, Changes changes)
{
    // It refills and has events of its own, whichever screen has asked.
    if (BeginsNewDay(changes))
        Session().checkRefreshResourceReq = Session().checkEventInfoReq = true;
    Apply(changes);
    BMUserInfo::SetCurrentTime(tmCurr);
}

CODE_ON(CheckRefreshResource, OnCheckRefreshResourceAck)
REPLY(CheckRefreshResource, Changes changes)
{
    // Asks for the events only, since the refill is what this reply has just answered.
    if (BeginsNewDay(changes))
        Session().checkEventInfoReq = true;
    Apply(changes);
}

CODE_ON(CheckEventInfo, OnCheckEventinfo)
REPLY(CheckEventInfo, Ref<BRCheckEventInfo> events)
{
    // Compares with the incoming events, and so comes before they are applied.
    BMUserInfo::ForgetTradesOfFormerRuns(*events);
    BMUserInfo::ApplyEventInfo(*events);
    BMString::SetEventSlang();
}

REFUSAL(CheckEventInfo)
{
    // Asks for a new login through the flag instead of showing the player an error.
    if (error == NotLoggedIn)
        Session().logInReq = true;
    else
        ShowServerError(error);
}

MESSAGE(UserKickNot, std::string text, DateTime kickEndDate, DateTime currServerTime)
{
    // The kick takes effect when the notice fires startBox, not when the message arrives. The
    // subscription belongs to the program, so a change of screen doesn't end it.
    SessionPopups::ShowKickNotice(std::move(text), kickEndDate, currServerTime)->startBox.Subscribe(&Owner::Program(), [] {
        Session().userKick = true;
        Session().DisconnectBackground();
    });
}

MESSAGE(SystemNoticeInfoNot, std::string text)
{
    BMPopupBox::ShowToast(std::move(text))->pushTime = SystemNoticeSeconds;
}

MESSAGE(UserOnlineCheckAck, std::int32_t error)
{
    // Without a refusal there is nothing to do. Otherwise the old connection is dropped before a
    // new one is begun at the center server.
    if (!Session().Refused(Requests::Rmi_UserOnlineCheckReq, error))
        return;
    Session().DisconnectBackground();
    Session().ConnectCenterServer();
}

// The save needs no follow-up, so the body is empty.
REPLY(ClientStringDataSave) {}
