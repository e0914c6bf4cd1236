#include "widgets/social/player_lists.h"

#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/player/social/friends.h"
#include "engine/ui/controls/dropdown.h"
#include "framework/extensions/times.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/social.h"

namespace {

constexpr std::int32_t OrderTexts[] = {1334, 1333, 1335};
constexpr std::int32_t LongAgoText = 8125;
constexpr std::int32_t LongAgoDays = 3;

} // namespace

void OfferOrders(Link<Dropdown> dropdown)
{
    std::vector<std::string> options;
    for (const std::int32_t text : OrderTexts)
        options.push_back(BMString::GetString(text));
    dropdown->SetOptions(options);
    dropdown->SetIndex(std::int32_t(PlayerOrder::LEVEL));
}

PlayerOrder ChosenOrder(Link<Dropdown> dropdown)
{
    return static_cast<PlayerOrder>(dropdown->Index());
}

void ShowLastSeen(Link<BCTMPro> label, std::int32_t state, DateTime lastLogin)
{
    if (state == ToInt(BRFriendInfo::STATE::Online))
        return label->ShowText(BMString::GetString(OnlineText));
    const TimeSpan away = BMUserInfo::GetTime() - lastLogin;
    label->SetText(away.TotalDays() >= LongAgoDays ? BMString::GetString(LongAgoText, LongAgoDays)
                                                   : BromExtentions::GetTimeOverString(away));
}

bool HasSentToday(const BRFriendInfo& other)
{
    return BMUserInfo::CheckSameSeasonDay(other.tmPointSend);
}

bool HasCollected(const BRFriendInfo& other)
{
    return other.tmPointRecv < other.tmPointRecvComplete;
}

void FriendSearch::Begin()
{
    BMUserInfo::State().Findfriends.clear();
}

void FriendSearch::Find(const std::string& name)
{
    request.Send([&] { GameServer::FindFriendReq(name, /*IsAccountID=*/false); });
}

std::vector<Ref<BRFriendInfo>> FriendSearch::Strangers()
{
    const auto& found = BMUserInfo::State().Findfriends;
    const auto strangers = Filtered(found, [](const BRFriendInfo& player) {
        return player.Type == ToInt(BRFriendInfo::TYPE::None) && !BMUserInfo::IsFriendOrAsked(player.AccountID);
    });
    // A new search has other records, so one that finds only friends doesn't count.
    const auto before = std::exchange(lastShown, strangers.empty() ? nullptr : strangers.front());
    const bool wasLastAsked = strangers.empty() && std::ranges::count(found, before) > 0;
    if (wasLastAsked || (strangers.empty() && !std::exchange(hasAskedForSuggestions, true)))
        AskForSuggestions();
    return strangers;
}

void FriendSearch::AskForSuggestions()
{
    suggestions.Send(&lifetime, [] { GameServer::RecomFriendListReq(); }, nullptr, [this] { hasAskedForSuggestions = false; });
}
