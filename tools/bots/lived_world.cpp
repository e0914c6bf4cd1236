/*
 * Plays the part of many clients against the sample servers in one process, and collects each
 * request that got no reply or was refused with NotAllowed. A player's proxies send into a Line,
 * which passes the request to its handler and catches the reply before the call returns.
 * LivedWorld signs its players in, then makes one visit after the other, moves the clock between
 * them and calls everybody at intervals. Visits read the servers' data directly, but change
 * friends, guilds and raids through requests. One random generator makes all choices, in an order
 * that the seed fixes.
 */
#include "tools/bots/lived_world.h"

#include "base/enums/auth_type.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/join_type.h"
#include "base/enums/modes/party_type.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/social/friends.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/items/items.h"
#include "data/rules/items/slots.h"
#include "net/protocol/center_server_c2s_proxy.h"
#include "net/protocol/game_server_c2s_proxy.h"
#include "net/transport/message.h"
#include "net/transport/rmi_channel.h"
#include "sample/server/core/database.h"
#include "sample/server/core/devices.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/transaction.h"
#include "sample/server/game/guild_raids.h"
#include "sample/server/sample_servers.h"
#include "server/call_table.h"

#include <random>

namespace Server {

namespace {

using enum GuildRank;
using Relation = BRFriendInfo::TYPE;
using Faults = std::vector<std::string>;

constexpr int Days = 60;
constexpr int DaysThatTheClockWasAhead = 30;
constexpr std::size_t PlayerCount = 36;
constexpr std::int32_t Guest = ToInt(AuthType::GuestAuth);

// Both ends of a connection: it hands requests to the servers at once, and hears what they send.
struct Line final : RmiChannel {
    static Ref<Line> To(Service service, Realm& realm, Faults& faults)
    {
        const auto line = Ref<Line>::Make();
        line->realm = &realm;
        line->faults = &faults;
        // The visitor's channel is this same line, so the servers' answers come back through
        // RmiSend. The line keeps a plain pointer, and the visitor is held by the realm's list.
        line->visitor =
            realm.visitors.emplace_back(Ref<Visitor>::Of({.service = service, .channel = line, .dismiss = [] {}})).Get();
        return line;
    }

    void RmiSend(RmiContext context, std::int32_t id, Message message) override
    {
        // Sealed and read back from its frame, so the receiver gets a message of its own that
        // starts at the beginning, as from a socket.
        message.Seal(id, context);
        Message received = Message::FromFrame(message.Frame());
        // The ID tells the direction: one that the call table knows for this service is a request.
        // Of the rest only the awaited reply is kept, and other messages are dropped.
        if (const CallInfo* request = FindCall(visitor->service, id))
            Ask(*request, received);
        else if (id == awaitedID)
            reply = std::move(received);
    }

    void Ask(const CallInfo& request, Message& message)
    {
        // Set before Answer, because the reply arrives through RmiSend while Answer is still
        // running. The old reply is cleared so that it cannot pass for the new one.
        awaitedID = request.replyID;
        reply.reset();
        Answer(*realm, Ref<Visitor>::From(visitor), request, message);
        if (request.replyID == CallInfo::NoReply)
            return;
        // A reply with nothing left to read counts as none. The first number is taken as a code
        // only if the request can be refused. Codes other than NotAllowed are no fault, but remain
        // in code for the caller.
        if (!reply || reply->Length() == reply->Position())
            faults->push_back(fmt::format("{} has no reply", request.name));
        else if (code = request.canRefuse ? reply->Read<std::int32_t>() : Success; code == NotAllowed)
            faults->push_back(fmt::format("{} is refused", request.name));
    }

