/*
 * Collects the popups around summoning, from odds and waiting cubes to the choice of heroes and
 * the results, along with two views of the summon scene. Cubes are named by the ids below, so
 * different popups can refer to the same one. Heroes and accessories come partly from fixed ids
 * and partly from the player's possessions, which must hold enough of them.
 */
#include "framework/popup_args/summon.h"
#include "base/records/all.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/player/server_time.h"
#include "framework/popup_args/heroes.h"
#include "framework/scene_args/tabs.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::int32_t BaseCube = 1;
constexpr std::int32_t FestivalCube = 2;
constexpr std::int32_t WishingCube = 3;
constexpr std::int32_t SendOnRequestText = 1287;

// For popups whose argument needs nothing beyond its defaults.
template<class Arg> Ref<PopupBoxArg> Plain()
{
    return Ref<Arg>::Make();
}

Ref<PopupBoxArg> EventOdds()
{
    const auto notice = Ref<PBDimensionGachaRatioNotice>::Make();
    notice->eventGachaRatio = true;
    return notice;
}

Ref<PopupBoxArg> WaitingCube()
{
    const auto offer = Ref<PBDimensionGachaTimeReduce>::Make();
    // Sets the cube's time 100 minutes before the current server time, so the example looks the
    // same whenever it is opened.
    offer->gacha = Ref<BRDimensionGacha>::Of({BaseCube, BMUserInfo::GetTime().AddMinutes(-100), {}});
    return offer;
}

Ref<PopupBoxArg> SpentCube()
{
    const auto offer = Ref<PBPopupboxDimensionTimeOverGacha>::Make();
    offer->gachaID = BaseCube;
    return offer;
}

// Passing -1 leaves the wish without a hero, as the "nobody" variant shows; the other one has hero
// 10 chosen.
template<std::int32_t hero> Ref<PopupBoxArg> Wish()
{
    const auto choice = Ref<PBChoiceSummonHeroSelect>::Make();
    choice->gachaID = WishingCube;
    choice->selectUnitID = hero;
    return choice;
}

Ref<PopupBoxArg> RelayHeroes()
{
    const auto choice = Ref<PBDimensionRelayPointHeroSelect>::Make();
    choice->gachaID = FestivalCube;
    // These are hero ids, whereas HeroesForRequest hands over whole hero records.
    choice->list = {16, 27, 59};
    return choice;
}

Ref<PopupBoxArg> HeroesForRequest()
{
    const auto choice = Ref<PBUnitSelect>::Make();
    choice->descID = SendOnRequestText;
    choice->unitList = BMUserInfo::GetUnitList();
    // Picks the first and third heroes out of the list set just above, so the player needs at
    // least three; with fewer, at() throws.
    choice->filterUnit = {choice->unitList.at(0), choice->unitList.at(2)};
    return choice;
}

Ref<PopupBoxArg> TenPieces()
{
    const auto result = Ref<PBAccessoryGachaResult>::Make();
    result->gachaGroupID = 2;
    // Ten single pieces for a draw of ten; nine come from the four item chains, and 60001 lies
    // outside them.
    for (const std::int32_t item : {10106, 10203, 10304, 10403, 60001, 10103, 10306, 10204, 10404, 10303})
        result->gachaEquipItemList.push_back(Amount(ResourceType::Item, 1, item));
    return result;
}

Ref<PopupBoxArg> OneAccessory()
{
    const auto result = Ref<PBAccessoryGachaResult>::Make();
    result->gachaGroupID = 1;
    // Takes the player's first accessory and throws if there is none.
    result->gachaAccessoryList = {BMUserInfo::State().UserAccessory.Values().at(0)};
    // Reads the id from the accessory just stored, so the item list and the accessory list
    // describe the same piece.
    result->gachaEquipItemList = {Amount(ResourceType::Accessory, 1, result->gachaAccessoryList.front()->ID)};
    return result;
}

// The two results share a popup and an argument type; TenPieces fills the item list alone, and
// OneAccessory fills both lists.
const Popups popups{
    {"PopupboxDimensionGachaRatioNotice"_popup, EventOdds},
    {"PopupboxDimensionGachaTimeReduce"_popup, WaitingCube},
    {"PopupboxDimensionTimeOverGacha"_popup, SpentCube},
    {"PopupBoxChoiceCubeSummonHeroSelect"_popup, Wish<10>},
    {"PopupBoxChoiceCubeSummonHeroSelect"_popup, Wish<-1>, "nobody"},
    {"PopupBoxDimensionRelayPointHeroSelect"_popup, RelayHeroes},
    {"PopupboxSelectSummon"_popup, Plain<PBSelectSummon>},
    {"PopupboxSelectSummonComplete"_popup, Plain<PBSelectSummonComplete>},
    {"PopupboxUnitSelect"_popup, HeroesForRequest},
    {"PopupboxAccessoryGachaResult"_popup, TenPieces},
    {"PopupboxAccessoryGachaResult"_popup, OneAccessory, "one"},
};

// Without an argument the scene is given no tab to open; "equipment" asks for one explicitly.
const Scenes scenes{
    {SceneType::EDimensionGacha, [] {}},
    {SceneType::EDimensionGacha, [] {}, "equipment", Shown<SASummons, EDimensionGachaTabItemType::EquipItem>},
};

} // namespace
} // namespace Examples
