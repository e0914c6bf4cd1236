// The login, and what keeps a signed-in client up to date.
#include "server/calls/game/login.h"
#include "content/texts/language.h"
#include "data/rules/events/event_list.h"
#include "sample/server/core/account.h"
#include "sample/server/core/catalogue.h"
#include "sample/server/core/devices.h"
#include "sample/server/core/events.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/realm.h"
#include "sample/server/core/transaction.h"
#include "server/calls/game/profile.h"
#include "server/calls/game/server_info.h"
#include "server/calls/game/session.h"
#include "server/notices.h"

namespace Server {

namespace {

constexpr std::size_t LongestLoggedText = 200;

// A row of the table "kick_notice". The client shows the text as it comes.
struct KickNotice {
    Language language = Language::English;
    std::string text;

    FIELDS(language, text)
};

std::string KickText(std::int32_t language)
{
    const auto& notices = ServerTable<KickNotice>("kick_notice");
    const auto notice = FindFirst(notices, [language](const KickNotice& row) { return ToInt(row.language) == language; });
    return (notice ? notice : notices.at(0))->text;
}

void SignOut(const Ref<Visitor>& visitor)
{
    AfterCommit([visitor] { visitor->SignOut(); });
}

// A login whose link is down is as a rule the same client's, which has connected anew: its match goes on.
void EndOtherLogin()
{
    const auto other = VisitorOf(AccountID());
    if (!other || other == Caller())
        return;
    Tell(AccountID()).UserKickNot(KickText(other->language), DateTime(), Now());
    SignOut(other);
    if (const auto inMatch = VisitorOf(AccountID(), Service::Match); inMatch && !other->isAway)
        SignOut(inMatch);
    // It still has the lines of its channel, too, whose small talk needn't be told again.
    if (other->isAway)
        AfterCommit([caller = Caller(), channel = other->chatChannel] { caller->chatChannel = channel; });
}

// The stored account, with what belongs to the world.
Account LoginOfStore(std::int32_t language)
{
    Account login = DeepCopy(Snapshot());
    login.first.matchHostName = Realm::Host;
    login.first.matchPort = Transaction::Current().realm.matchPort;
    login.third.EventInfo->vecEventInfo = EventsIn(language);
    login.later = {};
    return login;
}

void SendLogin(const Account& login)
{
    GameCalls::Notices caller{Caller()};
    GameCalls::LogInReq::Reply(Ref<BRLogInAck01>::Of(login.first));
    caller.LogInAck02(Ref<BRLogInAck02>::Of(login.second));
    caller.LogInAck03(Ref<BRLogInAck03>::Of(login.third));
    caller.LogInAck04(Own<BRLogInAck04>());
    caller.LogInAck05(Ref<BRLogInAck05>::Of(Catalogue()));
    caller.LogInAck06(Ref<BRLogInAck06>::Of(login.sixth));
}

} // namespace

PUBLIC_HANDLER(LogIn, std::string deviceID, std::int32_t accountID, std::int32_t authType, std::int32_t /*market*/,
               std::string /*version*/, std::string /*statDeviceID*/, std::int32_t /*deviceType*/, std::int32_t language,
               std::int32_t /*carrier*/, std::int32_t /*resourceVersion*/)
{
    Require(std::ranges::count(AccountsOf({deviceID, authType}), accountID) > 0, NotOwned);
    const Visit visit(accountID);
    EndOtherLogin();
    RunShares(Moment::TimePasses);
    RunShares(Moment::LogsIn);
    State().AuthType = authType;
    State().LastLoginDate = Now();

    const Account login = LoginOfStore(language);
    SendLogin(login);
    State().IsJoin = false;
    AfterCommit([caller = Caller(), accountID, language, told = login.Holdings()] {
        caller->accountID = accountID;
        caller->language = language;
        caller->told = Ref<BRCheckServerInfo>::Of(told);
    });
}

HANDLER(CheckServerInfo)
{
    RunShares(Moment::TimePasses);
    Reply(Now(), CatchUp());
}

HANDLER(CheckRefreshResource)
{
    RunShares(Moment::TimePasses);
    Reply(CatchUp());
}

HANDLER(TotalUnitPowerInfo, std::vector<Ref<BRPairInt64Int>> powers)
{
    for (const auto& power : powers)
        OwnHero(power->first)->TotalPower = std::max(power->second, 0);
}

// Also a client whose login was refused sends this. As JSON its text cannot forge a line.
PUBLIC_HANDLER(ClientPlayCheckLog, std::int32_t content, std::int32_t stage, std::int32_t scene, std::int32_t type,
               std::int32_t number, std::int32_t first, std::int32_t second, std::int32_t third, std::int32_t fourth,
               std::int32_t fifth, std::string text)
{
    Log::Info("a client reports: content {}, stage {}, scene {}, type {}, numbers {}, {}", content, stage, scene, type,
              fmt::join(std::array{number, first, second, third, fourth, fifth}, " "),
              ToJson(std::string(Utf16Prefix(text, LongestLoggedText))));
}

} // namespace Server
