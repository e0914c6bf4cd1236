#include "base/records/items/br_artifact_info.h"
#include "data/player/possessions/units.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tween_animation.h"
#include "framework/popup_args/artifacts.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"
#include "widgets/items/artifact_options_ui.h"

// A newly forged artifact, whose options come to light one after another.
class PopupboxBossArtifactManufactorResult : public PopupBoxBase {
public:
    Link<ArtifactOptionsUI> optionsUI;
    Link<Button> releaseBtn;
    float delayTime = 0.5f; // seconds before each random option
    float stepTime = 0.7f;  // and before each further block
    FIELDS_OF(PopupBoxBase, optionsUI, releaseBtn, delayTime, stepTime)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBArtifactInfo>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(releaseBtn);
        optionsUI->Init(arg->artifact, BMUserInfo::GetUnitInfo(arg->artifact->EquipUnitUID), nullptr);
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_smithyForge");
        Run(RevealOptions());
    }

private:
    Sequence RevealOptions()
    {
        for (const auto& row : optionsUI->descRandomParent->Children())
            co_await Reveal(row, delayTime);
        co_await Reveal(optionsUI->layoutSpecialParent, stepTime);
        co_await Reveal(optionsUI->layoutSetsParent, stepTime);
    }

    Sequence Reveal(Link<SceneObject> part, float wait)
    {
        if (!part->IsOn())
            co_return;
        co_await Seconds(wait);
        for (const auto& animation : TweenAnimation::AllOn(part))
            animation->Restart();
        if (const auto sparks = part->GetBelow<ParticleSystem>())
            sparks->Play();
    }

    Ref<PBArtifactInfo> arg;
};
COMPONENT(PopupboxBossArtifactManufactorResult)
