/*
 * Stays alive across scene loads and decides, for each scene, whether the quick menu and the chat
 * may show. When a load starts, the view that holds both is hidden; when it ends, Enter notes the
 * day, rebuilds the two windows in the hub or runs Init on the present ones elsewhere, and shows
 * the view again. So a window is seen only if both the view and its own state allow it. A timer
 * compares the noted day with the current one and passes the result to the menu.
 */
#include "account/auth.h"
#include "base/records/account/br_season_value.h"
#include "content/assets/asset.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"
#include "data/rules/dungeons/content_opening.h"
#include "data/rules/dungeons/progression.h"
#include "framework/menu/floating_objects.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "screens/floating/floating_chat_ui.h"
#include "screens/floating/floating_menu_ui.h"

namespace {

constexpr std::int32_t UnlockingDungeon = 5;
constexpr double DayCheckSeconds = 60;
constexpr std::int32_t UnknownDay = -1;

// Gives -1 while no daily record is there, so that callers can tell a day not yet known from a
// real one.
std::int32_t Today()
{
    const auto day = BMUserInfo::GetBRSeasonValue(SeasonType::Daily);
    return day ? day->iSeasonValue : UnknownDay;
}

bool IsUnlocked()
{
    return !BMTutorial::IsPlaying() && BMContents::CheckDungeonClear(UnlockingDungeon);
}

bool MayShowMenu()
{
    return BMContents::CheckFloatingMenuBtnView(BMScene::CurrentScene()) && IsUnlocked() && !BMAuth::State().flotingMenuHide;
}

// A raid party has a chat of its own in battle.
bool BattleAllowsChat()
{
    const auto& player = BMUserInfo::State();
    // The raid record is read only after the selected contents are known to be the world raid.
    const bool isWithParty = player.SelectContents == ContentsType::WorldRaid && !player.worldRaidInfo->IsSinglePlay();
    return BMAuth::State().InGameChatUIOn && !isWithParty;
}

bool MayShowChat()
{
    return BMContents::CheckFloatingChatBtnView(BMScene::CurrentScene()) && IsUnlocked() &&
           (!BMScene::ingameScene() || BattleAllowsChat());
}

} // namespace

// Carries the quick menu and the chat across scenes, says where they show, and makes both anew at each visit to the hub.
class FloatingObjectCamera : public FloatingObjects::Host {
public:
    Link<FloatingChatUI> chatUI;
    Link<FloatingMenuUI> menuUI;
    Link<SceneObject> view;
    FIELDS_OF(Host, chatUI, menuUI, view)

    void SetVisible(bool bVisible) override { view->Show(bVisible); }

    // The wish is stored even while no menu exists. The hide event passes it in again, which
    // applies the changed flag without altering the wish, and Init sets it back to true.
    void SetMenuUIOnOff(bool bOn) override
    {
        isMenuOn = bOn;
        if (!menuUI)
            return;
        menuUI->Object()->Show(bOn && MayShowMenu());
        menuUI->Close();
    }

    bool ShrinkChat() override
    {
        // A window that this scene hides doesn't take the back key.
        if (!chatUI || !chatUI->IsShown() || chatUI->GetModeState() != FloatingChatUI::EState::CHAT)
            return false;
        chatUI->SetModeState(FloatingChatUI::EState::MINI);
        return true;
    }

protected:
    void Created() override
    {
        Object()->KeepAcrossScenes();
        SetVisible(false);
        BMScene::OnLoadStart()
            .AsSignal()
            .Merge(BMScene::OnTutorialLoadStart().Merge(BMScene::OnTutorialLoadScene()).AsSignal())
            .Subscribe(this, [this] { SetVisible(false); });
        BMScene::OnLoadScene().Subscribe(this, [this](SceneType scene) { Enter(scene); });
        BMAuth::OnFlotingMenuHide().Subscribe(this, [this] { SetMenuUIOnOff(isMenuOn); });
        Interval(DayCheckSeconds).Subscribe(this, [this] {
            if (menuUI && isMenuOn) // a new day would lead out too
                menuUI->CheckDailySeason(HasNewDay());
        });
    }

private:
    void Enter(SceneType scene)
    {
        shownDay = Today();
        if (scene == SceneType::EMenu)
            createNewUiSequence = RunWith(this, CreateNewUI());
        else
            Init();
        SetVisible(true);
    }

    // Since the scene has opened. After a sign-in the server tells the day late.
    bool HasNewDay()
    {
        const std::int32_t today = Today();
        // If the scene opened before the day was known, the first known day becomes the base: -1
        // and then 12 gives false, and a later 13 gives true.
        if (shownDay == UnknownDay)
            shownDay = today;
        return today != UnknownDay && today != shownDay;
    }

    void Init()
    {
        SetMenuUIOnOff(true);
        ShowPart(chatUI, MayShowChat());
    }

    Sequence CreateNewUI()
    {
        // Both links are emptied before the old windows are destroyed, because the loads below
        // suspend this sequence. Until they finish, the timer, the back key and the menu switch
        // find no window to act on.
        menuUI = nullptr;
        chatUI = nullptr;
        view->DestroyChildren();
        menuUI = Make<FloatingMenuUI>(co_await BMAsset::LoadAsObservable("common", "FloatingMenuUI"));
        chatUI = Make<FloatingChatUI>(co_await BMAsset::LoadAsObservable("common", "FloatingChatUI"));
        Init();
    }

    // Both templates are hidden until Init shows them.
    template<class T> Link<T> Make(const Ref<Template>& source) { return source ? source->Instantiate(view)->Get<T>() : nullptr; }

    RunSlot createNewUiSequence;
    bool isMenuOn = true;
    std::int32_t shownDay = UnknownDay;
};
COMPONENT(FloatingObjectCamera)
