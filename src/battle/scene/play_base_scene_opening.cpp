// How a battle's scene is built up: first its controls, then map and units as the start packet asks for them.

#include "battle/core/battle_mode.h"
#include "battle/core/battle_setup.h"
#include "battle/core/play_base_team.h"
#include "battle/scene/battle_camera.h"
#include "battle/scene/hud/dungeon_loading_ui.h"
#include "battle/scene/hud/dungeon_turn_count_text_ui.h"
#include "battle/scene/hud/in_game_alram_box.h"
#include "battle/scene/hud/qa_test.h"
#include "battle/scene/panel/chain_gestures.h"
#include "battle/scene/panel/play_control_pannel2.h"
#include "battle/scene/panel/play_control_pannel_skill_tip.h"
#include "battle/scene/play_base_scene.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "battle/view/skill_cut_anchors.h"
#include "battle/view/unit_figure.h"
#include "content/assets/asset.h"
#include "data/player/battles/battle_random.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/rules/dungeons/dungeon_art.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/heroes/game_speed.h"
#include "data/rules/heroes/looks/objects.h"
#include "engine/draw/texture.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/sound/bm_sound.h"
#include "widgets/cells/cell_parts.h"

namespace {

constexpr float LoadingTimeScale = 100;
constexpr float AlarmGap = 6;

// A new part from a template of the shared pack.
template<class T> NextValue<Link<T>> Make(std::string_view name, Link<SceneObject> parent)
{
    // Gives the T on the new object, not the object itself. The result can be null, so callers
    // check it where they can do without the part.
    return Next(CellParts::Make(name, parent).Select([](Link<SceneObject> made) { return made->Get<T>(); }));
}

// Of all that has come onto the field by now.
Sequence PicturesAreThere()
{
    // A frame passes before the first look, so that what was put on the field in this frame has
    // had the chance to ask for its textures.
    do
        co_await NextFrame();
    while (Texture::AnyIsLate());
}

float BottomOf(const SceneObject& object)
{
    // World corners, since the objects that PlaceAlarmBox compares need not share a parent.
    return object.transform.WorldCorners()[0].y;
}

} // namespace

std::unique_ptr<BattleMode> PlayBaseScene::CreateMode()
{
    // The content comes from the player state, so it has to be selected before the scene starts.
    return std::make_unique<BattleMode>(BMUserInfo::State().SelectContents);
}

std::unique_ptr<StepRoute> PlayBaseScene::CreateRoute()
{
    return std::make_unique<StepRoute>();
}

std::unique_ptr<ChainGestures> PlayBaseScene::CreateGestures()
{
    return std::make_unique<ChainGestures>();
}

void PlayBaseScene::SeedRandom()
{
    BMUserInfo::initPlayRand();
}

void PlayBaseScene::InitCamera()
{
    BattleCamera::InitCamera(*battle);
}

void PlayBaseScene::CreateBattle()
{
    // The factories are virtual and are called here, not in the constructor, where a derived
    // scene's overrides wouldn't apply yet. The scene hands itself over as the battle's view.
    battle = std::make_unique<Battle>(CreateMode(), CreateRoute(), *this);
    rootSkillCut2 = rootBossUi->Parent()->AddChild("rootSkillCut2");
    rootSkillCut2->transform.FillParent();
    rootSkillCut2->MoveToFirst();
    // Init takes all three roots, so rootSkillCut2 has to exist by now.
    fieldUnits.Init(battle.get(), {UnitRootObject, rootBossUi, rootSkillCut2});
}

Sequence PlayBaseScene::Begin()
{
    // The battle comes first, since the camera and the controls are set up from it. FollowBattle
    // and Prepare run before RM_PlayGameInfoLoading, so that no event or reply set off by that
    // call finds nobody listening.
    CreateBattle();
    InitCamera();
    SeedRandom();
    co_await InitScene();
    co_await controls->InitNormalMode(rootBossUi->Parent());
    if (controls->startTurn)
        controls->startTurn->OnPress().Subscribe(this, [this] { OnClickStartBtn(); });
    FollowBattle();
    Prepare();
    // Whoever isn't the room manager waits for the battle to be handed over; ShowOpening takes the
    // notice away again.
    ShowPart(joinNotice, !battle->IsRoomManager());
    RM_PlayGameInfoLoading(*battle);
}

