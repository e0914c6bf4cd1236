/*
 * Shows the chapters of the current season and, for the chosen chapter, its dungeons and its
 * stories. Start fills the chapter list once and opens the player's chapter; ShowChapter then
 * refills the other two lists, each of which remembers its chapter and skips a repeat. The
 * dungeons come in one by one from a sequence held in refreshFunc, which has to be stopped before
 * their list changes. Pressing an open dungeon only selects it; StartDungeon then stores the
 * selection and reloads the map there.
 */
#include "base/enums/modes/contents_type.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/dungeons/stories.h"
#include "data/rules/events/locks.h"
#include "engine/core/fields.h"
#include "engine/flow/sequence.h"
#include "engine/flow/stream.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/layout/layout.h"
#include "framework/actions/story_playback.h"
#include "framework/debug_x.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "screens/dungeons/localinformation_dungeon.h"
#include "widgets/small/localinformation_chapter.h"
#include "widgets/small/localinformation_story.h"

namespace {

constexpr double SecondsBetweenDungeons = 0.05;

// A jump to the first dungeon leads to the second, unless the server has switched that off.
constexpr std::int32_t FirstDungeon = 1;
constexpr std::int32_t SecondDungeon = 2;

bool IsOpen(const DungeonData& dungeon)
{
    // Open once it is cleared, when no dungeon comes before it (-1), or when the one before it is
    // cleared.
    return BMContents::CheckDungeonClear(dungeon.DungeonID()) || dungeon.PreDungeonID() == -1 ||
           BMContents::CheckDungeonClear(dungeon.PreDungeonID());
}

// A shown copy of a hidden entry.
template<class Entry> Link<Entry> AddEntry(Link<Entry> pattern, Link<SceneObject> root, std::vector<Link<Entry>>& list)
{
    const auto object = pattern->Object()->Copy(root);
    object->Show(true);
    return list.emplace_back(object->template Get<Entry>());
}

template<class Entry> void DestroyEntries(std::vector<Link<Entry>>& list)
{
    // The list is emptied before the first entry is destroyed, so it doesn't hold on to destroyed
    // entries.
    for (const auto& entry : std::exchange(list, {}))
        entry->Object()->Destroy();
}

Stream<> OnPressOf(const Component& entry)
{
    return entry.Object()->Get<Button>()->OnPress();
}

} // namespace

// The overview of the story map's region: its chapters, and of one chapter the dungeons to jump to and the stories to replay.
class PopupboxLocalinformation : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<Button> startDungeon;
    Link<BCTMPro> currentPos;
    Link<LocalinformationChapter> dungeonChapter;
    Link<LocalinformationDungeon> dungeonStage;
    Link<LocalinformationStory> dungeonStory;
    Link<SceneObject> dungeonChapterRoot;
    Link<SceneObject> dungeonDungeonRoot;
    Link<SceneObject> dungeonStoryRoot;
    Link<SceneObject> noStory; // shown instead of an empty list
    FIELDS_OF(PopupBoxBase, closeBtn, startDungeon, currentPos, dungeonChapter, dungeonStage, dungeonStory, dungeonChapterRoot,
              dungeonDungeonRoot, dungeonStoryRoot, noStory)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        startDungeon->OnPress().Subscribe(this, [this] { StartDungeon(); });

        const std::int32_t currentChapter = BMContents::GetDungeonFlow(BMUserInfo::State().SelectDungeon);
        const auto current = BMContents::GetCurrentDungeonData();
        currentPos->SetColor(LocalinformationDungeon::NameColor());
        currentPos->SetText(currentChapter, current ? current->FloorIndex() : 0);

        for (const auto chapter : BMContents::GetFloorList(BMUserInfo::State().SelectContents, season)) {
            const auto entry = AddEntry(dungeonChapter, dungeonChapterRoot, listChapter);
            entry->SetChapter(season, chapter);
            OnPressOf(*entry).Subscribe(this, [this, chapter] { ShowChapter(chapter); });
        }
        ScrollTo(currentChapter);
        ShowChapter(currentChapter);
    }

