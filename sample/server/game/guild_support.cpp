// Members ask their guild for a resource, and others give it. Neighbours ask and give by the date and the hour.
#include "base/enums/rewards/counters.h"
#include "content/tables/constants.h"
#include "data/player/possessions/resources.h"
#include "data/player/social/guild.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_rows.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/guilds.h"
#include "server/calls/game/guild_hall.h"

namespace Server {

namespace {

constexpr double MinutesPerSupport = 5;
constexpr std::int32_t RequestComplete = -9312;

// A guild's requests of one day.
struct GuildBoard {
    std::int32_t season = -1;
    std::vector<Ref<BRGuildResourceRequestInfo>> requests;

    FIELDS(season, requests)
};

// What an account has given, and the day on which it last asked. Coins are earned up to a daily limit.
struct GuildSupportGiven {
    std::vector<Ref<BRGuildResourceSupportInfo>> supports;
    std::int32_t askedOn = -1;

    FIELDS(supports, askedOn)
};

Ref<BRGuildResourceRequestInfo> Post(GuildBoard& board, std::int64_t guildUID, std::int32_t accountID,
                                     const GuildExchange& exchange)
{
    return board.requests.emplace_back(Ref<BRGuildResourceRequestInfo>::Of({.GuildUID = guildUID,
                                                                            .AccountID = accountID,
                                                                            .RequestUID = NewUid(),
                                                                            .DailySeason = Season(),
                                                                            .RequestItem = exchange.GetCost(),
                                                                            .tmRegDate = Now()}));
}

// Two of three neighbours ask for something each day. Some have already got a part of it.
void LetNeighboursAsk(GuildBoard& board, const BRGuild& guild)
{
    const auto& exchanges = BMGuild::GetGuildExchangeList();
    std::int32_t number = Season();
    for (const auto& member : MembersOf(guild)) {
        if (!IsNeighbour(member->AccountID) || ++number % 3 == 0)
            continue;
        const auto& exchange = *exchanges.at(static_cast<std::size_t>(number / 3) % exchanges.size());
        Post(board, guild.UID, member->AccountID, exchange)->RecvCount = number % (exchange.ExchangeMaxCount + 1);
    }
}

void SendSupport(const GuildExchange& exchange, std::int32_t times)
{
    const auto gift = exchange.GetCost();
    gift->Value1 *= times;
    SendMail("guild.support"_text, "guild.support.mail"_text, {gift});
}

// One neighbour gives at once, and another every few minutes.
void LetNeighboursGive(const GuildBoard& board, const BRGuild& guild)
{
    if (!AnyOf(MembersOf(guild), [](const BRGuildMember& member) { return IsNeighbour(member.AccountID); }))
        return;
    const auto request = FindBy(board.requests, &BRGuildResourceRequestInfo::AccountID, AccountID());
    const auto exchange = request ? BMGuild::GetGuildExchangeInfo(request->RequestItem) : nullptr;
    if (!exchange)
        return;
    const auto given = 1 + static_cast<std::int32_t>((Now() - request->tmRegDate).TotalMinutes() / MinutesPerSupport);
    const bool isDayOver = board.season != Season(); // nothing comes later
    const std::int32_t most = exchange->ExchangeMaxCount;
    const std::int32_t missing = (isDayOver ? most : std::min(given, most)) - request->RecvCount;
    if (missing <= 0)
        return;
    request->RecvCount += missing;
    SendSupport(*exchange, missing);
}

Ref<GuildBoard> BoardOf(const BRGuild& guild)
{
    const auto board = Shared<GuildBoard>(guild.UID);
    if (board->season != Season()) {
        // What is still on its way to those who haven't looked since.
        for (const auto& request : board->requests)
            if (!IsNeighbour(request->AccountID) && MemberOf(guild, request->AccountID))
                As(request->AccountID, [&] { LetNeighboursGive(*board, guild); });
        *board = {.season = Season()};
        LetNeighboursAsk(*board, guild);
    }
    std::erase_if(board->requests, [&](const auto& request) { return !MemberOf(guild, request->AccountID); });
    return board;
}

// The account's store learns of them only here.
std::vector<Ref<BRGuildResourceSupportInfo>>& Given()
{
    auto& supports = Own<GuildSupportGiven>()->supports;
    std::erase_if(supports, [](const auto& support) { return support->tmLastSupport.Date() != Now().Date(); });
    BMUserInfo::SetGuildSupportInfo(supports);
    return supports;
}

Ref<BRGuildResourceSupportInfo> NoteSupport(const BRGuildResourceRequestInfo& request)
{
    auto& supports = Given();
    auto support = FindBy(supports, &BRGuildResourceSupportInfo::RequestUID, request.RequestUID);
    if (!support)
        support = supports.emplace_back(Ref<BRGuildResourceSupportInfo>::Of(
            {.SupportAccountID = request.AccountID, .GuildUID = request.GuildUID, .RequestUID = request.RequestUID}));
    ++support->SupportCount;
    support->tmLastSupport = Now();
    return support;
}

// The day's tally of coins is a resource of its own.
void Reward(const GuildExchange& exchange)
{
    const auto earned = Holding(ResourceType::GuildExchangeCoinLimit);
    const std::int64_t room = BMResource::GetGuildExchangeDailyConinLimit() - earned->Value1;
    const auto reward = exchange.GetReward();
    reward->Value1 = std::clamp<std::int64_t>(reward->Value1, 0, std::max<std::int64_t>(room, 0));
    earned->Value1 += reward->Value1;
    if (reward->Value1 > 0)
        Grant(*reward);
}

} // namespace

HANDLER(GetGuildResourceRequestList)
{
    const auto guild = OwnGuild();
    const auto board = BoardOf(*guild);
    LetNeighboursGive(*board, *guild);
    Reply(board->requests, Given());
}

HANDLER(RequestGuildResource, Ref<BRResourceInfo> wanted)
{
    const auto guild = OwnGuild();
    const auto board = BoardOf(*guild);
    const auto exchange = Require(BMGuild::GetGuildExchangeInfo(wanted), BMError::Error_NotSelectGuildRequestItem);
    Require(std::exchange(Own<GuildSupportGiven>()->askedOn, Season()) != Season(), BMError::Error_SelectGuildRequestItem);
    Reply(Post(*board, guild->UID, AccountID(), *exchange));
}

HANDLER(SupportGuildResource, Ref<BRGuildResourceRequestInfo> wanted)
{
    const auto board = BoardOf(*OwnGuild());
    const auto request = Require(FindBy(board->requests, &BRGuildResourceRequestInfo::RequestUID, wanted->RequestUID));
    const auto exchange = Require(BMGuild::GetGuildExchangeInfo(request->RequestItem));
    Require(request->AccountID != AccountID());
    if (Given().empty()) // the day's first: yesterday's coins don't count
        Holding(ResourceType::GuildExchangeCoinLimit)->Value1 = 0;
    Require(request->RecvCount < exchange->ExchangeMaxCount, RequestComplete);
    Require(BMUserInfo::GetGuildSupportCount() < BMResource::GetGuildExchangeDailyCount() &&
                BMUserInfo::GetGuildSupportCount(*request) < BMResource::GetGuildExchangeUserGiveCount(),
            BMError::Error_GuildSupportCountOver);

    Pay(*exchange->GetCost());
    ++request->RecvCount;
    if (!IsNeighbour(request->AccountID))
        As(request->AccountID, [&] { SendSupport(*exchange, 1); });
    Reward(*exchange);
    Count(Counters::GuildSupports);
    Reply(request, NoteSupport(*request), Changes());
}

// The tally of coins begins anew each day.
WHEN(TimePasses)
{
    // What came after his last look at a board whose day is over.
    if (const auto board = Find<GuildBoard>(State().GuildInfo->UID); board && board->season != Season())
        LetNeighboursGive(*board, *State().GuildInfo);
    const auto earned = BMUserInfo::GetResourceInfo(ResourceType::GuildExchangeCoinLimit);
    if (earned && earned->Value1 > 0 && Given().empty())
        Holding(ResourceType::GuildExchangeCoinLimit)->Value1 = 0;
}

} // namespace Server
