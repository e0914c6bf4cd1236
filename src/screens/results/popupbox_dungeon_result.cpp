/*
 * Shows how a battle ended and leads on from it. Start wires the buttons, draws verdict and
 * rewards, and then, if the dungeon has data, adds the mode panels; a victory also brings stars
 * where the mode has them, and a story followed by offers. The close button and the back key go
 * through Leave, which settles the selected stage, closes the popup and then tells the caller.
 * Retry and next stage close the popup and publish their own callbacks instead. All of it reads
 * the argument stored by InitPopupbox, so that has to come first.
 */
#include "base/enums/rewards/collection_type.h"
#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "content/rows/summon_rows.h"
#include "content/tables/row_search.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/summons.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/dungeons/stories.h"
#include "data/rules/events/seen_events.h"
#include "data/rules/heroes/game_speed.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/ui/input/input.h"
#include "framework/actions/doors.h"
#include "framework/actions/limited_sale.h"
#include "framework/actions/story_playback.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popup_args/events.h"
#include "framework/popup_args/summon.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "screens/results/result_mode_panels.h"
#include "widgets/cells/post_resource_reward_scroll_view.h"
#include "widgets/rewards/star_reward.h"
#include "widgets/rewards/star_reward_info_box.h"

namespace {

constexpr std::int32_t ArenaWinText = 997;
constexpr std::int32_t ArenaLossText = 930;
// A finger that still taps where the battle had its start button, or the back key, must not leave the result unread.
constexpr double DeafSeconds = 0.5;

// Besides the star display, this decides whether leaving moves the selection on and whether a
// summon may be offered.
bool HasStars(const DungeonData& dungeon)
{
    return dungeon.ModeType() == ContentsType::Dungeon || dungeon.ModeType() == ContentsType::HardDungeon;
}

// A mode that is not listed, the hard dungeon among them, gives no occasion, and MakeOffers then
// skips the shop check.
std::optional<GoodsOpenClientType> SaleAfter(ContentsType mode)
{
    switch (mode) {
    case ContentsType::Dungeon: return GoodsOpenClientType::DungeonClear;
    case ContentsType::ArenaAttack: return GoodsOpenClientType::ArenaWin;
    case ContentsType::OrdealTower: return GoodsOpenClientType::OrdealClear;
    default: return std::nullopt;
    }
}

void ShowNoticesOf(std::int32_t dungeonID)
{
    for (const auto& event : BMEvent::TryGetEventTimeCheckEvent(EventKind::Notice)) {
        // The ID is compared as text, so "7001" matches dungeon 7001 but "07001" does not. Each
        // match opens a popup of its own.
        if (event->Arg4 != std::to_string(dungeonID))
            continue;
        const auto notice = Ref<PBEvent>::Make();
        notice->eventInfo = event;
        BMPopupBox::ShowPopupBox(notice);
    }
}

} // namespace

// How a battle has ended: the verdict, the meter, the rewards, and the ways on.
class PopupboxDungeonResult : public PopupBoxBase {
public:
    Link<SceneObject> clearObj, gameOverObj, advice;
    Link<SceneObject> bossGlory; // a boss's fall weighs more than another win
    Link<BCTMPro> clearText, loseText, adviceText;
    Link<Label> dungeonName;
    Link<ResourceRewardScrollView> rewardScrollView, postScrollView;
    Link<Button> closeBtn, retryBtn, nextDungeonBtn, starInfoBtn;
    Link<StarReward> starReward;
    Link<StarRewardInfoBox> starRewardInfoBox;
    Link<ResultModePanels> modePanels;
    // MoveSelectionOn treats this ID like the lack of a next dungeon: it resets the selection
    // instead of moving there.
    std::int32_t season1FirstHardDungeonID = 7001;
    FIELDS_OF(PopupBoxBase, clearObj, gameOverObj, advice, bossGlory, clearText, loseText, adviceText, dungeonName,
              rewardScrollView, postScrollView, closeBtn, retryBtn, nextDungeonBtn, starInfoBtn, starReward, starRewardInfoBox,
              modePanels, season1FirstHardDungeonID)

    // Only its own buttons and its own back key close it, for a battle that is over has no other way out.
    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        arg = Expect<PBDungeonResult>(boxArg);
        dungeon = BMContents::GetDungeonData(arg->dungeonID);
        isNotClose = true;
    }