    Realm* realm = nullptr;
    Faults* faults = nullptr;
    Visitor* visitor = nullptr;
    std::int32_t awaitedID = CallInfo::NoReply;
    std::optional<Message> reply;
    std::int32_t code = Success; // of the last reply
};

struct Player {
    std::string device;
    PlayerKind kind;
    std::int32_t accountID = Visitor::Nobody;
    Ref<Line> line;
    CenterServerC2S::Proxy center;
    GameServerC2S::Proxy game;
};

// As far as a hero can come, with a piece in every slot.
void Grow(BRUnitInfo& hero)
{
    const auto grown = BMUnit::FullyGrownHero(hero.ID);
    hero.Level = grown->Level;
    hero.Tier = grown->Tier;
    hero.Grade = grown->Grade;
    hero.vecAwakenInfo = grown->vecAwakenInfo;
    hero.vecEquipInfo.clear();
    for (const EItemType slot : EnumValues<EItemType>()) {
        const SlotFamily family = BMUnit::GetSlotFamily(slot);
        const auto items = BMUnit::GetItemListFromItemType(slot);
        if (family == SlotFamily::Other || items.empty())
            continue;
        // The last item in the list for this slot. Artifacts, accessories and scene cards are worn
        // by the UID of a piece made for the hero, everything else by its item ID.
        const std::int32_t itemID = items.back()->itemID;
        const std::int64_t key = family == SlotFamily::Artifact    ? NewArtifact(itemID)->UID
                                 : family == SlotFamily::Accessory ? NewAccessory(itemID)->UID
                                 : family == SlotFamily::SceneCard ? NewSceneCard(itemID)->UID
                                                                   : itemID;
        hero.vecEquipInfo.push_back(Ref<BRUnitEquipInfo>::Of({hero.UID, ToInt(slot), key}));
    }
}

class LivedWorld {
public:
    explicit LivedWorld(std::uint32_t seed) : random(seed)
    {
        servers.SetSkipsTutorials(true);
        // The realm can be had only from a running transaction. AddPlayer dereferences the
        // pointer, so this comes before the first player.
        servers.Run([this] { realm = &Transaction::Current().realm; });
        // Places 1, 9, 17, 25 and 33 become veterans, so players[1] is the first of them, on which
        // LiveInGuild relies.
        while (players.size() < PlayerCount)
            AddPlayer(players.size() % 8 == 1 ? PlayerKind::Veteran : PlayerKind::New);
        for (const auto& player : players) {
            // The first player signs in first, so his account ID is known when the others apply to
            // him.
            SignIn(*player);
            if (!IsFamous(*player))
                player->game.ApplicationFriendReq(players.front()->accountID);
        }
        for (const std::int32_t id : NeighbourIDs())
            In(id, GrowHeroes);
    }

    // The first two players have their parts, which need not wait for chance.
    void Live(int visits)
    {
        for (int visit = 0; visit < visits; ++visit) {
            Visit(visit < 2 ? *players[static_cast<std::size_t>(visit)] : *Any(players));
            // Once, halfway: with 400 visits, after visit 200. The days below still add up to 60,
            // so the clock ends 30 days after its start.
            if (visit == visits / 2)
                Pass(-DaysThatTheClockWasAhead);
            // Whole days, spread evenly by the difference of two rounded shares. With 400 visits,
            // visit 6 gives 420 / 400 - 360 / 400 = 1 - 0, the first day to pass, and the visits
            // before it give 0.
            Pass((visit + 1) * Days / visits - visit * Days / visits);
            // With 400 visits this holds for visits 35, 71 and so on to 395, and for the last one,
            // 399: twelve times in all.
            if (visit % PlayerCount == PlayerCount - 1 || visit == visits - 1)
                CallEverybody();
        }
    }

    // Declared ahead of the players, whose lines point to it, so it outlives them.
    Faults faults;

private:
    std::size_t Below(std::size_t end) { return random() % end; }
    bool OneIn(std::size_t cases) { return Below(cases) == 0; }
    // The list must not be empty, since Below would then divide by zero. Callers check that first
    // where it can happen.
    template<class T> T Any(const std::vector<T>& items) { return items.at(Below(items.size())); }

    void Pass(int days)
    {
        servers.Run([days] { Advance(TimeSpan::FromDays(days)); });
    }

    void Visit(Player& player)
    {
        if (!SignIn(player))
            return;
        MakeFriends(player);
        TendFriends(player);
        Play(player.game);
        GoToGuild(player);
        if (!IsFamous(player) && OneIn(8))
            GiveUp(player);
    }

    // Also a new player and a new veteran.
    void CallEverybody()
    {
        // Added before the loop, so that they sign in with the rest. Twelve calls bring the 36
        // players to 60.
        for (const PlayerKind kind : {PlayerKind::New, PlayerKind::Veteran})
            AddPlayer(kind);
        for (const auto& player : players)
            SignIn(*player);
        LookAround(Any(players)->game);
    }

    // What the client knows, the servers know too.
    void In(std::int32_t accountID, const std::function<void()>& work)
    {
        servers.Run([&] { As(accountID, work); });
    }

    static void GrowHeroes()
    {
        std::ranges::for_each(BMUserInfo::GetUnitList(), [](const auto& hero) { Grow(*hero); });
    }

    // A team at least.
    static void Gather(std::size_t heroes)
    {
        // The size is looked at again for each row, so granting stops once the account has that
        // many units, or when the rows run out. Heroes he already has are passed over.
        for (const auto& row : BMUnit::GetUnitInfoList())
            if (row->IsHero != 0 && State().UserUnitInfo.size() < heroes && !BMUserInfo::CheckUnitFromID(row->UnitID))
                Grant(ResourceType::Unit, row->UnitID, 1);
        FormFirstTeam();
        GrowHeroes();
    }

