/*
 * Lists the stages of the hero in the scene's argument, or of id 0 without one, and opens the
 * furthest one reached. When a dungeon ends while the screen is up, its rewards are shown and the
 * pages are drawn again.
 */
#include "data/player/battles/hero_dungeons.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/modes/special_modes.h"
#include "framework/popups/reward_popups.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/dungeons.h"
#include "screens/hero_dungeon/chosen_hero_scene.h"
#include "screens/hero_dungeon/hero_dungeon_select_scroll_view.h"

// The stages of the chosen hero.
class HeroDungeonStageSelectInit : public ChosenHeroScene {
public:
    Link<Button> BackSceneBtn, shopBtn;
    Link<HeroDungeonSelectScrollView> scrollView;
    FIELDS_OF(ChosenHeroScene, BackSceneBtn, shopBtn, scrollView)

protected:
    void Start() override
    {
        SetBackPressKey();
        BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        const auto shown = BMScene::CurrentArg().As<SAHeroDungeon>();
        const std::int32_t hero = shown ? shown->unitID : 0;
        shopBtn->OnPress().Subscribe(this, [hero] { BMScene::LoadScene(Ref<SAHeroDungeonShop>::Make(hero)); });
        ShowStages(BMContents::GetHeroDungeonStageList(hero));
        ShowHero(hero);

        // Here, a stage that has ended has been skipped.
        const auto ended = GameServer::OnDungeonEnd();
        ended.Subscribe(this, [](const auto& rewards) { BMPopupBox::ShowPopupboxReward(rewards); });
        KeepDrawn(this, [this] { DrawPages(); }, ended);
    }

private:
    void DrawPages()
    {
        // The pages are filled again in place rather than through SetItemList, so the list isn't
        // built anew and an open page stays open.
        for (const auto& page : scrollView->item)
            page->Init();
    }

    // The furthest stage that the player has reached is open.
    void ShowStages(const Rows<DungeonData>& stages)
    {
        scrollView->SetItemList(stages);
        // The first stage, whose predecessor is -1, is left out, which turns the count into an
        // index. If three of four stages are reached, two are counted, and stages[2] is the third.
        // This relies on the stages being in order of play.
        const auto furthest = std::ranges::count_if(
            stages, [](const auto& stage) { return stage->PreDungeonID() != -1 && BMUserInfo::IsHeroDungeonReached(*stage); });
        // An empty list ends here, as 0 >= 0, before anything is indexed.
        if (furthest >= std::ssize(stages))
            return;
        // Opening comes first, because it rebuilds the layout from which the pinning reads the
        // page's place.
        scrollView->OpenPage(stages[furthest]->Stage_index);
        scrollView->PinPageToTop(stages[furthest]->Stage_index);
    }
};
COMPONENT(HeroDungeonStageSelectInit)
