/*
 * Catches up with what is due when the hub opens: videos loaded ahead, purchases to show or to
 * send again, and the login popups. The functions do not call one another, and nothing is kept
 * here; the confirmed purchases wait in BRLocalData until they are shown.
 */
#include "screens/hub/hub_notices.h"

#include "base/enums/rewards/eevent.h"
#include "content/tables/constants.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/advertising.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/events/locks.h"
#include "framework/actions/admob.h"
#include "framework/actions/menu_event_popup.h"
#include "framework/actions/purchasing.h"
#include "framework/extensions/reward_lists.h"
#include "framework/popup_args/events.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/reward_popups.h"
#include "framework/story/bm_tutorial.h"

namespace HubNotices {

namespace {

constexpr std::int32_t PurchasesResentText = 27474;
// While this event is on, the login does not take up promotion purchases again.
constexpr auto NoPromotionsEvent = EEVENT::EVENT_ID_4001;

void PreloadAd(AdvertisingType type, std::int32_t mostInADay)
{
    // With a limit of 5, a count of 4 still loads a video and a count of 5 does not.
    if (BMUserInfo::GetUserAdvertisingRewardCount(ToInt(type)) < mostInADay)
        BMAdmob::LoadAD(type);
}

} // namespace

void PreloadAds()
{
    if (!BMAdmob::IsValid() || BMEvent::CheckSystemFunctionOff(SystemFunction::LoadingVideosAhead) || BMTutorial::IsPlaying())
        return;
    PreloadAd(AdvertisingType::AdvertisingType_Gacha, BMResource::GetMaxAdvertiseRecvCountGacha());
    PreloadAd(AdvertisingType::AdvertisingType_PostReward, BMResource::GetMaxAdvertiseRecvCountPostReward());
}

void ShowConfirmedPurchases()
{
    // Leaves before the list is taken, so the purchases are still there for a later call.
    if (BMTutorial::IsPlaying())
        return;
    // The saved list is emptied before the first popup is asked for, so another call cannot show
    // the same purchases twice. The loop runs over the list that was taken out.
    for (const auto& [changes, gains] : std::exchange(BRLocalData::Instance().SaveBillingData, {}))
        BMPopupBox::ShowPopupboxReward(BromExtentions::RewardDisplayList(gains), *changes, /*UsePostMessage=*/true);
}

void ResendUnconfirmedPurchases()
{
    if (!BMPurchasing::CheckBackupProcessPurchase())
        return;
    BMPurchasing::BackupProcessPurchase();
    BMPopupBox::ShowMessage(BMString::GetString(PurchasesResentText));
}

void ShowLoginNotices()
{
    if (BMEvent::GetIsAttendanceAlram())
        BMPopupBox::ShowPopupBox("PopupBoxAttendance"_popup);
    else
        BMPopupBox::ShowPopupBox(Ref<PBEventBox>::Make());
    ShowMenuEventPopup(/*first=*/true);
    if (!BMEvent::CheckEvent(NoPromotionsEvent))
        BMPurchasing::BackupProgressPromotionPurchase();
}

} // namespace HubNotices
