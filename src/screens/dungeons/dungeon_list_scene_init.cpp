/*
 * Turns the presses on the story map into one selected dungeon and draws the map from it.
 * Dropdowns, step buttons and Choose all end in Select, which stores the choice and publishes it
 * through selectDungeon; the subscriber in Start then redraws the step buttons, the landscape and
 * the rush icon. EnterSeason works out where each difficulty opens in a season, so it has to run
 * before SelectNewest uses those IDs. The chosen season and difficulty live in BRLocalData, which
 * the dropdowns mirror.
 */
#include "screens/dungeons/dungeon_list_scene_init.h"

#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_art.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/locks.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "framework/actions/story_map.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/alien_dungeons.h"
#include "net/protocol/game/idle_rewards.h"
#include "net/session/br_net_game_server.h"
#include "screens/dungeons/dungeon_list_reward.h"
#include "screens/dungeons/story_rush_icon_ui.h"

namespace {

constexpr std::int32_t Season0LastHardDungeonID = 5500;
constexpr std::int32_t Season1FirstHardDungeonID = 7001;

constexpr std::int32_t NoHardDungeonText = 18369;
constexpr double SecondsBetweenRefreshes = 60;

// Where the two step buttons lead; none where there is no way. The hard dungeons of the two seasons are not joined.
Ref<const DungeonData> StepBack(const DungeonData& from)
{
    if (from.DungeonID() == Season1FirstHardDungeonID)
        return nullptr;
    // A neighbour on the same floor comes first; without one, the dungeon named as predecessor is
    // taken. Unlike StepOn, the way back asks for no clear.
    const auto onFloor = BMContents::GetFloorNeighbour(from, -1);
    return onFloor ? onFloor : BMContents::GetDungeonData(from.PreDungeonID());
}

Ref<const DungeonData> StepOn(const DungeonData& from)
{
    if (from.DungeonID() == Season0LastHardDungeonID)
        return nullptr;
    // On the same floor the neighbour's own predecessor must be cleared. If it is not, the answer
    // is none at once, and the search does not go on to the next floor.
    if (const auto onFloor = BMContents::GetFloorNeighbour(from, 1))
        return BMContents::CheckDungeonClear(onFloor->PreDungeonID()) ? onFloor : nullptr;
    if (!BMContents::CheckDungeonClear(from.DungeonID()))
        return nullptr;
    // Past the end of the floor the next dungeon of the same mode is looked up. It may be missing,
    // or an event may still lock its floor, and both give none.
    const auto beyond = BMContents::GetDungeonData(BMContents::GetNextDungeonID(from.ModeType(), from.DungeonID()));
    return beyond && !BMEvent::CheckDungeonLockEvent(from.ModeType(), beyond->storySeason, beyond->Floor()) ? beyond : nullptr;
}

} // namespace

COMPONENT(DungeonListSceneInit)

void DungeonListSceneInit::Start()
{
    SetBackPressKey();
    WireDoors();
    WireSteps();
    WireDropdowns();
    // Comes after WireDropdowns, because it shows season and difficulty on the two dropdowns that
    // are filled there.
    SelectAtStart();
    selectDungeon.NotNone().Subscribe(this, [this](const Ref<const DungeonData>& selected) {
        ShowSteps(*selected);
        ShowLandscape(*selected);
        storyRushIcon->UpdateUI();
    });
    AskServer();
}

void DungeonListSceneInit::SetHardMode(bool hardMode)
{
    BRLocalData::Instance().SelectHardMode = hardMode;
    difficulties.ShowChosen(hardMode ? 1 : 0);
}

void DungeonListSceneInit::SetSeason(std::int32_t iSeason)
{
    BRLocalData::Instance().SelectDungeonSeason = iSeason;
    // While the second season is closed, -1 matches neither choice, so both season toggles are
    // hidden and there is nothing to open the list with.
    seasons.ShowChosen(BMContents::IsSecondSeasonOpen() ? iSeason : -1);
}

void DungeonListSceneInit::Choose(const Ref<const DungeonData>& dungeon)
{
    // A predecessor of -1 means that the dungeon has none and is open from the start.
    if (dungeon->PreDungeonID() == -1 || BMContents::CheckDungeonClear(dungeon->PreDungeonID()))
        StepTo(dungeon);
    else
        BMPopupBox::ShowClientError(BMError::Error_RequirePrevDungeonClear);
}

