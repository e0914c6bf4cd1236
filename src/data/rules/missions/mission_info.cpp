/*
 * Decides when a mission or achievement opens, how far the player has come with it and what it
 * pays. The SetInfo overloads copy table rows into one MissionInfo, so both kinds run through the
 * same code. Count is the centre: it maps the clear type to a number from the player's state and a
 * goal, and ClearMission, ClearMissionProgress and CheckMissionProgress each draw their answer
 * from it. The two "all clear" types have no such number and are passed to BMMission before Count
 * is asked.
 */
#include "data/rules/missions/mission_info.h"

#include "base/enums/rewards/achievement_type.h"
#include "base/enums/rewards/counters.h"
#include "base/enums/rewards/mission_clear_type.h"
#include "base/enums/rewards/mission_open_type.h"
#include "base/enums/rewards/mission_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_attendance_mission_event.h"
#include "base/records/guild/br_guild.h"
#include "base/type3_int64.h"
#include "content/rows/mission_rows.h"
#include "data/player/battles/dimension_gap.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/player/user_rank.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/missions/missions.h"
#include "engine/core/enum.h"

namespace {

using namespace Counters;

// In a condition's parameter: whichever grade, hero or chapter.
constexpr std::int32_t Any = -1;

// A number from the player's state, with the key under which it was found.
struct Reading {
    std::int64_t value = 0;
    // Stays empty for numbers that do not come from a collection counter.
    std::string key;
};

template<class... Parts> Reading Counter(CollectionType type, Parts... parts)
{
    // The key is the type's number and the parts joined by commas: type 12 with parts 3 and 5
    // gives "12,3,5". The array deduces one element type, so the parts must have the same type as
    // ToInt's result.
    const std::array key{ToInt(type), parts...};
    return {BMUserInfo::GetCollectionValue(type, parts...), fmt::to_string(fmt::join(key, ","))};
}

// One counter of a type or, for Any, the sum of them all.
Reading CounterOrSum(CollectionType type, std::int32_t part)
{
    // A sum has no single part, so its key is the type's number alone.
    return part == Any ? Reading{BMUserInfo::GetCollectionTypeAllValue(type), std::to_string(ToInt(type))} : Counter(type, part);
}

// One counter of a type or, for Any, the largest of them.
Reading CounterOrLargest(CollectionType type, std::int32_t part)
{
    // For levels a sum would mislead: heroes at 30 and 25 add up to 55, though none has passed 30.
    return part == Any ? Reading{BMUserInfo::GetCollectionTypeMaxValue(type), std::to_string(ToInt(type))} : Counter(type, part);
}

// How far the player has come with a condition; none for a condition without a count.
std::optional<MissionProgress> Count(const MissionInfo& mission, std::int64_t start)
{
    // The two values have no fixed roles. Depending on the clear type, either may be the goal or
    // name the counter, so each case below has to choose.
    const std::int32_t first = mission.ClearVal_1;
    const std::int32_t second = mission.ClearVal_2;
    // Takes the number as it stands and ignores the start value, so what was done before the
    // mission began counts too.
    const auto inAll = [](Reading reading, std::int32_t goal) { return MissionProgress{reading.value, goal, reading.key}; };
    // Counts only what was added since the mission began: a counter at 17 with a start of 12 and a
    // goal of 10 gives 5 of 10. With a start of 0, as achievements pass, it equals inAll.
    const auto since = [&](Reading reading, std::int32_t goal) {
        return MissionProgress{reading.value - start, goal, reading.key};
    };

    // clang-format off
    using enum MissionClearType;
    using Of = CollectionType;
    // A new clear type needs a case here, or it falls to the default and can never be cleared.
    switch (mission.ClearType) {
    // Dungeons and other contents
    case DungeonClear: return since(Counter(Of::DungeonClearCount, first), second);
    // Same counter as DungeonClear, but earlier clears of the dungeon count as well.
    case DungeonClearAchieve: return inAll(Counter(Of::DungeonClearCount, first), second);
    // The roles are swapped against DungeonClear: the second value names the content and the first
    // is the goal.
    case ContentsPlayCount: return since(Counter(Of::ContentsPlayCount, second), first);
    case ContentsClearCount: return since(Counter(Of::ContentsClearCount, second), first);
    // A score instead of a counter, so there is no start to subtract and no key to report.
    case DimensionGapDailyPoint: return inAll({BMUserInfo::GetCurrentDimensionGapScore()}, first);
    case AlienDetectCount: return since(Counter(Of::AlienBossDetectCount), first);
    case AlienBossClearCount: return since(Counter(AlienBossesCleared), first);
    case BossDungeonGroupID: return since(Counter(Of::BossDungeonGroupIDCount, second), first);
    // Only the value of the reading is passed on, which leaves the key empty. With -1 as the first
    // value, the clears of all chapters are added up.
    case HeartHeaterChapterClear: return since({CounterOrSum(HeartHeaterChaptersCleared, first).value}, second);
    case WorldRaidMultiPlay: return since(Counter(Of::WorldRaidMultiplayClearCount), first);
    case RequestGroupCompleteCount: return since(Counter(RequestsCompleted, first), second);

    // Arenas
    case ArenaTier: return since(Counter(Of::ArenaTierUpCount), first);
    case TagArenaTier: return since(Counter(Of::TagArenaTierUpCount), first);
    case WorldArenaTier: return since(Counter(Of::WorldArenaTierUpCount), first);
    case ArenaAttackWinPoint: return since(Counter(Of::ArenaAttackWinPoint), first);
    case TagArenaAttackWinPoint: return since(Counter(Of::TagArenaAttackWinPoint), first);
    case WorldArenaPlayPoint: return since(Counter(Of::WorldArenaPlayPoint), first);

    // Heroes
    case UnitGradeCount: return since(Counter(Of::UnitGradeGetCount, second), first);
    // Both values name the counter, so neither is left as a goal and one is enough.
    case TargetUnitGradeUp:
    case TargetUnitGradeUpAchievement: return since(Counter(Of::GetUnitCount, first, second), 1);
    // With -1 as the first value, the largest counter among the heroes is measured; otherwise that
    // one hero's.
    case UnitLevelUp: return since(CounterOrLargest(Of::UnitLevelUp, first), second);
    // Passing Any selects the sum over all heroes, and the first value is free to be the goal.
    case TotalUnitLevelUp: return inAll(CounterOrSum(Of::UnitLevelUp, Any), first);
    case UnitRareness: return since(CounterOrLargest(Of::UnitRareness, first), second);
    case AwakenPartsSlotID: return inAll(Counter(Of::AwakenPartsSlotOpenCount, first), second);

    // Equipment
    case ItemUpgrade: return since(Counter(Of::ItemGradeUpCount), first);
    // The grade is the second value here, and -1 adds up all grades. In the three Recv cases
    // below, the grade is the first value and the goal the second, and -1 has no special meaning.
    case SceneCardGradeGetCount: return since(CounterOrSum(SceneCardsGot, second), first);
    case ArtifactGradeGetCount: return since(CounterOrSum(ArtifactsGot, second), first);
    case SceneCardGradeRecvCount: return since(Counter(SceneCardsReceived, first), second);
    case ArtifactGradeRecvCount: return since(Counter(ArtifactsReceived, first), second);
    case ItemGradeRecvCount: return since(Counter(ItemsReceived, first), second);

    // Summons, shops and resources
    case DimensionGachaOpenCount: return since(CounterOrSum(Of::GachaOpenCount, Any), first);
    // Counts one kind of summon, named by the second value, where DimensionGachaOpenCount adds up
    // all of them.
    case EventGachaOpenCount: return since(Counter(Of::GachaOpenCount, second), first);
    case GoodsUIDBuyCount: return since(Counter(Of::GoodsUIDBuyCount, first), second);
    case BuyCashAccumulate: return since(Counter(Of::AccumulateBuyCash), first);
    case UseResourceType1: return since(Counter(Of::ResourceUseValue, first), second);
    case AddResourceType1: return since(Counter(Of::ResourceAddValue, first), second);
    // Read from the player's resources, not from a collection counter, yet still measured from the
    // start value.
    case FamePoint: return since({BMUserInfo::GetResourceIntValue(ResourceType::FamePoint, -1, -1)}, first);

    // The account, its friends and its guild
    case Rankup:
    case RankupAchievemen: return since(Counter(Of::RankupCount), first);
    case AttendanceCount: return since(Counter(Attendances), first);
    // The goal is fixed at 1, so the mission's own values play no part.
    case ConnectSocialAccount: return inAll(Counter(SocialAccountsConnected), 1);
    case FriendPoint: return since(Counter(Of::FriendPointSendCount), first);
    case GuildAttendanceCount: return since(Counter(GuildAttendances), first);
    case GuildDonationCount: return since(Counter(GuildDonations), first);
    case SupportGuildResource: return since(Counter(GuildSupports), first);
    // The check looks at the mission itself by its id, and its answer is measured against 1.
    case JoinSpecificTime: return inAll({BMMission::CheckJoinSpecificTime(mission.missionID)}, 1);

    // Other missions
    case CheckCompleteMissionID: return inAll({BMMission::CheckCompleteMissionIDClear(mission.missionID)}, 1);
    // BMMission works this number out from the daily missions, so the start value is ignored.
    case DailyClearCount: return inAll({BMMission::GetDailyMissionClearCount()}, first);
    case WeeklyClearCount: return inAll({BMMission::GetWeeklyMissionClearCount()}, first);

    // Callers read this as not cleared, no progress, and 0 of 0.
    default: return std::nullopt;
    }
    // clang-format on
}

// The columns that the mission and the achievement table have in common.
template<class Row> void SetConditions(MissionInfo& mission, const Row& row)
{
    // The casts do not check the number. One without an enumerator ends in the default branches of
    // CheckOpen and Count, so the mission neither opens nor clears.
    mission.OpenType = static_cast<MissionOpenType>(row.OpenType);
    mission.OpenValue = row.OpenValue;
    mission.ClearType = static_cast<MissionClearType>(row.ClearType);
    mission.ClearVal_1 = row.ClearVal_1;
    mission.ClearVal_2 = row.ClearVal_2;
    mission.AutoClear = row.AutoClear != 0;
    mission.LinkType = row.LinkType;
    mission.LinkValue = row.LinkValue;
}

} // namespace

