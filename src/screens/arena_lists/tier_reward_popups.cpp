/*
 * Lists the tiers of an arena with the rewards for reaching them, and leads on to related reward
 * popups. The template takes both the tiers and the popup of season rewards from the arena's
 * rules, so a further arena needs only its kind. The tag arena adds one more button by extending
 * Start.
 */
#include "content/rows/arena_rows.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "screens/arena_lists/arena_scroll_view.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/rankings/tier_row.h"

class PopupboxPvPTierRewardScrollViewPiece : public TierRow {
public:
    void initInfo(ArenaKind arena, std::int32_t index, const Ref<const ArenaTierInfo>& info)
    {
        ShowTier(arena, index, *info);
        // These rewards are looked up by arena and tier; they are not a column of the tier's own
        // row.
        CellParts::Deal(reward, TierAchievementRewards(arena, info->Tier));
    }
};
COMPONENT(PopupboxPvPTierRewardScrollViewPiece)

class PopupboxPvPTierRewardScrollView : public ArenaScrollView<PopupboxPvPTierRewardScrollViewPiece, Ref<const ArenaTierInfo>> {};
COMPONENT(PopupboxPvPTierRewardScrollView)

// The tiers of an arena: what each takes, and what reaching it gives.
template<ArenaKind Arena> class TierRewardPopup : public PopupBoxBase {
public:
    Link<Button> OkBtn, rankRewardBtn;
    Link<PopupboxPvPTierRewardScrollView> scrollView;
    FIELDS_OF(PopupBoxBase, OkBtn, rankRewardBtn, scrollView)

protected:
    void Start() override
    {
        CloseOnPress(OkBtn);
        LeadTo(rankRewardBtn, RulesOf(Arena).rankReward);
        scrollView->ShowList(Arena, RulesOf(Arena).tiers());
    }

    void LeadTo(Link<Button> button, EPopupboxType popup)
    {
        // This popup closes on the way to the next one. The popup's type is captured by value
        // because the press comes long after this call has returned.
        CloseOnPress(button, [popup] { BMPopupBox::ShowPopupBox(popup); });
    }
};

class PopupboxPvPTierReward : public TierRewardPopup<ArenaKind::Arena> {};
COMPONENT(PopupboxPvPTierReward)

class PopupboxTagArenaTierReward : public TierRewardPopup<ArenaKind::TagArena> {
public:
    Link<Button> dailyPlayRewardBtn;
    FIELDS_OF(TierRewardPopup, dailyPlayRewardBtn)

protected:
    void Start() override
    {
        // The override replaces the base's Start, so without this call the list would stay
        // unfilled and the other two buttons dead.
        TierRewardPopup::Start();
        LeadTo(dailyPlayRewardBtn, "PopupboxTagArenaDailyPlayReward"_popup);
    }
};
COMPONENT(PopupboxTagArenaTierReward)

class PopupboxWorldArenaTierReward : public TierRewardPopup<ArenaKind::WorldArena> {};
COMPONENT(PopupboxWorldArenaTierReward)
