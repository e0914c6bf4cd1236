#include "data/player/offers/shop.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/units.h"
#include "framework/popup_args/shop.h"
#include "sample/server/examples/examples.h"

namespace Examples {
namespace {

constexpr std::int32_t CaptainsChest = 1101;
constexpr std::int32_t SmithsBundle = 1202;
constexpr std::int32_t HeavyPurse = 1204;
constexpr std::int32_t HeroPieces = 5127;
constexpr std::int32_t WayfarersBundle = 4001;
constexpr std::int32_t DiamondShop = 2;

template<std::int32_t GoodsUID, bool HasCount> Ref<PopupBoxArg> Offer()
{
    const auto offer = Ref<PBBuyShopItem>::Make();
    offer->goodsInfo = BMUserInfo::GetShopInfo(GoodsUID);
    offer->countControlAble = HasCount;
    return offer;
}

template<class Arg> Ref<PopupBoxArg> Package()
{
    const auto package = Ref<Arg>::Make();
    package->shopInfo = BMUserInfo::GetShopInfo(CaptainsChest);
    return package;
}

Ref<PopupBoxArg> LimitedSale()
{
    const auto sale = Ref<PBLimitSaleShop>::Make();
    sale->goodsUID = WayfarersBundle;
    return sale;
}

Ref<PopupBoxArg> WayToDiamonds()
{
    const auto way = Ref<PBMoveShopScene>::Make();
    way->shopTabIndex = DiamondShop;
    return way;
}

Ref<PopupBoxArg> WaysToMaterials()
{
    const auto ways = Ref<PBResourceGetShortcut>::Make();
    ways->unitInfo = BMUserInfo::GetUnitList().front();
    return ways;
}

template<std::int32_t ShopUID> void OnTab()
{
    BRLocalData::Instance().menuShopSceneTab = ShopUID;
}

void OnSummonersTab()
{
    BRLocalData::Instance().dimensionGachaSceneTab = EDimensionGachaTabItemType::Shop;
}

const Popups popups{
    {PopupboxBuyShopItem, Offer<HeavyPurse, true>},
    {PopupboxBuyShopItem, Offer<SmithsBundle, false>, "bundle"},
    {PopupboxBuyShopItem, Offer<HeroPieces, true>, "pieces"},
    {PopupboxShopPackageRurchase, Package<PBShopPackageRurchase>},
    {PopupBoxShowPackageDetail, Package<PBShopPackageDetail>},
    {PopupboxLimitSaleShop, LimitedSale},
    {PopupboxMoveShopScene, WayToDiamonds},
    {PopupboxResourceGetShortcut, WaysToMaterials},
};

const Scenes scenes{
    {SceneType::EStore, OnTab<1>},
    {SceneType::EStore, OnTab<11>, "daily"},
    {SceneType::EStore, OnTab<14>, "weekly"},
    {SceneType::EStore, OnTab<2>, "diamonds"},
    {SceneType::EStore, OnTab<6>, "pacts"},
    {SceneType::EStore, OnTab<7>, "ranks"},
    {SceneType::EStore, OnTab<16>, "skins"},
    {SceneType::EStore, OnTab<9>, "relay"},
    {SceneType::EStore, OnTab<10>, "first"},
    {SceneType::EStore, OnTab<15>, "newcomers"},
    {SceneType::EStore, OnTab<13>, "sales"},
    {SceneType::EDimensionGacha, OnSummonersTab, "shop"},
};

} // namespace
} // namespace Examples
