/*
 * Moves resources into and out of the account in State(). Pay and Grant drop empty entries, refuse
 * wrong signs, tell the watchers and then go by the type: plain amounts change a Holding, while
 * heroes, pieces and packs go to functions of their own. Several of these call Grant again for
 * what they yield, so one reward can bring a chain of others, with its own counts and messages.
 * Pieces without room go out by mail.
 */
#include "sample/server/core/purse.h"

#include "base/enums/rewards/counters.h"
#include "base/record_lists.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/resource_rows.h"
#include "content/rows/shop_rows.h"
#include "content/rows/summon_rows.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/user_rank.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/returns.h"
#include "data/rules/items/items.h"
#include "data/rules/resources.h"
#include "data/rules/shops/shops.h"
#include "data/rules/summons/summons.h"
#include "engine/core/text_id.h"
#include "sample/server/core/accounts.h"
#include "sample/server/core/calendar.h"
#include "sample/server/core/chance.h"
#include "sample/server/core/counters.h"
#include "sample/server/core/mail.h"
#include "sample/server/core/new_pieces.h"
#include "sample/server/core/records.h"
#include "sample/server/core/refusal.h"
#include "sample/server/core/trades.h"
#include "sample/server/core/visitors.h"

namespace Server {

namespace {

using enum ResourceType;

constexpr std::int64_t FameForRank = 10;
constexpr std::int64_t MostPacksAtOnce = 1000;

constexpr std::int32_t NoRoomTitle = "servers.noRoom.title"_text;
constexpr std::int32_t NoRoomText = "servers.noRoom.text"_text;

ResourceType TypeOfResource(const BRResourceInfo& resource)
{
    return static_cast<ResourceType>(resource.Type1);
}

// A hero's Value1 is his level, so 0 there still means a hero, while for other types it means
// nothing to give or take.
bool IsEmpty(const BRResourceInfo& resource)
{
    return resource.Type1 == -1 || (resource.Value1 == 0 && TypeOfResource(resource) != Unit);
}

// Speaks only if the caller's own account is in State(), so changes to another account during his
// request stay silent. The trade is copied into the callback, because the argument may be gone
// when it runs.
void TellWatchers(Subject<BRResourceInfo> Trades::* side, const BRResourceInfo& trade)
{
    if (Caller() && Caller()->accountID == AccountID())
        AfterCommit([side, trade, &trades = Live<Trades>()] { (trades.*side).Publish(trade); });
}

void Take(const Type3Key& key, std::int64_t amount)
{
    // Returns before Holding, which would otherwise create an entry for a resource that is not
    // touched.
    if (amount == 0)
        return;
    const auto held = Holding(key.Type1, key.Type2, key.Type3);
    Require(held->Value1 >= amount, TooPoor);

    // A full stock has not been refilling: the wait for the next begins now.
    const auto refill = BMResource::GetResourceRefreshInfo(key);
    // Has to be asked before the subtraction, since afterwards the stock is no longer full.
    if (refill && refill->ChargeTime > 0 && BMUserInfo::CheckMaxResource(key))
        held->RegDate = Now();
    held->Value1 -= amount;
}

// A sum that would overflow stays at the highest value instead of wrapping round.
void Add(const BRResourceInfo& gain)
{
    const auto held = Holding(gain.Type1, gain.Type2, gain.Type3);
    held->Value1 = SaturatingAdd(held->Value1, gain.Value1);
}

// Both kinds of diamonds count for the missions as TotalCash.
void AddDiamonds(ResourceType kind, std::int64_t amount)
{
    Add({kind, -1, -1, amount});
    Count(CollectionType::ResourceAddValue, ToInt(TotalCash), amount);
}

// It is also kept as a resource, by which the client shows the gain.
void AddExperience(const BRResourceInfo& gain)
{
    // Read before the experience is added, to measure the rise: from rank 3 to 5 brings 20 fame.
    // Without a rise the amount is 0, which Grant drops as empty.
    const std::int32_t formerRank = BMUserInfo::GetUserRank();
    Add(gain);
    State().Exp = SaturatingAdd(State().Exp, gain.Value1);
    CountUpTo(CollectionType::RankupCount, -1, BMUserInfo::GetUserRank());
    Grant(FamePoint, -1, (BMUserInfo::GetUserRank() - formerRank) * FameForRank);
}

// A hero who is already owned turns into the pieces that his row names.
void AddHeroOrPieces(const BRResourceInfo& hero)
{
    if (!BMUserInfo::CheckUnitFromID(hero.Type2)) {
        NewHero(hero);
        return;
    }
    const auto worth = BMUnit::GetUnitPieceSummonInfo(hero.Type2);
    Grant(worth->ResourceType1, worth->ResourceType2, worth->Count);
}

// Places that are left for a kind that is held piece by piece; none for any other kind.
std::optional<std::int64_t> RoomFor(ResourceType type)
{
    // An inventory that is over its limit has 0 places left, not a negative number: 100 places, a
    // bonus of 10 and 115 pieces give 0.
    const auto left = [](ResourceType capacity, std::int32_t used, std::int32_t bonus = 0) {
        return std::max<std::int64_t>(BMUserInfo::GetResourceValue(capacity) + bonus - used, 0);
    };
    const auto fromSkins = BMUnit::GetSkinCollectionEffectValue;
    switch (type) {
    case Artifact:
        return left(Artifact_Inven_Max, CountOf(State().UserArtifact), fromSkins(SkinCollecitonEffect::ArtifactAddInventory));
    case Accessory: return left(Accessory_Inven_Max, CountOf(State().UserAccessory));
    case SceneCard:
        return left(ScendCard_Inven_Max, CountOf(State().SceneCard), fromSkins(SkinCollecitonEffect::SceneCardAddInventory));
    default: return std::nullopt;
    }
}

// Meant for types to which RoomFor gives a number, as the result is used unchecked. Of 5 pieces
// with 3 places left, 3 are made and the other 2 go into one mail as a single entry.
template<class Piece> void AddPieces(const BRResourceInfo& gain, Ref<Piece> (*make)(std::int32_t))
{
    const std::int64_t fitting = std::min(gain.Value1, *RoomFor(TypeOfResource(gain)));
    for (std::int64_t i = 0; i < fitting; ++i)
        make(gain.Type2);
    if (fitting < gain.Value1)
        SendKept(NoRoomTitle, NoRoomText, Ref<BRResourceInfo>::Make(gain.Type1, gain.Type2, gain.Type3, gain.Value1 - fitting));
}

void OpenPiecePacks(const BRResourceInfo& packs)
{
    // Each pack is a draw and a Grant of its own, so the limit bounds the work of one call.
    Require(packs.Value1 <= MostPacksAtOnce);
    const auto results = BMResource::GetGachaUnitPieceResult(packs.Type2);
    for (std::int64_t i = 0; i < packs.Value1; ++i) {
        const auto drawn = Draw(results, &GachaUnitPieceResult::ViewRatio);
        Grant({drawn->RewardResourceType1, drawn->RewardResourceType2, drawn->RewardResourceType3, drawn->RewardResourceVal1});
    }
}

void OpenCashBoxes(const BRResourceInfo& boxes)
{
    // The contents are fixed, so many boxes need no loop: a row of 50 from 3 boxes grants 150 at
    // once.
    for (const auto& row : BMResource::GetCashBox(boxes.Type2))
        Grant(row->ResourceType1, row->ResourceType2, SaturatingMultiply(row->ResourceVal1, boxes.Value1));
}

} // namespace

void Pay(Currency currency, std::int32_t id, std::int64_t amount)
{
    Pay({currency.type, id, -1, amount});
}

void Pay(const BRResourceInfo& cost)
{
    if (IsEmpty(cost))
        return;
    // A negative cost would pass the check in Take and raise the stock.
    Require(cost.Value1 > 0);
    TellWatchers(&Trades::taken, cost);
    const ResourceType type = TypeOfResource(cost);
    if (type == TotalCash) {
        // Free diamonds go first: a cost of 50 with 30 free ones takes 30 from EventCash and 20
        // from Cash. Nothing is held as TotalCash itself.
        const std::int64_t free = std::min(cost.Value1, BMUserInfo::GetResourceValue(EventCash));
        Take({ToInt(EventCash)}, free);
        Take({ToInt(Cash)}, cost.Value1 - free);
    } else {
        Take(cost.GetType3Key(), cost.Value1);
    }
    Count(CollectionType::ResourceUseValue, type == Cash || type == EventCash ? ToInt(TotalCash) : cost.Type1, cost.Value1);
}

void Pay(const std::vector<Ref<BRResourceInfo>>& costs)
{
    // Costs are taken in turn, so two of the same resource are checked against what the one before
    // has left.
    for (const auto& cost : costs)
        Pay(*cost);
}

void Grant(Currency currency, std::int32_t id, std::int64_t amount)
{
    Grant({currency.type, id, -1, amount});
}

void Grant(const BRResourceInfo& reward)
{
    if (IsEmpty(reward))
        return;
    // Zero gets this far for a hero, whose value is a level.
    Require(reward.Value1 >= 0);
    TellWatchers(&Trades::granted, reward);
    switch (TypeOfResource(reward)) {
    case Cash: return AddDiamonds(Cash, reward.Value1);
    // TotalCash has no stock of its own, so a reward of that type arrives as free diamonds.
    case EventCash:
    case TotalCash: return AddDiamonds(EventCash, reward.Value1);
    case CharEXP: return AddExperience(reward);
    case Unit: return AddHeroOrPieces(reward);
    case Commander: return void(NewCommander(reward.Type2));
    case Artifact: return AddPieces(reward, NewArtifact);
    case Accessory: return AddPieces(reward, NewAccessory);
    case SceneCard: return AddPieces(reward, NewSceneCard);
    case UnitPiecePack: return OpenPiecePacks(reward);
    case CashBoxReward: return OpenCashBoxes(reward);
    // Items are counted by grade and then stored and counted like a plain resource.
    case Item: Count(Counters::ItemsReceived, BMUnit::GetItemGrade(reward.Type2), reward.Value1); [[fallthrough]];
    default: Add(reward); return Count(CollectionType::ResourceAddValue, reward.Type1, reward.Value1);
    }
}

void Grant(const std::vector<Ref<BRResourceInfo>>& rewards)
{
    for (const auto& reward : rewards)
        Grant(*reward);
}

// The first of each key is cloned, so that adding the later ones leaves the caller's records
// unchanged. Two rewards of 3 and 4 with one key become a single 7.
std::vector<Ref<BRResourceInfo>> Combined(const std::vector<Ref<BRResourceInfo>>& rewards)
{
    OrderedMap<Type3Key, Ref<BRResourceInfo>> sums;
    for (const auto& reward : rewards)
        if (auto& sum = sums[reward->GetType3Key()])
            sum->AddValue(*reward);
        else
            sum = reward.Clone();
    return sums.Values();
}

// Adds up the rewards of one type before comparing: with 5 places, 3 and 4 artifacts do not fit,
// though either would alone. Types that are not held piece by piece fit in any number.
bool HasRoomFor(const std::vector<Ref<BRResourceInfo>>& rewards)
{
    return std::ranges::all_of(rewards, [&](const auto& reward) {
        const auto room = RoomFor(TypeOfResource(*reward));
        const auto isAlike = [&](const BRResourceInfo& other) { return other.Type1 == reward->Type1; };
        return !room || SumOf(Filtered(rewards, isAlike), &BRResourceInfo::Value1) <= *room;
    });
}

// Never answers an empty Ref: a resource not held yet gets an entry of 0, dated now. The reference
// is to the map's own entry, so changes to the record are changes to State().
Ref<BRResourceInfo> Holding(Currency currency, std::int32_t id, std::int32_t subID)
{
    auto& held = State().UserResourceInfo[{currency.type, id, subID}];
    if (!held)
        held = Ref<BRResourceInfo>::Make(currency.type, id, subID, 0, 0, 0, Now());
    return held;
}

} // namespace Server