Sequence PlayBaseScene::InitScene()
{
    ::InitScene(*battle);
    // The cover goes up before the first wait below, or the half built screen would be seen.
    ShowPart(LoadingImg, true);
    ShowPart(skipNotice, battle->skipBattle);
    // A series whose start was refused may still wait for its first battle.
    if (!HasRepeatPlay())
        BMUserInfo::State().dungeonRepeatPlayInfo->Clear();
    controls->Init(battle.get());
    InitPuaseBtn();

    alramBox = co_await Make<InGameAlramBox>("AlramBox", ChainRoot->Parent());
    if (alramBox)
        alramBox->Init(*battle);
    co_await CreateControlPannel();
    if (battle->testTools)
        co_await CreateQATest();
}

void PlayBaseScene::InitPuaseBtn()
{
    // The back key gets to Puase through GoBack, so the key and the button end in one method.
    SetBackPressKey();
    if (controls->pauseBtn)
        controls->pauseBtn->OnPress().Subscribe(this, [this] { Puase(); });
}

Sequence PlayBaseScene::CreateControlPannel()
{
    // The panel has to be there before CreateChainPrefab writes its prefabs into it. InitPannel
    // comes last, when the prefabs, the mana and the gestures are in place.
    pannel = co_await Make<PlayControlPannel2>("controlPannel2", ChainRoot);
    co_await CreateChainPrefab();
    pannel->skillTip->Object()->Show(false);
    pannel->Object()->Show(!battle->skipBattle);
    pannel->chainBlind.Subscribe(this, [this](bool isShown) { ShowPart(chainBlind2, isShown); });

    // The mana sinks and rises with the panel.
    if (currentUserManaUI)
        currentUserManaUI->Object()->SetParent(pannel->Object());
    ShowPart(currentUserManaUI, !battle->IsAlienWorldBoss());

    gestures = CreateGestures();
    gestures->Init(battle.get(), pannel);
    gestures->SetDrag().Subscribe(this, [this](bool isHeld) { controls->SetDrag(isHeld); });
    pannel->InitPannel(battle.get());
}

Sequence PlayBaseScene::CreateChainPrefab()
{
    // Both sides share the one loaded asset.
    pannel->playAllyChainPrefab = pannel->playEnermyChainPrefab = co_await BMAsset::LoadAsObservable("common", "playChain2");
}

Sequence PlayBaseScene::CreateQATest()
{
    qaTest = co_await Make<QATest>("QATest", ChainRoot->Parent());
    if (!qaTest)
        co_return;
    qaTest->Init(battle.get());
    // WinTest is virtual, so the button does what the mode has put there; in the base class that
    // is nothing.
    qaTest->OnWin.Subscribe(this, [this] { WinTest(); });
    qaTest->OnUnitsChanged.Subscribe(this, [this] { fieldUnits.RefreshBars(); });
}

Sequence PlayBaseScene::MapLoading()
{
    // The first call builds the field. Once DungeonStartSequence has set isLoaded, a call only
    // changes the map for the new wave and sets the camera anew, and in a skipped battle it does
    // nothing.
    if (isLoaded) {
        if (battle->skipBattle)
            co_return;
        co_await LoadMap();
        InitCamera();
        co_return;
    }

    // The high speed is meant for the loading only: UpdateSpeed at the end of this method applies
    // the speed kept for this content.
    BMUnit::SetPlayGameAniSpeed(LoadingTimeScale);
    // Skipped battles go without a map, except for ArenaAttack, which loads it all the same.
    if (!battle->skipBattle || battle->content == ContentsType::ArenaAttack)
        co_await LoadMap();
    if (!battle->skipBattle)
        co_await MapSubObjectLoading();
    controls->UpdateSpeed(BMUserInfo::GetContentsSpeedState(battle->content));
}

Sequence PlayBaseScene::LoadMap()
{
    const auto dungeon = battle->currentDungeonData;
    // Without dungeon data no map can be looked up, and the one that stands, if there is one,
    // stays.
    if (!dungeon)
        co_return;
    const auto map = co_await Next(BMContents::GetWaveMapPrefab(dungeon->DungeonID(), battle->currentWave));
    // The member takes the new map at once, even a null one, while the old map is held aside until
    // it can go.
    const auto old = std::exchange(mapObject, map);
    if (map) {
        map->SetParent(UnitRootObject);
        map->MoveToFirst();
    }
    if (old) {
        // It covers the new map until that has its painting.
        co_await PicturesAreThere();
        old->Destroy();
        // A later wave keeps the music and the backdrop. Wave 0 with an old map, as when the
        // sandbox loads its data again, goes on and sets them.
        if (battle->currentWave > 0)
            co_return;
    }

    BMSound::Instance()->PlayAudioClipBackground(fmt::format("dungeon{}", dungeon->backgroundSound));
    // One backdrop is enough, so a second isn't loaded.
    if (SkillCutBGObject::skillcutBG())
        co_return;
    if (const auto backdrop = co_await Next(BMContents::GetSkillCutBGOjbect()))
        backdrop->SetParent(UnitRootObject);
}

