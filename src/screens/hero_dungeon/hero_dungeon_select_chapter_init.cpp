/*
 * Shows the chapters as buttons and opens a chapter's popup on a press. The selectSetID of a
 * button ties together its lock check, its alarm and its popup. Start also takes the chapter left
 * open out of the scene's argument and clears it there, so that it is reopened once and not at
 * each later visit.
 */
#include "data/player/battles/hero_dungeons.h"
#include "data/rules/events/locks.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/hero_dungeon.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "widgets/small/reference_holders.h"

namespace {

constexpr std::int32_t WholeChapter = -1;

void OpenChapter(std::int32_t chapterID)
{
    const auto chapter = Ref<PBSelectHeroDungeon>::Make();
    chapter->selChapterID = chapterID;
    BMPopupBox::ShowPopupBox(chapter);
}

} // namespace

// The entrance of the hero dungeon: a chapter for each faction.
class HeroDungeonSelectChapterInit : public BaseScene {
public:
    Link<Button> BackSceneBtn, shopBtn;
    std::vector<Link<BtnSelectID>> btnSelect;
    FIELDS_OF(BaseScene, BackSceneBtn, shopBtn, btnSelect)

protected:
    void Start() override
    {
        SetBackPressKey();
        BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        shopBtn->OnPress().Subscribe(this, [] { BMScene::LoadScene(SceneType::EHeroDungeonShop); });
        for (const auto& chapter : btnSelect) {
            const std::int32_t id = chapter->selectSetID;
            // The button of a locked chapter is hidden altogether, so its handler can be attached
            // regardless.
            chapter->Object()->Show(!BMEvent::CheckHeroDungeonLockEvent(id, WholeChapter));
            // The id is captured by value, because the loop's variables are gone by the time of a
            // press.
            chapter->setBtn->OnPress().Subscribe(this, [id] { OpenChapter(id); });
            ShowPart(chapter->alarmObj, BMUserInfo::IsEnablePlayHeroDungeonWithChapter(id));
        }

        // Back from a hero's stages, the player finds the chapter as he left it.
        if (const auto left = std::exchange(BMScene::OwnArg<SAHeroDungeonChapters>()->left, std::nullopt))
            OpenChapter(*left);
    }
};
COMPONENT(HeroDungeonSelectChapterInit)
