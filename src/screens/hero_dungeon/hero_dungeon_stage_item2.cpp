/*
 * Shows a stage as a title that unfolds into a page, from which the stage is played or skipped.
 * Init may run again to draw the current state and leaves the fold as it is. A press on the title
 * or the open page goes through Turn, which tells the list to lay itself out again. Play goes by
 * the skip toggle: off leads to the team screen, on leads to the skip popup.
 */
#include "screens/hero_dungeon/hero_dungeon_stage_item2.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/br_pair_int2.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/hero_dungeons.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/stories.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/label.h"
#include "framework/actions/story_playback.h"
#include "framework/popup_args/hero_dungeon.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/purchase_popups.h"

namespace {

constexpr std::int32_t ClearPreviousText = 368;

} // namespace

void HeroDungeonStageItem2::Init()
{
    const std::int32_t id = stageInfoSc->DungeonID();
    for (const auto& number : {titleStageNumber, infoStageNumber})
        number->SetText(stageInfoSc->Stage_index);
    for (const auto& name : {titleName, infoName})
        name->SetStringID(stageInfoSc->subtitleID);
    ShowConditions();
    ShowPlays(infoClearCount, playBtnText->text());
    UpdateReward(id);

    const bool isPlayable = BMUserInfo::IsHeroDungeonPlayable(*stageInfoSc);
    const bool isDone = BMUserInfo::CheckClearHeroDungeonToday(id);
    ShowPart(playCover, !isPlayable);
    // A stage cleared today gets the done mark alone, even when it can't be played.
    ShowPart(lockMark, !isPlayable && !isDone);
    ShowPart(doneMark, isDone);
    // Each Init sets the toggle anew, so a choice the player made by hand doesn't outlast a
    // redraw. A stage that can be played and was cleared before starts with the skip switched on.
    if (OffersSkip())
        skipBtn->SetOn(isPlayable && BMUserInfo::IsHeroDungeonClearedOnce(id));
}

void HeroDungeonStageItem2::ShowConditions()
{
    const bool isReached = BMUserInfo::IsHeroDungeonReached(*stageInfoSc);
    std::vector<std::string> lines;
    // The single conditions are listed only once the stage is reached. Until then one text stands
    // in for them.
    if (isReached)
        for (const auto& condition : BMUserInfo::CheckHerodungeonOpen(stageInfoSc->DungeonID()).rules)
            lines.emplace_back(BMString::GetString(condition->first));
    else
        lines.emplace_back(BMString::GetString(ClearPreviousText));
    infoOpenSpec->SetText(fmt::format("{}", fmt::join(lines, "\n")));
    // All the lines share one label, so the colour tells whether the stage is reached, not which
    // conditions are met.
    infoOpenSpec->SetColor(ColorOf(isReached));
}

void HeroDungeonStageItem2::SetFold(bool isFold)
{
    infoObj->Show(isFold);
    titleObj->Show(!isFold);
    // The page takes the height of the part that shows. The list must rebuild its layout
    // afterwards, or the pages below keep their old places.
    Object()->transform.SetHeight((isFold ? infoObj : titleObj)->transform.Height());
}

void HeroDungeonStageItem2::Start()
{
    titleBtn->OnPress().Subscribe(this, [this] { Turn(true); });
    infoBtn->OnPress().Subscribe(this, [this] { Turn(false); });
    playBtn->OnPress().Subscribe(this, [this] { Play(); });
    if (skipBtn)
        skipBtn->OnSwitchedOn().Subscribe(this, [this] { RefuseEarlySkip(); });
    if (webToonBtn)
        OfferStories();
}

void HeroDungeonStageItem2::Turn(bool isFold)
{
    // Folding comes before the message, because the list measures the page and asks IsFold as soon
    // as the index arrives.
    SetFold(isFold);
    clickSubtitle.Publish(stageInfoSc->Stage_index);
}

void HeroDungeonStageItem2::Play()
{
    if (!MayPlay())
        return;
    if (!OffersSkip() || !skipBtn->IsOn())
        return OpenTeamScreen();
    // Only the skip needs this check here. On the way through the team screen, the ticket is
    // checked when the battle is started.
    const BRResourceInfo ticket{ResourceType::HeroDungeonTicket, -1, -1, 1};
    if (!BMPopupBox::HasOrOffer(ticket, BMError::NotEnoughHeroDungeonJoinCost))
        return;
    const auto skip = Ref<PBHeroDungeonSkip>::Make();
    skip->dungeonID = stageInfoSc->DungeonID();
    BMPopupBox::ShowPopupBox(skip);
}

void HeroDungeonStageItem2::RefuseEarlySkip()
{
    if (BMUserInfo::IsHeroDungeonClearedOnce(stageInfoSc->DungeonID()))
        return;
    // The handler listens only for switching on, so setting the toggle back doesn't lead here
    // again.
    skipBtn->SetOn(false);
    BMPopupBox::ShowClientError(BMError::Error_HeroDungeonNotYetClear);
}

// The stories of a stage that has been won can be seen again, one after the other.
void HeroDungeonStageItem2::OfferStories()
{
    const std::int32_t id = stageInfoSc->DungeonID();
    const auto before = BMContents::CheckStoryStartDungeon(id, /*allowSkip=*/false);
    const auto after = BMContents::CheckStoryEndDungeon(id, /*allowSkip=*/false);
    // Settling this once at the start is enough for a skip made on this screen, since a skip needs
    // an earlier clear and so doesn't change the answer.
    const bool isWon = BMUserInfo::IsHeroDungeonReached(*stageInfoSc) && BMUserInfo::IsHeroDungeonClearedOnce(id);
    webToonBtn->Object()->Show(isWon && (before || after));
    // The second story starts from the callback of the first, which keeps them from playing at the
    // same time.
    webToonBtn->OnPress().Subscribe(
        this, [before, after] { BMContents::StartStory(before, [after] { BMContents::StartStory(after, [] {}); }); });
}

COMPONENT(HeroDungeonStageItem2)
