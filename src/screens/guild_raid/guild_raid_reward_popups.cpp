#include "content/rows/arena_rows.h"
#include "content/rows/guild_rows.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/guild/guild_raid.h"
#include "data/rules/guild/guild_rows.h"
#include "engine/core/sort.h"
#include "engine/ui/controls/button.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/guild_raid.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/rankings/tier_row.h"

// What the first ten members by their damage to a boss are given, and what everyone is.
class PopupboxGuildRaidRankReward : public PopupBoxBase {
public:
    std::array<Link<SceneObject>, 10> rewardRank; // where the cells go
    std::array<Link<BCTMPro>, 10> rank;
    Link<SceneObject> rewardClear;
    Link<ResourceReward> resourceReward; // the cell that is copied
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, rewardRank, rank, rewardClear, resourceReward, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGuildRaidRankReward>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        const auto& info = *arg->rewardInfo;
        const std::array groups{info.rank1_RewardGroup, info.rank2_RewardGroup, info.rank3_RewardGroup, info.rank4_RewardGroup,
                                info.rank5_RewardGroup, info.rank6_RewardGroup, info.rank7_RewardGroup, info.rank8_RewardGroup,
                                info.rank9_RewardGroup, info.rank10_RewardGroup};
        for (std::size_t index = 0; index < groups.size(); ++index) {
            ShowGroup(rewardRank[index], groups[index]);
            rank[index]->SetText(index + 1);
        }
        ShowGroup(rewardClear, info.clearRewardGroup);
    }

private:
    void ShowGroup(Link<SceneObject> place, std::int32_t rewardGroup)
    {
        for (const auto& reward : BMContents::GetGuildDungeonRewardGroup(rewardGroup))
            resourceReward->CopyTo(place, reward->ToBRResource());
    }

    Ref<PBGuildRaidRankReward> arg;
};
COMPONENT(PopupboxGuildRaidRankReward)

class PopupboxGuildRaidSeasonRankRewardScrollViewPiece : public Component {
public:
    Link<SceneObject> box; // the stripe of every other line
    Link<BCTMPro> rank;
    std::vector<Link<ResourceReward>> reward;
    FIELDS_OF(Component, box, rank, reward)

    void Init(const Ref<const RewardRankingExcel>& info, std::int32_t index) { initInfo(index, info); }
    void initInfo(std::int32_t index, const Ref<const RewardRankingExcel>& info)
    {
        box->Show(index % 2 == 0);
        if (info->RangeMax > info->RangeMin)
            rank->SetStringID("rankings.places"_text);
        rank->SetText(info->RangeMin, info->RangeMax);
        CellParts::Deal(reward, info->GetReward());
    }
};
COMPONENT(PopupboxGuildRaidSeasonRankRewardScrollViewPiece)

class PopupboxGuildRaidSeasonRankRewardScrollView
    : public RowScrollView<PopupboxGuildRaidSeasonRankRewardScrollViewPiece, Ref<const RewardRankingExcel>> {};
COMPONENT(PopupboxGuildRaidSeasonRankRewardScrollView)

// What the season's end gives the members of each guild, by its place.
class PopupboxGuildRaidSeasonRankReward : public PopupBoxBase {
public:
    Link<Button> OkBtn;
    Link<PopupboxGuildRaidSeasonRankRewardScrollView> scrollView;
    FIELDS_OF(PopupBoxBase, OkBtn, scrollView)

protected:
    void Start() override
    {
        CloseOnPress(OkBtn);
        auto places = BMContents::GetRewardRanking(SeasonRankingType::GuildRaid);
        SortBy(places, [](const auto& row) { return row->RangeMin; });
        scrollView->SetItemList(places);
    }
};
COMPONENT(PopupboxGuildRaidSeasonRankReward)
