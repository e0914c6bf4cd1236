#include "base/records/account/br_resource_info.h"
#include "content/rows/arena_rows.h"
#include "engine/core/ordered_map.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/popup_box_base.h"
#include "screens/arena_lists/arena_scroll_view.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/rankings/tier_row.h"

// A tier with its row of the season's rewards. Either may be missing from its table.
struct TagArenaTierRankRewardCombineInfo {
    Ref<const RewardRankingExcel> rankInfo;
    Ref<const ArenaTierInfo> tierInfo;
};

namespace {

constexpr ArenaTierInfo UnknownTier{.Tier = -1, .PointMin = -1, .RankMin = -1, .RankMax = -1};

// The highest tier first, and rewards of unknown tiers last. Of two rewards for one tier the later counts.
std::vector<TagArenaTierRankRewardCombineInfo> CombineTiersAndRewards(ArenaKind arena)
{
    OrderedMap<std::int32_t, TagArenaTierRankRewardCombineInfo> byTier;
    for (const auto& tier : RulesOf(arena).tiers())
        byTier[tier->Tier].tierInfo = tier;
    for (const auto& rewards : SeasonRewards(arena))
        byTier[rewards->RangeMin].rankInfo = rewards;

    std::vector<TagArenaTierRankRewardCombineInfo> entries;
    for (const auto& [tier, entry] : byTier)
        entries.push_back(entry);
    return entries;
}

} // namespace

// The cells of the base show what reaching the tier gives.
class PopupboxTagArenaTierRankRewardItem : public TierRow {
public:
    std::vector<Link<ResourceReward>> rewardRank;
    FIELDS_OF(TierRow, rewardRank)

    void initInfo(ArenaKind arena, std::int32_t index, const TagArenaTierRankRewardCombineInfo& info)
    {
        const ArenaTierInfo& tierInfo = info.tierInfo ? *info.tierInfo : UnknownTier;
        ShowTier(arena, index, tierInfo);
        CellParts::Deal(reward, TierAchievementRewards(arena, tierInfo.Tier));
        CellParts::Deal(rewardRank, info.rankInfo ? info.rankInfo->GetReward() : std::vector<Ref<BRResourceInfo>>{});
    }
};
COMPONENT(PopupboxTagArenaTierRankRewardItem)

class PopupboxTagArenaTierRankRewardScrollView
    : public ArenaScrollView<PopupboxTagArenaTierRankRewardItem, TagArenaTierRankRewardCombineInfo> {};
COMPONENT(PopupboxTagArenaTierRankRewardScrollView)

// Both rewards of each tier of the tag arena, side by side.
class PopupboxTagArenaTierRankReward : public PopupBoxBase {
public:
    Link<Button> OkBtn;
    Link<PopupboxTagArenaTierRankRewardScrollView> scrollView;
    FIELDS_OF(PopupBoxBase, OkBtn, scrollView)

protected:
    void Start() override
    {
        CloseOnPress(OkBtn);
        scrollView->ShowList(ArenaKind::TagArena, CombineTiersAndRewards(ArenaKind::TagArena));
    }
};
COMPONENT(PopupboxTagArenaTierRankReward)
