/*
 * Shows a shop skin on its hero and offers it for sale. Start takes the skin and the goods from
 * the scene's argument, leaves if either is missing, and otherwise dresses a model and fills the
 * buy button. UpdateUI then chooses between that button and the reason why the skin can't be
 * bought. A completed purchase leads back to the previous scene.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "battle/preview/skin_scene.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/lookups.h"
#include "engine/core/text_id.h"
#include "engine/scene/scene_object.h"
#include "framework/scene_args/shop.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/purchases.h"
#include "widgets/shop/shop_form_scroll_view_item.h"

namespace {

constexpr std::int32_t ShownGrade = 5;

// The model comes from the skin's hero id alone. Level 1 and ShownGrade are set here, so the
// player's own progress with that hero doesn't show.
Ref<BRUnitInfo> ModelOf(const UnitSkinInfo& skin)
{
    BRResourceInfo resource;
    resource.Type2 = skin.equipUnitID;
    const auto hero = BMUnit::BRResourceToInfo(resource);
    hero->Level = 1;
    hero->Grade = ShownGrade;
    return hero;
}

} // namespace

// One skin of the shop, to try on before it is bought.
class SkinShopSceneInit : public SkinScene {
public:
    Link<ShopFormScrollViewItem> buyBtn;
    Link<SceneObject> notAbleBuy;
    Link<BCTMPro> notAbleReason;
    FIELDS_OF(SkinScene, buyBtn, notAbleBuy, notAbleReason)

protected:
    void Start() override;

private:
    void UpdateUI();
    static Sequence Leave();
};
COMPONENT(SkinShopSceneInit)

void SkinShopSceneInit::Start()
{
    SkinScene::Start();
    const auto shown = BMScene::CurrentArg().As<SASkinShop>();
    const auto goods = shown ? shown->goods : nullptr;
    // Without an argument the id is -1 and goods is null. The check below must stay ahead of the
    // first use of either.
    skinInfo = BMUnit::GetSkinInfoBySkinID(shown ? shown->skinID : -1);
    if (!skinInfo || !goods)
        return void(RunWith(this, Leave()));

    unitInfo = ModelOf(*skinInfo);
    Dress();
    skillCanvas->SetUnit(unitInfo);
    buyBtn->Init(goods);
    titleText->SetText(BMString::GetString(goods->info->Title));

    GameServer::OnBuyShopGoodsAck()
        .Where([own = goods->info->GoodsUID](std::int32_t bought) { return bought == own; })
        .Subscribe(this, BMScene::PreScene);
    KeepDrawn(this, [this] { UpdateUI(); }, GameServer::OnOnBuyShopGoodsErrorCallback());
}

// The change that led here would swallow the next one.
Sequence SkinShopSceneInit::Leave()
{
    co_await Until([] { return !BMScene::isMoveScene(); });
    BMScene::PreScene();
}

void SkinShopSceneInit::UpdateUI()
{
    // Both are needed: the skin isn't owned yet, and the player has the hero who wears it.
    const bool isBuyable = !OwnsSkin() && BMUserInfo::GetUnitInfoFromID(skinInfo->equipUnitID);
    ShowPart(buyBtn, isBuyable);
    notAbleBuy->Show(!isBuyable);
    // Ownership is tested first, so a player with the skin but without the hero reads that he owns
    // it.
    notAbleReason->SetStringID(OwnsSkin() ? "skins.owned"_text : "skins.needsHero"_text);
    ShowLook();
}
