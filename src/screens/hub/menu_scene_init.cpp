/*
 * Runs the hub screen: it asks for server info, connects the buttons to scenes, popups and the
 * store, and shows what is due on arrival. Notices that depend on server info wait for the reply,
 * which OnServerInfo handles; the rest happens in Start. Picture mode fades the panels and puts a
 * block over the screen, and the back key leaves that mode before it does anything else.
 */
#include "account/firebase_message.h"
#include "base/enums/modes/contents_type.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/events.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/game_speed.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/tweens.h"
#include "framework/actions/doors.h"
#include "framework/actions/limited_sale.h"
#include "framework/actions/story_milestones.h"
#include "framework/menu/floating_objects.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popup_args/events.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "net/game_server/server_info.h"
#include "net/session/br_net_game_server.h"
#include "screens/hub/hub_badges.h"
#include "screens/hub/hub_notices.h"
#include "screens/hub/hub_wallpaper.h"
#include "widgets/tooltips/information_tooltip_ui.h"

namespace {

constexpr double SecondsToPictureMode = 0.5;
constexpr double SecondsFromPictureMode = 0.2;

// Kept outside the scene object so that it outlasts a single visit; GreetOnce sets it on the first
// one.
Managed<bool> hasOpenedBefore;

// What is due waits for the next visit if the player is leaving already: it would open on top of another screen.
void OnServerInfo()
{
    // Returning before the exchanges below leaves both flags as they are, which is what keeps the
    // notices due for the next visit.
    if (BMScene::isMoveScene())
        return;
    PlayerState& player = BMUserInfo::State();
    // Reading the flag also clears it, so one request opens the popup at most once. It is used up
    // even if the event's time check then fails.
    if (std::exchange(player.openFiestaEventPopupbox, false) && BMUserInfo::CheckAttendanceEventTime()) {
        const auto fiesta = Ref<PBFiestaEvent>::Make();
        fiesta->bShowDungeonView = true;
        BMPopupBox::ShowPopupBox(fiesta);
    }
    // The tutorial is tested first, so checkLogin stays false while it plays and the notices come
    // with a later reply. Without a tutorial the first reply sets the flag, and further replies
    // show nothing.
    if (!BMTutorial::IsPlaying() && !std::exchange(player.checkLogin, true))
        HubNotices::ShowLoginNotices();
}

} // namespace

// The hub: where every visit begins, with a door to each feature.
class MenuSceneInit : public BaseScene {
public:
    Link<Button> heroButton, invenButton, commanderButton, dimensionBlacksmithBtn, guildButton, missionUI, storeBtn;
    Link<Button> dungeonButton, worldButton, arenaBtn, summonBtn;
    Link<Button> myInfo, postBtn, friendUI, btnOption, cheatButton;
    Link<Button> pictureModeBtn, pictureModeCloseBtn;
    Link<SceneObject> block; // lies over all in picture mode
    Link<CanvasGroup> uipannelCanvasGroup;
    Link<InformationTooltipUI> toolTip;
    std::int32_t season0LastDungeonID = 500;
    std::int32_t season1FirstDungeonID = 2001;
    FIELDS_OF(BaseScene, heroButton, invenButton, commanderButton, dimensionBlacksmithBtn, guildButton, missionUI, storeBtn,
              dungeonButton, worldButton, arenaBtn, summonBtn, myInfo, postBtn, friendUI, btnOption, cheatButton, pictureModeBtn,
              pictureModeCloseBtn, block, uipannelCanvasGroup, toolTip, season0LastDungeonID, season1FirstDungeonID)

protected:
    void Start() override
    {
        auto& session = BRNetGameServer::Instance();
        HubNotices::PreloadAds();
        BRLocalData::Instance().Clear();
        SetBackPressKey();
        session.CheckServerInfoReq();
        WireDoors();
        WirePictureMode();
        Object()->Get<HubBadges>()->Begin();
        GreetOnce();

        HubNotices::ShowConfirmedPurchases();
        GameServer::OnCheckServerinfo().Subscribe(this, OnServerInfo);
        HubNotices::ResendUnconfirmedPurchases();
        // The chain stops at the first call that returns true: a missed sale goes before the
        // GetSSUnit offer, and that before the TutorialClear one.
        if (!ShowMissedLimitedSale() && !CheckLimitShopOpen(GoodsOpenClientType::GetSSUnit))
            CheckLimitShopOpen(GoodsOpenClientType::TutorialClear);

        // Only speeds above 1 are brought back to 1; a speed of 1 or less is left alone.
        if (BMUnit::GetAniSpeed() > 1)
            BMUnit::SetCurrentGameSpeed(1);
        session.CheckEventInfoReq();
    }

