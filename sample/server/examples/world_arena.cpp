/*
 * Prepares the world arena's search and team setting. ChooseRankedMatch is the common start: it
 * resets the match and enters the player's own heroes. Search then shows them in the waiting
 * popup, while MeetComputer adds an opponent made from the player's own records.
 */
#include "framework/popup_args/world_arena.h"

#include "base/records/all.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/selection.h"
#include "data/rules/arenas/arena_kinds.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::size_t TeamSize = 7;

WorldArenaInfo& Match()
{
    return *BMUserInfo::State().worldArenaInfo;
}

void ChooseRankedMatch()
{
    BMUserInfo::SetContents(ContentsType::WorldArena, RulesOf(ArenaKind::WorldArena).dungeonID);
    // Clearing comes first, so that it can't undo the mode and heroes set next.
    Match().ClearMatchInfo();
    Match().matchMode = WorldArenaInfo::WorldArenaMatchMode::ERanking;
    Match().userUnitInfo = BMUserInfo::GetPartyUnitInfo(ContentsType::WorldArena);
}

Ref<PopupBoxArg> Search()
{
    ChooseRankedMatch();
    const auto search = Ref<PBWorldArenaMatchWaiting>::Make();
    search->unitInfo = Match().userUnitInfo;
    return search;
}

// The computer brings the last of the player's own heroes. The server knows nothing of this match, and so refuses its battle.
void MeetComputer()
{
    ChooseRankedMatch();
    const auto heroes = BMUserInfo::GetUnitList();
    // Guards the subtraction from end() below. With 7 heroes the team is the whole list; with 6
    // the range would begin before the list does.
    if (heroes.size() < TeamSize)
        throw std::out_of_range(fmt::format("the computer's team takes {} heroes", TeamSize));
    // A clone, so that the new name, profile and grade don't end up in the player's own record.
    const auto standing = Match().userArenaInfo.Clone();
    standing->strNickname = "Thistledown";
    standing->RepresentProfile = heroes.back()->ID;
    ++standing->iGrade;
    Match().playMode = WorldArenaInfo::WorldArenaPlayMode::EAI;
    Match().matchUserAIInfo =
        Ref<BRArenaMatchUser>::Of({.brArenaInfo = standing, .vecUnitInfo = {heroes.end() - TeamSize, heroes.end()}});
}

const Popups popups{
    {"PopupboxWorldArenaMatchWaiting"_popup, Search},
};

const Scenes scenes{
    {SceneType::EWorldArenaTeamSetting, ChooseRankedMatch},
    {SceneType::EWorldArenaMatchTeamSetting, MeetComputer},
};

} // namespace
} // namespace Examples
