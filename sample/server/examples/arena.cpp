/*
 * Prepares player state and arguments for the arena and friend-battle scenes, and for one mission
 * reward popup. Two tables tie a popup or scene type to the function that sets it up; a third
 * entry tells variants of one type apart and a fourth builds the scene's argument. ChooseOpponent
 * leaves the opponent's account in the shared player state, where Attack picks it up for its join
 * request.
 */
#include "base/record_lists.h"
#include "base/records/all.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "data/rules/arenas/arena_kinds.h"
#include "framework/actions/arena_doors.h"
#include "framework/popup_args/arena_missions.h"
#include "framework/scene_args/stage.h"
#include "net/protocol/game/arenas.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

using BMUserInfo::State;

constexpr std::int32_t LastPointMission = 903;

// Replies are awaited before the match list is read. The opponent is its second entry, so the list
// must hold at least two.
void ChooseOpponent()
{
    BMUserInfo::SetContents(ContentsType::ArenaAttack, RulesOf(ArenaKind::Arena).dungeonID);
    ArenaDoors::Ask(ArenaKind::Arena);
    AwaitReplies();
    State().selectPvPMatchPlayerUID = State().userArenaMatchUser.at(1)->brArenaInfo->iAccountID;
}

template<bool IsSkipped> void Attack()
{
    ChooseOpponent();
    // Set before the join request goes out, so the flag is already in place while the replies are
    // handled.
    State().skipBattlePvp = IsSkipped;
    GameServer::JoinArenaReq({}, State().selectPvPMatchPlayerUID, RulesOf(ArenaKind::Arena).dungeonID, 0);
    AwaitReplies();
}

// Gives -1 when no entry in the friend list has the type Friend.
std::int32_t Friend()
{
    const auto chosen = FindBy(State().Friends.Values(), &BRFriendInfo::Type, ToInt(BRFriendInfo::TYPE::Friend));
    return chosen ? chosen->AccountID : -1;
}

Ref<SceneArg> FriendToAttack()
{
    return Ref<SAFriendAttack>::Make(Friend());
}

void ChallengeFriend()
{
    BMUserInfo::SetContents(ContentsType::PvPFriend, SAFriendAttack::BattleDungeon);
    GameServer::FriendPvpStartReq(Friend(), {});
    AwaitReplies();
}

Ref<PopupBoxArg> PointMission()
{
    const auto mission = Ref<PBArenaAttackWinPointMissionReward>::Make();
    mission->missionID = LastPointMission;
    return mission;
}

const Popups popups{{"PopupboxArenaAttackWinPointMissionReward"_popup, PointMission}};

const Scenes scenes{
    {SceneType::EPvPEntrance, ChooseOpponent},         {SceneType::EPvPReady, ChooseOpponent},
    {SceneType::EPvPAttackTemSetting, ChooseOpponent}, {SceneType::EPvP, Attack<false>},
    {SceneType::EPvP, Attack<true>, "skipped"},        {SceneType::FriendAttackTeamSelectScene, [] {}, "", FriendToAttack},
    {SceneType::FriendPvPScene, ChallengeFriend},
};

} // namespace

} // namespace Examples
