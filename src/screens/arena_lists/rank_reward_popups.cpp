/*
 * Shows what tiers earn, in two ways. The season popups list the reward rows of their arena, one
 * row of the list for each, and need no argument from the opener. The other popup has a single
 * fixed row, which it fills from the tier that the player holds in the arena.
 */
#include "base/records/arenas/br_arena_info.h"
#include "content/rows/arena_rows.h"
#include "data/player/player_state.h"
#include "data/rules/arenas/arena_tiers.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/popup_box_base.h"
#include "screens/arena_lists/arena_scroll_view.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/rankings/tier_row.h"

class PopupboxPvPRankRewardScrollViewPiece : public TierRow {
public:
    void initInfo(ArenaKind arena, std::int32_t index, const Ref<const RewardRankingExcel>& info)
    {
        // In these reward rows RangeMin holds the tier, so it is what names the row.
        ShowName(arena, index, info->RangeMin);
        CellParts::Deal(reward, info->GetReward());
    }
};
COMPONENT(PopupboxPvPRankRewardScrollViewPiece)

class PopupboxPvPRankRewardScrollView
    : public ArenaScrollView<PopupboxPvPRankRewardScrollViewPiece, Ref<const RewardRankingExcel>> {};
COMPONENT(PopupboxPvPRankRewardScrollView)

// What each tier is given at the end of a season.
template<ArenaKind Arena> class RankRewardPopup : public PopupBoxBase {
public:
    Link<Button> OkBtn;
    Link<PopupboxPvPRankRewardScrollView> scrollView;
    FIELDS_OF(PopupBoxBase, OkBtn, scrollView)

protected:
    void Start() override
    {
        CloseOnPress(OkBtn);
        scrollView->ShowList(Arena, SeasonRewards(Arena));
    }
};

class PopupboxPvPRankReward : public RankRewardPopup<ArenaKind::Arena> {};
COMPONENT(PopupboxPvPRankReward)

class PopupboxTagArenaRankReward : public RankRewardPopup<ArenaKind::TagArena> {};
COMPONENT(PopupboxTagArenaRankReward)

class PopupboxWorldArenaRankReward : public RankRewardPopup<ArenaKind::WorldArena> {};
COMPONENT(PopupboxWorldArenaRankReward)

// What a tier of the arena earns by time. It shows the player's own.
class PopupboxPvPseasonReward : public PopupBoxBase {
public:
    // Closes the popup; nothing has to be claimed here.
    Link<Button> btnClose;
    Link<TierRow> row;
    FIELDS_OF(PopupBoxBase, btnClose, row)

    void initInfo(std::int32_t index, const ArenaTierInfo& info)
    {
        // The row is switched on only once there is a tier to show. Without one, Start never gets
        // here and the row stays as the layout has it.
        row->Object()->Show(true);
        row->ShowName(ArenaKind::Arena, index, info.Tier);
        CellParts::Deal(row->reward, info.GetReward());
    }

protected:
    void Start() override
    {
        CloseOnPress(btnClose);
        const auto& standing = BMUserInfo::State().userArenaInfo;
        // Both steps may come up empty: the player may have no standing, and the grade may have no
        // row in the table. Either way the popup still opens and can be closed, just without a
        // reward.
        if (const auto own = standing ? BMContents::GetArenaTierInfo(standing->iGrade) : nullptr)
            initInfo(0, *own);
    }
};
COMPONENT(PopupboxPvPseasonReward)
