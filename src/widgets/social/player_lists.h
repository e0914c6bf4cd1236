#pragma once

#include "base/record_lists.h"
#include "base/records/social/br_friend_info.h"
#include "net/session/request_guard.h"

class BCTMPro;
class Dropdown;

// What lists of players share.

enum class PlayerOrder { NAME, LEVEL, LOGIN_DAY };

// The orders by name; that by level is chosen.
void OfferOrders(Link<Dropdown> dropdown);
PlayerOrder ChosenOrder(Link<Dropdown> dropdown);

// By the fields Nickname, State and tmLastLogIn, which the records must have, and by their `level`.
template<class T, class Level> void SortPlayers(std::vector<Ref<T>>& players, PlayerOrder order, Level level, bool isDescending)
{
    switch (order) {
    case PlayerOrder::NAME: SortBy(players, [](const auto& player) { return ToLower(player->Nickname); }); break;
    case PlayerOrder::LEVEL: SortBy(players, [level](const auto& player) { return std::invoke(level, *player); }); break;
    case PlayerOrder::LOGIN_DAY:
        SortBy(players, [](const auto& player) { return std::pair(-player->State, player->tmLastLogIn); });
        break;
    }
    if (isDescending)
        std::ranges::reverse(players);
}

// "Online", in place of when a player was last seen.
inline constexpr std::int32_t OnlineText = 1344;
// That he is online, or how long ago he was.
void ShowLastSeen(Link<BCTMPro> label, std::int32_t state, DateTime lastLogin);

// The daily gifts between the player and a friend.
bool HasSentToday(const BRFriendInfo& other);
bool HasCollected(const BRFriendInfo& other);

// The search for new friends. A popup holds one as a member, and draws it anew on OnUpdateFriends.
class FriendSearch {
public:
    // Forgets what an earlier popup has found.
    void Begin();
    void Find(const std::string& name);
    // Those found who are neither friends nor asked to be. The server is asked for its suggestions when there is nobody to show
    // at first, and when the last one has been asked.
    std::vector<Ref<BRFriendInfo>> Strangers();

private:
    void AskForSuggestions();

    bool hasAskedForSuggestions = false;
    Ref<BRFriendInfo> lastShown; // the first stranger of the last drawing
    RequestGuard request, suggestions;
    Owner lifetime;
};