    // The block doubles as the record of picture mode, so there is no separate flag to keep in
    // step. Whoever shows or hides it elsewhere also changes what the back key does.
    void GoBack() override { block->IsOn() ? SetPictureMode(false) : BaseScene::GoBack(); }

private:
    void WireDoors()
    {
        using enum SceneType;
        // The first entry is written as std::pair so that the list's element type can be deduced;
        // the others can then be plain braces. Each handler captures its own copy of the scene,
        // since the loop's variables are gone by the time of a press.
        for (const auto& [button, scene] : {std::pair(heroButton, EUnitList),
                                            {invenButton, EInventory},
                                            {worldButton, EWorldScene},
                                            {commanderButton, ECommander},
                                            {dimensionBlacksmithBtn, EDimensionBlackSmith},
                                            {cheatButton, ECheat}})
            button->OnPress().Subscribe(this, [scene] { BMScene::LoadScene(scene); });

        for (const auto& [button, popup] : {std::pair(myInfo, "PopupboxMyInfo"_popup),
                                            {friendUI, "PopupboxFriends"_popup},
                                            {postBtn, "PopupBoxPost"_popup},
                                            {missionUI, "PopupboxMission"_popup},
                                            {btnOption, "PopupboxOption"_popup},
                                            {arenaBtn, "PopupBoxArenaSelect"_popup}})
            button->OnPress().Subscribe(this, [popup] { BMPopupBox::ShowPopupBox(popup); });
        // This is a second subscription to the same button: one press opens the post popup and
        // also puts out its alarm.
        postBtn->OnPress().Subscribe(this, [this] { Object()->Get<HubBadges>()->postAlarm->Show(false); });
        dungeonButton->OnPress().Subscribe(this, [this] { OpenStory(); });
        guildButton->OnPress().Subscribe(this, [this] { doors.ToGuild(GuildTab::Hall, /*stack=*/false); });
        summonBtn->OnPress().Subscribe(this, [this] { doors.ToSummons(EDimensionGachaTabItemType::Hero); });
        storeBtn->OnPress().Subscribe(this, [this] { doors.ToStore(); });
        // The cheat button is wired like the others above, but it is shown only where IsReal() is
        // false.
        cheatButton->Object()->Show(!BMFirebaseMessage::IsReal());
    }

    // Between the end of the first season and the beginning of the second the player chooses.
    void OpenStory()
    {
        // With the default ids, a player who has cleared dungeon 500 but not 2001 is between the
        // seasons. Once 2001 is cleared the dungeon list opens directly, as it does before 500 is
        // cleared.
        const bool isBetweenSeasons =
            BMContents::CheckDungeonClear(season0LastDungeonID) && !BMContents::CheckDungeonClear(season1FirstDungeonID);
        // While an event locks the first floor of season 1 there is nothing to choose, so the
        // player goes on to the ordinary list below.
        if (isBetweenSeasons && !BMEvent::CheckDungeonLockEvent(ContentsType::Dungeon, /*season=*/1, /*floor=*/1)) {
            BMUserInfo::SetContentsInit();
            BMPopupBox::ShowPopupBox(Ref<PBDungeonSeasonSelect>::Make());
            return;
        }
        BMContents::SendDungeonListScene();
        BMScene::LoadScene(SceneType::EDungeonList);
    }

    void WirePictureMode()
    {
        pictureModeBtn->Object()->Show(!BMEvent::CheckSystemFunctionOff(SystemFunction::PictureMode));
        pictureModeBtn->OnPress().Subscribe(this, [this] { SetPictureMode(true); });
        pictureModeCloseBtn->OnPress().Subscribe(this, [this] { SetPictureMode(false); });
    }

    // Only hero and landscape stay.
    void SetPictureMode(bool on)
    {
        // The wallpaper's two side panels belong to HubWallpaper on the same object and have to
        // fade together with the hub's own panel.
        const auto wallpaper = Object()->Get<HubWallpaper>();
        for (const auto& group :
             {uipannelCanvasGroup, wallpaper->leftBackGroundCanvasGroup, wallpaper->rightBackGroundCanvasGroup}) {
            // A fade that is still running is stopped first. Otherwise switching on and off
            // quickly would leave two tweens pulling the same group towards 0 and 1.
            Tween::KillAllOn(group.Get());
            Tweens::Fade(group, on ? 0 : 1, on ? SecondsToPictureMode : SecondsFromPictureMode);
        }
        // The block changes at once, without waiting for the fade, so GoBack sees the new mode
        // from the start.
        block->Show(on);
        // The floating objects are switched rather than faded, and take the opposite of the mode:
        // on is true, so they get false.
        FloatingObjects::SetMenuUIOnOff(!on);
        FloatingObjects::SetVisible(!on);
    }

    void GreetOnce()
    {
        // The exchange returns the old value: false on the first visit, which makes isFirst true,
        // and true on later ones.
        const bool isFirst = !std::exchange(*hasOpenedBefore, true);
        // Later visits hide the tooltip explicitly, then leave before the event call and the
        // animation.
        toolTip->Object()->Show(isFirst);
        if (!isFirst)
            return;
        AdjustEventCall();
        toolTip->PlayAnimation();
    }

    Doors doors;
};
COMPONENT(MenuSceneInit)
