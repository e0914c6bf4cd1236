/*
 * Gives samples of the inventory scene on its various tabs and of the popups that sell, split or
 * open what lies in it. The sales of artifacts and cards and the summon result draw on the
 * player's own possessions, while the other popups use fixed ids and amounts. The tables at the
 * end join these arguments to popup names and scene types.
 */
#include "framework/popup_args/inventory.h"
#include "base/record_lists.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/possessions/units.h"
#include "framework/popup_args/rewards.h"
#include "framework/scene_args/tabs.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

// Keeps the pieces that no hero wears, marked by -1, and that are not locked. Artifacts and scene
// cards share these two fields, so one template serves both; the result is empty if nothing
// qualifies.
template<class Piece> std::vector<Ref<Piece>> Spare(const std::vector<Ref<Piece>>& pieces)
{
    return Filtered(pieces, [](const Piece& piece) { return piece.EquipUnitUID == -1 && piece.LockEnable == 0; });
}

Ref<PopupBoxArg> EquipmentSale()
{
    const auto sale = Ref<PBWeaponSell>::Make();
    // Seven different items at three each make 21 pieces on sale.
    for (const std::int32_t item : {10101, 10201, 10301, 10401, 10102, 10202, 10303})
        sale->weapons.push_back(Amount(ResourceType::Item, 3, item));
    return sale;
}

Ref<PopupBoxArg> ArtifactSale()
{
    // The same argument type serves both sales: this one fills the artifact list and CardSale the
    // card list, and each leaves the other as it was made.
    const auto sale = Ref<PBSceneCardSell>::Make();
    sale->artifact = Spare(BMUserInfo::GetArtifactList());
    return sale;
}

Ref<PopupBoxArg> CardSale()
{
    const auto sale = Ref<PBSceneCardSell>::Make();
    sale->sceneCard = Spare(BMUserInfo::GetSceneCardList());
    return sale;
}

Ref<PopupBoxArg> Split()
{
    const auto split = Ref<PBResourceSplit>::Make();
    split->resourceInfo = Amount(ResourceType::Item, 17, 10103);
    return split;
}

Ref<PopupBoxArg> NewHeroes()
{
    const auto result = Ref<PBHeroPieceSummonResult>::Make();
    // Shows heroes 2 and 3 from the player's own list, so their records come with whatever state
    // they have there.
    result->list = {BMUserInfo::GetUnitInfoFromID(2), BMUserInfo::GetUnitInfoFromID(3)};
    return result;
}

// The box id is a template parameter so that SelectBox<2> and SelectBox<1> can both stand in the
// table as plain functions.
template<std::int32_t Box> Ref<PopupBoxArg> SelectBox()
{
    const auto choice = Ref<PBSelectBox>::Make();
    choice->selectBoxInfo = Amount(ResourceType::SelectBox, 1, Box);
    return choice;
}

const Popups popups{
    {"PopupboxWeaponSell"_popup, EquipmentSale},        {"PopupboxSceneCardSell"_popup, ArtifactSale},
    {"PopupboxSceneCardSell"_popup, CardSale, "cards"}, {"PopupBoxResourceSplit"_popup, Split},
    {"PopupboxSelectBox"_popup, SelectBox<2>},          {"PopupboxSelectBox"_popup, SelectBox<1>, "heroes"},
    {"PopupboxHeroPieceSummonResult"_popup, NewHeroes},
};

// The first scene passes no argument and so asks for no tab; the others name theirs through Shown.
const Scenes scenes{
    {SceneType::EInventory, [] {}},
    {SceneType::EInventory, [] {}, "equipment", Shown<SAInventory, ETAP_TYPE::WEAPON>},
    {SceneType::EInventory, [] {}, "artifacts", Shown<SAInventory, ETAP_TYPE::ARTIPACT>},
    {SceneType::EInventory, [] {}, "others", Shown<SAInventory, ETAP_TYPE::ETC>},
    {SceneType::EInventory, [] {}, "cards", Shown<SAInventory, ETAP_TYPE::RELIC>},
    {SceneType::EInventory, [] {}, "accessories", Shown<SAInventory, ETAP_TYPE::ACCESSORY>},
    {SceneType::EInventory, [] {}, "looks", Shown<SAInventory, ETAP_TYPE::EXCLUSIVE_LOOK_ITEM>},
};

} // namespace
} // namespace Examples
