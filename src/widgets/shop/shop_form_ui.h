#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class BCTMPro;
class ShopFormScrollView;
class TimerUI;
struct ShopFormDef;

// One page of goods, built from a shop's row of the layout table. Templates: "common:shop_form_<form id>".
class ShopFormUI : public Component {
public:
    Link<ShopFormScrollView> formScrollView;
    // Only some forms have these.
    Link<SceneObject> bannerObj;
    Link<TimerUI> timerUI;
    Link<BCTMPro> salePeriodText;
    Link<SceneObject> emptyObj;
    FIELDS_OF(Component, formScrollView, bannerObj, timerUI, salePeriodText, emptyObj)

    // Once.
    void Init(std::int32_t shopUID);

private:
    void LoadBanner();
    void ShowGoods();
    void ShowRelayPackages();
    void ScrollToNextStep();

    Ref<const ShopFormDef> formInfo;
};

// Replaces all below `parent` by the form of that shop, which fills it. A shop without a row has none.
// A screen that changes forms keeps the load in a Slot.
Subscription PlaceShopForm(std::int32_t shopUID, Link<SceneObject> parent);
