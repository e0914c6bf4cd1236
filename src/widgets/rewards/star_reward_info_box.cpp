/*
 * Fills a row of star panels for one dungeon. The box pairs the dungeon's mission IDs with its
 * star rewards by index and hands each pair to a panel. The panel looks up the mission, reads from
 * the player's collection whether the star is earned, and draws everything from that one answer.
 * Nothing here listens for changes, so a newly earned star shows at the next call.
 */
#include "widgets/rewards/star_reward_info_box.h"

#include "content/rows/dungeon_rows.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/collection.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/dungeons/stars.h"
#include "engine/core/numbers.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/label.h"
#include "framework/extensions/numbers.h"
#include "widgets/cells/resource_icon_helper.h"

COMPONENT(StarRewardInfo)
COMPONENT(StarRewardInfoBox)

namespace {

constexpr Color EarnedColor{0x74 / 255.0f, 0x9B / 255.0f, 1, 1};

bool IsEarned(const StarSystemReward& star)
{
    // The star's mode picks the counter, the dungeon picks the value in it, and the star's index
    // picks the flag in that value.
    const auto counter = BMContents::GetStarCollection(static_cast<ContentsType>(star.modeID));
    return BMContents::GetStarRewardFlag(star.starIndex, Saturate32(BMUserInfo::GetCollectionValue(counter, star.dungeonID)));
}

} // namespace

void StarRewardInfo::initStar(const StarSystemReward& starData, std::int32_t instantID)
{
    const auto mission = BMContents::GetDungeonInstanceMission(instantID);
    // Shown or hidden before the return, so that a panel that was hidden for one dungeon comes
    // back for the next.
    Object()->Show(bool(mission));
    if (!mission)
        return;

    const bool isEarned = IsEarned(starData);
    instantMissionText->SetText(BMContents::GetDungeonStarMissionDesc(*mission));
    instantMissionText->SetColor(isEarned ? EarnedColor : Color::Named("white"));
    star->SetMaterial(isEarned ? nullptr : BRLocalData::grayScale());
    resourceIcon->SetIconType(starData.rewardType1, starData.rewardType2, -1);
    resourceIcon->Object()->Show(!isEarned);
    rewardCount->SetText(BromExtentions::ValueToString(starData.rewardVal1));
    rewardClear->Show(isEarned);
}

void StarRewardInfoBox::InitStarRewardInfoBox(std::int32_t dungeonID)
{
    const auto missions = BMContents::GetDungeonStarInstantIDList(dungeonID);
    const auto stars = BMContents::GetDungeonStarRewardList(dungeonID);
    for (std::size_t i = 0; i < starRewardInfoList.size(); ++i) {
        // Both lists must reach this far: with three panels, three missions and two rewards, the
        // third panel is hidden.
        if (i < missions.size() && i < stars.size())
            starRewardInfoList[i]->initStar(*stars[i], missions[i]);
        else
            starRewardInfoList[i]->Object()->Show(false);
    }
}
