/*
 * Fills the popup once, at its start, with the shop form that the content tables name for the
 * heart heater. If the form is missing or not marked as in use, the popup opens without one.
 */
#include "content/rows/shop_form_def.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/shop/shop_form_ui.h"

// The goods that the heart heater's points buy.
class PopupBoxHeartHeaterShop : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<SceneObject> formObj;
    FIELDS_OF(PopupBoxBase, closeBtn, formObj)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        const auto form = BMResource::GetShopFormDefInfo(ToInt(ShopFormDef::ShopType::HEARTHEATER_SHOP));
        if (form && form->isUse == 1)
            PlaceShopForm(form->shopUID, formObj);
    }
};
COMPONENT(PopupBoxHeartHeaterShop)
