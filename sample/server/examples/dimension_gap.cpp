/*
 * Prepares the dimension gap's popups and scenes. The popup functions fill in new arguments, while
 * the scene variants alter the shared player state, killing a monster or marking the party as
 * changeable, before the scene is shown.
 */
#include "framework/popup_args/dimension_gap.h"
#include "data/player/battles/dimension_gap.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/player_state.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::int32_t AutoClearQuestionText = 34840;
constexpr std::int32_t TopScoreMission = 703;

Ref<PopupBoxArg> AutoClear()
{
    const auto offer = Ref<PBDimensionGapAuto>::Make();
    offer->strDesc = AutoClearQuestionText;
    return offer;
}

// Leaves the description at its default and turns the button off, in contrast to AutoClear, which
// sets just the text.
Ref<PopupBoxArg> NothingToClear()
{
    const auto offer = Ref<PBDimensionGapAuto>::Make();
    offer->btnActive = false;
    return offer;
}

Ref<PopupBoxArg> MissionRewards()
{
    const auto rewards = Ref<PBDimensionGapStageMissionReward>::Make();
    rewards->missionID = TopScoreMission;
    return rewards;
}

// Edits the monster record in the player's current list, which must have at least one entry. The
// stage and play scenes both use it for their slain variant.
void SlayFirstMonster()
{
    BMUserInfo::GetCurrentDimensionGapMonsterList().at(0)->HP = 0;
}

const Popups popups{
    {"PopupboxDimensionGapAuto"_popup, AutoClear},
    {"PopupboxDimensionGapAuto"_popup, NothingToClear, "nothing"},
    {"PopupboxDimensionGapStageMissionReward"_popup, MissionRewards},
};

const Scenes scenes{
    {SceneType::EDimentionGapStageSelect, [] {}},
    {SceneType::EDimentionGapStageSelect, SlayFirstMonster, "slain"},
    {SceneType::EDimentionGapPlay, [] {}},
    {SceneType::EDimentionGapPlay, SlayFirstMonster, "slain"},
    {SceneType::EDimentionGapTeamSelect, [] {}},
    {SceneType::EDimentionGapTeamSelect, [] { BMUserInfo::State().dimensionInfo->IsChangeParty = true; }, "unlocked"},
};

} // namespace
} // namespace Examples
