/*
 * Three popups accompany a run of repeated battles: one asks for the number, one shows the tally
 * so far and can stop the run, and one shows the tally at the end. Each stores its own argument in
 * InitPopupbox and reads it in Start, so that order has to hold. The first two answer through a
 * callback in the argument, while the last only shows.
 */
#include "content/texts/bm_string.h"
#include "framework/extensions/numbers.h"
#include "framework/popup_args/battle.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/post_resource_reward_scroll_view.h"
#include "widgets/popups/repeat_count_popup.h"

namespace {

constexpr std::int32_t OutOfText = 56;

} // namespace

// Asks how many battles a run is to have.
class PopupboxDungeonRepeatSet : public RepeatCountPopup {
public:
    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBDungeonRepeatSet>(boxArg); }

protected:
    void Start() override
    {
        OfferPlaysOf(arg->dungeonID);
        CloseOnPress(cancelBtn);
        // The count is read at the press, so the last choice is the one that is sent. Cancelling
        // publishes nothing.
        AnswerOnPress(okBtn, [this] { arg->repeatCallback.Publish(chooser->count.Value()); });
    }

    Ref<PBDungeonRepeatSet> arg;
};
COMPONENT(PopupboxDungeonRepeatSet)

// How far a run has come, and what it has brought.
class RepeatTally : public PopupBoxBase {
public:
    Link<BCTMPro> repeatCount, winLoseText;
    Link<ResourceRewardScrollView> rewardScrollView, postScrollView;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, repeatCount, winLoseText, rewardScrollView, postScrollView, closeBtn)

protected:
    // This is a template because the two popups pass arguments of different types. Both types have
    // to offer the play and win counts and the reward list under the names used here.
    template<class Run> void Show(const Run& run)
    {
        using BromExtentions::ValueToString;
        CloseOnPress(closeBtn);
        // The battles played come first and the planned number second: 3 of 10 passes "3" and
        // "10".
        repeatCount->ShowText(BMString::GetString(OutOfText, ValueToString(run.repeatPlayCount), ValueToString(run.repeatCount)));
        winLoseText->SetText(run.winCount, run.loseCount);
        ShowSplitRewards(run.repeatReward, rewardScrollView, postScrollView);
    }
};

// During a run: offers to make the running battle its last.
class PopupboxDungeonRepeatStop : public RepeatTally {
public:
    Link<Button> repeatStopBtn;
    FIELDS_OF(RepeatTally, repeatStopBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBDungeonRepeatStop>(boxArg); }

protected:
    void Start() override
    {
        // Show also wires the close button, which leaves the run going; only the stop button below
        // publishes the callback.
        Show(*arg);
        AnswerOnPress(repeatStopBtn, [this] { arg->repeatStopCallback.Publish(0); });
    }

    Ref<PBDungeonRepeatStop> arg;
};
COMPONENT(PopupboxDungeonRepeatStop)

class PopupboxDungeonRepeatResult : public RepeatTally {
public:
    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBDungeonRepeatResult>(boxArg); }

protected:
    void Start() override { Show(*arg); }

    Ref<PBDungeonRepeatResult> arg;
};
COMPONENT(PopupboxDungeonRepeatResult)