Sequence PlayBaseScene::MapSubObjectLoading()
{
    co_return;
}

Stream<Ref<Template>> PlayBaseScene::LoadBarTemplate(const BasePlayUnit& unit)
{
    return unit.IsAlly() ? BMUnit::LoadUnitAllyUI() : BMUnit::LoadUnitEnermyUI();
}

Sequence PlayBaseScene::InitObjectUnits(UnitList units)
{
    // No figures are made in a skipped battle, which is why the result of UnitFigure::Of has to be
    // checked elsewhere.
    if (battle->skipBattle)
        co_return;
    // All units are made and have their pictures before the first one enters. With a single loop
    // they would come on one by one, as each finished loading.
    for (const auto& unit : units)
        co_await fieldUnits.InitObjectUnit(unit, co_await Next(LoadBarTemplate(*unit)));
    co_await PicturesAreThere();

    for (const auto& unit : units) {
        fieldUnits.Enter(unit);
        // The subscription belongs to qaTest and not to the scene, as the log is its own. Changes
        // of 0 are left out.
        if (qaTest)
            unit->OnChangeHP.Where([](std::int32_t change) { return change != 0; })
                .Subscribe(qaTest.Get(), [this, unit](std::int32_t change) {
                    qaTest->AddLog(fmt::format("{} : {}", unit->LogName(), change));
                });
    }
}

Sequence PlayBaseScene::DungeonStartSequence()
{
    isLoaded = true;
    // Only the start packet has told which team is the player's.
    if (const auto team = battle->GetBaseTeam(battle->myTeam); team && currentUserManaUI)
        currentUserManaUI->Init(*team);
    const auto isActing = [](EPlayStepType step) { return step == EPlayStepType::UnitAction; };
    // Select reduces each step to acting or not, and Distinct drops repeats, so passing from one
    // step that isn't UnitAction to another doesn't run ChangeState again. The full step is then
    // read from the board.
    battle->board.currentStep.Select(isActing).Distinct().Subscribe(this,
                                                                    [this] { ChangeState(battle->board.currentStep.Value()); });

    // The turn display comes first, so that a mode's InitHUD can use textTurn.
    co_await CreateTurn();
    InitHUD();
    // Who has fallen before this battle, or before the player came back to it, isn't seen to fall again.
    for (const auto& unit : battle->unitScriptList)
        if (const auto figure = UnitFigure::Of(unit); figure && unit->isRealDie)
            figure->Object()->Show(false);
    if (!battle->skipBattle)
        co_await ShowOpening();
}

Sequence PlayBaseScene::CreateTurn()
{
    textTurn = co_await Make<DungeonTurnCountTextUI>("Text_turn", ChainRoot->Parent());
    if (textTurn)
        textTurn->Init(battle.get());
}

// Below the turn and the boss displays, which differ from wave to wave. The raid has a place of its own.
void PlayBaseScene::PlaceAlarmBox()
{
    if (!alramBox || !textTurn || battle->IsWorldRaid())
        return;
    Transform& box = alramBox->Object()->transform;
    // The lower of the two bottoms, less the gap: 400 and 350 give 350 - 6 = 344. The box keeps
    // its x.
    const float top = std::min(BottomOf(*textTurn->Object()), BottomOf(*rootBossUi)) - AlarmGap;
    box.SetWorldPosition({box.WorldPosition().x, top, 0});
}

Sequence PlayBaseScene::ShowOpening()
{
    // The cover stays until the map and the units have their pictures.
    co_await PicturesAreThere();
    ShowPart(joinNotice, false);
    // Made clear and not hidden yet: the field can be seen behind the banner, while the cover
    // itself stays until the banner has ended.
    if (LoadingImg)
        LoadingImg->Get<Image>()->SetColor(Color::Clear());
    // The banner goes beside the cover, or beside ChainRoot without one. If it can't be made, the
    // opening ends without waiting for it.
    if (const auto banner =
            co_await Make<DungeonLoadingUI>("DungeonLoadingUI", (LoadingImg ? LoadingImg : ChainRoot)->Parent())) {
        banner->Object()->GetBelow<Label>()->SetText(BMContents::DungeonName(battle->dungeonID));
        co_await Next(banner->endCallback);
    }
    ShowPart(LoadingImg, false);
    co_await NextFrame();
}
