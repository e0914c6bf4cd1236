/*
 * Two buttons that start repeated runs of the selected dungeon, one with battles shown and one
 * without. The shared base decides once, in Start, whether the button is there, and passes a press
 * to Ask. Each Ask opens a popup and, once that is confirmed, resets the run's record, turns auto
 * play on and calls the screen through its interface. The record has to be ready before that call.
 */
#include "base/enums/modes/contents_type.h"
#include "base/enums/rewards/collection_type.h"
#include "base/record_lists.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/battle_random.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/dungeons/stars.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/events/locks.h"
#include "framework/popup_args/battle.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/base_scene.h"
#include "widgets/team/dungeon_repeat.h"

namespace {

constexpr std::int32_t AllStars = 3;
constexpr std::int32_t FastRepeatTitleText = 34127;
constexpr std::int32_t FastRepeatQuestionText = 34147;
constexpr std::int32_t FastRepeatYesText = 34148;

// One that has been cleared; of the story, with all its stars.
bool MayBeRepeated(const DungeonData& dungeon)
{
    const ContentsType mode = dungeon.ModeType();
    // An uncleared dungeon passes only while event dungeons are the selected contents; the stars
    // are then not looked at.
    if (!BMContents::CheckDungeonClear(dungeon.DungeonID()))
        return BMUserInfo::State().SelectContents == ContentsType::EventDungeon;
    // The star rule holds for the two story modes alone, and switching the system function off
    // lifts it for them too.
    if (BMEvent::CheckSystemFunctionOff(SystemFunction::RepeatsNeedThreeStars) ||
        (mode != ContentsType::Dungeon && mode != ContentsType::HardDungeon))
        return true;
    const auto counter =
        mode == ContentsType::Dungeon ? CollectionType::NormalDungeonStarCount : CollectionType::HardDungeonStarCount;
    // The collection value holds the stars as flags, so they are counted rather than compared
    // directly: two flags set give 2, which is less than 3, and the button stays away.
    return BMContents::GetStarRewardFlagToCount(Saturate32(BMUserInfo::GetCollectionValue(counter, dungeon.DungeonID()))) >=
           AllStars;
}

} // namespace

// A button of a team screen that starts a run of battles on auto play. It is there only where that is allowed.
class RepeatButton : public Component {
public:
    float imageSwapInteval = 0;
    Link<Button> repeatBtn;
    std::vector<Ref<Sprite>> imageList; // its picture is one of these at random; may be empty
    Link<BaseScene> initScene;
    FIELDS_OF(Component, imageSwapInteval, repeatBtn, imageList, initScene)

protected:
    // The seconds between two pictures, 2.5 or 10 depending on the derived button.
    explicit RepeatButton(float swapSeconds) : imageSwapInteval(swapSeconds) {}

    virtual bool IsOffered(const DungeonData&) const { return true; }
    virtual void Ask(const DungeonData& dungeon) = 0;

    void Start() override
    {
        const auto dungeon = BMContents::GetDungeonData(BMUserInfo::State().SelectDungeon);
        // A hidden button gets no press handler and no picture timer.
        if (!dungeon || !IsOffered(*dungeon) || !MayBeRepeated(*dungeon))
            return repeatBtn->Object()->Show(false);
        // The handler holds its own handle to the dungeon, so it asks about the one selected at
        // Start even if the selection changes later.
        repeatBtn->OnPress().Subscribe(this, [this, dungeon] { Ask(*dungeon); });
        // A random pick needs at least one entry; with an empty list the button keeps the picture
        // it has.
        if (!imageList.empty())
            Interval(imageSwapInteval).StartWith().Subscribe(this, [this] {
                const auto& sprite = imageList[BMUserInfo::GetLocalPlayRand(0, CountOf(imageList))];
                repeatBtn->Object()->Get<Image>()->SetSprite(sprite);
            });
    }

    static void BeginRun()
    {
        BMUserInfo::State().dungeonRepeatPlayInfo->Clear();
        BMUserInfo::SetContentsLocalDataAuto(BMUserInfo::State().SelectContents, true);
    }
};

class DungeonRepeatUI : public RepeatButton {
public:
    DungeonRepeatUI() : RepeatButton(2.5f) {}

private:
    void Ask(const DungeonData& dungeon) override
    {
        const auto question = Ref<PBDungeonRepeatSet>::Make();
        question->dungeonID = dungeon.DungeonID();
        question->repeatCallback.Subscribe(this, [this](std::int32_t count) {
            // The cast gives null when no scene is linked or when the scene doesn't offer this
            // kind of repeat. Nothing has been changed by then, so returning leaves auto play and
            // the record alone.
            auto* screen = dynamic_cast<IDungeonRepeat*>(initScene.Get());
            if (count < 1 || !screen)
                return;
            // BeginRun clears the same record that takes the count, so the count is written after
            // it and before the screen starts.
            BeginRun();
            BMUserInfo::State().dungeonRepeatPlayInfo->repeatCount = count;
            screen->InGameRepeatStart(count);
        });
        BMPopupBox::ShowPopupBox(question);
    }
};
COMPONENT(DungeonRepeatUI)

// The same for battles that are computed without being shown.
class DungeonFastRepeatUI : public RepeatButton {
public:
    DungeonFastRepeatUI() : RepeatButton(10) {}

private:
    bool IsOffered(const DungeonData& dungeon) const override
    {
        return !BMEvent::CheckSystemFunctionOff(SystemFunction::FastRepeats) &&
               BMEvent::CheckAdventure5021(ToInt(dungeon.ModeType()));
    }

    void Ask(const DungeonData&) override
    {
        const auto question = BMPopupBox::ShowQuestion(BMString::GetString(FastRepeatQuestionText), this, [this] {
            auto* screen = dynamic_cast<IDungeonFastRepeat*>(initScene.Get());
            if (!screen)
                return;
            // The fast run has a record of its own, which is cleared in addition to the one that
            // BeginRun clears.
            BMUserInfo::State().dungeonRepeatFastPlayInfo->Clear();
            BeginRun();
            screen->InGameFastRepeatStart();
        });
        question->strTitle = BMString::GetString(FastRepeatTitleText);
        // The button's label is handed over as a text number, whereas the title above is already
        // looked up.
        question->strYesBtn = FastRepeatYesText;
    }
};
COMPONENT(DungeonFastRepeatUI)
