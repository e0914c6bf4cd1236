/*
 * Offers two rewards beside the mail: one for watching a video, one for an achievement. Both open
 * in the shared PostDetail and use a button there that no mail uses. The video offer goes from
 * loading to playing to claiming, with the same button doing the last two, and its count for today
 * comes from the server. The achievement offer reads the player's mission record each time it
 * draws or claims, and is drawn again when a mission's reward is answered.
 */
#include "base/enums/rewards/mission_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_mission_info.h"
#include "content/rows/shop_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/missions.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "data/rules/resources.h"
#include "framework/actions/admob.h"
#include "framework/actions/mission_claims.h"
#include "framework/actions/video_offer.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/popups/reward_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/events.h"
#include "net/game_server/missions.h"
#include "net/protocol/game/events.h"
#include "net/session/advertising_reward_result.h"
#include "net/session/request_guard.h"
#include "screens/social/mail/post_detail.h"
#include "widgets/buttons/amber_button.h"

// The two entries above the list of mail. Each stands on its row's button, and hides that when it has nothing to offer.

namespace {

constexpr auto MailAd = AdvertisingType::AdvertisingType_PostReward;

constexpr std::int32_t AdTitleText = 34453;
constexpr std::int32_t AdOfferText = 34313;
constexpr std::int32_t AdLoadedText = 34314;

constexpr std::int32_t AchievementTitleText = 35530;
constexpr std::int32_t AchievementOfferText = 35547;
constexpr std::int32_t AlreadyReceivedText = 35533;
constexpr std::int32_t NotYetClearedText = 35534;

// Shows a text by its id in a message box, for a claim that can't go ahead.
void Tell(std::int32_t textID)
{
    BMPopupBox::ShowMessage(BMString::GetString(textID));
}

} // namespace

// A reward for watching a video, a few times a day.
class PostAdOffer : public Component {
public:
    Link<PostDetail> postObj;
    Link<BCTMPro> btnAdText, btnShowAdText;
    Link<SceneObject> adAlarm, touchBlocker;
    Link<SceneObject> rewardReadyLook; // lies over the letter's button once the video has been seen
    FIELDS_OF(Component, postObj, btnAdText, btnShowAdText, adAlarm, touchBlocker, rewardReadyLook)

protected:
    void Start() override
    {
        // The row stays hidden until the server has answered the check without error; without
        // usable ads it never appears, and no request is made.
        Object()->Show(false);
        if (!BMAdmob::IsValid())
            return;
        // The video is asked for before the drawing, now that the count of views left is up to
        // date.
        GameServer::OnAdvertisingCheck().Where([](std::int32_t error) { return error == 0; }).Subscribe(this, [this] {
            LoadVideo(); // the count may have been yesterday's
            Redraw();
        });
        Object()->Get<Button>()->OnPress().Subscribe(this, [this] { ShowOffer(); });
        // Quick repeated presses are taken as one, so that a single video or claim is started.
        postObj->btnShowAd->OnPress().Debounce(VideoOffer::PressLull).Subscribe(this, [this] {
            // A reward already earned is claimed first; a new video plays only when none is
            // waiting.
            BMAdmob::IsRewardAcceptable(MailAd) ? Claim() : VideoOffer::Play(MailAd, touchBlocker);
        });
        // The video's events are followed before the first load, so that its completion can't be
        // missed.
        FollowVideos();
        LoadVideo();
        // The answer draws.
        KeepDrawn(this, [] { GameServer::AdvertisingCheckReq(ToInt(MailAd)); });
    }

private:
    void FollowVideos()
    {
        // Both a finished load and a finished viewing change what the button says, and nothing
        // else in the row.
        BMAdmob::OnLoadAsObservableAdvertise(MailAd)
            .Merge(BMAdmob::OnCompleteAsObservableAdvertise(MailAd))
            .Subscribe(this, [this] { RedrawButton(); });
        // The blocker given to the player at the start is lifted here, when the video closes, and
        // the next video is fetched at once.
        BMAdmob::OnVideoClosedAsObservableAdvertise(MailAd).Subscribe(this, [this] {
            touchBlocker->Show(false);
            RedrawButton();
            BMAdmob::LoadAD(MailAd);
        });
    }

    static void LoadVideo()
    {
        // No video is loaded once the day's views are used up.
        if (VideoOffer::LeftToday(MailAd) > 0)
            BMAdmob::LoadAD(MailAd);
    }