void MissionInfo::SetInfo(const ScriptMissionInfo& row)
{
    missionID = row.missionID;
    missionString = row.missionString;
    Desc = row.Desc;
    eventType = row.eventType;
    missionType = static_cast<MissionType>(row.missionType);
    contentType = row.contentType;
    itemClearGroupID = row.itemClearGroupID;
    SetConditions(*this, row);
}

void MissionInfo::SetInfo(const ScriptAchievement& row)
{
    // The achievement's id and text go into the mission's fields, which is what lets the shared
    // code treat it as a mission. Fields that the achievement table does not fill, such as Desc
    // and eventType, keep the values they had.
    missionID = row.achievementID;
    missionString = row.achievementString;
    achievementType = static_cast<AchievementType>(row.achievementType);
    SetConditions(*this, row);
}

void MissionInfo::SetInfo(const ScriptMissionReward& row)
{
    // Rewards are appended, one row each, so giving the same row twice pays it twice.
    clearReward.push_back(row.ToBRResource());
}

void MissionInfo::SetInfo(const ScriptAchievementReward& row)
{
    clearReward.push_back(row.ToBRResource());
}

std::vector<Ref<BRResourceInfo>> MissionInfo::GetRewards() const
{
    std::vector<Ref<BRResourceInfo>> rewards;
    // The rule's own rewards are shared and const. Each caller gets clones that it may change
    // without altering the rule.
    for (const auto& reward : clearReward)
        rewards.push_back(reward.Clone());
    return rewards;
}