void DungeonListSceneInit::PreScene()
{
    BMScene::PreScene();
}

void DungeonListSceneInit::WireDoors()
{
    BackSceneBtn->OnPress().Subscribe(this, BMScene::PreScene);
    worldMapBtn->OnPress().Subscribe(this, BMScene::PreScene);
    ScenarioBtn->OnPress().Subscribe(this, [] { BMScene::LoadScene(SceneType::EDungeonScenarioReview); });
    repeatDungeon->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox("PopupboxLocalinformation"_popup); });
}

void DungeonListSceneInit::WireSteps()
{
    for (const auto& [button, step] : {std::pair(prevDungeonBtn, &StepBack), {nextDungeonBtn, &StepOn}})
        button->OnPress().Subscribe(this, [this, step] {
            // The target is worked out at the press from the current selection, not when the
            // button is wired. It can be none, which StepTo ignores.
            if (const auto selected = selectDungeon.Value())
                StepTo(step(*selected));
        });
}

void DungeonListSceneInit::WireDropdowns()
{
    // The position in each pair is the number that ShowChosen gets: 0 for normal and season 0, 1
    // for hard and season 1. Swapping entries here would make SetHardMode and SetSeason show the
    // wrong choice.
    difficulties = {{dungeonDifficultNormal, dungeonDifficultHard},
                    {dungeonDifficultNormalButton, dungeonDifficultHardButton},
                    difficultList};
    seasons = {{dungeonSeason0Toggle, dungeonSeason1Toggle}, {dungeonSeason0Button, dungeonSeason1Button}, SeasontList};

    // The handlers capture copies of the two dropdowns, so both must be filled before this loop.
    // Shutting the other one first keeps the two lists from being open together.
    for (const auto& [pressed, other] : {std::pair(difficulties, seasons), {seasons, difficulties}})
        pressed.OnTogglePress().Subscribe(this, [pressed, other] {
            other.Shut();
            pressed.Flip();
        });
    dungeonDifficultNormalButton->OnPress().Subscribe(this, [this] { SelectNewest(/*hardMode=*/false); });
    dungeonDifficultHardButton->OnPress().Subscribe(this, [this] { ChooseHard(); });
    dungeonSeason0Button->OnPress().Subscribe(this, [this] { ChooseSeason(0); });
    dungeonSeason1Button->OnPress().Subscribe(this, [this] { ChooseSeason(1); });
}

void DungeonListSceneInit::AskServer()
{
    GameServer::DungeonSceneJoinReq();

    // Who comes back from an alien boss sees that boss again, once.
    auto& local = BRLocalData::Instance();
    if (const auto finder = std::exchange(local.SelectPrevPlayAlienDungeonAccountID, -1); finder != -1)
        GameServer::AlienDungeonOneInfoReq(finder, local.SelectPrevPlayAlienDungeonUID, 0);

    // StartWith sends the first request on entry, and the others follow a minute apart. The idle
    // reward box listens for the answers and then asks for a fresh booking.
    Interval(SecondsBetweenRefreshes).StartWith().Subscribe(this, [] { BRNetGameServer::Instance().CheckServerInfoReq(); });
}

void DungeonListSceneInit::SelectAtStart()
{
    const auto opening = OpeningDungeonOfStoryMap();
    if (!opening)
        return;
    const bool isHard = opening->ModeType() == ContentsType::HardDungeon;
    // EnterSeason fills in the opening dungeon of both difficulties, so the one the map was
    // entered for is written over it afterwards; the other way round it would be lost. It stays
    // until a season is entered again, so the difficulty's button leads back to it.
    EnterSeason(opening->storySeason);
    (isHard ? currentNewHardDungeon : currentNewDungeon) = opening->DungeonID();
    SelectNewest(isHard);
}

void DungeonListSceneInit::Select(ContentsType mode, std::int32_t dungeonID)
{
    // The choice is stored before it is published, and the reward box comes last, since
    // SetRewardBox is not told the dungeon. An ID without data publishes none, which the NotNone
    // in Start holds back from the redraw.
    BMUserInfo::SetContents(mode, dungeonID);
    BMScene::OwnArg<SAStoryMap>()->dungeonID = dungeonID;
    selectDungeon.Set(BMContents::GetDungeonData(dungeonID));
    dungeonReward->SetRewardBox();
}

