/*
 * Fills one entry of the story album and animates its entrance. Show sets the icon, number and
 * title, and locks the button while the chapter is closed. PlayAnimation has to come after Show,
 * because it takes the title from the label and types it anew. The number and the title run as two
 * separate sequences with their own delays.
 */
#include "screens/story/scenario_review_item.h"

#include "content/rows/scenario_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"
#include "framework/story/scenarios.h"
#include "framework/text/bctm_pro.h"

COMPONENT(ScenarioReviewItem)

namespace {

constexpr std::int32_t OpensAfterText = 1020;
// Stands in OpenDungeonID for a chapter that needs no stage cleared.
constexpr std::int32_t AlwaysOpen = -1;

// The stages of a later season are numbered like those of the first, so their chapter is named too.
std::string StageName(std::int32_t dungeonID)
{
    const auto stage = BMContents::GetDungeonData(dungeonID);
    const std::string name = BMContents::DungeonName(stage);
    return stage && stage->storySeason > 0 ? BMContents::GetFloorName(stage->Floor(), stage->storySeason) + ' ' + name : name;
}

} // namespace

void ScenarioReviewItem::Show(const DungeonScenarioAlbum& chapter)
{
    // The native size can only be taken once the icon has its sprite, so it waits for the load.
    BMScenarios::SetScenarioIcon(chapter.chapter_img, icon).NotNone().Subscribe(this, [this] { icon->SetNativeSize(); });
    textIndex->SetText(chapter.Index);
    textTitle->SetText(BMString::GetString(chapter.NameID));

    const bool isOpen = chapter.OpenDungeonID == AlwaysOpen || BMContents::CheckDungeonClear(chapter.OpenDungeonID);
    Object()->Get<Button>()->SetUsable(isOpen);
    if (isOpen)
        return;
    // Replaces the chapter's title: the text is a pattern into which the stage's name is put.
    textTitle->SetText(Format(BMString::GetString(OpensAfterText), StageName(chapter.OpenDungeonID)));
    textTitle->SetColor(Color::Named("shortage"));
}

void ScenarioReviewItem::PlayAnimation(int delay)
{
    // Entry 0 shows its number at once and types its title after 0.5 seconds; entry 4 does so
    // after 0.4 and 1.1 seconds.
    Run(ShowAfter(delay * 0.1));
    Run(TypeTitleAfter(delay * 0.15 + 0.5, textTitle->Text()));
}

Sequence ScenarioReviewItem::ShowAfter(double seconds)
{
    const auto number = textIndex->Object();
    // The template's position is kept as the goal before the number is moved to its start at (0,
    // -30, 0).
    const Vec3 place = number->transform.LocalPosition();
    number->transform.SetLocalPosition({0, -30, 0});
    co_await Seconds(seconds);
    // Neither tween is awaited, so fading and rising run together.
    Tweens::Fade(canvasGroup, 1, 0.5).SetEase(Ease::InSine);
    Tweens::Move(number, place, 0.5, Tweens::Space::Local).SetEase(Ease::OutQuad);
}

// The title is taken by value: the label is emptied at once, and the text has to outlive the wait.
Sequence ScenarioReviewItem::TypeTitleAfter(double seconds, std::string title)
{
    textTitle->SetText("");
    co_await Seconds(seconds);
    Tweens::Type(textTitle, title, 0.5);
}
