#include "framework/popups/bm_popup_box.h"

#include "base/enums/e_popupbox_type.h"
#include "content/assets/asset.h"
#include "engine/core/managed.h"
#include "engine/core/sort.h"
#include "engine/flow/clock.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/input/pointer.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/popups/popup_stage.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"

namespace BMPopupBox {

namespace {

using enum EPopupboxType;

// These wait for something, or for a decision: only their own code closes them.
constexpr EPopupboxType Insistent[] = {
    PopupboxNetWait, PopupboxWorldArenaMatchWaiting,       PopupboxAccessoryStatChangeFix,
    PopupboxWaitUI,  PopupBoxHeartHeaterDungeonBuffSelect, PopupBoxPatchForceUpdate,
};
constexpr EPopupboxType SparedByBackKey[] = {PopupboxScenario, PopupboxWebtoon};
constexpr EPopupboxType SparedByCloseAll[] = {PopupboxBuyShopItem, PopupBoxHeartHeaterChapterSelect};

// The second tap of two on what opens a popup falls beside that.
constexpr double SecondsToBeSeen = 1.0 / 3;

// One request.
struct PopupWaitData {
    std::int32_t uid = 0;
    EPopupboxType PopupBoxType{};
    Ref<PopupBoxArg> PopupArg;
    PopupOptions options;
};

// A request that is queued or loading, and still wanted.
struct Awaited {
    std::int32_t uid;
    EPopupboxType type;
    std::int32_t press; // that asked for it; 0 if none did
};

struct State {
    PopupStage stage;
    bool hideReward = false;
    std::vector<Link<PopupBoxBase>> activitPopup; // the open ones, the top one last
    std::vector<PopupWaitData> onlyWaysOut;       // the requests of those of the highest order, which end the game
    std::vector<Awaited> awaited;
    std::vector<PopupWaitData> waitActivePopup;
    std::vector<Link<SceneObject>> waitClosePopup;
    std::vector<Link<SceneObject>> cleared; // left to go with their scene
    std::int32_t uid = 0;
    std::optional<Micros> lastOpening;
    bool startGame = false;
};
Managed<State> state;

// A copy, since a popup's answer may close or clear others. Those destroyed behind the manager's back are dropped first.
std::vector<Link<PopupBoxBase>> OpenPopups()
{
    std::erase(state->activitPopup, nullptr);
    return state->activitPopup;
}

bool MustStay(const PopupBoxBase& popup, std::span<const EPopupboxType> alsoSpared)
{
    const EPopupboxType type = popup.popupboxType;
    return popup.isNotClose || IsPaying(popup) || std::ranges::count(Insistent, type) > 0 ||
           std::ranges::count(alsoSpared, type) > 0;
}

void CloseWhere(const std::function<bool(const PopupBoxBase&)>& fits)
{
    for (const auto& popup : OpenPopups())
        if (popup && std::ranges::count(state->activitPopup, popup) > 0 && fits(*popup)) // the last one may have left the scene
            ClosePopupBox(popup->Object());
}

// The last one.
void Dismiss(const std::vector<Link<PopupBoxBase>>& popups)
{
    if (!popups.empty() && !BMTutorial::IsPlaying() && !MustStay(*popups.back(), SparedByBackKey))
        popups.back()->CloseSelf();
}

void Present(Link<SceneObject> object, const PopupWaitData& request)
{
    const auto popup = object ? object->Get<PopupBoxBase>() : nullptr;
    if (!popup)
        throw std::runtime_error("it has no template with a popup on its root");

    object->SetParent(state->stage.Prepare());
    state->activitPopup.push_back(popup);
    popup->popupboxType = request.PopupBoxType;
    popup->uid = request.uid;
    popup->isBackground = request.options.hasOverlay;
    popup->isBackgroundAlpha0 = request.options.isOverlayClear;
    popup->InitPopupbox(request.PopupArg);
    popup->order = request.options.order;
    if (popup->order == PopupboxStackOrder::HIGHEST)
        state->onlyWaysOut.push_back(request);
    object->Show(true);
    state->lastOpening = Clock::RealTime();

    const Vec3 place = object->transform.LocalPosition();
    object->transform.SetLocalPosition({place.x, place.y, 0});
    SortPopupBox();
}

bool IsAwaited(std::int32_t uid)
{
    return std::ranges::count(state->awaited, uid, &Awaited::uid) > 0;
}

void Forget(std::int32_t uid)
{
    std::erase_if(state->awaited, [uid](const Awaited& request) { return request.uid == uid; });
}

void Arrive(Link<SceneObject> object, const PopupWaitData& request)
{
    const bool isWanted = IsAwaited(request.uid);
    if (isWanted && BMScene::isMoveScene()) {
        // This object would go with the old scene; the next scene gets one of its own.
        state->waitActivePopup.push_back(request);
        return CloseWaitPopupBox(object);
    }

    Forget(request.uid);
    if (!isWanted || !Guard(fmt::format("the popup {}", request.PopupBoxType), [&] { Present(object, request); }))
        CloseWaitPopupBox(object);
}

void Open(const PopupWaitData& request)
{
    InstantiatePoupBoxPrefab(EnumName(request.PopupBoxType)).Subscribe(&Owner::Program(), [request](Link<SceneObject> object) {
        Arrive(object, request);
    });
}

} // namespace

std::int32_t ShowPopupBox(Ref<PopupBoxArg> boxArg, PopupOptions options)
{
    const EPopupboxType boxType = boxArg->Popup();
    return ShowPopupBoxAs(boxType, std::move(boxArg), options);
}

std::int32_t ShowPopupBox(EPopupboxType boxType, PopupOptions options)
{
    return ShowPopupBoxAs(boxType, PopupBoxArg::empty, options);
}

std::int32_t ShowPopupBoxAs(EPopupboxType boxType, Ref<PopupBoxArg> boxArg, PopupOptions options)
{
    // Until a popup covers the buttons, another press could put a second one on top of it.
    const std::int32_t press = Pointer::Pressing();
    for (const Awaited& earlier : state->awaited)
        if (earlier.type == boxType && press != 0 && earlier.press != 0 && earlier.press != press)
            return earlier.uid;

    const std::int32_t uid = state->uid++;
    state->awaited.push_back({uid, boxType, press});
    state->waitActivePopup.push_back({uid, boxType, std::move(boxArg), options});
    return uid;
}

void ClosePopupBox(Link<SceneObject> popup)
{
    if (!popup || std::ranges::count(state->waitClosePopup, popup) > 0)
        return;
    state->waitClosePopup.push_back(popup);
    popup->GetOrAdd<CanvasGroup>()->SetBlocksTouches(false);
    const auto box = popup->Get<PopupBoxBase>();
    if (!box)
        return;
    std::erase_if(state->onlyWaysOut, [uid = box->uid](const PopupWaitData& request) { return request.uid == uid; });
    Guard(box->ClassName(), [&] { box->ClosePopup(); });
}

void ClosePopupBox(EPopupboxType type)
{
    CloseWhere([type](const PopupBoxBase& popup) { return popup.popupboxType == type; });
}

void ClosePopupBox(std::int32_t uid)
{
    Forget(uid);
    std::erase_if(state->waitActivePopup, [uid](const PopupWaitData& request) { return request.uid == uid; });
    CloseWhere([uid](const PopupBoxBase& popup) { return popup.uid == uid; });
}

void CloseFrontPopupBox()
{
    Dismiss(OpenPopups());
}

void CloseDimmingPopupBox()
{
    if (state->lastOpening && Clock::RealTime() - *state->lastOpening < ToMicros(SecondsToBeSeen))
        return;
    auto popups = OpenPopups();
    std::erase_if(popups, [](const Link<PopupBoxBase>& popup) { return !popup->isBackground; });
    Dismiss(popups);
}

void CloseAllPopupBox()
{
    if (!BMTutorial::IsPlaying())
        CloseWhere([](const PopupBoxBase& popup) { return !MustStay(popup, SparedByCloseAll); });
}

bool CheckPopupBox(EPopupboxType type)
{
    return std::ranges::count(state->awaited, type, &Awaited::type) > 0 || CheckContainPopupbox(type);
}

bool CheckPopupBox(std::int32_t uid)
{
    return IsAwaited(uid) || std::ranges::count(OpenPopups(), uid, &PopupBoxBase::uid) > 0;
}

bool CheckContainPopupbox(EPopupboxType type)
{
    return std::ranges::count(OpenPopups(), type, &PopupBoxBase::popupboxType) > 0;
}

Link<PopupBoxBase> FrontPopup()
{
    const auto popups = OpenPopups();
    return popups.empty() ? nullptr : popups.back();
}

std::int32_t GetCountActivePopupbox()
{
    return static_cast<std::int32_t>(OpenPopups().size());
}

std::int32_t GetCountUseBackActivePopup()
{
    return static_cast<std::int32_t>(std::ranges::count(OpenPopups(), true, &PopupBoxBase::isBackground));
}

bool hideReward()
{
    return state->hideReward;
}

void SetHideReward(bool hide)
{
    state->hideReward = hide;
}

void StartGame()
{
    state->startGame = true;
}

// What is closed or asked for meanwhile waits for the next frame.
void UpdateCheck()
{
    if (!state->startGame || BMScene::isMoveScene())
        return;
    for (const auto& popup : std::vector(state->waitClosePopup)) {
        if (popup)
            state->stage.FadeAway(*popup);
        CloseWaitPopupBox(popup);
    }
    for (const PopupWaitData& request : std::exchange(state->waitActivePopup, {}))
        Open(request);
}

void ClearPopupBox()
{
    state->hideReward = false;
    state->cleared = state->stage.ReleaseOverlays();
    for (const auto& popup : OpenPopups())
        state->cleared.push_back(popup->Object());
    state->activitPopup.clear();
    // These open anew in the next scene: without them a game that nothing answers any more would go on.
    for (const PopupWaitData& request : std::exchange(state->onlyWaysOut, {})) {
        state->awaited.push_back({request.uid, request.PopupBoxType, /*press=*/0});
        state->waitActivePopup.push_back(request);
    }
}

void DestroyClearedPopups()
{
    for (const auto& object : std::exchange(state->cleared, {}))
        if (object)
            object->Destroy();
}

void CloseWaitPopupBox(Link<SceneObject> popup)
{
    if (popup) {
        std::erase(state->activitPopup, popup->Get<PopupBoxBase>());
        popup->Destroy();
    }
    std::erase(state->waitClosePopup, nullptr);

    // During a scene change the stage still shows the popups of the old scene.
    if (!BMScene::isMoveScene())
        SortPopupBox();
}

void SortPopupBox()
{
    state->activitPopup = OpenPopups();
    SortBy(state->activitPopup, [](const Link<PopupBoxBase>& popup) { return std::pair(popup->order, popup->uid); });
    state->stage.Stack(state->activitPopup);
}

Link<SceneObject> CreatePopupCamera()
{
    return TakeAsset<Template>("res:PopupCamera")->Instantiate(nullptr);
}

Stream<Link<SceneObject>> InstantiatePoupBoxPrefab(std::string_view name)
{
    return BMAsset::InstantiateAsObservable("popupbox", name);
}

} // namespace BMPopupBox
