/*
 * Describes the arena and the tag arena as two constant tables of ids, scenes and functions, so
 * that one set of screens can serve both. A screen takes its table from Arena() or TagArena() and
 * goes through the function pointers to read the player's state, to send requests and to hear of
 * new opponents. The member functions at the end work on either table: two add up team power, and
 * one leaves the screen after a save of the defence.
 */
#include "screens/arena/venue.h"

#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "data/player/battles/arena.h"
#include "data/player/modes/tag_arena_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/heroes/total_power.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/arenas.h"
#include "net/protocol/game/arenas.h"
#include "net/session/br_net_game_server.h"

using BMUserInfo::State;

namespace {

// Dereferences without a test, so the tag arena's record has to be in the player's state before
// the entries of its table that go through here are called.
TagArenaInfo& Tag()
{
    return *State().tagArenaMatchUserInfo;
}

// Unlike the arena's plain total, this one passes a level from the event rules and the opponent's
// awakening stats. It reads them through brArenaInfo, which must therefore be set.
double TagPowerOf(const BRArenaMatchUser& opponent)
{
    return BMUnit::GetTotalPower(opponent.vecUnitInfo,
                                 {.level = BMEvent::CheckTagArenaMaxLevel5022(),
                                  .roleStats = BMUnit::GetUnitAwakenRoleStat(opponent.brArenaInfo->vecAwakenStat)});
}

} // namespace

const Venue& Venue::Arena()
{
    // Built on the first call and shared from then on, so the dungeon's ID is read from the rules
    // just once. The lambdas capture nothing, which is what lets them become plain function
    // pointers; they look up the state anew at each call. The initialisers have to keep the order
    // in which the header declares the members.
    static const Venue venue{
        .kind = ArenaKind::Arena,
        .content = ContentsType::ArenaAttack,
        .dungeonID = RulesOf(ArenaKind::Arena).dungeonID,
        .defence = PartyType::ArenaDefense,
        .attack = PartyType::ArenaAttack,
        .teamCount = 1,
        .defenceScene = SceneType::EPvPDefenseTemSetting,
        .readyScene = SceneType::EPvPReady,
        .attackScene = SceneType::EPvPAttackTemSetting,
        .noRefresh = BMError::Error_ArenaCanNotResetMatchUserList,
        .standing = [] { return State().userArenaInfo; },
        .opponents = []() -> const ArenaOffer::Opponents& { return State().userArenaMatchUser; },
        .selectedID = [] { return State().selectPvPMatchPlayerUID; },
        .select = [](std::int32_t accountID) { State().selectPvPMatchPlayerUID = accountID; },
        .selectNeighbour = BMUserInfo::SetChangePvPMatchUser,
        .tierName = BMContents::GetArenaTierString,
        .winPoints = BMContents::GetArenaMissionPoint,
        .powerOf = [](const BRArenaMatchUser& opponent) { return BMUnit::GetTotalPower(opponent.vecUnitInfo); },
        .askForLog = [] { GameServer::AreanBattleLogReq(); },
        .askForRanking = [] { GameServer::AreanRankInfoReq(); },
        .askForOpponents = [](ArenaMatchUserResetType type) { GameServer::ChangeArenaMatchUserReq(ToInt(type)); },
        .enterSeason = [] { GameServer::ChangeArenaDefensePartyReq({}); },
        .onNewOpponents = [] { return GameServer::OnChangeArenaMatchUserAck(); },
    };
    return venue;
}

const Venue& Venue::TagArena()
{
    // The party types name the first of three teams, and teamCount tells the power functions how
    // many to take from there.
    static const Venue venue{
        .kind = ArenaKind::TagArena,
        .content = ContentsType::TagArenaAttack,
        .dungeonID = TagArenaTeams::DungeonID,
        .defence = PartyType::TagArenaDefense1,
        .attack = PartyType::TagArenaAttack1,
        .teamCount = 3,
        .defenceScene = SceneType::ETagArenaDefenseTeamSetting,
        .readyScene = SceneType::ETagArenaReady,
        .attackScene = SceneType::ETagArenaAttackTeamSetting,
        .noRefresh = BMError::Error_TagArenaCanNotResetMatchUserList,
        .standing = [] { return Tag().userArenaInfo; },
        .opponents = []() -> const ArenaOffer::Opponents& { return Tag().userTagArenaMatchUser; },
        .selectedID = [] { return Tag().selectTagArenaMatchUserUID.Value(); },
        .select = [](std::int32_t accountID) { Tag().selectTagArenaMatchUserUID.Set(accountID); },
        .selectNeighbour = [](bool left) { Tag().SetChangeTagPvPMatchUser(left); },
        .tierName = BMContents::GetTagArenaTierString,
        .winPoints = BMContents::GetTagArenaMissionPoint,
        .powerOf = TagPowerOf,
        .askForLog = [] { GameServer::TagArenaBattleLogReq(); },
        .askForRanking = [] { GameServer::TagArenaRankInfoReq(); },
        .askForOpponents = [](ArenaMatchUserResetType type) { GameServer::ChangeTagArenaMatchUserReq(ToInt(type)); },
        .enterSeason = [] { GameServer::ChangeTagArenaDefensePartyReq({}); },
        .onNewOpponents = [] { return GameServer::OnChangeTagArenaMatchUserAck(); },
    };
    return venue;
}

std::int32_t Venue::DefencePower() const
{
    return TagArenaTeams::PowerOf(defence, teamCount);
}

std::int32_t Venue::AttackPower() const
{
    // Only the first attack party is tested. In the tag arena an empty TagArenaAttack1 therefore
    // makes the defence count for the whole sum, whatever the second and third attack teams hold.
    return TagArenaTeams::PowerOf(BMUserInfo::CheckEmptyParty(attack) ? defence : attack, teamCount);
}

Subscription Venue::LeaveWithOpponents(Owner* screen) const
{
    auto& session = BRNetGameServer::Instance();
    const bool isTag = kind == ArenaKind::TagArena;
    // With no request for opponents under way there is no reply to wait for, so the screen is left
    // at once and the subscription returned is empty.
    if (!(isTag ? session.changeTagArenaMatchUserReq : session.changeArenaMatchUserReq)) {
        BMScene::PreScene();
        return {};
    }

    namespace Requests = GameServerC2S::Common;
    const std::int32_t requestID = isTag ? Requests::Rmi_ChangeTagArenaMatchUserReq : Requests::Rmi_ChangeArenaMatchUserReq;
    // Other requests may fail meanwhile, and those must not end the wait. The ID is captured by
    // value because the filter outlives this call.
    const auto fail = session.OnRequestFailed().Where([=](const FailedRequest& failed) { return failed.requestID == requestID; });
    // Reply and failure carry different values, so both are reduced to bare signals before they
    // are merged. First() lets whichever comes first go back one scene and keeps a later one from
    // going back again.
    return onNewOpponents().AsSignal().Merge(fail.AsSignal()).First().Subscribe(screen, BMScene::PreScene);
}
