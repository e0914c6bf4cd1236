/*
 * Lists the story chapters in a scroll area and replays the one that is pressed. Start makes one
 * entry for each chapter by copying one of two template items. A press opens the intro popup with
 * the chapter's name and image, and when that reports completion the scenario popup follows.
 */
#include "content/rows/scenario_rows.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "framework/popup_args/story.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/scenarios.h"
#include "screens/story/scenario_review_item.h"

namespace {

void PlayScenario(std::int32_t scenarioID)
{
    const auto story = Ref<PBStory>::Make("PopupboxScenario"_popup);
    story->storyValue = scenarioID;
    BMPopupBox::ShowPopupBox(story);
}

void Replay(const DungeonScenarioAlbum& chapter)
{
    const auto intro = Ref<PBScenarioIntro>::Make();
    intro->scenarioIndex = chapter.Index;
    intro->scenarioNameID = chapter.NameID;
    intro->scenarioChapterImageID = chapter.chapter_img;
    // The subscription belongs to the program, so it doesn't depend on the album scene. Only the
    // scenario's id is captured, not the chapter.
    intro->subjectComplete.Subscribe(&Owner::Program(), [id = chapter.ScenarioID] { PlayScenario(id); });
    BMPopupBox::ShowPopupBox(intro);
}

} // namespace

// The story album: the chapters that have been reached can be seen again.
class DungeonScenarioReviewInit : public BaseScene {
public:
    Link<Button> BackSceneBtn;
    Link<ScrollArea> scrollRect;
    Link<ScenarioReviewItem> upItem, downItem; // by turns
    FIELDS_OF(BaseScene, BackSceneBtn, scrollRect, upItem, downItem)

protected:
    void Start() override
    {
        BackSceneBtn->OnPress().Subscribe(this, BMScene::PreScene);
        SetBackPressKey();

        int place = 0;
        for (const auto& chapter : BMScenarios::GetDungeonScenarioAlbumList()) {
            const auto item = GetItem()->Object()->Copy(scrollRect->content)->Get<ScenarioReviewItem>();
            item->Object()->Show(true);
            item->Show(*chapter);
            // The handle is captured by value, because the loop variable is a reference that is
            // gone when the button is pressed.
            item->Object()->Get<Button>()->OnPress().Subscribe(this, [chapter] { Replay(*chapter); });
            item->PlayAnimation(place++);
        }
    }

private:
    // The exchange returns the old value, false at first: the first, third and fifth chapters copy
    // upItem, the second and fourth downItem.
    Link<ScenarioReviewItem> GetItem() { return std::exchange(bFlip, !bFlip) ? downItem : upItem; }

    bool bFlip = false;
};
COMPONENT(DungeonScenarioReviewInit)
