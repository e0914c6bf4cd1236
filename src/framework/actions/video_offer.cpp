/*
 * Decides what a reward-video button says, plays the video, and withdraws a claim that the servers
 * have already counted. What is left for the day is the table's maximum less the player's stored
 * count. Whether a video is loading, loaded or claimable is asked of BMAdmob each time, so nothing
 * is kept here.
 */
#include "framework/actions/video_offer.h"

#include "base/records/account/br_advertising_reward.h"
#include "content/tables/constants.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/advertising.h"
#include "framework/actions/admob.h"
#include "framework/popups/message_popups.h"

namespace VideoOffer {

namespace {

constexpr std::int32_t NotLoadedText = 34639;
constexpr std::int32_t ClaimText = 34654;
constexpr std::int32_t FailedText = 34505;
constexpr std::int32_t LoadingText = 34636;
constexpr std::int32_t UsedUpText = 34557;

std::string WhyThereIsNone(AdvertisingType type)
{
    // The used-up allowance is tested first, so a player with none left isn't told to wait for a
    // video that is still loading.
    if (LeftToday(type) <= 0)
        return BMString::GetString(UsedUpText);
    if (BMAdmob::IsLoadingProgress(type))
        return BMString::GetString(LoadingText);
    const auto reason = BMAdmob::LastLoadError(type);
    const std::string message = BMString::GetString(FailedText) + (reason ? " : " + *reason : "");
    Log::Info("{}", message);
    return message;
}

} // namespace

std::int32_t MostInADay(AdvertisingType type)
{
    return type == AdvertisingType::AdvertisingType_Gacha ? BMResource::GetMaxAdvertiseRecvCountGacha()
                                                          : BMResource::GetMaxAdvertiseRecvCountPostReward();
}

std::int32_t LeftToday(AdvertisingType type)
{
    return MostInADay(type) - BMUserInfo::GetUserAdvertisingRewardCount(ToInt(type));
}

std::int32_t ButtonText(AdvertisingType type, std::int32_t loadedText)
{
    // A claimable reward wins over a loaded video.
    return BMAdmob::IsRewardAcceptable(type) ? ClaimText : BMAdmob::IsLoaded(type) ? loadedText : NotLoadedText;
}

void Play(AdvertisingType type, Link<SceneObject> touchBlocker)
{
    if (LeftToday(type) <= 0 || !BMAdmob::IsLoaded(type))
        return void(BMPopupBox::ShowMessage(WhyThereIsNone(type)));
    touchBlocker->Show(true);
    BMAdmob::ShowAD(type);
}

void SpendGranted(const std::vector<Ref<BRAdvertisingReward>>& counts)
{
    for (const auto& taken : counts) {
        const auto known = BMUserInfo::GetUserAdvertisingRewardInfo(taken->AdvertisingType);
        // A stored count of another season, or none, stands for 0. With 3 stored, an incoming 4 of
        // the same season withdraws the claim flag and an incoming 3 leaves it. Once the new
        // counts are stored the two would be equal, so this must run before.
        if (taken->RewardCount > (known && known->Season == taken->Season ? known->RewardCount : 0))
            BMAdmob::DisableRewardAcceptableFlag(static_cast<AdvertisingType>(taken->AdvertisingType));
    }
}

} // namespace VideoOffer
