#include "base/enums/battle/e_unit_animation.h"
#include "base/record_lists.h"
#include "content/patch/patcher.h"
#include "data/rules/heroes/looks/objects.h"
#include "engine/core/random.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "framework/popup_args/notices.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/login.h"

namespace {

constexpr std::string_view Greeting = "Sc_Hi";

// The candidate at this place greets in a skin.
constexpr std::int32_t DressedCandidate = 7;
constexpr std::int32_t DressedSkin = 1;
constexpr std::int32_t NoSkin = -1;

} // namespace

// A hero greets the player until the game server has answered the login, whatever the answer.
class PopupboxWaitUI : public PopupBoxBase {
public:
    // These three may be none.
    Link<BCTMPro> notice;
    Link<SkeletonGraphic> skeletonAnimation;
    Link<Button> closeBtn;
    // Who may greet while packs are still to be downloaded, and afterwards.
    std::vector<std::int32_t> unitIDDownloading{42, 77};
    std::vector<std::int32_t> unitIDComplete{42, 77, 27, 79, 80, 59, 85, 44};
    EUnitAnimation ani = EUnitAnimation::Attack1;
    FIELDS_OF(PopupBoxBase, notice, skeletonAnimation, closeBtn, unitIDDownloading, unitIDComplete, ani)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBResourceWaitUI>(boxArg); }

    void aniChange() { Loop(EnumName(ani)); }
    METHODS(aniChange)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        GameServer::OnLogin().First().Subscribe(this, [this] { CloseSelf(); });
        if (notice)
            notice->SetStringID(arg->stringID);
        if (skeletonAnimation)
            CallHero(BMPatcher::HasPatchList() ? unitIDDownloading : unitIDComplete);
    }

private:
    void CallHero(const std::vector<std::int32_t>& candidates)
    {
        skeletonAnimation->Object()->Show(false);
        const std::int32_t index = Random::Range(0, CountOf(candidates));
        unit = candidates.at(index);
        BMUnit::InstantiateUnitSDPrefab(unit, index == DressedCandidate ? DressedSkin : NoSkin)
            .NotNone()
            .Subscribe(this, [this](Link<SceneObject> model) { Greet(model); });
    }

    // The model only lends its skeleton, and goes with the popup.
    void Greet(Link<SceneObject> model)
    {
        model->Show(false);
        model->SetParent(skeletonAnimation->Object()->Parent());
        skeletonAnimation->Object()->Show(true);
        skeletonAnimation->SetSkeletonData(model->GetBelow<SkeletonGraphic>()->GetSkeletonData());
        skeletonAnimation->Initialize();
        Loop(Greeting);
    }

    void Loop(std::string_view animation)
    {
        if (skeletonAnimation && skeletonAnimation->HasAnimation(animation))
            skeletonAnimation->Play(animation, {.loop = true});
    }

    Ref<PBResourceWaitUI> arg;
    std::int32_t unit = -1;
};
COMPONENT(PopupboxWaitUI)