private:
    // So many entries up as stand before that chapter's.
    void ScrollTo(std::int32_t chapter)
    {
        // The distance between entries is measured from the first two, so a shorter list is left
        // where it is.
        if (listChapter.size() < 2)
            return;
        // The copies were added just now; without a rebuild their positions might not be laid out
        // yet.
        Layout::RebuildNow(dungeonChapterRoot);
        const float step =
            listChapter[0]->Object()->transform.AnchoredPosition().y - listChapter[1]->Object()->transform.AnchoredPosition().y;
        // With entries at -50 and -170 the step is 120, and chapter 4 moves the list up by 360.
        // Chapter 1 leaves it at 0.
        dungeonChapterRoot->transform.SetAnchoredPosition({0, step * static_cast<float>(chapter - 1)});
    }

    void ShowChapter(std::int32_t chapter)
    {
        UpdateDungonList(chapter);
        UpdateStoryList(chapter);
    }

    void UpdateDungonList(std::int32_t chapter)
    {
        // Pressing the shown chapter again keeps its list and the selected dungeon.
        if (chapter == selectFloor)
            return;
        // Has to come before the list is emptied: a sequence still running for the old chapter
        // would go on adding its dungeons to the new list.
        refreshFunc.Stop();
        DestroyEntries(listDungeon);
        selectFloor = chapter;
        // The old selection belongs to a list that is gone, so the start button waits for a new
        // one.
        selectDungeon = -1;
        startDungeon->SetUsable(false);
        for (const auto& entry : listChapter)
            entry->SelectChapter(chapter);
        refreshFunc = Run(LoadDungeon(chapter));
        dungeonDungeonRoot->transform.SetAnchoredPosition({});
    }

    Sequence LoadDungeon(std::int32_t floor)
    {
        for (const auto& dungeon : BMContents::GetFloorDungeonList(BMUserInfo::State().SelectContents, floor, season)) {
            const auto entry = AddEntry(dungeonStage, dungeonDungeonRoot, listDungeon);
            const bool open = IsOpen(*dungeon);
            entry->SetDungeonInfo(dungeon->DungeonID(), open);
            // A locked dungeon is listed without a handler, so a press can't make it
            // selectDungeon.
            if (open)
                OnPressOf(*entry).Subscribe(this, [this, id = dungeon->DungeonID()] { SelctDungeon(id); });
            // At 0.05 seconds each, 20 dungeons take about a second, and the player may change the
            // chapter meanwhile.
            co_await Seconds(SecondsBetweenDungeons);
        }
        DebugX::Log("LoadDungeon");
    }

    void UpdateStoryList(std::int32_t chapter)
    {
        // Kept apart from selectFloor, because UpdateDungonList has already set that to the new
        // chapter by now.
        if (chapter == selectFloorForStory)
            return;
        DestroyEntries(listStory);
        selectFloorForStory = chapter;
        for (const auto& set : BMContents::GetDungeonStoryList(chapter, season)) {
            const auto entry = AddEntry(dungeonStory, dungeonStoryRoot, listStory);
            entry->SetStoryName(*set);
            OnPressOf(*entry).Subscribe(this, [set] { BMContents::StartStory(set, [] {}); });
        }
        ShowPart(noStory, listStory.empty());
        dungeonStoryRoot->transform.SetAnchoredPosition({});
    }

    void SelctDungeon(std::int32_t dungeonID)
    {
        selectDungeon = dungeonID;
        startDungeon->SetUsable(true);
        for (const auto& entry : listDungeon)
            entry->SelectStage(dungeonID);
    }

    void StartDungeon()
    {
        const bool skipFirst =
            selectDungeon == FirstDungeon && !BMEvent::CheckSystemFunctionOff(SystemFunction::SkippingTheFirstStage);
        const auto contents = BMUserInfo::State().SelectContents;
        const auto map = Ref<SAStoryMap>::Make();
        map->dungeonID = skipFirst ? SecondDungeon : selectDungeon;
        BMUserInfo::SetContents(contents, map->dungeonID);
        // Contents other than Dungeon switch hard mode on; for Dungeon the flag keeps the value it
        // had.
        if (contents != ContentsType::Dungeon)
            BRLocalData::Instance().SelectHardMode = true;
        BMScene::LoadScene(map, {.stack = false, .refresh = true});
    }

    std::vector<Link<LocalinformationChapter>> listChapter;
    std::vector<Link<LocalinformationDungeon>> listDungeon;
    std::vector<Link<LocalinformationStory>> listStory;
    Running refreshFunc; // fills the list of dungeons
    // Taken once, from the dungeon selected when the popup is made, so all three lists stay with
    // the same season.
    const std::int32_t season = BMContents::GetDunegonSeason(BMUserInfo::State().SelectDungeon);
    std::int32_t selectFloor = -1;
    std::int32_t selectFloorForStory = -1;
    std::int32_t selectDungeon = -1;
};
COMPONENT(PopupboxLocalinformation)
