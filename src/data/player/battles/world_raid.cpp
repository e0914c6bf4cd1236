/*
 * Answers what the player may do in the world raid and builds the party he brings to a room. The
 * open checks look up a group's dungeon, then compare the kill count in the collection with the
 * count that a raid dungeon demands. Daily rewards are held by group and compared with the group's
 * limit. The party is made of copies: placed heroes first, then reserves by total power for the
 * positions left empty.
 */
#include "data/player/battles/world_raid.h"

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/party_type.h"
#include "base/enums/rewards/collection_type.h"
#include "base/record_lists.h"
#include "base/records/arenas/br_world_raid_daily_reward.h"
#include "base/records/br_pair_int2.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rewards.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/modes/special_mode_rows.h"
#include "data/rules/modes/world_raid.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/core/numbers.h"
#include "engine/core/sort.h"

namespace BMUserInfo {

namespace {

// Gives null both for an unknown dungeon and for one without raid data, so callers that get a
// dungeon may use worldRaidDungeonList without a further check.
Ref<const DungeonData> RaidDungeon(std::int32_t dungeonID)
{
    const auto dungeon = BMContents::GetDungeonData(dungeonID);
    return dungeon && dungeon->worldRaidDungeonList ? dungeon : nullptr;
}

// A null dungeon counts as not enough kills, which lets callers pass the result of RaidDungeon
// straight in.
bool HasEnoughKills(const Ref<const DungeonData>& dungeon)
{
    if (!dungeon)
        return false;
    const WorldRaidDungeonList& raid = *dungeon->worldRaidDungeonList;
    return GetCollectionValue(CollectionType::WorldRaidMaxKillCount, raid.groupID) >= raid.clear_kill_count;
}

// The heroes that stand in none of the slots, strongest first.
std::vector<Ref<BRUnitInfo>> Reserves(const std::vector<Ref<BRPartyInfo>>& slots)
{
    const auto isFree = [&](const BRUnitInfo& unit) { return !FindBy(slots, &BRPartyInfo::UnitUID, unit.UID); };
    auto reserves = Filtered(GetUnitList(), isFree);
    SortByDescending(reserves, [](const Ref<BRUnitInfo>& unit) { return BMUnit::GetTotalPower(unit); });
    return reserves;
}

void Place(WorldRaidParty& party, const BRUnitInfo& unit, EUnitPosition position)
{
    const auto copy = unit.CopyInfo();
    // The copy must carry the same UID as the slot entry made below, since that UID is what ties
    // the two lists together.
    copy->UID = unit.UID;
    party.unitInfo.push_back(copy);
    party.partyInfo.push_back(Ref<BRPartyInfo>::Make(ToInt(PartyType::WorldRaid), ToInt(position), unit.UID));
}

} // namespace

void AddWorldRaidDailyReward(const Ref<BRWorldRaidDailyReward>& reward)
{
    State().WorldRaidDailyReward.Set(reward->GropuID, reward);
}

void AddWorldRaidDailyReward(const std::vector<Ref<BRWorldRaidDailyReward>>& rewards)
{
    for (const auto& reward : rewards)
        AddWorldRaidDailyReward(reward);
}

Ref<BRWorldRaidDailyReward> GetWorldRaidDailyReward(std::int32_t groupID)
{
    return State().WorldRaidDailyReward.Get(groupID);
}

bool CheckWorldRaidDailyReward(std::int32_t groupID)
{
    const auto taken = GetWorldRaidDailyReward(groupID);
    // Without a reward record nothing has been taken, so the limit isn't looked up and the answer
    // is false. An unknown group is false too.
    const auto group = taken ? BMContents::GetDailyRewardGroup(groupID) : nullptr;
    return group && taken->RewardCount >= group->rewardCount;
}

const std::vector<Ref<BRPairInt2>>& GetWorldRaidClearInfo()
{
    return State().worldRaidClearInfo;
}

std::int32_t GetWorldRaidTotalPower()
{
    return Truncate(BMUnit::GetLocalUserTotalPower(ToInt(PartyType::WorldRaid)));
}

// The first dungeon of the line is open from the start. A later one depends on the kills in the
// dungeon before it, measured by that dungeon's own group and kill count.
bool CheckWorldRaidSingleDungeonOpen(std::int32_t groupID)
{
    const auto dungeon = RaidDungeon(BMContents::GetWorldRaidDungeonID(groupID, BMContents::RaidAlone));
    return dungeon && (dungeon->worldRaidDungeonList->preDungeonID == -1 || HasEnoughKills(RaidDungeon(dungeon->PreDungeonID())));
}

// Unlike the single dungeon, this one is measured by its own raid data, not by that of a
// predecessor.
bool CheckWorldRaidPartyDungeonOpen(std::int32_t groupID)
{
    return HasEnoughKills(RaidDungeon(BMContents::GetWorldRaidDungeonID(groupID, BMContents::RaidInParty)));
}

std::int32_t GetWorldRaidPlayblePartyHighestGroupID()
{
    std::int32_t highest = -1;
    // Looks at all groups without stopping at a closed one, so neither gaps nor the list's order
    // matter: with 2 and 5 open the result is 5.
    for (const auto groupID : BMContents::GetWorldRaidGroupList())
        if (CheckWorldRaidPartyDungeonOpen(groupID))
            highest = std::max(highest, groupID);
    return highest;
}

bool IsPlayingSingleGame()
{
    if (State().SelectContents == ContentsType::WorldRaid)
        return State().worldRaidInfo->IsSinglePlay();
    // Outside the world raid, the world arena is the one content that counts as played with
    // others.
    return State().SelectContents != ContentsType::WorldArena;
}

WorldRaidParty MakeWorldRaidPartyInfo(std::int32_t unitTeam)
{
    WorldRaidParty party;
    std::vector<EUnitPosition> empty;
    for (const auto position : BMContents::GetWorldRaidUnitPositions(BMContents::RaidInParty, unitTeam)) {
        if (const auto unit = GetPartyUnitInfo(ContentsType::WorldRaid, position))
            Place(party, *unit, position);
        else
            empty.push_back(position);
    }
    // A full party needs no reserves, which spares computing and sorting the power of the other
    // heroes.
    if (empty.empty())
        return party;

    // The whole raid party is passed, not just this team's positions, so a hero placed elsewhere
    // in it isn't brought in a second time.
    const auto reserves = Reserves(GetPartyInfo(ContentsType::WorldRaid));
    // With two empty positions and reserves of power 900, 700 and 500, the first gets 900 and the
    // second 700. With one reserve, the second position stays out of both lists.
    for (std::size_t i = 0; i < std::min(empty.size(), reserves.size()); ++i)
        Place(party, *reserves[i], empty[i]);
    return party;
}

WorldRaidParty MakeWorldRaidPartyInfo1P()
{
    return MakeWorldRaidPartyInfo(0);
}

} // namespace BMUserInfo
