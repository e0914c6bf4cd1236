/*
 * Keeps the road in step with the dungeon selected on the screen. Each selection arrives from
 * dependency in Show, which stores it in currentDungeonData and redraws the places, the chapter's
 * name, the star boxes and the opening time. A claimed star reward or a new rank redraws only what
 * ShowProgress covers. A press on a neighbour is handed to dependency's Choose, and a new
 * selection comes back by the same stream. Go checks the dungeon and either loads the team scene
 * or tells the player what stands in the way.
 */
#include "content/texts/bm_string.h"
#include "data/player/battles/dungeons.h"
#include "data/player/change_set.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/dungeons.h"
#include "screens/dungeons/difficulty_color.h"
#include "screens/dungeons/dungeon_data_dependency.h"
#include "screens/dungeons/dungeon_list_place.h"
#include "screens/dungeons/star_floor_reward_box.h"
#include "widgets/rewards/star_reward_info_box.h"
#include "widgets/timers/dungeon_enable_time.h"

namespace {

constexpr std::int32_t ClearFirstText = 11613;

// A hard dungeon waits for a normal one, and for the hard one before it.
std::int32_t MissingBefore(const DungeonData& hard)
{
    // A prevHardDungeonID of -1 means that no normal dungeon is required. The normal one is named
    // first: if it is 105 and not cleared, the result is 105, and once it is cleared, the result
    // is PreDungeonID().
    const bool needsNormal = hard.prevHardDungeonID != -1 && !BMContents::CheckDungeonClear(hard.prevHardDungeonID);
    return needsNormal ? hard.prevHardDungeonID : hard.PreDungeonID();
}

} // namespace

// The road along the foot of the map: the selected dungeon between its neighbours, its stars, and the way to the team.
class DungeonListBottomGroup : public Component {
public:
    Link<DungeonDataDependency> dependency;
    Link<DungeonListPlace> prevDungeon2, prevDungeon1, currentDungeon, nextDungeon1, nextDungeon2;
    Link<Button> starInfoBtn;
    Link<StarRewardInfoBox> starRewardInfoBox;
    Link<StarFloorRewardBox> starFloorRewardBox;
    Link<Button> selectDungeonBtn;
    Link<BCTMPro> startDungeonText;            // names the chapter that the button leads to
    Link<DungeonEnableTime> dungeonEnableTime; // optional
    FIELDS_OF(Component, dependency, prevDungeon2, prevDungeon1, currentDungeon, nextDungeon1, nextDungeon2, starInfoBtn,
              starRewardInfoBox, starFloorRewardBox, selectDungeonBtn, startDungeonText, dungeonEnableTime)

    void GoTeamSelectScene()
    {
        const ContentsType mode = currentDungeonData->ModeType();
        // Only ContentsType::Dungeon leads to the normal team scene; any other mode takes the hard
        // one.
        const auto scene = mode == ContentsType::Dungeon ? SceneType::EDungeonTeamSetting : SceneType::EHardDungeonTeamSetting;
        BMScene::LoadScene(Ref<SAStage>::Make(scene, mode, currentDungeonData->DungeonID()));
    }

protected:
    void Start() override
    {
        // When the timer reports its end, the go button comes back without a new selection.
        if (dungeonEnableTime)
            dungeonEnableTime->OnTimeUIOff().Subscribe(this, [this] { SetWaiting(false); });
        // Show reads the dungeon without a check, so an empty selection must not reach it; the
        // road then keeps the dungeon shown last.
        dependency->OnSelectDungeonAsObservable().NotNone().Subscribe(
            this, [this](const Ref<const DungeonData>& selected) { Show(selected); });

        // A new rank opens dungeons.
        KeepDrawn(this, [this] { ShowProgress(); }, GameServer::OnGetDungeonStarRewardAck(), BMUserInfo::OnRankUp());

        // Each button keeps a distance, not a dungeon. The target is worked out at the press from
        // currentDungeonData, so wiring once is enough: with the third dungeon of a floor
        // selected, prevDungeon2 leads to the first.
        for (const auto& [place, steps] : {std::pair(prevDungeon2, -2), {prevDungeon1, -1}, {nextDungeon1, 1}, {nextDungeon2, 2}})
            place->Object()->Get<Button>()->OnPress().Subscribe(
                this, [this, steps] { dependency->Choose(BMContents::GetFloorNeighbour(*currentDungeonData, steps)); });

        starInfoBtn->OnPress().Subscribe(this, [box = starRewardInfoBox->Object()] { box->Show(!box->IsOn()); });
        if (!dependency->isTutorialSkip)
            selectDungeonBtn->OnPress().Subscribe(this, [this] { Go(); });
    }

private:
    // Each place with its dungeon, which is none beyond the ends of the floor.
    std::vector<std::pair<Link<DungeonListPlace>, Ref<const DungeonData>>> Road() const
    {
        const auto at = [this](std::int32_t steps) { return BMContents::GetFloorNeighbour(*currentDungeonData, steps); };
        return {{prevDungeon2, at(-2)},
                {prevDungeon1, at(-1)},
                {currentDungeon, currentDungeonData},
                {nextDungeon1, at(1)},
                {nextDungeon2, at(2)}};
    }

