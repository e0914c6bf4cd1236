/*
 * Covers popups of the story map and the scene where a dungeon team is set up. Two popups carry
 * their data in the argument, while the fast rewards and the reserved stage rely on player state
 * set beforehand.
 */
#include "base/records/dungeons/br_dungeon_auto_play_fast_reward.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "framework/popup_args/dungeons.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

Ref<PopupBoxArg> SeasonChoice()
{
    return Ref<PBDungeonSeasonSelect>::Make();
}

Ref<PopupBoxArg> FloorChest()
{
    const auto chest = Ref<PBPopupboxStarFloorReward>::Make();
    chest->reward = {Amount(ResourceType::Gold, 5'000), Amount(ResourceType::TierUpMet, 40)};
    chest->starIndex = 15;
    return chest;
}

// The day's count comes with the story map, from which the popup is opened.
Ref<PopupBoxArg> FastRewards()
{
    BMUserInfo::State().dungeonAutoPlayFastReward->FastRewardRecvCount = 1;
    // Nothing travels in the argument here; the count written above is what the example changes.
    return PopupBoxArg::empty;
}

const Popups popups{
    {"PopupboxDungeonSeasonSelect"_popup, SeasonChoice},
    {"PopupboxStarFloorReward"_popup, FloorChest},
    {.type = "PopupboxSpeedAcquired"_popup, .argument = FastRewards},
};

constexpr std::int32_t StageWithReservedPlace = 9;

// The second variant selects stage 9 in its setup, while the first leaves the current selection
// alone.
const Scenes scenes{
    {SceneType::EDungeonTeamSetting, [] {}},
    {SceneType::EDungeonTeamSetting, [] { BMUserInfo::SetContents(StageWithReservedPlace); }, "reserved"},
};

} // namespace
} // namespace Examples
