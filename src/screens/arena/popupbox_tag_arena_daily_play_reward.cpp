/*
 * Lists the tag arena's tiers, each with its reward for the day's first win. The popup hands the
 * whole tier list to the scroll view, whose rows are pieces that each draw one tier through the
 * shared TierRow and add a reward cell.
 */
#include "content/rows/arena_rows.h"
#include "data/rules/arenas/arena_tiers.h"
#include "engine/ui/controls/button.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/rankings/tier_row.h"

class PopupboxTagArenaDailyPlayRewardScrollViewPiece : public TierRow {
public:
    FIELDS_OF(TierRow)

    void Init(const Ref<const ArenaTierInfo>& info, std::int32_t index)
    {
        ShowTier(ArenaKind::TagArena, index, *info);
        // Deal is given a list of rewards, so the single one is wrapped in an array of one.
        CellParts::Deal(reward, std::array{info->GetDailyFirstWinReward()});
    }
};
COMPONENT(PopupboxTagArenaDailyPlayRewardScrollViewPiece)

class PopupboxTagArenaDailyPlayRewardScrollView
    : public RowScrollView<PopupboxTagArenaDailyPlayRewardScrollViewPiece, Ref<const ArenaTierInfo>> {};
COMPONENT(PopupboxTagArenaDailyPlayRewardScrollView)

// What the day's first tag arena match brings in each tier.
class PopupboxTagArenaDailyPlayReward : public PopupBoxBase {
public:
    Link<Button> OkBtn;
    Link<PopupboxTagArenaDailyPlayRewardScrollView> scrollView;
    FIELDS_OF(PopupBoxBase, OkBtn, scrollView)

protected:
    void Start() override
    {
        CloseOnPress(OkBtn);
        // The tiers appear in the order in which the rules return them; nothing is sorted or left
        // out here.
        scrollView->SetItemList(BMContents::GetTagArenaTierInfo());
    }
};
COMPONENT(PopupboxTagArenaDailyPlayReward)