    void AddPlayer(PlayerKind kind)
    {
        const auto player = players.emplace_back(Ref<Player>::Make());
        player->device = fmt::format("device {}", players.size());
        player->kind = kind;
        // Each service has a line and a visitor of its own. Only the game line is kept, for its
        // last code and its visitor.
        player->center.m_core = Line::To(Service::Center, *realm, faults);
        player->game.m_core = player->line = Line::To(Service::Game, *realm, faults);
    }

    // Every fourth time the link has just been broken, and the refresh carries the whole account.
    bool SignIn(Player& player)
    {
        player.center.CreateAccountInfoReq(player.device, Guest, "", ToInt(player.kind));
        const std::int32_t before = player.accountID;
        // Looked up in the servers' data instead of the reply. The kind is part of the search, so
        // a player who changed it in GiveUp may get another account.
        servers.Run([&] { player.accountID = AccountOf({player.device, Guest}, ToInt(player.kind)).value_or(Visitor::Nobody); });
        if (player.accountID == Visitor::Nobody)
            return false;
        // True at the first sign-in and when he has begun anew. The heroes are granted before the
        // login: up to 100 for the famous player and a third of the others, otherwise 4.
        if (player.accountID != before)
            In(player.accountID, [isFullyGrown = IsFamous(player) || OneIn(3)] { Gather(isFullyGrown ? 100 : 4); });
        player.game.LogInReq(player.device, player.accountID, Guest, 0, "", "", 0, 0, 0, 0);
        // Set after the login and before CheckServerInfoReq, the refresh that it is meant for.
        player.line->visitor->mayHaveMissed = OneIn(4);
        player.game.CheckServerInfoReq();
        return true;
    }

    // Everybody asks him, he asks all others, and he answers nobody.
    bool IsFamous(const Player& player) const { return &player == players.front().Get(); }

    void MakeFriends(Player& player)
    {
        std::vector<std::int32_t> strangers;
        In(player.accountID, [&] {
            for (const auto& card : All<Card>())
                if (card->AccountID != AccountID() && !BMUserInfo::GetFriend(card->AccountID))
                    strangers.push_back(card->AccountID);
        });
        std::ranges::reverse(strangers); // the neighbours come last, since they would fill his list at once
        // Everybody else asks just two: the famous player, even if he was asked before, and one
        // stranger by chance, who may be the same man.
        if (!IsFamous(player) && !strangers.empty())
            strangers = {players.front()->accountID, Any(strangers)};
        for (const std::int32_t other : strangers)
            player.game.ApplicationFriendReq(other);
    }

    void TendFriends(Player& player)
    {
        if (IsFamous(player))
            return;
        std::vector<std::int32_t> asking, friends;
        In(player.accountID, [&] {
            // Requests from the famous player are passed over here, and he himself has returned
            // above, so neither side answers the other.
            for (const auto& other : BMUserInfo::GetFriendList(Relation::Assept))
                if (other->AccountID != players.front()->accountID)
                    asking.push_back(other->AccountID);
            for (const auto& other : BMUserInfo::GetFriendList(Relation::Friend))
                friends.push_back(other->AccountID);
        });
        for (const std::int32_t other : asking)
            player.game.ChangeFriendInfoReq(other, ToInt(OneIn(3) ? Relation::RemoveFriend : Relation::Friend));
        // The list was read before the answers above, so a friend accepted in this visit is not
        // yet in it.
        player.game.UpdateFriendPointReq(friends, friends);
        if (!friends.empty() && OneIn(4))
            player.game.DelFriendReq(Any(friends));
    }

    void Play(GameServerC2S::Proxy& game)
    {
        switch (Below(5)) {
        case 0: return game.GetDungeonAutoPlayRewardReq();
        case 1: return game.CheckArenaInfoReq({});
        case 2: return game.CheckTagArenaInfoReq({});
        case 3: return game.JoinWorldArenaReq();
        default: return game.GetPackmanInfoReq();
        }
    }

    void GoToGuild(Player& player)
    {
        Ref<BRGuild> own, other;
        servers.Run([&] {
            own = GuildOf(player.accountID);
            if (const auto all = All<BRGuild>(); !all.empty())
                other = Any(all);
        });
        // Applicants are listed in a guild too, but IsMember is false for them. They go on below
        // like a player without a guild, and may apply elsewhere or found their own.
        const auto member = own ? MemberOf(*own, player.accountID) : nullptr;
        if (member && IsMember(*member))
            return LiveInGuild(player, *own, *member);
        // While there is no guild at all, the visitor has to found the first. Later one in three
        // founds another, and the rest join at once or apply, as the chosen guild's JoinType
        // demands.
        if (!other || OneIn(3))
            Found(player);
        else if (other->JoinType == ToInt(JoinType::guildOpenTypeOpen))
            player.game.DirectJoinGuildReq(other->UID);
        else
            player.game.JoinGuildReq(other->UID);
    }

