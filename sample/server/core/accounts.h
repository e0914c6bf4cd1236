#pragma once

#include "base/records/arenas/br_arena_info.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/player_state.h"

namespace Server {

struct Account;
struct OpenAccount;

// The account in which the server is at work.
using BMUserInfo::State;

// While it lives, State() is that account. Refuses when there is none of that id.
class Visit {
public:
    explicit Visit(std::int32_t accountID);
    Visit(const Visit&) = delete;
    ~Visit();

private:
    Ref<OpenAccount> former;
};

// Does the work in another account, and answers what it answers. The commit keeps the changes to both.
template<class Work> auto As(std::int32_t accountID, Work work)
{
    const Visit visit(accountID);
    return work();
}

// What lists of players show of an account, without opening it. The commit renews it; handlers only read it.
struct Card {
    std::int32_t AccountID = -1;
    std::string NickName;
    std::int64_t Exp = 0;
    std::int32_t RepresentProfile = -1;
    std::int32_t SkinID = -1;
    std::int32_t WallPaperID = 0;
    std::int32_t TeamType = 0;
    DateTime RegDate;
    DateTime LastLoginDate;
    DateTime FirstShopBuyTime;
    std::vector<Ref<BRPartyInfo>> party; // the story team's places
    std::vector<Ref<BRUnitInfo>> team;   // its heroes
    std::int32_t power = 0;

    FIELDS(AccountID, NickName, Exp, RepresentProfile, SkinID, WallPaperID, TeamType, RegDate, LastLoginDate, FirstShopBuyTime,
           party, team, power)

    Ref<BRUserInfo> UserInfo() const;
};

// The same for the lists of the arenas.
struct ArenaPlaces {
    Ref<BRArenaInfo> arena;
    Ref<BRArenaInfo> tagArena;
    Ref<BRArenaInfo> worldArena;

    FIELDS(arena, tagArena, worldArena)

    static ArenaPlaces Of(const Account& account);
};

// The card of State() as it is now. Find<Card>(id) and All<Card>() give those of the last commit.
Ref<Card> OwnCard();

// State() as it would be stored now. This renews the copies that heroes hold of their equipment.
Account Snapshot();

void SaveOpenAccounts();

} // namespace Server
