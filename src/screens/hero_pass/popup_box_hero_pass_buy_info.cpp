/*
 * Shows two lists of premium rewards handed over as the popup's argument: all that the line gives
 * and what is already within reach. InitPopupbox must store the argument before Start, which reads
 * it at once.
 */
#include "framework/popup_args/shop.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/rewards/reward_cells.h"

// What the premium line of the first pass gives, and how much of it could be claimed at once.
class PopupBoxHeroPassBuyInfo : public PopupBoxBase {
public:
    Link<SceneObject> specialItemParent, specialGetAbleParent;
    Link<SceneObject> nothingReached;
    FIELDS_OF(PopupBoxBase, specialItemParent, specialGetAbleParent, nothingReached)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBPopupBoxHeroPassBuyInfo>(boxArg); }

protected:
    void Start() override
    {
        nothingReached->Show(arg->specialGetAbleList.empty());
        Run(Fill());
    }

private:
    Sequence Fill()
    {
        constexpr double SecondsBetweenCells = 0.02;
        co_await RewardCells::Fill(specialItemParent, arg->specialItmeList);
        // The second list is filled only after the first is done, and nothing is revealed until
        // both are.
        co_await RewardCells::Fill(specialGetAbleParent, arg->specialGetAbleList);
        co_await Seconds(RewardCells::SecondsBeforeReveal);
        // Run starts each reveal without waiting for it, so both lists appear side by side.
        for (const auto& parent : {specialItemParent, specialGetAbleParent})
            Run(RewardCells::Reveal(parent, SecondsBetweenCells));
    }

    Ref<PBPopupBoxHeroPassBuyInfo> arg;
};
COMPONENT(PopupBoxHeroPassBuyInfo)