    void Found(Player& player)
    {
        const auto wish = Ref<BRGuild>::Make();
        wish->Name = fmt::format("Guild{}", random() % 100000);
        wish->MarkFlag = BMGuild::guildMark().front()->Index;
        wish->MarkColorIndex = BMGuild::guildMarkColor().front()->Index;
        wish->JoinType = static_cast<std::int32_t>(Below(3));
        wish->GuildWarsMatch = Ref<BRGuildWarsMatch>::Make();
        player.game.CreateGuildReq(wish);
    }

    void LiveInGuild(Player& player, const BRGuild& guild, const BRGuildMember& own)
    {
        const bool isFirstVeteran = &player == players[1].Get();
        player.game.GetGuildInfoReq();
        player.game.GuildDonationReq();
        player.game.CheckGuildRaidInfoReq();
        player.game.CheckGuildWarsInfoReq();
        Raid(player);
        for (const auto& other : guild.vecMember)
            if (own.IsManageGuild() && !IsMember(*other))
                player.game.ChooseJoinGuildMemberReq(other->AccountID, !isFirstVeteran && !OneIn(3));
        // The first veteran goes on at each visit as a member, the others one time in three.
        if (!isFirstVeteran && !OneIn(3))
            return;
        // The master ends his guild, or leaves it to the next.
        if (own.IsGuildMaster() && (isFirstVeteran || OneIn(2)))
            for (const auto& other : MembersOf(guild))
                if (other->AccountID != own.AccountID)
                    player.game.ChangeGuildMemberStateReq(other->AccountID, ToInt(GUILD_LEAVE));
        player.game.WithdrawGuildReq();
    }

    // With his story team.
    void Raid(Player& player)
    {
        std::int32_t stage = -1;
        std::vector<Ref<BRPartyInfo>> party;
        In(player.accountID, [&] {
            RaidSeasonOf(*OwnGuild());
            stage = RaidOf(*OwnGuild(), GuildRaidDifficultyType::Easy)->DungeonID;
            // Each slot is cloned before its type changes, so his story team itself stays as it
            // is.
            for (const auto& slot : BMUserInfo::GetDungeonPartyInfo())
                party.emplace_back(slot.Clone())->SlotType = ToInt(PartyType::GuildDungeon);
        });
        player.game.GuildRaidStartReq(stage, party);
        // The code belongs to the start request just sent on this line. A raid that was not
        // started is not ended either.
        if (player.line->code == Success)
            player.game.GuildRaidEndReq(stage, {Ref<BRPairIntInt64>::Of({1, static_cast<std::int64_t>(Below(1'000'000))})}, "",
                                        0);
    }

    // He begins anew, and may do so in the other group.
    void GiveUp(Player& player)
    {
        player.game.WithdrawUserDeviceReq(player.device, Guest);
        // The line forgets the account at once, but player.accountID keeps the old number. The
        // next SignIn compares with it, sees a new account and gathers heroes for it.
        player.line->visitor->accountID = Visitor::Nobody;
        if (OneIn(2))
            player.kind = player.kind == PlayerKind::New ? PlayerKind::Veteran : PlayerKind::New;
    }

    // The rankings open many accounts, so he looks at some only.
    void LookAround(GameServerC2S::Proxy& game)
    {
        using enum ContentsType;
        game.RecomFriendListReq();
        game.GetRequestReq({1, 2, 3});
        game.RecomGuildReq();
        game.GetInviteGuildInfoReq();
        game.GetGuileRaidRankReq();
        game.AlienDungeonTotalInfoReq();
        // One of six rankings here, and one of three arena rankings below.
        game.GetRankInfoReq(ToInt(Any(std::vector{ArenaAttack, WorldArena, WorldRaid, BossDungeon1, OrdealTower, OrdealTower1})));
        switch (Below(3)) {
        case 0: return game.AreanRankInfoReq();
        case 1: return game.TagArenaRankInfoReq();
        default: return game.GetWorldArenaRankInfoReq();
        }
    }

    std::mt19937 random;
    // Declared before the servers, which hold a reference to it: made first and destroyed after
    // them.
    Database database;
    SampleServers servers{database};
    Realm* realm = nullptr;
    std::vector<Ref<Player>> players;
};

} // namespace

} // namespace Server

std::vector<std::string> LetWorldLive(std::uint32_t seed, int visits)
{
    // Faults from the first sign-ins, made in the constructor, count as well. The world and its
    // database end with this call.
    Server::LivedWorld world(seed);
    world.Live(visits);
    return world.faults;
}
