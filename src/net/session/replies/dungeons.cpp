/*
 * Handles the replies about battles in dungeons, towers and the dimension gap, and about the
 * rewards of idle time. A start stores the parties that the reply brings; an end takes the gains
 * and publishes the rewards, on OnDungeonEnd for all but event dungeons. Records in State() and
 * BMUserInfo are renewed before a stream is published, so that subscribers read the new state.
 * Keep that order when adding a handler.
 */
#include "data/player/battles/dungeons.h"
#include "account/auth.h"
#include "base/enums/scene_type.h"
#include "base/records/account/br_resource_info.h"
#include "data/player/battles/hero_dungeons.h"
#include "data/player/change_set.h"
#include "data/player/records/br_star_resource_info.h"
#include "framework/debug_x.h"
#include "framework/extensions/reward_lists.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/dimension_gap.h"
#include "net/game_server/dungeons.h"
#include "net/game_server/idle_rewards.h"
#include "net/game_server/towers.h"
#include "net/protocol/game/dimension_gap.h"
#include "net/protocol/game/dimension_gap_replies.h"
#include "net/protocol/game/dungeons.h"
#include "net/protocol/game/dungeons_replies.h"
#include "net/protocol/game/idle_rewards.h"
#include "net/protocol/game/idle_rewards_replies.h"
#include "net/protocol/game/towers.h"
#include "net/protocol/game/towers_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

// The id is kept among the options of BMAuth and not in State(). Only the starts of story and hard
// dungeons set it.
void RememberLastDungeon(std::int32_t dungeonID)
{
    BMAuth::Change([&](AuthState& options) { options.lastDungeonID = dungeonID; });
}

void EndBattle(const Changes& changes)
{
    // Gain is evaluated before the publish, so the changes are in the player's records when
    // subscribers hear of the end.
    Publish(OnDungeonEnd, WithMail(Gain(changes), changes));
}

// The result shows what the stars have earned apart from the rest.
void EndStarredBattle(const Changes& changes, const Rewards& starRewards, const List<BRDungeonOpenEnable>& waits)
{
    Rewards rewards = Gain(changes);
    BMUserInfo::AddDungeonOpenEnable(waits);
    // The conversion works on the list that Gain has filled, which is why that list isn't const.
    // It has to come before the publish, or the result would lack the separate star rewards.
    BRStarResourceInfo::ConvertToStarResource(starRewards, rewards);
    Publish(OnDungeonEnd, WithMail(rewards, changes));
}

constexpr std::int32_t NoHardDungeonTicket = -468;

} // namespace

REPLY(ChangeParty, Parties parties)
{
    StoreParties(parties);
    Publish(OnChangePartyAck, 0);
}

// The map, and what idle time has gathered

REPLY(DungeonSceneJoin, Ref<BRDungeonAutoPlayInfo> idle, Changes changes, Ref<BRDungeonAutoPlayFastReward> fastReward)
{
    // The idle record is stored before the publish, so State() and the stream hold the same one.
    State().UserDungoenAutoPlayInfo = idle;
    Apply(changes);
    State().dungeonAutoPlayFastReward = fastReward;
    Publish(OnDungeonSceneJoinAsObservable, idle);
}

REPLY(GetDungeonAutoPlayReward, Ref<BRDungeonAutoPlayInfo> idle, Changes changes)
{
    State().UserDungoenAutoPlayInfo = idle;
    // The gains are collected in a map here, not in the reward list that Gain returns, because
    // both the stream and the display of time rewards take the map. CheckServerInfo must fill it
    // before either uses it.
    ChangeMap gains;
    BMUserInfo::CheckServerInfo(*changes, gains);
    Publish(OnDungeonAutoPlayRewardMainAsObservable, gains);
    TellWhoLeft(BromExtentions::RewardDisplayDungeonTimeRewardList(gains));
    DebugX::Log("check");
    for (const auto& resource : changes->vecAddResourceInfo)
        DebugX::Log(resource->ToString());
}

CODE_ON(GetDungeonAutoPlayFastReward, OnGetDungeonAutoPlayFastRewardAck)
REPLY(GetDungeonAutoPlayFastReward, Ref<BRDungeonAutoPlayFastReward> fastReward, Changes changes)
{
    State().dungeonAutoPlayFastReward = fastReward;
    GainAndShow(changes);
}

REPLY(GetDungeonStarReward, std::int32_t, std::int32_t, std::int32_t, std::int32_t, Changes changes)
{
    ShowRewards(Gain(changes));
    Publish(OnGetDungeonStarRewardAck, 0);
}

// Story and hard dungeons

CODE_ON(DungeonStart, OnDungeonStart)
REPLY(DungeonStart, std::int32_t dungeonID, Parties parties)
{
    // The body publishes nothing itself. OnDungeonStart is named in CODE_ON, and the starts of
    // hard dungeons, hero dungeons and both towers share it.
    StoreParties(parties);
    RememberLastDungeon(dungeonID);
}

LEAVE_ON_REFUSAL(DungeonEnd)
REPLY(DungeonEnd, Ref<BRDungeonAutoPlayInfo> idle, Changes changes, Rewards starRewards, List<BRDungeonOpenEnable> waits)
{
    // The end of a story battle renews the idle record too, while the reply for a hard dungeon
    // carries none.
    State().UserDungoenAutoPlayInfo = idle;
    EndStarredBattle(changes, starRewards, waits);
}