void DungeonListSceneInit::SelectNewest(bool hardMode)
{
    ShutDropdowns();
    SetHardMode(hardMode);
    hardMode ? Select(ContentsType::HardDungeon, currentNewHardDungeon) : Select(ContentsType::Dungeon, currentNewDungeon);
}

void DungeonListSceneInit::StepTo(const Ref<const DungeonData>& dungeon)
{
    if (!dungeon)
        return;
    // Entering a season recomputes where both difficulties open, so it is done only when the
    // season really changes. A step within the season leaves those IDs alone.
    if (dungeon->storySeason != BRLocalData::Instance().SelectDungeonSeason)
        EnterSeason(dungeon->storySeason);
    Select(dungeon->ModeType(), dungeon->DungeonID());
}

void DungeonListSceneInit::EnterSeason(std::int32_t season)
{
    SetSeason(season);
    currentNewDungeon = BMContents::GetCurrentClearNextDungeonWithSeason(ContentsType::Dungeon, season);
    currentNewHardDungeon = BMContents::GetCurrentClearNextDungeonWithSeason(ContentsType::HardDungeon, season);
}

void DungeonListSceneInit::ChooseHard()
{
    ShutDropdowns();
    // The toast needs both conditions: no hard dungeon to open in this season, and hard mode
    // switched off.
    if (currentNewHardDungeon == 0 && BMEvent::CheckSystemFunctionOff(SystemFunction::HardMode))
        BMPopupBox::ShowToast(BMString::GetString(NoHardDungeonText));
    else
        SelectNewest(/*hardMode=*/true);
}

void DungeonListSceneInit::ChooseSeason(std::int32_t season)
{
    ShutDropdowns();
    if (season == 1 && !BMContents::IsSecondSeasonOpen())
        return;
    // A change of season lands on normal difficulty, whatever was chosen before.
    EnterSeason(season);
    SelectNewest(/*hardMode=*/false);
}

bool DungeonListSceneInit::ShutDropdowns()
{
    // Both lists have to be shut, so the second call stands before the || and is not skipped when
    // the first list was open. The result lets CloseOwnPanel stop here and leave the idle
    // information for the next press.
    const bool wasOpen = difficulties.Shut();
    return seasons.Shut() || wasOpen;
}

bool DungeonListSceneInit::HideIdleInformation()
{
    // A panel that is halfway through its fade still counts as shown. The fade is ended before
    // alpha is set, or it would go on writing its own values.
    const bool wasShown = optionObj->Alpha() > 0;
    Tween::KillAllOn(optionObj.Get());
    optionObj->SetAlpha(0);
    return wasShown;
}

void DungeonListSceneInit::ShowSteps(const DungeonData& selected)
{
    const auto previous = StepBack(selected), next = StepOn(selected);
    for (const auto& [button, number, stage] :
         {std::tuple(prevDungeonBtn, prevDungeonText, previous), {nextDungeonBtn, nextDungeonText, next}}) {
        button->Object()->Show(bool(stage));
        if (stage)
            number->SetText(stage->Floor(), stage->FloorIndex());
    }
    // The mark appears only at the edge of the player's progress: the selected dungeon is cleared
    // and the next one is not.
    nextDungeonBtnAlrams->Show(next && BMContents::CheckDungeonClear(selected.DungeonID()) &&
                               !BMContents::CheckDungeonClear(next->DungeonID()));
}

// The old landscape stays until the new one is there, and a newer choice ends the load of an older one.
void DungeonListSceneInit::ShowLandscape(const DungeonData& selected)
{
    const auto number = BMContents::GetWaveMapNumber(selected.DungeonID(), 0);
    // Dungeons with the same map number share a landscape, so stepping between them loads nothing.
    // The number is stored before the load ends, so choosing the same map again meanwhile does not
    // start it over; the empty optional lets the first call through.
    if (std::exchange(mapNumber, number) == number)
        return;
    mapLoad = BMContents::GetMapPrefab(selected.DungeonID()).NotNone().Subscribe(this, [this](const Link<SceneObject>& map) {
        map->SetParent(landscape);
        if (const auto old = std::exchange(backGround, map))
            old->Destroy();
    });
}
