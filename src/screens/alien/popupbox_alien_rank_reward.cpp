#include "content/rows/dungeon_rows.h"
#include "data/rules/modes/special_mode_rows.h"
#include "data/rules/modes/special_modes.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"

namespace {

constexpr std::int32_t RankRangeText = 34293;

} // namespace

// All rewards of an alien boss: its finder's, those of the ten ranks, and everyone's. A world boss has ranges of ranks.
class PopupboxAlienRankReward : public PopupBoxBase {
public:
    // Where the cells go. Each stands with its caption in a parent of its own.
    Link<SceneObject> appearReward, rewardClear;
    std::array<Link<SceneObject>, 10> rewardRank;
    std::array<Link<BCTMPro>, 10> rank;
    Link<ResourceReward> resourceReward; // the cell that is copied
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, appearReward, rewardClear, rewardRank, rank, resourceReward, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBAlienRankReward>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        ShowGroup(appearReward, arg->rewardInfo->DetectRewardGroup);
        const auto groups = BMContents::GetAlienRankRewardGroups(*arg->rewardInfo);
        for (std::size_t index = 0; index < groups.size(); ++index) {
            ShowGroup(rewardRank[index], groups[index]);
            ShowCaption(index, groups[index]);
        }
        ShowGroup(rewardClear, arg->rewardInfo->ClearRewardGroup);
    }

private:
    void ShowGroup(Link<SceneObject> place, std::int32_t rewardGroup)
    {
        const auto rewards = BMContents::GetAlientBossRewardList(rewardGroup);
        place->Parent()->Show(!rewards.empty());
        for (const auto& reward : rewards)
            resourceReward->CopyTo(place, reward->ToBRResource());
    }

    void ShowCaption(std::size_t index, std::int32_t rewardGroup)
    {
        if (arg->alienType != AlienType::WORLD_BOSS)
            return rank[index]->SetText(index + 1);
        const auto range = BMContents::GetAlienWorldBossRewardInfo(rewardGroup);
        rank[index]->SetStringID(RankRangeText);
        rank[index]->SetText(range->MinRank, range->MaxRank);
    }

    Ref<PBAlienRankReward> arg;
};
COMPONENT(PopupboxAlienRankReward)