CODE_ON(HardDungeonStart, OnDungeonStart)
REPLY(HardDungeonStart, std::int32_t dungeonID, Parties parties, Changes changes)
{
    StoreParties(parties);
    Apply(changes);
    RememberLastDungeon(dungeonID);
}

REFUSAL(HardDungeonStart)
{
    // The error goes along with the one code that means a lack of tickets, so that a shortage can
    // be told from other refusals.
    OfferOnShortage(error, NoHardDungeonTicket, ResourceType::HardDungeonTicket);
}

LEAVE_ON_REFUSAL(HardDungeonEnd)
REPLY(HardDungeonEnd, Changes changes, Rewards starRewards, List<BRDungeonOpenEnable> waits)
{
    EndStarredBattle(changes, starRewards, waits);
}

// Hero dungeons

CODE_ON(HeroDungeonStart, OnDungeonStart)
REPLY(HeroDungeonStart, Parties parties, Changes changes)
{
    StoreParties(parties);
    Apply(changes);
}

LEAVE_ON_REFUSAL(HeroDungeonEnd)
REPLY(HeroDungeonEnd, Changes changes, Ref<BRHeroDungeonClearInfo> cleared)
{
    const Rewards rewards = Gain(changes);
    // EndBattle isn't used here, because the clear record has to be stored between the gains and
    // the publish. Subscribers of OnDungeonEnd then find the dungeon cleared.
    BMUserInfo::AddHeroDungeonClearInfo(cleared);
    Publish(OnDungeonEnd, WithMail(rewards, changes));
}

// The training tower

CODE_ON(TrainingTowerStart, OnDungeonStart)
REPLY(TrainingTowerStart, std::int32_t, Parties parties)
{
    StoreParties(parties);
}

LEAVE_ON_REFUSAL(TrainingTowerEnd)
REPLY(TrainingTowerEnd, std::int32_t, std::int32_t, Changes changes)
{
    EndBattle(changes);
}

CODE_ON(GetTrainingTowerCheckPointReward, OnGetTrainingTowerCheckPointReward)
REPLY(GetTrainingTowerCheckPointReward, std::int32_t, Changes changes)
{
    GainAndShow(changes);
}

// The ordeal tower

CODE_ON(StartOrdealTower, OnDungeonStart)
REPLY(StartOrdealTower, std::int32_t, Parties parties)
{
    StoreParties(parties);
}

LEAVE_ON_REFUSAL(EndOrdealTower)
REPLY(EndOrdealTower, Changes changes, List<BROrdealTowerPlayCount> playCounts)
{
    // The play counts are replaced first, since EndBattle publishes OnDungeonEnd and subscribers
    // may read them.
    State().OrdealTowerPlayCount = playCounts;
    EndBattle(changes);
}

REPLY(GetOrdealTowerWaitReward, Changes changes)
{
    GainAndShow(changes);
    Publish(OnGetOrdealTowerWaitRewardAck, 0);
}

REPLY(GetOrdealTowerClearReward, std::int32_t dungeonID, Changes changes)
{
    GainAndShow(changes);
    // The stream gets the dungeon's id, which tells whose reward was taken. The waiting reward
    // belongs to no single dungeon in its reply, so its stream gets 0.
    Publish(OnGetOrdealTowerClearRewardAck, dungeonID);
}

// The dimension gap

REPLY(JoinSceneDimensionGap, Changes changes)
{
    Apply(changes);
}

REPLY(SelectDimensionGapGroup, Changes changes)
{
    Apply(changes);
    Publish(OnSelectDimensionGapGroupAck, 0);
}

REPLY(DimensionGapStageInit, Changes changes)
{
    Apply(changes);
    // Subscribers get the whole set of changes and not a list of rewards. The end of a battle in
    // the gap publishes on this stream too.
    Publish(OnDimensionGapStageInit, changes);
}

REPLY(ChangeDimensionGapPartyFlag, Changes changes)
{
    Apply(changes);
    Publish(OnChangeDimensionGapPartyFlag, changes);
}

REPLY(GetDimensionGapScoreReward, Changes changes)
{
    Apply(changes);
    Publish(OnGetDimensionGapScoreReward, changes);
}

CODE_ON(DimensionGapStart, OnDimensionGapStart)
REPLY(DimensionGapStart, Parties parties, Changes changes)
{
    StoreParties(parties);
    Apply(changes);
}

LEAVE_ON_REFUSAL(DimensionGapEnd)
REPLY(DimensionGapEnd, Changes changes, List<BRDimensionGapPlay> results)
{
    State().dimensionGapPlay = results;
    EndBattle(changes);
    // This comes after OnDungeonEnd, when the new results are already in State() and the gains
    // have been taken, so the stage can be redrawn from them.
    Publish(OnDimensionGapStageInit, changes);
}

// Event dungeons

CODE_ON(EventDungeonStart, OnEventDungeonStartAck)
REPLY(EventDungeonStart, Ref<BREventDungeonInfo> dungeon, Changes changes, std::int32_t, Parties parties)
{
    // The reply to the start and the reply to the end both bring the event dungeon's record, and
    // each time it is stored before a stream hears of it.
    BMUserInfo::AddEventDungeonInfo(dungeon);
    Apply(changes);
    StoreParties(parties);
}

LEAVE_ON_REFUSAL(EventDungeonEnd)
REPLY(EventDungeonEnd, Ref<BREventDungeonInfo> dungeon, Changes changes)
{
    BMUserInfo::AddEventDungeonInfo(dungeon);
    // Event battles end on a stream of their own, with the plain gains and without WithMail.
    Publish(OnEventDungeonEndAck, Gain(changes));
}
