/*
 * Lists the player's alien bosses, asks the server about the one pressed and switches the push
 * setting for them. Presses on a card travel through the scroll view's click subject to AskAbout.
 * Replies to a refresh or a reward claim do not carry data into the popup directly: they make
 * UpdateUI read the list again from the player's data.
 */
#include "account/auth.h"
#include "base/records/dungeons/br_alien_dungeon_info.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/alien_dungeons.h"
#include "engine/ui/controls/button.h"
#include "framework/lists/base_scroll_view.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "net/game_server/alien_dungeons.h"
#include "net/protocol/game/alien_dungeons.h"
#include "net/session/request_guard.h"
#include "screens/alien/alien_boss_scroll_view_item.h"

namespace {

constexpr std::int32_t PushIsOnText = 9998;
constexpr double RefreshPressSeconds = 3;
constexpr double CardPressSeconds = 1;

} // namespace

class AlienBossScrollView : public BaseScrollView<AlienBossScrollViewItem, Ref<BRAlienDungeonInfo>> {
public:
    Link<SceneObject> createObj; // the card that is copied
    FIELDS_OF(BaseScrollView, createObj)

protected:
    // The template lies in the scene itself, so it is hidden to keep it from appearing as a card
    // of its own. CreateItemAsset hands out this same object for every boss.
    void Created() override { createObj->Show(false); }
    const SceneObject& CreateItemAsset(const Ref<BRAlienDungeonInfo>&) override { return *createObj; }
    void InitItem(Link<AlienBossScrollViewItem> card, const Ref<BRAlienDungeonInfo>& boss, std::int32_t) override
    {
        card->Init(boss);
    }

    void InitFirstItem(Link<SceneObject> view) override
    {
        // A card without a button is still displayed but cannot be chosen. The card component is
        // looked up at the press, and subscribers then read the boss that it holds at that moment.
        if (const auto button = view->Get<Button>())
            button->OnPress().Subscribe(this, [this, view] { itemClickSubject.Publish(view->Get<AlienBossScrollViewItem>()); });
    }
};
COMPONENT(AlienBossScrollView)

// The alien bosses that the player may fight, or whose rewards wait for him.
class PopupboxAlienBossList : public PopupBoxBase {
public:
    Link<Button> refreshBtn, closeBtn;
    Link<Button> pushAlramOn, pushAlramOff; // each is shown in its state, and switches to the other
    Link<AlienBossScrollView> scrollView;
    Link<SceneObject> warningText; // the list is empty
    FIELDS_OF(PopupBoxBase, refreshBtn, closeBtn, pushAlramOn, pushAlramOff, scrollView, warningText)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // The first press goes out at once and further ones within three seconds are dropped.
        // After a press at second 0, one at second 2 does nothing and one at second 4 sends again.
        refreshBtn->OnPress().ThrottleFirst(RefreshPressSeconds).Subscribe(this, [] { GameServer::AlienDungeonTotalInfoReq(); });
        GameServer::OnAlienDungeonTotalInfoAck().Subscribe(this, [this] { UpdateUI(); });
        GameServer::OnAlienDungeonRewardAck().Subscribe(this, [this] { UpdateUI(); });
        scrollView->OnItemSelect().ThrottleFirst(CardPressSeconds).Subscribe(this, [this](Link<AlienBossScrollViewItem> card) {
            // ngInfo is set by Init, which InitItem calls when a card is filled, so the card
            // pressed has a boss to ask about.
            AskAbout(*card->ngInfo);
        });
        // The button named for a state is the one visible in it, so pressing pushAlramOn turns the
        // push off.
        pushAlramOn->OnPress().Subscribe(this, [this] { SwitchPush(false); });
        pushAlramOff->OnPress().Subscribe(this, [this] { SwitchPush(true); });
        ShowPush();
        UpdateUI();
    }

private:
    void UpdateUI()
    {
        const auto bosses = BMUserInfo::GetAlienDungeonList();
        scrollView->SetItemList(bosses);
        // Uses the same list that was given to the view, so the warning and the cards cannot
        // contradict each other.
        warningText->Show(bosses.empty());
    }

    // The reply opens the boss's popup.
    void AskAbout(const BRAlienDungeonInfo& boss)
    {
        // The lambda holds boss by reference, so it is valid only while AskAbout runs and must not
        // be stored for later.
        inquiry.Send([&] { GameServer::AlienDungeonOneInfoReq(boss.AccountID, boss.UID, 0); });
    }

    void SwitchPush(bool on)
    {
        // The setting is changed before ShowPush, which reads it back to choose the button. The
        // toast confirms switching on; switching off is silent.
        BMAuth::Change([&](AuthState& options) { options.AlienPush = on; });
        ShowPush();
        if (on)
            BMPopupBox::ShowToast(BMString::GetString(PushIsOnText));
    }

    void ShowPush()
    {
        pushAlramOn->Object()->Show(BMAuth::State().AlienPush);
        pushAlramOff->Object()->Show(!BMAuth::State().AlienPush);
    }

    RequestGuard inquiry;
};
COMPONENT(PopupboxAlienBossList)
