/*
 * Keeps one rewarded ad for each placement and passes calls on to it by type. Start must run
 * first, since it fills the shared slots that the other calls search. Without a slot, actions do
 * nothing, questions answer false or no value, and streams are empty, so callers need no check of
 * their own.
 */
#include "framework/actions/admob.h"

#include "account/firebase_message.h"
#include "account/rewarded_ad.h"
#include "data/rules/events/locks.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/platform/services/rewarded_ads.h"

#include <map>

namespace BMAdmob {

namespace {

Managed<std::map<AdvertisingType, BMRewardedAd>> slots;

// The pointer leads into the map itself. Adding other slots does not invalidate it, but removing
// this one would.
BMRewardedAd* SlotOf(AdvertisingType type)
{
    const auto slot = slots->find(type);
    return slot == slots->end() ? nullptr : &slot->second;
}

// Takes the stream as a pointer to member, so the three public streams share one fallback for a
// missing slot.
template<class T> Stream<T> StreamOf(AdvertisingType type, Stream<T> (BMRewardedAd::*stream)() const)
{
    return SlotOf(type) ? (SlotOf(type)->*stream)() : Stream<T>::Empty();
}

} // namespace

void Start()
{
    RewardedAds::Start().Subscribe(&Owner::Program(), [] { Log::Info("Mobile Ads has been initialized"); });
    // The slots are made without waiting for the initialization message. Because try_emplace
    // leaves an existing entry alone, a second Start keeps the ads and the unit IDs they were made
    // with.
    for (const auto type : {AdvertisingType::AdvertisingType_PostReward, AdvertisingType::AdvertisingType_Gacha})
        slots->try_emplace(type, std::string(EnumName(type)), GetUnitAD(type));
    Log::Info("BMAdmob Start()");
}

bool IsValid()
{
    return !slots->empty() && !BMEvent::CheckSystemFunctionOff(SystemFunction::Videos);
}

// The test unit takes precedence over the type whenever IsReal is false. Otherwise a type without
// a unit of its own gives an empty string.
std::string GetUnitAD(AdvertisingType type)
{
    const AdUnits& units = Settings::Current().adUnits;
    if (!BMFirebaseMessage::IsReal())
        return units.testAdUnitID;
    switch (type) {
    case AdvertisingType::AdvertisingType_PostReward: return units.aosAdUnitID_Freemail;
    case AdvertisingType::AdvertisingType_Gacha: return units.aosAdUnitID_FreeGacha;
    default: return {};
    }
}

void LoadAD(AdvertisingType type)
{
    // The switch works in reverse: turning RealVideosOnTestDevices off is what passes the list of
    // test devices along; otherwise the list is empty.
    const bool namesTestDevices = BMEvent::CheckSystemFunctionOff(SystemFunction::RealVideosOnTestDevices);
    if (BMRewardedAd* slot = SlotOf(type))
        slot->LoadAd(namesTestDevices ? Settings::Current().adUnits.testDevices : std::vector<std::string>());
}

// The result tells whether Start has filled the slots, not whether this ad was played.
bool ShowAD(AdvertisingType type)
{
    if (BMRewardedAd* slot = SlotOf(type))
        slot->PlayAd();
    return !slots->empty();
}

bool IsLoaded(AdvertisingType type)
{
    return SlotOf(type) && SlotOf(type)->IsLoaded();
}

bool IsLoadingProgress(AdvertisingType type)
{
    return SlotOf(type) && SlotOf(type)->IsLoadingProgress();
}

// No value can also mean that the type has no slot.
std::optional<std::string> LastLoadError(AdvertisingType type)
{
    return SlotOf(type) ? SlotOf(type)->LastLoadError() : std::nullopt;
}

bool IsRewardAcceptable(AdvertisingType type)
{
    return SlotOf(type) && SlotOf(type)->IsRewardAcceptable();
}

void DisableRewardAcceptableFlag(AdvertisingType type)
{
    if (BMRewardedAd* slot = SlotOf(type))
        slot->DisableRewardAcceptableFlag();
}

Stream<bool> OnLoadAsObservableAdvertise(AdvertisingType type)
{
    return StreamOf(type, &BMRewardedAd::OnLoaded);
}

Stream<bool> OnCompleteAsObservableAdvertise(AdvertisingType type)
{
    return StreamOf(type, &BMRewardedAd::OnComplete);
}

Stream<bool> OnVideoClosedAsObservableAdvertise(AdvertisingType type)
{
    return StreamOf(type, &BMRewardedAd::OnClosed);
}

} // namespace BMAdmob
