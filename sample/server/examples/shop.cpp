/*
 * Offers samples of the store on many of its tabs and of the popups around a purchase. Most
 * purchase popups look up their goods in the player's shop data by uid, so an offer has to exist
 * there under the ids below. The scenes need no setup, and their arguments choose the tab.
 */
#include "data/player/offers/shop.h"
#include "data/player/possessions/units.h"
#include "framework/popup_args/shop.h"
#include "framework/scene_args/shop.h"
#include "framework/scene_args/tabs.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::int32_t CaptainsChest = 1101;
constexpr std::int32_t SmithsBundle = 1202;
constexpr std::int32_t HeavyPurse = 1204;
constexpr std::int32_t HeroPieces = 5127;
constexpr std::int32_t WayfarersBundle = 4001;
constexpr std::int32_t DiamondShop = 2;

// Both values are template parameters, so one body covers the purse and the hero pieces, whose
// count can be changed, and the bundle, whose count cannot.
template<std::int32_t GoodsUID, bool HasCount> Ref<PopupBoxArg> Offer()
{
    const auto offer = Ref<PBBuyShopItem>::Make();
    offer->goodsInfo = BMUserInfo::GetShopInfo(GoodsUID);
    offer->countControlAble = HasCount;
    return offer;
}

// The purchase and the detail popup have different argument types but the same field for the
// goods, so both can show the captain's chest.
template<class Arg> Ref<PopupBoxArg> Package()
{
    const auto package = Ref<Arg>::Make();
    package->shopInfo = BMUserInfo::GetShopInfo(CaptainsChest);
    return package;
}

Ref<PopupBoxArg> LimitedSale()
{
    const auto sale = Ref<PBLimitSaleShop>::Make();
    // Passes the uid alone, where the other offers hand over the whole shop record.
    sale->goodsUID = WayfarersBundle;
    return sale;
}

Ref<PopupBoxArg> WayToDiamonds()
{
    const auto way = Ref<PBMoveShopScene>::Make();
    // The same tab number as in the "diamonds" scene below; keep the two alike if the tabs change.
    way->shopTabIndex = DiamondShop;
    return way;
}

Ref<PopupBoxArg> WaysToMaterials()
{
    const auto ways = Ref<PBResourceGetShortcut>::Make();
    // Takes the first hero in the player's list, which must not be empty.
    ways->unitInfo = BMUserInfo::GetUnitList().front();
    return ways;
}

const Popups popups{
    {"PopupboxBuyShopItem"_popup, Offer<HeavyPurse, true>},
    {"PopupboxBuyShopItem"_popup, Offer<SmithsBundle, false>, "bundle"},
    {"PopupboxBuyShopItem"_popup, Offer<HeroPieces, true>, "pieces"},
    {"PopupboxShopPackageRurchase"_popup, Package<PBShopPackageRurchase>},
    {"PopupBoxShowPackageDetail"_popup, Package<PBShopPackageDetail>},
    {"PopupboxLimitSaleShop"_popup, LimitedSale},
    {"PopupboxMoveShopScene"_popup, WayToDiamonds},
    {"PopupboxResourceGetShortcut"_popup, WaysToMaterials},
};

// The number in Shown is the tab's index, and the names just tell the variants apart. The last
// entry belongs to the summon scene, opened on its shop tab, and so takes another argument type
// and an enum value.
const Scenes scenes{
    {SceneType::EStore, [] {}},
    {SceneType::EStore, [] {}, "daily", Shown<SAShop, SceneType::EStore, 11>},
    {SceneType::EStore, [] {}, "weekly", Shown<SAShop, SceneType::EStore, 14>},
    {SceneType::EStore, [] {}, "diamonds", Shown<SAShop, SceneType::EStore, 2>},
    {SceneType::EStore, [] {}, "pacts", Shown<SAShop, SceneType::EStore, 6>},
    {SceneType::EStore, [] {}, "ranks", Shown<SAShop, SceneType::EStore, 7>},
    {SceneType::EStore, [] {}, "skins", Shown<SAShop, SceneType::EStore, 16>},
    {SceneType::EStore, [] {}, "relay", Shown<SAShop, SceneType::EStore, 9>},
    {SceneType::EStore, [] {}, "first", Shown<SAShop, SceneType::EStore, 10>},
    {SceneType::EStore, [] {}, "newcomers", Shown<SAShop, SceneType::EStore, 15>},
    {SceneType::EStore, [] {}, "sales", Shown<SAShop, SceneType::EStore, 13>},
    {SceneType::EDimensionGacha, [] {}, "shop", Shown<SASummons, EDimensionGachaTabItemType::Shop>},
};

} // namespace
} // namespace Examples