    void Show(const Ref<const DungeonData>& selected)
    {
        // This has to come first, because ShowProgress and Road read the field and would otherwise
        // draw the dungeon before.
        currentDungeonData = selected;
        ShowProgress();
        startDungeonText->SetText(BMContents::GetFloorName(selected->Floor(), selected->storySeason));
        startDungeonText->SetColor(DifficultyColor(selected->ModeType()));
        // The box may still be open from the dungeon before; each selection starts with it closed.
        starRewardInfoBox->Object()->Show(false);
        starRewardInfoBox->InitStarRewardInfoBox(selected->DungeonID());
        if (dungeonEnableTime)
            ShowOpeningTime(*selected);
    }

    // What the player has reached on this floor.
    void ShowProgress()
    {
        // A star reward or a new rank can be reported before the first selection, when there is no
        // dungeon to draw a road around.
        if (!currentDungeonData)
            return;
        for (const auto& [place, dungeon] : Road())
            place->Show(dungeon);
        starFloorRewardBox->InitStarFloorReward(currentDungeonData);
    }

    void ShowOpeningTime(const DungeonData& dungeon)
    {
        DateTime opening;
        // A cleared dungeon counts as open whatever its time. The second check is then skipped and
        // opening stays unfilled, which does no harm, as it is read only when isOpen is false.
        const bool isOpen =
            BMContents::CheckDungeonClear(dungeon.DungeonID()) || BMUserInfo::CheckDungeonOpenEnable(dungeon, opening);
        SetWaiting(!isOpen);
        if (!isOpen)
            dungeonEnableTime->SetTime(opening, dungeon.DungeonID());
    }

    void SetWaiting(bool isWaiting)
    {
        // The timer is optional and is used here without a check, so callers must make sure that
        // it exists, as both do. While it runs, the go button can't be pressed and the star button
        // is hidden.
        dungeonEnableTime->Object()->Show(isWaiting);
        dungeonEnableTime->TimeOnOff(isWaiting);
        selectDungeonBtn->SetUsable(!isWaiting);
        starInfoBtn->Object()->Show(!isWaiting);
    }

    void Go()
    {
        const auto dungeon = dependency->Selected();
        // The verdict is taken at the press, not at the selection, so a rank or a clear gained in
        // between counts.
        const BMError verdict = BMContents::CheckDungeonOpen(dungeon);
        if (verdict == BMError::None) {
            GoTeamSelectScene();
        } else if (verdict == BMError::Error_RequirePrevDungeonClear && dungeon->ModeType() == ContentsType::HardDungeon) {
            // A hard dungeon can wait for either of two others, so this message names the one to
            // clear next. Other refusals, including a normal dungeon's missing predecessor, go to
            // the general error popup.
            BMPopupBox::ShowMessage(
                Format(BMString::GetString(ClearFirstText), BMContents::DungeonName(MissingBefore(*dungeon))));
            BMSound::Instance()->PlayAudioClipEffectSound("sfx_Error");
        } else {
            BMPopupBox::ShowClientError(verdict);
        }
    }

    // None until the first selection, and from then on the dungeon shown last.
    Ref<const DungeonData> currentDungeonData;
};
COMPONENT(DungeonListBottomGroup)
