#include "data/rules/missions/achievements.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"
#include "framework/debug_x.h"
#include "framework/popup_args/tutorial.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/story/bm_tutorial.h"
#include "net/game_server/missions.h"

// The hub's way to the hero road. It is gone once all of that has been claimed, but not before the hub is opened again.
class HeroRoadIconUI : public Component {
public:
    Link<Button> iconBtn;
    Link<SceneObject> alarm;
    float btnActionDelay = 0.1f;
    FIELDS_OF(Component, iconBtn, alarm, btnActionDelay)

    void UpdateUI()
    {
        Object()->Show(!BMMissionAchievement::CheckAllCompleteArchievementMission());
        if (!Object()->IsOn())
            return;
        // A claim whose reply was lost has counted.
        claims = GameServer::OnGetAchievementRewardAck().AsSignal().Merge(OnNewRecords()).StartWith().Subscribe(this, [this] {
            badgeRun = Run(UpdateAlarm());
        });
    }

protected:
    void Start() override
    {
        // The lesson about the road opens it by itself.
        iconBtn->OnPress().Where([] { return !BMTutorial::IsPlaying(); }).Subscribe(this, [] {
            BMPopupBox::ShowPopupBox(Ref<PBTutorialArg>::Make("PopupBoxHeroRoad"_popup));
        });
        UpdateUI();
    }

private:
    Sequence UpdateAlarm()
    {
        alarm->Show(false);
        co_await NextFrame();
        alarm->Show(BMMissionAchievement::CheckClearAbleArchievementMission());
        if (alarm->IsOn()) {
            Tween::KillAllOn(Object().Get());
            Tweens::ShakeScale(Object(), {.strength = {0.3f, 0.3f, 0.3f}, .vibrato = 7}, 0.5).SetDelay(btnActionDelay);
        }
        co_await NextFrame();
        DebugX::Log("UpdateAlarm");
    }

    Slot claims;
    RunSlot badgeRun;
};
COMPONENT(HeroRoadIconUI)
