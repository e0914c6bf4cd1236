/*
 * Runs the floating quick menu: a button that can be dragged about and opens a panel of shortcuts
 * to other scenes. SetStatus is the way to open or close it, since it stores the choice for the
 * rest of the game and sets the reactive status that ShowPanel draws. The menu also looks after
 * the change of day: in the hub it begins the refresh itself, elsewhere it asks the player to go
 * there.
 */
#include "screens/floating/floating_menu_ui.h"

#include "account/save_auth_list.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/content_opening.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/locks.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/screen.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"

COMPONENT(FloatingMenuUI)

namespace {

using enum SceneType;

constexpr std::int32_t NewDayText = 27513;

constexpr float PanelDistance = 42; // from the button's middle
constexpr double PanelSeconds = 0.2;
constexpr double ToFrontSeconds = 3;

// The hub shows no quick menu, and is watched all the same.
bool IsDayWatchedIn(SceneType scene)
{
    // These scenes, or the notice being switched off, rule out the watch before the hub is
    // considered.
    if (scene == EResourceUpdate || scene == EAuth || scene == ETutorial ||
        BMEvent::CheckSystemFunctionOff(SystemFunction::NewDayNotice))
        return false;
    return scene == EMenu || BMContents::CheckFloatingMenuBtnView(scene);
}

void JumpTo(SceneType scene)
{
    BMScene::LoadScene(scene);
    BMScene::ClearPreSceneList();
}

} // namespace

FloatingMenuUI::FloatingMenuUI() : FloatingPiece(&SaveAuthList::FloatingPositionX, &SaveAuthList::FloatingPositionY) {}

void FloatingMenuUI::Start()
{
    BMUserInfo::OnFlotingMenuOpen().AsSignal().Merge(closeBtn->OnPress()).Subscribe(this, [this] { SetStatus(Status::Hide); });
    openBtn->OnPress().Subscribe(this, [this] { SetStatus(Status::Show); });
    showMenu.Subscribe(this, [this](Status status) { ShowPanel(status); });
    WireRoutes();
    FollowAlarms();
    DragBy(openBtn->Object());
    // Siblings added later would be drawn over the menu, so it moves to the end again every 3
    // seconds.
    Object()->OnFrame().ThrottleFirst(ToFrontSeconds).Subscribe(this, [this] { Object()->MoveToLast(); });
}

void FloatingMenuUI::SetStatus(Status status)
{
    BMUserInfo::State().flotingMenuOpen = status == Status::Show;
    showMenu.Set(status);
}

void FloatingMenuUI::ShowPanel(Status status)
{
    openBtn->Object()->Show(status != Status::Show);
    closeBtn->Object()->Show(status == Status::Show);
    // Must come first: the end of a running Hide would otherwise switch off a panel that has just
    // been opened again.
    Tween::KillAllOn(menuObj.Get());
    // The scale to start from: Hide shrinks from full size, Show grows from nothing.
    menuObj->transform.SetLocalScale(status == Status::Hide ? 1.0f : 0.0f);
    switch (status) {
    case Status::Show:
        menuObj->Show(true);
        PlacePanel();
        Tweens::Scale(menuObj, 1, PanelSeconds).InRealTime();
        break;
    case Status::Hide: Tweens::Scale(menuObj, 0, PanelSeconds).InRealTime().OnComplete([this] { menuObj->Show(false); }); break;
    case Status::HideQuickly: menuObj->Show(false); break;
    }
}

// Left of the button if there is room, and level with it as far as the screen allows.
void FloatingMenuUI::PlacePanel()
{
    Transform& panel = menuObj->transform;
    const Vec2 button = Object()->transform.AnchoredPosition();
    // With the button at 500 and a panel 400 wide, 500 - 42 - 400 leaves 58, so it opens to the
    // left. At 300 the sum is -142, and it opens to the right.
    const bool opensLeft = button.x - PanelDistance - panel.Width() > 0;
    const float reach = panel.Height() / 2 - menuObjHeightPadding;
    // Keeps the panel's middle at least reach away from the lower and upper edge. With a reach of
    // 300 and a canvas 1080 high, a button at 100 gives a middle of 300, and one at 900 gives 780.
    const float middle = std::min(std::max(button.y, reach), Screen::CanvasSize().y - reach);
    panel.SetPivot({opensLeft ? 1.0f : 0.0f, 0.5f});
    // The position is relative to the button, so its height is taken off again: in the first case
    // the panel sits 200 from it. The pivot lies on the side facing the button, so the width
    // doesn't matter here.
    panel.SetAnchoredPosition({opensLeft ? -PanelDistance : PanelDistance, middle - button.y});
}

void FloatingMenuUI::WireRoutes()
{
    // The scene is compared at the press, as the menu is wired once and used in many scenes.
    const auto outside = [](SceneType scene) { return [scene] { return BMScene::CurrentScene() != scene; }; };
    for (const auto& [button, scene] :
         {std::pair{worldBtn, EWorldScene}, {heroBtn, EUnitList}, {weaponBtn, EInventory}, {mainBtn, EMenu}})
        button->OnPress().Subscribe(this, [scene] { JumpTo(scene); });
    storyBtn->OnPress().Subscribe(this, [] {
        if (BMScene::CurrentScene() != EDungeonList) // its own choice stays
            BMContents::SendDungeonListScene();
        JumpTo(EDungeonList);
    });

    shopBtn->OnPress().Where(outside(EStore)).Subscribe(this, [this] { doors.ToStore(); });
    gachaBtn->OnPress().Where(outside(EDimensionGacha)).Subscribe(this, [this] {
        doors.ToSummons(EDimensionGachaTabItemType::Hero);
    });
    // The store and the summons are reached through doors, so the list of earlier scenes is
    // cleared at their signal and not at the press.
    doors.OnEntered().Subscribe(this, BMScene::ClearPreSceneList);

    // Decided once, at the start; a later change of the switch doesn't show until the menu is made
    // anew.
    contentsRankingBtn->Object()->Show(!BMEvent::CheckSystemFunctionOff(SystemFunction::Rankings));
    contentsRankingBtn->OnPress().Subscribe(this, [] { BMScene::LoadScene(EContentsRanking); });
}

void FloatingMenuUI::CheckDailySeason(bool dayHasChanged)
{
    if (BMScene::isMoveScene() || !IsDayWatchedIn(BMScene::CurrentScene()))
        return;
    const bool isDue = DayRefresh::IsDue();
    if (BMScene::CurrentScene() == EMenu) {
        // In the hub only a refresh that is due counts; dayHasChanged alone does nothing here.
        if (isDue)
            dayRefresh.Begin(/*awaitsEvents=*/false, [] {});
    } else if ((isDue || dayHasChanged) && !newDayMessage.IsActive() &&
               !BMPopupBox::CheckContainPopupbox("PopupboxConfirm"_popup)) {
        SendToHub(); // the shops tell it themselves
    }
}

void FloatingMenuUI::SendToHub()
{
    const auto message = Ref<PBConfirm>::Make();
    message->strDescID = NewDayText;
    // A change of scene takes the message away, also one that never opened.
    newDayMessage = message->subjectConfirm.AsSignal().Merge(BMScene::OnLoadStart().AsSignal()).First().Subscribe(this, [] {
        // If a load ended the wait, the player is already on his way, and a second load must not
        // follow.
        if (!BMScene::isMoveScene())
            BMScene::LoadScene(EMenu);
    });
    // Opened after the subscription, so the message counts as active even while it waits its turn,
    // and no second one is made.
    BMPopupBox::ShowPopupBox(message);
}
