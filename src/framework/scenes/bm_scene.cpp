#include "framework/scenes/bm_scene.h"

#include "account/auth.h"
#include "base/settings.h"
#include "content/assets/asset.h"
#include "content/patch/asset_path.h"
#include "content/patch/background_download.h"
#include "content/patch/catalog.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "data/rules/battles/unit_util.h"
#include "engine/core/files.h"
#include "engine/core/managed.h"
#include "engine/scene/scene.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/br_scene_loading.h"
#include "framework/scenes/main_camera_object.h"
#include "framework/sound/bm_sound.h"
#include "framework/story/bm_tutorial.h"

namespace BMScene {

namespace {

using enum SceneType;

constexpr SceneType baseMenuScene = EMenu;
constexpr std::int32_t CannotOpenText = "cannotOpenScreen"_text;

struct Place {
    SceneType scene = EResourceUpdate;
    Ref<SceneArg> shown;
};

// Where the player is: all that a failed change puts back.
struct Whereabouts {
    Place current;
    std::vector<Place> preScene; // the back stack, its top last
    bool ingameScene = false;
    bool inTutorialScene = false; // which stands in for the current one
};

struct Destination {
    std::string pack; // empty for a scene that ships with the program
    std::string name;
    std::optional<std::int32_t> tutorialID;
};

// Asks for the same change once more.
using Again = std::function<void()>;

struct State : Whereabouts {
    bool isMoveScene = false;
    bool hasFailed = false; // the last change
    std::int32_t changeCount = 0;
    Owner sceneSequence;
    Subject<SceneType> loadStart;
    Subject<SceneType> loadScene;
    Subject<std::int32_t> tutorialLoadStart;
    Subject<std::int32_t> tutorialLoadScene;
};
Managed<State> state;

std::string TutorialPack(std::int32_t tutorialID)
{
    return fmt::format("tutorial/tutorial{}", tutorialID);
}

void OnSceneLoaded()
{
    state->isMoveScene = false;
    state->hasFailed = false;
    BMAuth::SetFps(BMAuth::State().FpsValue, false);
    if (IsPackedScene(CurrentScene()))
        BMTutorial::NextTutorial(CurrentScene());
    state->loadScene.Publish(CurrentScene());
}

::Sequence FetchPacks(Destination to)
{
    const auto preloaded = co_await Next(BMAsset::PreloadAssetAsObservable(to.name));
    if (std::ranges::count(preloaded, Ref<Pack>()) > 0)
        throw std::runtime_error("a pack of its preload list is missing");
    if (!co_await BMAsset::LoadAssetBundleAsObservable(to.pack, DownloadPriorityType::IMMEDIATE))
        throw std::runtime_error(fmt::format("its pack {} is missing", to.pack));
    for (const std::string& needed : BMPatcher::GetAllDependencies(to.pack))
        if (!Pack::Find(needed))
            throw std::runtime_error(fmt::format("the pack {} is missing, which it needs", needed));
}

void SelectFor(const Place& place)
{
    if (const auto stage = place.shown.As<SAStage>())
        BMUserInfo::SetContents(stage->content, stage->dungeonID);
}

::Sequence LoadSceneAsset(Destination to)
{
    if (!to.pack.empty()) {
        co_await BRSceneLoading::Instance()->FadeIn();
        co_await FetchPacks(to);
    }

    if (!to.tutorialID)
        SelectFor(state->current);
    // The change ends before the start hooks of the new scene run, so that those can open popups or begin the next one.
    Owner untilAnswered;
    Scene::OnSceneLoaded().First().Subscribe(&untilAnswered, OnSceneLoaded);
    if (!co_await Scene::LoadScene(to.pack.empty() ? Pack::BuiltIn : to.pack, to.name))
        throw std::runtime_error("it can't be read");
}

// Every other screen keeps what plays, unless that belonged to the screen before.
void PlayMusicOf(SceneType scene, bool endsOther)
{
    if (scene == EDimensionGacha)
        BMSound::Instance()->PlayAudioClipBackground("main3");
    else if (scene == EMenu || endsOther)
        BMSound::Instance()->PlayAudioClipBackground("main5");
}

void LoadMainMenu()
{
    LoadScene(EMenu, {.stack = false, .refresh = true});
}

// The old scene still stands, so the player goes on there. What hid itself for the change hears that it is over.
void GiveUpChange(const Whereabouts& before, const Again& again)
{
    static_cast<Whereabouts&>(*state) = before;
    // A battle that is over has told what is selected next.
    if (!before.ingameScene)
        SelectFor(before.current);
    state->isMoveScene = false;
    BMTutorial::playTutorialID() = BMTutorial::NoTutorial;
    BMPopupBox::DestroyClearedPopups();
    const auto message = BMPopupBox::ShowMessage(BMString::GetString(CannotOpenText));
    // Neither has another way out. What fails twice may fail for ever, so the next attempt leads to the main menu.
    const bool failsAgain = std::exchange(state->hasFailed, true);
    if (before.ingameScene || before.inTutorialScene)
        message->subjectConfirm.Subscribe(&Owner::Program(), failsAgain ? LoadMainMenu : again);
    PlayMusicOf(CurrentScene(), !before.ingameScene);
    state->loadScene.Publish(CurrentScene());
}

// The scene that still stands may be one without a way out, such as the tutorial's last.
void PassOverTutorial(std::int32_t tutorialID, const Whereabouts& before)
{
    static_cast<Whereabouts&>(*state) = before;
    state->isMoveScene = false;
    BMPopupBox::DestroyClearedPopups();
    BMTutorial::PassOver(tutorialID);
    LoadMainMenu();
}

::Sequence Change(Destination to, Whereabouts before, Again again)
{
    const std::int32_t number = ++state->changeCount;
    bool hasLoaded = true;
    try {
        co_await LoadSceneAsset(to);
    } catch (const std::exception& error) {
        Log::Error("the change to the scene {} has failed: {}", to.name, error.what());
        hasLoaded = false;
        to.tutorialID ? PassOverTutorial(*to.tutorialID, before) : GiveUpChange(before, again);
    }

    // A newer change has taken the loading screen over.
    if (number == state->changeCount)
        co_await BRSceneLoading::Instance()->FadeOut();
    if (hasLoaded && to.tutorialID)
        state->tutorialLoadScene.Publish(*to.tutorialID);
}

void LeaveScene()
{
    state->isMoveScene = true;
    BMPopupBox::ClearPopupBox();
    state->sceneSequence.EndAll();
    BMUserInfo::State().flotingMenuOpen = false;
    MainCameraObject::Forget();
}

// Every way back begins at the main menu, and holds no screen twice in a row. One that is only loaded anew stays off it, and so
// does a battle: it would begin once more, and nobody has started it.
void RememberWayBack(SceneType next, bool stack)
{
    const Place& left = state->current;
    auto& way = state->preScene;
    if (left.scene == EMenu || left.scene == EAuth)
        return way.clear();
    const auto leaveOut = [&way](SceneType scene) {
        if (!way.empty() && way.back().scene == scene)
            way.pop_back();
    };
    if (stack && !state->ingameScene && left.scene != next && IsPackedScene(left.scene)) {
        leaveOut(left.scene);
        way.push_back(left);
    }
    // The way back from a screen doesn't begin with that screen.
    leaveOut(next);
}

bool MayLoad(SceneType scene, bool refresh)
{
    if (scene == CurrentScene() && !refresh && !state->inTutorialScene) {
        Log::Warning("Deplicate Scene");
        return false;
    }
    if (GetSceneName(scene).empty() || (scene == ECheat && Settings::Current().bromserverInfo.isReal)) {
        Log::Warning("this build has no scene for {}", scene);
        return false;
    }
    return true;
}

void BeginChange(SceneType scene, Ref<SceneArg> shown, ChangeOptions options, const Whereabouts before, const Again& again)
{
    if (!MayLoad(scene, options.refresh))
        return;
    if (scene == EMenu && BMTutorial::CheckOpenTutorial()) {
        LoadTutorialScene(BMTutorial::playTutorialID(), 0);
        BMPatcher::DownloadBackgroundAssetBundles();
        return;
    }
    if (scene != EResourceUpdate && scene != EAuth)
        BMTutorial::playTutorialID() = BMTutorial::NoTutorial;

    UnitUtil::myTeam() = UnitTeam::Team1p;
    LeaveScene();
    RememberWayBack(scene, options.stack);
    if (!shown && scene == before.current.scene)
        shown = before.current.shown;
    state->current = {scene, shown};
    state->ingameScene = false;
    state->inTutorialScene = false;
    PlayMusicOf(scene, before.ingameScene && scene != before.current.scene);
    state->loadStart.Publish(scene);

    RunAlways(Change({GetSceneAssetBundleName(scene), GetSceneName(scene)}, before, again));
    BMAssetBundle::ReleaseReference();
}

void Load(SceneType scene, const Ref<SceneArg>& shown, ChangeOptions options)
{
    if (isMoveScene())
        return;
    BeginChange(scene, shown, options, *state, [=] { Load(scene, shown, options); });
}

} // namespace

SceneType CurrentScene()
{
    return state->current.scene;
}

bool isMoveScene()
{
    return state->isMoveScene;
}

bool inTutorialScene()
{
    return state->inTutorialScene;
}

std::int32_t ChangeCount()
{
    return state->changeCount;
}

bool ingameScene()
{
    return state->ingameScene;
}

void SetIngameScene()
{
    state->ingameScene = true;
}

void KeepSelection()
{
    if (state->inTutorialScene)
        return;
    const auto& player = BMUserInfo::State();
    if (const auto stage = CurrentArg().As<SAStage>())
        std::tie(stage->content, stage->dungeonID) = std::pair(player.SelectContents, player.SelectDungeon);
    else
        SetCurrentArg(Ref<SAStage>::Make(CurrentScene(), player.SelectContents, player.SelectDungeon));
}

void LoadScene(SceneType eType, ChangeOptions options)
{
    Load(eType, nullptr, options);
}

void LoadScene(Ref<SceneArg> shown, ChangeOptions options)
{
    Load(shown->Scene(), shown, options);
}

const Ref<SceneArg>& CurrentArg()
{
    return state->current.shown;
}

void SetCurrentArg(Ref<SceneArg> shown)
{
    state->current.shown = std::move(shown);
}

void PreScene()
{
    if (isMoveScene())
        return;
    if (state->preScene.empty())
        return LoadScene(baseMenuScene);

    const Whereabouts before = *state;
    const Place& target = before.preScene.back();
    RemovePreScene();
    BeginChange(target.scene, target.shown, {.stack = false}, before, PreScene);
}

void ReloadScene()
{
    LoadScene(CurrentScene(), {.stack = false, .refresh = true});
}

void ClearPreSceneList()
{
    state->preScene.clear();
}

void RemovePreScene()
{
    if (!state->preScene.empty())
        state->preScene.pop_back();
}

void LoadTutorialScene(std::int32_t tutorialID, std::int32_t sceneID)
{
    if (isMoveScene())
        return;
    const Whereabouts before = *state;
    LeaveScene();
    state->inTutorialScene = true;
    if (before.ingameScene)
        PlayMusicOf(baseMenuScene, /*endsOther=*/true);
    state->tutorialLoadStart.Publish(tutorialID);
    const std::string name = fmt::format("TutorialScenePrefab{}_{}", tutorialID, sceneID);
    RunAlways(Change({TutorialPack(tutorialID), name, tutorialID}, before, nullptr));
    BMAssetBundle::ReleaseReference();
}

bool CheckTutorialSceneFile(std::int32_t tutorialID)
{
    return Files::Exists(BMAssetPath::downloadTargetAssetBundle() + TutorialPack(tutorialID));
}

Stream<SceneType> OnLoadStart()
{
    return state->loadStart;
}

Stream<SceneType> OnLoadScene()
{
    return state->loadScene;
}

Stream<std::int32_t> OnTutorialLoadStart()
{
    return state->tutorialLoadStart;
}

Stream<std::int32_t> OnTutorialLoadScene()
{
    return state->tutorialLoadScene;
}

TweenSequence Sequence()
{
    return isMoveScene() ? TweenSequence() : TweenSequence::New(&state->sceneSequence);
}

} // namespace BMScene