    void Redraw()
    {
        Object()->Show(true);
        // Shows the views left beside the day's limit, for instance 2 and 5. At 0 left the row
        // stays visible, but its button can't be used and its mark goes out.
        btnAdText->SetText(VideoOffer::LeftToday(MailAd), VideoOffer::MostInADay(MailAd));
        Object()->Get<Button>()->SetUsable(VideoOffer::LeftToday(MailAd) > 0);
        adAlarm->Show(VideoOffer::LeftToday(MailAd) > 0);
        RedrawButton();
    }

    void RedrawButton()
    {
        // Earned means that the video has been watched and its reward not yet granted. The text
        // colour changes with the look that then lies over the button.
        const bool isEarned = BMAdmob::IsRewardAcceptable(MailAd);
        rewardReadyLook->Show(isEarned);
        btnShowAdText->SetStringID(VideoOffer::ButtonText(MailAd, AdLoadedText),
                                   isEarned ? Color::Named("onAmber") : Color::White());
    }

    void ShowOffer()
    {
        // Without a script entry for this ad there are no rewards to show, and the press does
        // nothing.
        if (const auto offer = BMResource::GetScriptAdvertiseInfo(ToInt(MailAd)))
            postObj->Show({BMString::GetString(AdTitleText), BMString::GetString(AdOfferText), "", offer->GetRewardList(),
                           postObj->btnShowAd});
    }

    // The reward stays earned until the server has granted it, and the mail box open: closed, it would offer it once more.
    void Claim()
    {
        // Runs only with the server's grant. The row is redrawn before the reward popup covers it.
        const auto granted = [this](const Ref<AdvertisingRewardResult>& result) {
            Redraw();
            BMPopupBox::ShowPopupboxReward(result->rewardList);
        };
        // The request is tied to the mail box that this row sits in, which is found by going up
        // from the row.
        PaymentOf(*Object()->GetAbove<PopupBoxBase>())
            .Send(this, [&] { GameServer::AdvertisingRewardReq(ToInt(MailAd)); }, GameServer::OnGetAdvertisingReward(), granted);
    }
};
COMPONENT(PostAdOffer)

// A reward that is given once, for the first mission of the achievements' type.
class PostAchievementOffer : public Component {
public:
    Link<PostDetail> postObj;
    Link<SceneObject> achievementAlarm;
    FIELDS_OF(Component, postObj, achievementAlarm)

protected:
    void Start() override
    {
        const auto missions = BMMission::GetMissionList(MissionType::Achievements);
        // Only the first mission of the list is offered; an empty list gives none.
        mission = missions.empty() ? nullptr : missions.front();
        // The order matters, as Record reads the mission and must not be called without one. A row
        // is hidden only here: after a claim in this visit it stays, which is why the claim can
        // answer that the reward was already received.
        if (!mission || !Record() || Record()->IsReceived)
            return Object()->Show(false);

        Object()->Get<Button>()->OnPress().Subscribe(this, [this] {
            postObj->Show({BMString::GetString(AchievementTitleText), BMString::GetString(AchievementOfferText), "",
                           mission->GetRewards(), postObj->btnAcceptAchievementRewards});
        });
        postObj->btnAcceptAchievementRewards->OnPress().Subscribe(this, [this] { Claim(); });
        KeepDrawn(this, [this] { Redraw(); }, GameServer::OnGetMissionRewardAck());
    }

private:
    // Looked up anew on every call, so that a reply's changes are seen. It may be null even when
    // the mission exists.
    Ref<BRMissionInfo> Record() const { return BMUserInfo::GetMission(mission->missionID); }

    void Redraw()
    {
        // Due means that the record is there, its reward not taken and the mission cleared. The
        // row's mark and the letter's button follow the same value.
        const bool isDue = Record() && !Record()->IsReceived && BMMission::CheckClearMission(mission->missionID);
        achievementAlarm->Show(isDue);
        ShowReady(postObj->btnAcceptAchievementRewards, isDue);
    }

    void Claim()
    {
        // The checks are made again at the press, since the letter can be open while the mission
        // is unfinished or after its reward was taken. Each refusal but the missing record tells
        // the player why.
        if (!Record())
            return;
        if (Record()->IsReceived)
            return Tell(AlreadyReceivedText);
        if (!BMMission::CheckClearMission(mission->missionID))
            return Tell(NotYetClearedText);
        // The guard belongs to this row, so the claim is kept apart from the mail box's own
        // requests. The reply redraws the row through KeepDrawn.
        ClaimMission(claim, mission->missionID);
    }

    Ref<const MissionInfo> mission;
    RequestGuard claim;
};
COMPONENT(PostAchievementOffer)
