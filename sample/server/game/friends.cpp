#include "data/player/social/friends.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/social/br_friend_info.h"
#include "content/tables/constants.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/players.h"
#include "server/calls/game/social.h"
#include "server/notices.h"

// Each of two accounts holds a record of the other.

namespace Server {

namespace {

using Relation = BRFriendInfo::TYPE;

constexpr std::int32_t ListFull = -9103;
constexpr std::int32_t TheirListFull = -9104;
constexpr std::int32_t TheyAreAskedByMany = -9107;
constexpr std::int32_t TheyWaitForAnswer = -9109;
constexpr std::size_t MostSuggestions = 10;
constexpr std::size_t MostRequests = 30; // that wait for one player, or that he has sent: each is in his login, with a team
constexpr std::int64_t GiftOfGold = 500;
const DateTime Never(2000, 1, 1);

// Those whom the player has parted with today: who returns gives and gets nothing a second time.
struct PartedToday {
    std::vector<Ref<BRFriendInfo>> others;

    FIELDS(others)
};

bool IsToday(DateTime time)
{
    return time >= SeasonAt(SeasonType::Daily, Now())->tmStartDate;
}

// A login carries up to ninety teams, and the lists show only their power: with all its gear, each would take 4 KB.
std::vector<Ref<BRUnitInfo>> WithoutGear(const std::vector<Ref<BRUnitInfo>>& team)
{
    std::vector<Ref<BRUnitInfo>> heroes;
    for (const auto& hero : team) {
        const auto bare = heroes.emplace_back(Ref<BRUnitInfo>::Make());
        bare->ID = hero->ID;
        bare->Level = hero->Level;
        bare->TotalPower = hero->TotalPower;
    }
    return heroes;
}

void Describe(BRFriendInfo& record, const Card& card)
{
    record.AccountID = card.AccountID;
    record.Nickname = card.NickName;
    record.Exp = card.Exp;
    record.RepresentProfile = card.RepresentProfile;
    record.SkinID = card.SkinID;
    record.vecUnitInfo = WithoutGear(card.team);
    record.State = ToInt(IsAround(card.AccountID) ? BRFriendInfo::STATE::Online : BRFriendInfo::STATE::Logout);
    record.tmLastLogIn = LastSeen(card);
}

Ref<BRFriendInfo> RecordOf(const Card& card, Relation relation)
{
    const auto record = Ref<BRFriendInfo>::Of(
        {.Type = ToInt(relation), .tmRegDate = Now(), .tmPointSend = Never, .tmPointRecv = Never, .tmPointRecvComplete = Never});
    Describe(*record, card);
    return record;
}

void AddRecord(const Card& other, Relation relation)
{
    const auto record = RecordOf(other, relation);
    if (const auto parted = FindBy(Own<PartedToday>()->others, &BRFriendInfo::AccountID, other.AccountID)) {
        record->tmPointSend = parted->tmPointSend;
        record->tmPointRecv = parted->tmPointRecv;
        record->tmPointRecvComplete = parted->tmPointRecvComplete;
    }
    BMUserInfo::AddFriend(record);
}

void RemoveRecord(std::int32_t otherID)
{
    auto& parted = Own<PartedToday>()->others;
    std::erase_if(parted, [](const auto& other) { return !IsToday(other->tmPointSend) && !IsToday(other->tmPointRecv); });
    if (const auto record = BMUserInfo::GetFriend(otherID))
        ReplaceOrAppend(parted, record, &BRFriendInfo::AccountID);
    BMUserInfo::DelFriend(otherID);
}

bool HasRoom()
{
    return CountOf(BMUserInfo::GetFriendList(Relation::Friend)) < BMResource::GetMaxFriendCount();
}

// Does the work in the other's account. If he is there, his badge and his open list show it at once.
void Share(std::int32_t otherID, const std::function<void()>& work)
{
    As(otherID, [&] {
        work();
        if (IsOnline(otherID))
            GameCalls::ChangeFriendInfoReq::ReplyTo(Tell(otherID), Changes());
    });
}

void Relate(std::int32_t otherID, Relation ours, Relation theirs)
{
    const auto own = OwnCard();
    AddRecord(*As(otherID, OwnCard), ours);
    Share(otherID, [&] { AddRecord(*own, theirs); });
}

void Befriend(std::int32_t otherID)
{
    Require(HasRoom(), ListFull);
    Require(As(otherID, HasRoom), TheirListFull);
    Relate(otherID, Relation::Friend, Relation::Friend);
}

void Part(std::int32_t otherID)
{
    RemoveRecord(otherID);
    Share(otherID, [ownID = State().AccountID] { RemoveRecord(ownID); });
}

// The oldest requests beyond that number lapse.
void KeepRequests(Relation relation, std::size_t most)
{
    auto requests = BMUserInfo::GetFriendList(relation);
    SortBy(requests, [](const auto& record) { return record->tmRegDate; });
    for (std::size_t i = 0; i + most < requests.size(); ++i)
        Part(requests[i]->AccountID);
}

void Ask(std::int32_t otherID)
{
    const auto waiting = As(otherID, [] { return BMUserInfo::GetFriendList(Relation::Assept).size(); });
    Require(waiting < MostRequests, TheyAreAskedByMany);
    KeepRequests(Relation::Application, MostRequests - 1);
    Relate(otherID, Relation::Application, Relation::Assept);
}

// None if the player stands otherwise with that account.
Ref<BRFriendInfo> Related(std::int32_t otherID, Relation relation)
{
    const auto record = BMUserInfo::GetFriend(otherID);
    return record && record->Type == ToInt(relation) ? record : nullptr;
}

// Those who are around come first, for the others may never answer.
std::vector<Ref<BRFriendInfo>> Strangers(const std::function<bool(const Card&)>& fits)
{
    std::vector<Ref<BRFriendInfo>> found;
    for (const auto& card : All<Card>())
        if (card->AccountID != State().AccountID && !BMUserInfo::GetFriend(card->AccountID) && fits(*card))
            found.push_back(RecordOf(*card, Relation::None));
    SortBy(found, [](const auto& other) { return std::pair(!IsAround(other->AccountID), std::abs(other->Exp - State().Exp)); });
    found.resize(std::min(found.size(), MostSuggestions));
    return found;
}

// Those of a time when the clock was ahead would leave no room for others until then. The next second is no such time: what is
// collected at once is noted for it.
void ForgetFutureGifts(BRFriendInfo& record)
{
    for (DateTime* time : {&record.tmPointSend, &record.tmPointRecv, &record.tmPointRecvComplete})
        if (*time > Now().AddSeconds(1))
            *time = Never;
}

void SendGift(BRFriendInfo& record)
{
    record.tmPointSend = Now();
    Count(CollectionType::FriendPointSendCount);
    Share(record.AccountID, [ownID = State().AccountID] { BMUserInfo::GetFriend(ownID)->tmPointRecv = Now(); });
}

} // namespace

HANDLER(RecomFriendList)
{
    Reply(Strangers([](const Card&) { return true; }));
}

HANDLER(FindFriend, std::string key, bool isAccountID)
{
    const auto fits = [&](const Card& card) {
        return isAccountID ? std::to_string(card.AccountID) == key : ToLower(card.NickName).starts_with(ToLower(Trim(key)));
    };
    const auto found = Strangers(fits);
    const auto waits = [&](const Card& card) { return Related(card.AccountID, Relation::Assept) && fits(card); };
    Require(!found.empty() || !AnyOf(All<Card>(), waits), TheyWaitForAnswer);
    Reply(found);
}

// Two who ask each other are friends. A profile's button stays after it was pressed, so asking again is no offence.
HANDLER(ApplicationFriend, std::int32_t otherID)
{
    Require(otherID != State().AccountID);
    const bool wasAsked = bool(Related(otherID, Relation::Assept));
    if (wasAsked || !BMUserInfo::GetFriend(otherID)) {
        Require(HasRoom(), ListFull);
        wasAsked || IsNeighbour(otherID) ? Befriend(otherID) : Ask(otherID);
    }
    Reply(Changes());
}

HANDLER(ChangeFriendInfo, std::int32_t otherID, std::int32_t answer)
{
    Require(Related(otherID, Relation::Assept));
    answer == ToInt(Relation::Friend) ? Befriend(otherID) : Part(otherID);
    Reply(Changes());
}

HANDLER(DelFriend, std::int32_t otherID)
{
    Require(Related(otherID, Relation::Friend));
    Part(otherID);
    Tell(otherID).DelFriendNot(State().AccountID);
    Reply(Changes());
}

// "Send all" names every friend in both lists, so what cannot move is skipped.
HANDLER(UpdateFriendPoint, std::vector<std::int32_t> toSend, std::vector<std::int32_t> toCollect)
{
    for (const std::int32_t otherID : toSend)
        if (const auto record = Related(otherID, Relation::Friend); record && !IsToday(record->tmPointSend))
            SendGift(*record);
    for (const std::int32_t otherID : toCollect) {
        const auto record = Related(otherID, Relation::Friend);
        if (!record || !IsToday(record->tmPointRecv) || record->tmPointRecv < record->tmPointRecvComplete)
            continue;
        record->tmPointRecvComplete = std::max(Now(), record->tmPointRecv.AddSeconds(1));
        Grant(ResourceType::Gold, -1, GiftOfGold);
    }
    Reply(Changes());
}

// Names and teams are renewed, and neighbours give daily.
WHEN(TimePasses)
{
    for (const auto& record : State().Friends.Values()) {
        if (const auto card = Find<Card>(record->AccountID))
            Describe(*record, *card);
        ForgetFutureGifts(*record);
        if (record->Type == ToInt(Relation::Friend) && IsNeighbour(record->AccountID) && !IsToday(record->tmPointRecv))
            record->tmPointRecv = Now();
    }
}

// An account from before there was a limit may hold more than a login can carry.
WHEN(LogsIn)
{
    for (const Relation relation : {Relation::Application, Relation::Assept})
        KeepRequests(relation, MostRequests);
}

// Every fourth neighbour who has room is his friend, or has asked to be.
WHEN(MadeVeteran)
{
    const auto neighbours = NeighbourIDs();
    for (std::size_t index = 3; index < neighbours.size(); index += 4) {
        if (!As(neighbours[index], HasRoom))
            continue;
        if (index < 12 && index > 3)
            Relate(neighbours[index], Relation::Assept, Relation::Application);
        else
            Befriend(neighbours[index]);
    }
}

} // namespace Server
