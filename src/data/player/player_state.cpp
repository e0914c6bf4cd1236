/*
 * Holds the one PlayerState of the program and gives access to it through State(), which prefers a
 * lent state over the own one. The constructors fill many Ref fields with fresh records, so that
 * code can dereference them before a reply has brought any data; Refs left out there start as
 * none. InitData resets the sign-in part in place, then clears by hand what lies beyond it. The
 * streams come from subjects in the state that is current when they are asked for.
 */
#include "data/player/player_state.h"

#include "base/records/dungeons/br_dungeon_auto_play_fast_reward.h"
#include "base/records/dungeons/br_heart_heater_info.h"
#include "base/records/events/br_attendance_event2.h"
#include "base/records/events/br_attendance_info.h"
#include "base/records/events/br_attendance_mission_event.h"
#include "base/records/events/br_relay_mission_event.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "base/records/guild/br_guild_wars_play.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/shops/br_ordeal_tower_shop.h"
#include "base/records/shops/br_packman.h"
#include "base/records/summons/br_gacha_event.h"
#include "base/records/summons/br_gacha_summon_free_event.h"
#include "content/rows/event_rows.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/modes/tag_arena_info.h"
#include "data/player/modes/user_alien_info.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/possessions/displaced_heroes.h"
#include "data/player/records/arena_match_user.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/player/records/save_tag_arena_info.h"
#include "data/player/records/save_tag_arena_info_v2.h"
#include "data/player/records/unit_equip_save_data.h"
#include "data/player/state_exchange.h"
#include "engine/core/managed.h"

namespace {

Managed<PlayerState> own;
// Not owned: whoever lends a state must keep it alive until it is exchanged back. Null means that
// own is in use.
PlayerState* standIn = nullptr;

} // namespace

// InitData runs this again through its assignment from an empty value, so a new sign-in gets new
// records here, not the former account's.
LoginState::LoginState()
    : lastAccessoryResult(Ref<BRAccessoryInfo>::Make()),
      GuildInfo(Ref<BRGuild>::Make()),
      GuildMember(Ref<BRGuildMember>::Make()),
      guildWars(Ref<GuildWarsInfo>::Make()),
      guildWarsPlay(Ref<BRGuildWarsPlay>::Make()),
      dungeonAutoPlayFastReward(Ref<BRDungeonAutoPlayFastReward>::Make()),
      dimensionInfo(Ref<UserDimensionGapInfo>::Make()),
      alienInfo(Ref<UserAlienInfo>::Make()),
      heartHeaterInfo(Ref<BRHeartHeaterInfo>::Make()),
      worldRaidInfo(Ref<WorldRaidInfo>::Make()),
      selectedPvPMatchPlayer(Ref<ArenaMatchUser>::Make()),
      tagArenaMatchUserInfo(Ref<TagArenaInfo>::Make()),
      worldArenaInfo(Ref<WorldArenaInfo>::Make()),
      packman(Ref<BRPackman>::Make()),
      ordealShopTowerInfo(Ref<BROrdealTowerShop>::Make()),
      gachaEvent(Ref<BRGachaEvent>::Make()),
      gachaSummonFreeEvent(Ref<BRGachaSummonFreeEvent>::Make()),
      Attendance(Ref<BRAttendanceInfo>::Make()),
      attendanceEvent2Info(Ref<BRAttendanceEvent2>::Make()),
      AttendanceMissionEvent(Ref<BRAttendanceMissionEvent>::Make()),
      relayMissionEvent(Ref<BRRelayMissionEvent>::Make())
{
}

// InitData calls Clear on the two repeat-play records without a null check, so they must exist
// from the start.
RunState::RunState()
    : saveEquipData(Ref<UnitEquipSaveDataList>::Make()),
      dungeonRepeatPlayInfo(Ref<DungeonRepeatPlay>::Make()),
      dungeonRepeatFastPlayInfo(Ref<DungeonRepeatFastPlay>::Make()),
      tagPlayData(Ref<SaveTagArenaInfoTable>::Make()),
      tagPlayDataV2(Ref<SaveTagArenaInfoTableV2>::Make()),
      selectPvPMatchFriendInfo(Ref<ArenaMatchUser>::Make())
{
}

namespace BMUserInfo {

PlayerState& State()
{
    // Decided anew at each call: a reference kept across ExchangeState still points to the former
    // state.
    return standIn ? *standIn : *own;
}

PlayerState* ExchangeState(PlayerState* other)
{
    return std::exchange(standIn, other);
}

void InitData()
{
    // The cast limits the assignment to the LoginState part. RunState, with its AccountID and the
    // subjects behind the streams, keeps its values.
    static_cast<LoginState&>(State()) = {};
    // These two belong to RunState, which the assignment above does not reach.
    State().dungeonRepeatPlayInfo->Clear();
    State().dungeonRepeatFastPlayInfo->Clear();
    // This map lives outside PlayerState, so it needs its own reset.
    DisplacedHeroes().clear();
}

Stream<Ref<BRPartyInfo>> OnChangeParty()
{
    return State()._changeParty;
}

Stream<bool> OnFlotingMenuOpen()
{
    return State()._flotingMenuOpen;
}

} // namespace BMUserInfo
