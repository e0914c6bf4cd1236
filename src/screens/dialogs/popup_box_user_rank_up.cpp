#include "framework/popup_args/rewards.h"
#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"

// Tells of a new rank, and goes by itself.
class PopupBoxUserRankUp : public PopupBoxBase {
public:
    Link<BCTMPro> prevRank, nextRank, getFamePoint;
    FIELDS_OF(PopupBoxBase, prevRank, nextRank, getFamePoint)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBUserRankUp>(boxArg); }

protected:
    void Start() override
    {
        constexpr double SecondsShown = 2;
        prevRank->SetText(arg->prevRank);
        nextRank->SetText(arg->nextRank);
        getFamePoint->SetText(arg->famePoint);
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_Awaken");
        Timer(SecondsShown).Subscribe(this, [this] { CloseSelf(); });
    }

    Ref<PBUserRankUp> arg;
};
COMPONENT(PopupBoxUserRankUp)
