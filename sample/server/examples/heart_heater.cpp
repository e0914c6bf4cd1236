/*
 * Gives the heart heater screens a run in progress. SetUpRun rebuilds the player's run from
 * scratch with a route, passives and a worn party, and SetUpBattle also selects a dungeon on that
 * route. Popups that read the run call one of these first; the tooltip and the reward popup carry
 * what they need in their arguments.
 */
#include "framework/popup_args/heart_heater.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/all.h"
#include "data/player/battles/heart_heater.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/seasons.h"
#include "data/player/selection.h"
#include "framework/popup_args/rewards.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

// The last of the ten points that SetUpRun lays out.
constexpr std::int32_t BossPoint = 10;

BRHeartHeaterInfo& Run()
{
    return *BMUserInfo::State().heartHeaterInfo;
}

// The client learns of a run only at the world map's door, so the screens get one of their own: the second chapter, after its
// first battle.
void SetUpRun()
{
    const std::int32_t season = BMUserInfo::GetBRSeasonValue(SeasonType::HeartHeater)->iSeasonValue;
    // Assigning a whole new record also empties the route, passive and unit lists, so repeated
    // calls don't add to an earlier run.
    Run() = {.storyGroupID = 2, .seasonRoguelike = season, .pointIndex = 1, .chapterIndex = 1, .chapterGrade = 1};
    std::int32_t index = 0;
    for (const std::int32_t type : {1, 4, 3, 8, 6, 7, 5, 4, 8, 2})
        Run().vecPointRoute.push_back(Ref<BRHeartHeaterRoute>::Of({++index, type, type == 8 ? 0 : 55210 + type}));
    // Marks the first point as done, in step with pointIndex 1 above.
    Run().vecPointRoute.front()->Clear = 1;
    // The first pair is spelled out so that the list's element type can be deduced; the others
    // convert to it.
    for (const auto& [passiveType, level] : {std::pair(1, 2), {2, 3}, {4, 1}, {5, 1}})
        Run().vecPassiveInfo.push_back(Ref<BRHeartHeaterPassiveInfo>::Of({passiveType, level}));

    std::int64_t hp = 0;
    for (const auto& hero : BMUserInfo::GetPartyUnitInfo(ContentsType::HeartHeaterDungeon)) {
        // HP rises by 300 per hero out of 1000: 0, 300, 600, 900. Only the first hero has the last
        // flag set, and a fifth would exceed the maximum.
        Run().vecUnitInfo.push_back(Ref<BRHeartHeaterUnitInfo>::Of({hero->UID, hp, 1000, hp == 0}));
        hp += 300;
    }
}

void SetUpBattle()
{
    SetUpRun();
    // The dungeon of the seventh point in the route above, so a change to the route's types must
    // keep it there.
    BMUserInfo::SetContents(ContentsType::HeartHeaterDungeon, 55215);
}

Ref<PopupBoxArg> InRun()
{
    SetUpRun();
    return PopupBoxArg::empty;
}

template<std::int32_t Index> Ref<PopupBoxArg> Point()
{
    SetUpRun();
    const auto point = Ref<PBHeartHeaterDungeonInfo>::Make();
    point->pointIndex = Index;
    return point;
}

Ref<PopupBoxArg> Victory()
{
    SetUpRun();
    // Types 1 and 4 are already among the run's passives and 6 is not, so the choice mixes known
    // and new ones.
    BMUserInfo::State().vecClearBonusPassiveType = {1, 6, 4};
    BMScene::SetIngameScene(); // a refusal leads out of its battle
    return Ref<PBHeartHeaterDungeonBuffSelect>::Make();
}

Ref<PopupBoxArg> BuffTip()
{
    const auto tip = Ref<PBHeartHeaterBuffTooltip>::Make();
    // Made for the tooltip alone; type 6 is not in the run that SetUpRun builds.
    tip->info = Ref<BRHeartHeaterPassiveInfo>::Of({6, 2});
    tip->position = {400, 300};
    return tip;
}

Ref<PopupBoxArg> ChapterRewards()
{
    const auto rewards = Ref<PBGetRewardHeartHeater>::Make();
    rewards->resourceList = {Amount(ResourceType::RoguelikeInstantPoint, 140), Amount(ResourceType::Gold, 8000),
                             Amount(ResourceType::RuneUpMet, 8)};
    return rewards;
}

// The tooltip's empty variant only fills the place before hasOverlay, so it still counts as the
// plain example.
const Popups popups{
    {"PopupboxHeartHeaterDungeonInfo"_popup, Point<3>},
    {"PopupboxHeartHeaterDungeonInfo"_popup, Point<BossPoint>, "boss"},
    {"PopupBoxHeartHeaterDungeonBuffSelect"_popup, Victory},
    {"PopupBoxHeartHeaterBuffList"_popup, InRun},
    {"PopupBoxHeartHeaterBuffTooltip"_popup, BuffTip, {}, /*hasOverlay=*/false},
    {"PopupBoxHeartHeaterResurrection"_popup, InRun},
    {"PopupBoxHeartHeaterChapterSelect"_popup, InRun},
    {"PopupboxGetRewardHeartHeater"_popup, ChapterRewards},
};

// The first entry clears the run, so the select scene opens with nothing chosen; "chosen" shows
// the same scene with a run under way.
const Scenes scenes{
    {SceneType::EHeartHeaterSelect, [] { Run() = {}; }},
    {SceneType::EHeartHeaterSelect, SetUpRun, "chosen"},
    {SceneType::EHeartHeaterMain, SetUpRun},
    {SceneType::EHeartHeaterTeamSetting, SetUpBattle},
    {SceneType::EHeartHeaterPlay, SetUpBattle},
};

} // namespace
} // namespace Examples
