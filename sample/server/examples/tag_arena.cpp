/*
 * Puts the player's state in place for the tag arena's scenes and popups. The functions build on
 * one another: Enter fetches the arena and picks an opponent, Join goes on from there to send
 * teams and start the match, and RecordARound goes on from Join to fight one round to its end and
 * keep it as a battle log. The tables at the end tie each scene and popup to the step it needs.
 */
#include "base/records/arenas/br_arena_battle_log.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/heroes/br_party_info.h"
#include "battle/core/battle.h"
#include "battle/core/battle_setup.h"
#include "battle/modes/arena_mode.h"
#include "battle/modes/tag_arena_record.h"
#include "data/player/battles/battle_random.h"
#include "data/player/battles/tag_arena_rounds.h"
#include "data/player/modes/tag_arena_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/records/arena_match_user.h"
#include "data/player/records/save_tag_arena_info_v2.h"
#include "data/player/selection.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "framework/actions/arena_doors.h"
#include "framework/popup_args/arenas.h"
#include "net/protocol/game/arenas.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

using BMUserInfo::State;

constexpr std::int32_t Seed = 7;
constexpr auto Medal = static_cast<ResourceType>(130);

// With the first opponent chosen.
void Enter()
{
    BMUserInfo::SetContents(ContentsType::TagArenaAttack, TagArenaTeams::DungeonID);
    ArenaDoors::Ask(ArenaKind::TagArena);
    AwaitReplies();
    // Read only after the replies are in, since the choice below needs at least one opponent in
    // the list.
    TagArenaInfo& arena = *State().tagArenaMatchUserInfo;
    arena.selectTagArenaMatchUserUID.Set(arena.userTagArenaMatchUser.at(0)->brArenaInfo->iAccountID);
}

// The defenders attack.
void Join()
{
    Enter();
    BMUserInfo::InitTagArenaLocalInfo();
    std::vector<Ref<BRPartyInfo>> slots;
    // The round number links both sides: the defence team of round 2 goes out with the slot type
    // TagArenaAttack1 + 2.
    for (std::int32_t round = 0; round < TagArenaTeams::Count; ++round)
        for (const auto& slot : BMUserInfo::GetPartyInfo(TagArenaTeams::OfRound(PartyType::TagArenaDefense1, round)))
            slots.emplace_back(slot)->SlotType = ToInt(PartyType::TagArenaAttack1) + round;
    GameServer::JoinTagArenaReq(slots, State().tagArenaMatchUserInfo->selectTagArenaMatchUserUID.Value(),
                                TagArenaTeams::DungeonID, Seed);
    AwaitReplies();
}

void RecordARound()
{
    Join();
    const auto round = BMUserInfo::GetTagArenaSaveDataV2(0);
    // One seed goes both into the record and into the battle's random numbers, before the battle
    // is built, so that the record names the seed the fight has drawn from.
    BMUserInfo::initPlayRand(round->randomSeed = Seed);
    const auto rival = State().selectedPvPMatchPlayer;
    Battle battle(std::make_unique<ArenaMode>(ContentsType::TagArenaAttack, rival, ContentsType::TagArenaDefense),
                  std::make_unique<TagRecordingRoute>(round));
    State().SkipBattle = true;
    InitScene(battle);
    RM_PlayGameInfoLoading(battle);
    // The body is empty because the call itself does the work; the battle is over once it returns
    // false.
    while (PlayQueuedSteps(battle)) {
    }
    // The winner can be read only after the loop, and is set before the record is turned into text
    // below.
    round->winTeam = battle.dungeonClear;
    State().tagArenaBattleLog = Ref<BRArenaBattleLog>::Of({.strAttackUserNickName = State().NickName,
                                                           .iAttackUserExp = State().Exp,
                                                           .iAttackUserUnitID = State().ProfileID,
                                                           .strDefenseUserNickName = rival->brArenaInfo->strNickname,
                                                           .iDefenseUserExp = rival->brArenaInfo->iExp,
                                                           .iDefenseUserUnitID = rival->brArenaInfo->RepresentProfile,
                                                           .strPlayRecordInfo = TagArenaRecord::ToText(*State().tagPlayDataV2)});
}

// The results are template arguments, so each instance is a function without parameters that fits
// in the table. One number stands for one round: <1, 0, 1> gives three rounds, <0, 0> only two.
template<std::int32_t... Results> Ref<PopupBoxArg> MatchResult()
{
    Join();
    // Set after Join, so that the replies awaited there can't replace it.
    State().tagArenaResult = {Results...};
    const auto result = Ref<PBTagArenaDungeonFinalResult>::Make();
    result->tagArenaReward = {Amount(Medal, 40), Amount(ResourceType::Gold, 6000)};
    return result;
}

const Popups popups{
    {"PopupboxTagArenaDungeonFinalResult"_popup, MatchResult<1, 0, 1>},
    {"PopupboxTagArenaDungeonFinalResult"_popup, MatchResult<0, 0>, "lost"},
};

const Scenes scenes{
    {SceneType::ETagArenaEntrance, Enter},
    {SceneType::ETagArenaReady, Enter},
    {SceneType::ETagArenaAttackTeamSetting, Enter},
    {SceneType::ETagArenaDefenseTeamSetting, Enter},
    {SceneType::ETagArenaPlay, Join},
    {SceneType::ETagArenaReplay, RecordARound},
};

} // namespace
} // namespace Examples
