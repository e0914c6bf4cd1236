/*
 * Lets the player pick one of the two story seasons and opens the story map for it. Start wires
 * both buttons to Choose and, as long as the second season's first dungeon is not cleared, plays
 * that season's entrance. Choose stores the selection first, then loads the map, then tells the
 * caller through the callback in arg, so InitPopupbox must have run before a press.
 */
#include "data/player/br_local_data.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/progression.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tween_animation.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scenes/bm_scene.h"

namespace {

constexpr Vec2 LoneSeasonPosition{0, -54};

bool IsOnMap()
{
    return BMScene::CurrentScene() == SceneType::EDungeonList;
}

} // namespace

// The choice between the two seasons of the story.
class PopupboxDungeonSeasonSelect : public PopupBoxBase {
public:
    Link<Button> season0Btn, season1Btn;
    Link<ParticleSystem> season0ClearParticle, season1OpenParticle;
    std::int32_t season1FirstDungeonID = 2001;
    FIELDS_OF(PopupBoxBase, season0Btn, season1Btn, season0ClearParticle, season1OpenParticle, season1FirstDungeonID)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBDungeonSeasonSelect>(boxArg); }

protected:
    void Start() override
    {
        for (const auto& [button, season] : {std::pair(season0Btn, 0), {season1Btn, 1}}) {
            button->OnPress().Subscribe(this, [this, season] { Choose(season); });
            // On the map, the season already selected can't be chosen again; elsewhere both
            // buttons work.
            button->SetUsable(!IsOnMap() || season != BRLocalData::Instance().SelectDungeonSeason);
        }
        if (!BMContents::CheckDungeonClear(season1FirstDungeonID))
            PresentNewSeason();
    }

private:
    // The finished season stands alone, and makes way for the new one.
    void PresentNewSeason()
    {
        season0Btn->Object()->transform.SetAnchoredPosition(LoneSeasonPosition);
        if (const auto group = season1Btn->Object()->Get<CanvasGroup>())
            group->SetAlpha(0);
        season0ClearParticle->Play();
        season0Btn->Object()->Get<TweenAnimation>()->Play();

        const auto arrival = season1Btn->Object()->Get<TweenAnimation>();
        // Subscribed before Play, so that the particles don't miss the start of the tween.
        arrival->OnBegin().Subscribe(this, [this] { season1OpenParticle->Play(); });
        arrival->Play();
    }

    void Choose(std::int32_t season)
    {
        BMUserInfo::SetContents(ContentsType::Dungeon, -1);
        BRLocalData::Instance().SelectHardMode = false;
        BRLocalData::Instance().SelectDungeonSeason = season;
        // On the map the scene is refreshed in place; from elsewhere the map is stacked on the
        // current scene.
        BMScene::LoadScene(Ref<SAStoryMap>::Make(), {.stack = !IsOnMap(), .refresh = IsOnMap()});
        arg->selectCallback.Publish(season);
    }

    Ref<PBDungeonSeasonSelect> arg;
};
COMPONENT(PopupboxDungeonSeasonSelect)
