/*
 * Builds one button for each boss group and keeps it in step with the background run. Start copies
 * the buttons from a template, and updateUI then redraws them all from the player's data whenever
 * the run's ended state flips. A press changes nothing here: it publishes the group on one of two
 * subjects, and the listener decides what follows.
 */
#include "screens/boss_dungeon/boss_dungeon_select_ui.h"

#include "base/records/dungeons/br_adventure_info.h"
#include "content/assets/asset.h"
#include "content/rows/dungeon_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/dungeons.h"
#include "data/player/br_local_data.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/modes/towers.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/scenes/kept_drawn.h"
#include "screens/boss_dungeon/boss_floors.h"
#include "widgets/timers/timer_ui.h"

COMPONENT(BossDungeonSelectUI)

namespace {

// By element, from 1.
constexpr std::array NameColors{"#ff3329", "#14a2e7", "#73ac08", "#fff459", "#ab36e6"};

Ref<BRAdventureInfo> BackgroundRun()
{
    return BMUserInfo::GetAdventurePlayByMode(ContentsType::BossDungeon);
}

bool HasRunEnded()
{
    return BMUserInfo::CheckEndAdventurePlayByMode(ContentsType::BossDungeon);
}

std::int32_t FloorsCleared(std::int32_t group)
{
    // The open floor counts once it is cleared itself. With floor 7 open the result is 6; if 7 is
    // the last floor and already beaten, it is 7. This takes stages to be numbered from 1 without
    // gaps.
    const auto next = HighestOpenFloor(group);
    if (!next)
        return 0;
    return BMContents::CheckDungeonClear(next->DungeonID()) ? next->Stage_index : next->Stage_index - 1;
}

} // namespace

// One boss to choose.
class BossGroupButton : public Component {
public:
    Link<Image> picture;
    Link<BCTMPro> nameText, clearedText;
    Link<SceneObject> runningMark, endedMark, lockedMark;
    Link<BCTMPro> runningFloor;
    Link<TimerUI> timer;
    FIELDS_OF(Component, picture, nameText, clearedText, runningMark, endedMark, lockedMark, runningFloor, timer)

    void ShowBoss(std::int32_t group, const UnitInfo& boss)
    {
        BMAsset::LoadSprite("bigimage", "bigimageAtlas", fmt::format("btn_boss_{}", group), picture);
        nameText->SetText(BMString::GetString(boss.NameID));
        // ElementID 1 takes the first colour, at index 0. An ID outside the array leaves the text
        // in the colour it had.
        if (boss.ElementID >= 1 && boss.ElementID <= std::ssize(NameColors))
            nameText->SetColor(*Color::Parse(NameColors[boss.ElementID - 1]));
    }

    void ShowProgress(std::int32_t group)
    {
        clearedText->SetText(FloorsCleared(group), std::ssize(BMContents::GetBossDungeonFloorList(group)));

        const auto run = BackgroundRun();
        const auto floor = run ? BMContents::GetDungeonData(run->DungeonID) : nullptr;
        const bool isOwn = floor && floor->personalBossInfo->groupID == group;
        // A run whose floor has no row locks all the groups, because isOwn is then false for each
        // of them.
        const bool isLocked = run && !isOwn;
        Object()->Get<Button>()->SetUsable(!isLocked);
        picture->SetMaterial(isLocked ? BRLocalData::grayScale() : nullptr);
        lockedMark->Show(isLocked);
        endedMark->Show(isOwn && HasRunEnded());
        runningMark->Show(isOwn && !HasRunEnded());
        // The mark is on only for this group's own unfinished run, so floor and run are both
        // non-null below.
        if (!runningMark->IsOn())
            return;
        runningFloor->SetText(floor->Stage_index);
        timer->SetTime(run->EndTime);
    }
};
COMPONENT(BossGroupButton)

void BossDungeonSelectUI::Start()
{
    for (const std::int32_t group : groupID)
        AddButton(group);
    // A run ends by time passing, with no event to wait for, so it is polled. Distinct drops the
    // repeated answers, and the buttons aren't redrawn at each tick.
    KeepDrawn(this, [this] { updateUI(); }, Interval(1).Select([](auto) { return HasRunEnded(); }).Distinct());
}

void BossDungeonSelectUI::AddButton(std::int32_t group)
{
    const auto floors = BMContents::GetBossDungeonFloorList(group);
    const auto monster = floors.empty() ? nullptr : BossMonsterOf(*floors.front());
    const auto boss = monster ? BMUnit::GetUnitInfo(monster->unit_id) : nullptr;
    // A group without floors, or whose first floor has no boss or unit row, gets no button.
    if (!boss)
        return;

    const auto made = origin->Copy(btnParent);
    made->name = fmt::format("Group{}", group);
    made->Show(true);
    made->Get<BossGroupButton>()->ShowBoss(group, *boss);
    // The run is looked up at the press, not when the button is made, so the same button can
    // publish on either subject as runs come and go.
    made->Get<Button>()->OnPress().Subscribe(
        this, [this, group] { (BackgroundRun() ? OnSelectGroupAdventure : OnSelectGroup).Publish(group); });
    groupButtonList.Set(group, made->Get<BossGroupButton>());
}

void BossDungeonSelectUI::updateUI()
{
    for (const auto& [group, button] : groupButtonList)
        button->ShowProgress(group);
}
