/*
 * Keeps the tabs and the form of a scene in step through one value, the chosen shop. A pressed tab
 * only sets that value; the subscriber in Build then loads the form and marks the tabs. Build must
 * run before OpenFirst, which needs the tabs and the owner.
 */
#include "widgets/shop/shop_pages.h"

#include "data/rules/shops/shops.h"
#include "framework/scene_args/shop.h"
#include "framework/scenes/bm_scene.h"
#include "widgets/shop/shop_form_ui.h"
#include "widgets/shop/shop_tab_button.h"

using ShopType = ShopFormDef::ShopType;

void ShopPages::Build(Owner* scene, const Parts& parts, const std::vector<Ref<const ShopFormDef>>& shops)
{
    owner = scene;
    // The pattern itself stays hidden, so each copy is shown again below.
    parts.tabObj->Show(false);
    for (const auto& shop : shops) {
        const auto tab = parts.tabObj->Copy(parts.tabGroupObj)->Get<ShopTabButton>();
        tab->Object()->name = fmt::format("Tab{}", shop->shopUID);
        tab->Object()->Show(true);
        tab->Init(shop->shopUID);
        tab->OnClickToggleOn().Subscribe(scene, [this, tab] { chosen.Set(tab->type); });
        tabs.push_back(tab);
    }
    // NONE is the value before any choice, and no form is loaded for it.
    const auto isShop = [](ShopType type) { return type != ShopType::NONE; };
    chosen.Where(isShop).Subscribe(scene, [this, form = parts.formObj](ShopType type) {
        formLoad = PlaceShopForm(ToInt(type), form);
        for (const auto& tab : tabs)
            tab->SetIsOn(tab->type == type);
    });
}

void ShopPages::OpenFirst()
{
    auto shown = BMScene::CurrentArg().As<SAShop>();
    // -1 names no shop yet. The argument is stored in the scene so that later choices have a place
    // to be kept.
    if (!shown)
        BMScene::SetCurrentArg(shown = Ref<SAShop>::Make(BMScene::CurrentScene(), -1));
    // A row is enough here: a shop without a tab opens too, with every tab off.
    if (BMResource::GetShopFormDefInfo(shown->shopUID))
        chosen.Set(static_cast<ShopType>(shown->shopUID));
    else if (!tabs.empty())
        chosen.Set(tabs.front()->type);
    chosen.Subscribe(owner, [shown](ShopType type) { shown->shopUID = ToInt(type); });
}

Link<ShopTabButton> ShopPages::ChosenTab() const
{
    const auto tab = std::ranges::find(tabs, chosen.Value(), [](const auto& one) { return one->type; });
    return tab == tabs.end() ? nullptr : *tab;
}
