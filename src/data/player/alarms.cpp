/*
 * Works out from the mission rows, the player's missions and the guild state whether something is
 * waiting for the player. Most checks fetch the rows of one mission type, narrow them and ask
 * whether one passes IsClaimable. IsHeldAndNotReceived asks for less, namely that the mission is
 * held and not yet received, and decides whether a relay group or a story rush is finished. The
 * relay check is the one that also writes: it notes the open group in BRLocalData and then tests
 * that group.
 */
#include "data/player/alarms.h"

#include "base/enums/modes/guild_wars_season_type.h"
#include "base/enums/modes/party_type.h"
#include "base/enums/rewards/mission_open_type.h"
#include "base/enums/rewards/mission_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_attendance_mission_event.h"
#include "base/records/events/br_mission_info.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "base/records/guild/br_guild_raid.h"
#include "content/rows/pass_rows.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/social/guild.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/events/events.h"
#include "data/rules/events/locks.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "data/rules/shops/hero_passes.h"

namespace BMUserInfo {

namespace {

constexpr std::int32_t FiestaDays = 7;

bool IsClaimable(const MissionInfo& row)
{
    return BMMission::CheckClearMission(row.missionID);
}

bool IsHeldAndNotReceived(const MissionInfo& row)
{
    // A mission that the player doesn't hold counts as nothing left to receive.
    const auto mission = GetMission(row.missionID);
    return mission && !mission->IsReceived;
}

std::vector<Ref<const MissionInfo>> RelayGroup(std::int32_t group)
{
    return Filtered(BMMission::GetMissionList(MissionType::RelayMissionEvent), [group](const MissionInfo& row) {
        // For relay missions OpenValue is the number of the group.
        return row.OpenType == MissionOpenType::RelayMission && row.OpenValue == group;
    });
}

bool IsAlarmFiestaDays(std::int32_t firstDay, std::int32_t lastDay)
{
    return AnyOf(BMMission::GetMissionList(MissionType::Event1011), [=](const MissionInfo& row) {
        // Both ends belong to the range, so a single day is asked for by giving it twice.
        const bool ofTheseDays = row.OpenValue >= firstDay && row.OpenValue <= lastDay;
        return row.OpenType == MissionOpenType::Event1011_AttendanceCount && ofTheseDays && IsClaimable(row);
    });
}

// Notes the first group with a mission left to receive, or that there is none. A next relay brings all of them anew.
void FindOpenRelayGroup(BRLocalData& local)
{
    const auto season = BMEvent::CheckRelayMission();
    const auto lastGroup = season ? BMResource::GetMaxRelayGroup(*season) : -1;
    // Groups count from 1. If the last is 3 and all of group 1 is received, the loop stops at 2
    // when that has a mission left. If nothing is left in any group it ends at 4, which notes -1
    // and all clear.
    std::int32_t group = 1;
    while (group <= lastGroup && !AnyOf(RelayGroup(group), IsHeldAndNotReceived))
        ++group;
    local.relayMissionOpenType = group <= lastGroup ? group : -1;
    // No relay and a finished relay both give -1 above. The test for a last group of at least 1
    // tells them apart, so that all clear isn't set when no relay is on.
    local.relayMissionAllClear = lastGroup >= 1 && group > lastGroup;
}

} // namespace

bool IsAlarmFiestaEvent(std::int32_t day)
{
    return IsAlarmFiestaDays(day, day);
}

bool IsAlarmFiestaEvent()
{
    // Three days attended check days 1 to 3, and nine check 1 to 7. With none the range runs from
    // 1 to 0, which no day fits, so the answer is false.
    return IsAlarmFiestaDays(1, std::min(FiestaDays, State().AttendanceMissionEvent->AttendanceCount));
}

bool IsAlarmHeroPassAllWeekEvent()
{
    return AnyOf(BMMission::GetMissionList(MissionType::HeroPassEvent_Weekly),
                 [](const MissionInfo& row) { return IsClaimable(row) && BMResource::CheakHeroPassMissionWeek(row.missionID); });
}

bool IsAlarmHeroPassWeekEvent(std::int32_t groupID)
{
    return AnyOf(BMMission::GetMissionList(MissionType::HeroPassEvent_Weekly), [groupID](const MissionInfo& row) {
        // The rows aren't narrowed by group beforehand; the group and the mission id are checked
        // together here.
        return IsClaimable(row) && BMResource::CheakHeroPassMissionWeek(groupID, row.missionID);
    });
}

bool IsAlarmHeroPassDayEvent()
{
    // These are the point missions of the first pass in its current season. The list isn't limited
    // to daily ones, hence the test of the type below.
    const auto rows = BMResource::GetHeroPass2PointMissionList(GetHeroPass2Season(FirstHeroPass), FirstHeroPass);
    return AnyOf(rows, [](const PassPointMission& row) {
        return row.missionType == ToInt(MissionType::HeroPassEvent_Daily) && BMMission::CheckClearMission(row.missionID);
    });
}

bool IsAlarmRelayMissionTab(std::int32_t groupID)
{
    return AnyOf(RelayGroup(groupID), IsClaimable);
}

bool IsAlarmRelayMission()
{
    auto& local = BRLocalData::Instance();
    FindOpenRelayGroup(local);
    // Must come after FindOpenRelayGroup, which sets the group that is read here. An open group
    // alone gives no badge: its missions may be held but not yet claimable.
    return IsAlarmRelayMissionTab(local.relayMissionOpenType);
}

bool IsAlarmStoryRush(std::int32_t season)
{
    return AnyOf(BMMission::GetStoryRushMission(season), IsClaimable);
}

bool IsStoryRushComplete(std::int32_t season)
{
    // Also true if the player holds none of the season's missions.
    return !AnyOf(BMMission::GetStoryRushMission(season), IsHeldAndNotReceived);
}

Ref<const MissionInfo> IsStoryRushMssionInfo(std::int32_t season, std::int32_t dungeonID)
{
    Ref<const MissionInfo> nearest;
    // With targets 10, 20 and 30, dungeon 15 gives the mission for 20, and dungeon 35 gives null.
    // The rows needn't be sorted; of equal targets the first one found stays.
    for (const auto& row : BMMission::GetStoryRushMission(season))
        if (row->ClearVal_1 >= dungeonID && (!nearest || row->ClearVal_1 < nearest->ClearVal_1))
            nearest = row;
    return nearest;
}

bool IsVisibleGuildAlarm()
{
    // The guild test comes first, so the checks behind it, which read the player's guild data, are
    // skipped for a player without a guild.
    return IsInGuild() && (IsVisibleGuildMissionAlarm() || IsVisibleGuildRaidAlarm() || IsVisibleGuildWarsAlarm());
}

bool IsVisibleGuildMissionAlarm()
{
    // Goes through the missions that the player holds, not through the table's rows as the checks
    // above do.
    for (const auto& [id, mission] : State().MissionInfo) {
        const bool ofGuild = mission->Type == ToInt(MissionType::GuildDaily) || mission->Type == ToInt(MissionType::GuildWeekly);
        if (ofGuild && BMMission::CheckClearMission(mission))
            return true;
    }
    return false;
}

bool IsVisibleGuildRaidAlarm()
{
    // Needs both a ticket to spend and a raid that isn't cleared yet, which is one whose ClearFlag
    // is 0.
    return State().GuildMember->RaidTicketCount > 0 && FindBy(State().GuildInfo->vecRaid, &BRGuildRaid::ClearFlag, 0);
}

bool IsVisibleGuildWarsAlarm()
{
    // One empty defence party of the two is enough. It matters only while the season's status is
    // Apply and guild wars aren't switched off by an event.
    const bool lacksDefence = CheckEmptyParty(PartyType::GuildWarsDefense1) || CheckEmptyParty(PartyType::GuildWarsDefense2);
    return lacksDefence && !BMEvent::CheckGuildWarsOffEvent() && GetGuildWarsSeasonStatus() == GuildWarsSeasonType::Apply;
}

} // namespace BMUserInfo