bool MissionInfo::CheckOpen() const
{
    // An open type without a case here, None included, counts as shut.
    switch (OpenType) {
    case MissionOpenType::Rank: return BMUserInfo::GetUserRank() >= OpenValue;
    case MissionOpenType::DungeonClear: return BMContents::CheckDungeonClear(OpenValue);
    // A guild UID of -1 stands for no guild. GuildInfo itself is read without a null check, so it
    // must be set.
    case MissionOpenType::JoinGuild: return BMUserInfo::State().GuildInfo->UID != -1;
    case MissionOpenType::Event1011_AttendanceCount:
        return BMUserInfo::State().AttendanceMissionEvent->AttendanceCount >= OpenValue;
    default: return false;
    }
}

bool MissionInfo::ClearMission(std::int64_t startCollectionValue) const
{
    // These two depend on the other missions of the day or week, so the start value has no bearing
    // on them.
    if (ClearType == MissionClearType::DailyMissionAllClear)
        return BMMission::CheckDailyMissionClear();
    if (ClearType == MissionClearType::WeeklyMissionAllClear)
        return BMMission::CheckWeeklyMissionClear();

    const auto count = Count(*this, startCollectionValue);
    // A condition without a count is never cleared. Reaching the goal exactly is enough, and going
    // past it stays cleared.
    return count && count->cur >= count->clear;
}

float MissionInfo::ClearMissionProgress(std::int64_t startCollectionValue) const
{
    if (ClearType == MissionClearType::DailyMissionAllClear)
        return BMMission::CheckProgressDailyMissionClear();
    if (ClearType == MissionClearType::WeeklyMissionAllClear)
        return BMMission::CheckProgressWeeklyMissionClear();

    const auto count = Count(*this, startCollectionValue);
    // A goal of 0 would divide by zero, so it is reported as no progress.
    if (!count || count->clear == 0)
        return 0;
    // Converted before dividing, since integers would drop the fraction: 5 of 10 gives 0.5. The
    // result is not capped, and 15 of 10 gives 1.5.
    return static_cast<float>(count->cur) / static_cast<float>(count->clear);
}

MissionProgress MissionInfo::CheckMissionProgress(std::int64_t startCollectionValue) const
{
    // Without a count, which includes the two "all clear" types, this becomes 0 of 0.
    auto count = Count(*this, startCollectionValue).value_or(MissionProgress{});
    // Only these two are capped at their goal, so 7 cleared missions with a goal of 5 show as "5 /
    // 5". Other types may show more than the goal.
    if (ClearType == MissionClearType::DailyClearCount || ClearType == MissionClearType::WeeklyClearCount)
        count.cur = std::min<std::int64_t>(count.cur, count.clear);
    return count;
}

std::int32_t MissionInfo::GetClearValue() const
{
    // For these two the first value names the dungeon or the resource and the second is the goal.
    // Every other type gives its first value, whichever role that has in Count.
    const bool showsSecond = ClearType == MissionClearType::DungeonClear || ClearType == MissionClearType::UseResourceType1;
    return showsSecond ? ClearVal_2 : ClearVal_1;
}