protected:
    void Start() override
    {
        WireWaysOn();
        ShowVerdict();
        auto rewards = arg->listResource;
        // The star rewards are taken out of the local data as they are added, so a later result
        // does not show them again. They go into a copy, which leaves the argument's own list as
        // it was.
        std::ranges::copy(std::exchange(BRLocalData::Instance().dungeonGetStarReward, {}), std::back_inserter(rewards));
        ShowSplitRewards(rewards, rewardScrollView, postScrollView);
        const bool waitsInTheTower = arg->clear && dungeon && dungeon->ModeType() == ContentsType::OrdealTower;
        if (waitsInTheTower)
            adviceText->SetStringID("result.rewardInTheTower"_text);
        // Advice appears only when there are no rewards, star rewards included. After a defeat it
        // keeps the text it has; after a cleared tower floor the text has just been replaced.
        advice->Show(rewards.empty() && (!arg->clear || waitsInTheTower));

        BMPopupBox::ClosePopupBox("PopupIngameUnitInfo"_popup);
        // A story that follows the victory has a speed of its own.
        const auto isInFront = [this] { return BMPopupBox::FrontPopup().Get() == this; };
        // The speed is set once at the outset, and then at each tick only while this popup is in
        // front. Without the filter, a story playing on top would have its speed overwritten.
        Interval(1).Where(isInFront).StartWith().Subscribe(this, [] { BMUnit::SetCurrentGameSpeed(1); });
        // Panels, stars and story all need the dungeon's data; the verdict and the rewards above
        // do not.
        if (!dungeon)
            return;
        modePanels->Show(*dungeon, *arg);
        if (arg->clear && HasStars(*dungeon))
            ShowStars();
        if (arg->clear)
            TellStoryThenOffer();
    }

