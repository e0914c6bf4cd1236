// The boxes on the story map, and how players come to know of alien bosses: by finding, from friends, in the chat, by the hour.
#include "content/rows/dungeon_rows.h"
#include "content/tables/table_store.h"
#include "data/player/modes/user_alien_info.h"
#include "data/player/social/friends.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/modes/special_mode_rows.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/alien_bosses.h"
#include "server/calls/game/alien_dungeons.h"
#include "server/notices.h"

namespace Server {

namespace {

constexpr std::int32_t MostBoxes = 3;
constexpr std::int32_t VeteranBoxes = 2;
constexpr std::int64_t HoursPerBox = 3;

constexpr std::size_t FindsOfNeighboursADay = 2;
constexpr std::int32_t HelpersOfABoss = 3;
constexpr std::int32_t HelpersOfAWorldBoss = 14;

constexpr double MinutesBetweenCalls = 1; // they reach everybody

// The last day on which the player's neighbours have found bosses for him.
struct NeighbourFinds {
    std::int32_t day = -1;

    FIELDS(day)
};

Ref<const FloorNameInfo> ReachedFloor(std::int32_t floor, std::int32_t season)
{
    const std::int32_t newest = BMContents::GetCurrentClearNextDungeonWithSeason(ContentsType::Dungeon, season);
    // The floor comes from the caller, so it is held against the dungeon to be cleared next in
    // that season. A season without such a dungeon is refused.
    Require(newest != 0 && floor <= BMContents::GetDungeonFlow(newest));
    const auto floors = BMResource::AllWith(BMContents::Tables().floorNameInfoList, &FloorNameInfo::storySeason, season);
    return Require(FindBy(floors, &FloorNameInfo::floor, floor));
}

// Those among his friends, when he first looks on a day. They find the strongest that suit him.
void LetNeighboursFind()
{
    // The exchange writes today's value while it compares the old one, so a second look on the
    // same day ends here.
    if (std::exchange(Own<NeighbourFinds>()->day, Season()) == Season())
        return;
    auto dungeons = FittingAlienDungeons();
    std::size_t finds = 0;
    for (const auto& other : BMUserInfo::GetFriendList(BRFriendInfo::TYPE::Friend)) {
        // The order of the tests matters: finds goes up only for a neighbour, and only while a
        // dungeon is left.
        if (!IsNeighbour(other->AccountID) || dungeons.empty() || ++finds > FindsOfNeighboursADay)
            continue;
        // A friend whose boss is still at large gets no second one, yet his turn and the dungeon
        // are used up. With three fitting dungeons, the first friend is given the third and the
        // next friend the second.
        if (!BossAtLargeOf(other->AccountID))
            LetNeighboursFight(*RaiseBoss(*dungeons.back(), other->AccountID, Now()), HelpersOfABoss);
        dungeons.pop_back();
    }
}

// Each comes daily at its hour, for so many minutes.
void RaiseWorldBosses()
{
    for (const auto& row : BMContents::Tables().alienWorldDungeon) {
        // The start is the row's hour, not the moment of the first look, so a boss raised late
        // still leaves on time.
        const DateTime start = Now().Date().AddHours(row->openTime);
        const TimeSpan stay = TimeSpan::FromMinutes(row->runningTime);
        // Bosses of earlier days are still kept for claims, so the start must match as well as the
        // dungeon.
        const auto isTodays = [&](const AlienBoss& boss) {
            return boss.info->DungeonID == row->dungeonID && boss.info->tmStart == start;
        };
        if (Now() < start || Now() > start + stay || FindFirst(AllBosses(), isTodays))
            continue;
        const auto boss = RaiseBoss(*BMContents::GetDungeonData(row->dungeonID), AlienBoss::Nobody, start, stay);
        boss->isShared = true;
        LetNeighboursFight(*boss, HelpersOfAWorldBoss);
    }
}

// A finder who has let his boss flee unfought has nothing to claim.
bool IsListed(const AlienBoss& boss)
{
    // For one who has part in it, the boss stays listed after its end until RewardFlag is set, if
    // it has fallen or he has fought.
    if (const auto play = boss.PlayOf(AccountID()))
        return play->RewardFlag == 0 && (boss.IsAtLarge() || boss.HasFallen() || play->JoinCount > 0);
    // A stranger's boss shared in the chat isn't listed here; its notice tells of it, and
    // KnownBoss lets him in.
    return boss.IsAtLarge() && (boss.info->AccountID == AlienBoss::Nobody || IsFriend(boss.info->AccountID));
}

} // namespace

HANDLER(CheckDetectMonster, std::int32_t floor, std::int32_t season)
{
    const auto place = ReachedFloor(floor, season);
    auto& search = *State().alienInfo;
    Require(search.DetectMonState > 0);
    --search.DetectMonState;
    search.tmLastTrial = Now();

    // With a ratio of 30, draws from 0 to 29 find a boss and the rest give the box's resource. A
    // player whose boss is at large gets the resource without a draw, which keeps him to one boss
    // at a time.
    if (BossAtLargeOf(AccountID()) || Between(0, 99) >= place->AlienDetectRatio) {
        Grant(place->ResourceType1, place->ResourceType2, place->ResourceVal1);
        return Reply(Changes(), nullptr, nullptr, false);
    }
    const auto boss = RaiseBoss(*Draw(FittingAlienDungeons()), AccountID(), Now());
    Count(CollectionType::AlienBossDetectCount);
    // Joining gives the finder a play with JoinCount 0, so the boss is in his list while Ranking
    // still leaves him out.
    Reply(Changes(), boss->info, boss->Join(AccountID()), true);
    for (const auto& other : BMUserInfo::GetFriendList(BRFriendInfo::TYPE::Friend))
        Tell(other->AccountID).AlienDungeonOpenFriendNot(boss->info);
}

HANDLER(AlienDungeonTotalInfo)
{
    // Both calls may raise bosses, so they must come before the list is gathered.
    LetNeighboursFind();
    RaiseWorldBosses();
    std::vector<Ref<BRAlienDungeonInfo>> bosses;
    std::vector<Ref<BRAlienDungeonPlayInfo>> plays;
    for (const auto& boss : Filtered(AllBosses(), IsListed)) {
        bosses.push_back(boss->info);
        // Bosses without a part for the player add no play, so the two lists don't run in step; a
        // play names its boss by UID.
        if (const auto play = boss->PlayOf(AccountID()))
            plays.push_back(play);
    }
    Reply(bosses, plays);
}

HANDLER(AlienDungeonOneInfo, std::int32_t finderID, std::int64_t uid, std::int32_t startScene)
{
    const auto boss = KnownBoss(finderID, uid);
    Reply(boss->info, boss->Ranking(), startScene);
}

// Some neighbours answer the first call.
HANDLER(AlienDungeonSharing)
{
    const auto boss = Require(BossAtLargeOf(AccountID()));
    Require(boss->info->tmLastADTime.AddMinutes(MinutesBetweenCalls) <= Now(), TooOften);
    // The exchange lets only the first call bring helpers. Later ones just repeat the notice.
    if (!std::exchange(boss->isShared, true))
        LetNeighboursFight(*boss, HelpersOfABoss);
    boss->info->tmLastADTime = Now();
    Reply(boss->info);
    for (const auto& visitor : SignedIn())
        Tell(visitor->accountID).AlienDungeonOpenTotalUserChatNot(boss->info);
}

WHEN(Created)
{
    State().alienInfo->tmLastDetect = Now();
}

WHEN(MadeVeteran)
{
    State().alienInfo->DetectMonState = VeteranBoxes;
}

WHEN(TimePasses)
{
    auto& search = *State().alienInfo;
    // Only whole boxes count: 7.5 hours give 2.
    const std::int64_t boxes = (Now() - NotAhead(search.tmLastDetect)).TotalHours() / HoursPerBox;
    if (boxes <= 0)
        return;
    search.DetectMonState = std::int32_t(std::min<std::int64_t>(search.DetectMonState + boxes, MostBoxes));
    // The clock moves on by the hours turned into boxes, 6 out of 7.5, and the other 1.5 count
    // towards the next. It also moves when MostBoxes cuts the gain, so hours spent with full boxes
    // aren't saved up.
    search.tmLastDetect = search.tmLastDetect.AddHours(double(boxes * HoursPerBox));
}

} // namespace Server
