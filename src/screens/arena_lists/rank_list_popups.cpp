/*
 * Shows the ranking popups of the arenas. The opener's argument brings the records; InitPopupbox
 * stores it, and Start then draws the first ranker's figure and hands the whole list to the scroll
 * view, which passes each record with the kind of arena to a row. The template holds the
 * behaviour, and the classes derived from it fix the arena and the argument's type.
 */
#include "base/records/arenas/br_ranker.h"
#include "data/rules/heroes/looks/profiles.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/arenas.h"
#include "framework/popups/popup_box_base.h"
#include "screens/arena_lists/arena_scroll_view.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/rankings/ranker_line.h"

class PvPRankScrollViewItem : public RankerLine {
public:
    std::int32_t powerHideValue = -1; // from this tier on powerHideObj is hidden; -1: never
    Link<SceneObject> powerHideObj;
    FIELDS_OF(RankerLine, powerHideValue, powerHideObj)

    void initInfo(ArenaKind arena, std::int32_t index, const Ref<BRRanker>& ranker)
    {
        ShowRanker(*ranker, arena);
        ShowAsRow(index, ranker->AccountID, ranker->Rank);
        // With a value of 5, a ranker of grade 5 or 6 has the object hidden, while grade 4 leaves
        // it as it is.
        if (powerHideValue != -1 && ranker->iGarde >= powerHideValue)
            powerHideObj->Show(false);
    }
};
COMPONENT(PvPRankScrollViewItem)

class PvPRankScrollView : public ArenaScrollView<PvPRankScrollViewItem, Ref<BRRanker>> {};
COMPONENT(PvPRankScrollView)

// The leading players of a season, beside the figure of the first.
template<ArenaKind Arena, class Arg> class RankListPopup : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<PvPRankScrollView> scrollView;
    Link<UnitDetailSkeletonHelper> imgUnitDetail;
    FIELDS_OF(PopupBoxBase, closeBtn, scrollView, imgUnitDetail)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<Arg>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // The front record is taken for the leader without a look at its Rank, so the list has to
        // arrive in order. An empty list leaves the figure untouched.
        if (!arg->arenaBattleLog.empty())
            ShowLeader(*arg->arenaBattleLog.front());
        scrollView->ShowList(Arena, arg->arenaBattleLog);
    }

private:
    void ShowLeader(const BRRanker& leader)
    {
        const std::int32_t figure =
            BMUnit::GetProfileDetailImage(leader.RepresentProfile, BMUnit::GetSkinIndexBySkinID(leader.SkinID));
        imgUnitDetail->SetDetailSkeleton(figure, UnitDetailSpineAniType::BasicWait, /*bShadow=*/false);
    }

    // Start reads this without a test, so InitPopupbox has to come first.
    Ref<Arg> arg;
};

// Also the tag arena's.
class PopupboxPvPRank : public RankListPopup<ArenaKind::Arena, PBPvPRank> {};
COMPONENT(PopupboxPvPRank)

class PopupboxWorldArenaRank : public RankListPopup<ArenaKind::WorldArena, PBWorldArenaRank> {};
COMPONENT(PopupboxWorldArenaRank)
