// The world arena's battles. The veteran meets his own second team; nobody answers in the live one.
#include "sample/server/examples/world_arena_battle.h"
#include "base/enums/battle/e_unit_position.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/player/selection.h"
#include "data/rules/arenas/arena_kinds.h"
#include "sample/server/examples/examples.h"

namespace Examples {

// The hero index moves on with each position: starting at 0 takes heroes 0 to 4, starting at 5
// takes heroes 5 to 9. The list has to reach that far, so AfterBanAndPick, which asks for both
// teams, needs ten heroes.
Ref<BRArenaMatchUser> WorldArenaLineUp(std::size_t firstHero)
{
    using enum EUnitPosition;
    const PlayerState& player = BMUserInfo::State();
    const auto team = Ref<BRArenaMatchUser>::Make();
    team->brArenaInfo = Ref<BRArenaInfo>::Of({.iAccountID = player.AccountID,
                                              .strNickname = player.NickName,
                                              .iExp = player.Exp,
                                              .RepresentProfile = player.ProfileID});
    team->brArenaInfo->vecAwakenStat = player.vecAwakenStat.Values();
    const auto heroes = BMUserInfo::GetUnitList();
    for (const EUnitPosition position : {EFront_1, EFront_2, EBack_1, EBack_2, EBack_3}) {
        const auto hero = heroes.at(firstHero++);
        // Slot and hero are added in the same pass, so both lists keep the same order: the UnitUID
        // of slot 2 is the UID of hero 2 in vecUnitInfo.
        const auto slot = team->vceUnitPartyInfo.emplace_back(Ref<BRPartyInfo>::Make());
        slot->SlotType = ToInt(ContentsType::WorldArena);
        slot->SlotIndex = ToInt(position);
        slot->UnitUID = hero->UID;
        team->vecUnitInfo.push_back(hero);
    }
    return team;
}

namespace {

void AfterBanAndPick()
{
    BMUserInfo::SetContents(ContentsType::WorldArena, RulesOf(ArenaKind::WorldArena).dungeonID);
    const auto own = WorldArenaLineUp(0), rival = WorldArenaLineUp(5);
    // WorldArenaLineUp fills in the player's own account for both teams. Without a different ID
    // here, the two sides couldn't be told apart by account.
    rival->brArenaInfo->iAccountID += 1;
    rival->brArenaInfo->strNickname = "Marisol";
    rival->brArenaInfo->RepresentProfile = rival->vecUnitInfo.front()->ID;

    WorldArenaInfo& arena = *BMUserInfo::State().worldArenaInfo;
    // The player counts as the host.
    arena.hostAccountID = BMUserInfo::State().AccountID;
    arena.userPartyInfo = own->vceUnitPartyInfo;
    arena.userUnitInfo = own->vecUnitInfo;
    // The rival goes into both fields, so that this one preparation serves the computer's match as
    // well as the live one.
    arena.matchUser = arena.matchUserAIInfo = rival;
    arena.matchUserArenaInfo = rival->brArenaInfo;
}

const Scenes scenes{{SceneType::EWorldAIArenaPlay, AfterBanAndPick}, {SceneType::EWorldArenaPlay, AfterBanAndPick}};

} // namespace

} // namespace Examples
