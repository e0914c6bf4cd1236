/*
 * Celebrates a finished fusion with a sound, the animated stats of the new accessory and, for the
 * highest grade, a particle effect. InitPopupbox has to run before Start, which reads the stored
 * record without a check.
 */
#include "base/records/items/br_accessory_info.h"
#include "data/rules/items/accessories.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/popup_args/accessories.h"
#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"
#include "widgets/items/accessory_stat_ui.h"

// The accessory that a fusion has made.
class PopupboxAccessoryFusionSuccess : public PopupBoxBase {
public:
    Link<AccessoryStatUI> statUI;
    Link<ParticleSystem> particleSSGrade; // optional
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, statUI, particleSSGrade, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { made = Expect<PBAccessoryFusionSccess>(boxArg)->accessoryInfo; }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_accessory_fusion_success");
        statUI->InitWithAnimation(made);
        // The link is tested first because it may be unset. An accessory below the maximum grade
        // gets the sound and the stat animation alone.
        if (particleSSGrade && BMUnit::IsAccessoryGradeMaximum(BMUnit::GetAccessoryGrade(made->ID)))
            particleSSGrade->Play();
    }

private:
    Ref<BRAccessoryInfo> made;
};
COMPONENT(PopupboxAccessoryFusionSuccess)
