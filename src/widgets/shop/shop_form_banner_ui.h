#pragma once

#include "engine/core/date_time.h"
#include "engine/scene/component.h"
#include "net/session/request_guard.h"

class BCTMPro;
class Image;
class MissionRewardIconUI;
struct ShopFormDef;

// The picture above a shop's goods. Templates: "common:shop_banner_<banner id>".
class ShopFormBannerUI : public Component {
public:
    Link<BCTMPro> titleText;
    Link<Image> bannerImage;
    // Optional. The time is shown and hidden with the object that holds it.
    Link<BCTMPro> remainTimeText;
    Link<MissionRewardIconUI> missionIcon;
    FIELDS_OF(Component, titleText, bannerImage, remainTimeText, missionIcon)

    // Once.
    void Init(std::int32_t formShopUID);

private:
    void StartCountdown();
    std::optional<DateTime> EndOfOffers() const;
    void ShowTimeUntil(DateTime end);
    void OfferMission();

    Ref<const ShopFormDef> formInfo;
    RequestGuard claim;
};