private:
    void ShowVerdict()
    {
        clearObj->Show(arg->clear);
        gameOverObj->Show(!arg->clear);
        bossGlory->Show(arg->isBossStage);
        dungeonName->SetText(arg->dungeonName);
        // An empty name hides the parent of the label, not just the label.
        dungeonName->Object()->Parent()->Show(!arg->dungeonName.empty());
        // Other battles keep the texts that the two labels already have.
        if (arg->modePvp) {
            clearText->SetStringID(ArenaWinText);
            loseText->SetStringID(ArenaLossText);
        }
        BMSound::Instance()->InitBGM();
        BMSound::Instance()->PlayAudioClipEffectSound(arg->clear ? "sfx_dungeonWin" : "sfx_dungeonLose");
    }

    void ShowStars()
    {
        const bool isHard = dungeon->ModeType() == ContentsType::HardDungeon;
        starReward->Object()->Show(true);
        // Hard dungeons keep their star counts in a collection of their own, so the type has to
        // follow the mode.
        starReward->InitStar(arg->dungeonID,
                             isHard ? CollectionType::HardDungeonStarCount : CollectionType::NormalDungeonStarCount);
        starRewardInfoBox->InitStarRewardInfoBox(arg->dungeonID);
        starInfoBtn->Object()->Show(true);
        starInfoBtn->OnPress().Subscribe(this, [box = starRewardInfoBox->Object()] { box->Show(!box->IsOn()); });
    }

    void WireWaysOn()
    {
        retryBtn->Object()->Show(arg->retryVisible);
        nextDungeonBtn->Object()->Show(arg->nextStageVisible);
        // The pointers lead into arg, which this popup holds, so that each button finds its own
        // callback at the press. The popup is told to close before the caller gets the answer.
        for (const auto& [button, answer] : {std::pair(retryBtn, &arg->callbackRetry), {nextDungeonBtn, &arg->callbackNextStage}})
            button->OnPress().IgnoreFirst(DeafSeconds).Subscribe(this, [this, answer] {
                CloseSelf();
                answer->Publish(0);
            });
        // The caller receives 1 from this button after a victory and 0 after a defeat. The back
        // key sends 0.
        closeBtn->OnPress().IgnoreFirst(DeafSeconds).Subscribe(this, [this] { Leave(arg->clear ? 1 : 0); });

        // A popup that lies over this one takes the key first.
        Input::BackPresses().IgnoreFirst(DeafSeconds).Subscribe(this, [this] {
            if (BMPopupBox::FrontPopup().Get() == this)
                Leave(0);
        });
    }

    void Leave(std::int32_t endCode)
    {
        // The selection is settled before the scene changes, and the caller is told last. The
        // dungeon is tested here because Start also lets a result without dungeon data stay open.
        if (dungeon && arg->clear && HasStars(*dungeon))
            MoveSelectionOn();
        else if (dungeon && dungeon->ModeType() == ContentsType::AlienNomalDungeon)
            BMContents::SendDungeonListScene();
        CloseSelf();
        if (arg->endPreScene)
            BMScene::PreScene();
        arg->callEnd.Publish(endCode);
    }

    // To the next stage, unless that has been cleared before.
    void MoveSelectionOn()
    {
        const ContentsType mode = dungeon->ModeType();
        const auto floor = BMContents::GetCurrentFloorDungeonList(mode);
        if (floor.empty())
            return;
        std::int32_t next = BMContents::GetNextDungeonID(mode, arg->dungeonID);
        // Inside a floor the next stage is the one whose floor_index is higher by one, so index 3
        // leads to index 4; if there is none, the selection stays. Only the last stage of the
        // floor uses the result of GetNextDungeonID.
        if (floor.back()->DungeonID() != arg->dungeonID) {
            const auto follower =
                FindFirst(floor, [&](const DungeonData& other) { return other.floor_index == dungeon->floor_index + 1; });
            if (!follower)
                return;
            // There is nowhere to move to when the next ID is -1 or the one in
            // season1FirstHardDungeonID, so the selection is reset.
            next = follower->DungeonID();
        } else if (next == -1 || next == season1FirstHardDungeonID) {
            return BMUserInfo::SetContentsInit();
        }
        // After a win in stage 12, the selection goes to 13 if that is still uncleared. If 13 has
        // been cleared before, it stays on 12, so replaying old stages does not push the player
        // forward.
        BMUserInfo::SetContents(mode, BMContents::CheckDungeonClear(next) ? arg->dungeonID : next);
    }

    // The story's own stages tell theirs only at the first clear.
    void TellStoryThenOffer()
    {
        const auto story = BMContents::CheckStoryEndDungeon(arg->dungeonID, /*allowSkip=*/true);
        // The count is taken to include this victory, so 1 is the first clear and 2 or more a
        // repeat. In other modes the count is not looked at, and a story plays whenever one is
        // found.
        const bool isKnown = dungeon->ModeType() == ContentsType::Dungeon &&
                             BMUserInfo::GetCollectionValue(CollectionType::DungeonClearCount, arg->dungeonID) > 1;
        if (!story || isKnown)
            return MakeOffers();
        // The popup may be gone when the story ends, so the callback holds a Link and makes the
        // offers only if it still leads somewhere.
        BMContents::StartStory(story, [self = Link<PopupboxDungeonResult>(this)] {
            if (self)
                self->MakeOffers();
        });
    }

    void MakeOffers()
    {
        // A summon offer takes the place of the shop check and the notices, which follow only when
        // no summon is offered.
        if (HasStars(*dungeon) && OfferSummon())
            return;
        if (const auto occasion = SaleAfter(dungeon->ModeType()))
            CheckLimitShopOpen(*occasion);
        ShowNoticesOf(arg->dungeonID);
    }

    bool OfferSummon()
    {
        // A summon qualifies if this very dungeon opens it and the player has not finished it yet.
        const auto isOpenedHere = [this](const GachaSelectSummonInfo& summon) {
            return summon.OpenDungeonID == arg->dungeonID && !BMUserInfo::CheckEndSelectSummon(summon.GachaID);
        };
        if (!FindFirst(BMContents::GetGachaSelectSummonListInfo(), isOpenedHere))
            return false;
        const auto offer = Ref<PBSelectSummon>::Make();
        offer->subjectYes.Subscribe(this, [this] { doors.ToSummons(EDimensionGachaTabItemType::Hero); });
        // Going to the summons does not pass through Leave, so the selection has to be moved on
        // here, and only once the new place has been entered.
        doors.OnEntered().Subscribe(this, [this] { MoveSelectionOn(); });
        BMPopupBox::ShowPopupBox(offer);
        return true;
    }

    Ref<PBDungeonResult> arg;
    Ref<const DungeonData> dungeon; // may be none
    Doors doors;
};
COMPONENT(PopupboxDungeonResult)
