/*
 * Shows scene cards in their popups: one card's details, the choice for a slot, and the order and
 * result of an enhancement. Most arguments take cards and heroes from the player's possessions, so
 * those must hold enough unworn, unlocked cards. The collection's detail alone uses a card made up
 * on the spot.
 */
#include "data/player/possessions/scene_cards.h"
#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_scene_card.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/slots.h"
#include "framework/popup_args/collection.h"
#include "framework/popup_args/scene_cards.h"
#include "framework/popups/popup_box_arg.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::int32_t GrowingID = 50008;
constexpr std::int32_t PlainID = 50001;

std::vector<Ref<BRSceneCard>> Spare(std::int32_t itemID)
{
    return Filtered(BMUserInfo::GetSceneCardList(),
                    [&](const auto& card) { return card.ID == itemID && card.EquipUnitUID == -1 && card.LockEnable == 0; });
}

Ref<BRUnitInfo> Wearer()
{
    // Finds the first hero with a card in the first slot, where -1 stands for an empty one.
    return FindFirst(BMUserInfo::GetUnitList(),
                     [](const BRUnitInfo& hero) { return BMUnit::GetWornKey(hero, EItemType::SceneCardSlot1) != -1; });
}

template<bool forSlot> Ref<PopupBoxArg> Info()
{
    const auto info = Ref<PBSceneCardInfo>::Make();
    // Throws if the player has no spare card of this id, since at() checks the index.
    info->sceneCard = Spare(GrowingID).at(0);
    info->view = !forSlot;
    // Only the "candidate" variant names a hero and a slot; the plain one is marked as a mere
    // view.
    if (forSlot) {
        info->unitInfo = Wearer();
        info->itemType = ToInt(EItemType::SceneCardSlot1);
    }
    return info;
}

Ref<PopupBoxArg> Detail()
{
    const auto detail = Ref<PBCollectionSceneCardDetail>::Make();
    detail->sceneCard = Ref<BRSceneCard>::Of({.UID = 1, .ID = 50007, .SkillGrade = 1});
    return detail;
}

// The same list popup is used in two ways: here it gets a hero and a slot, and in LevelUp a card
// instead.
Ref<PopupBoxArg> ListForSlot()
{
    const auto list = Ref<PBSceneCardList>::Make();
    list->unitInfo = Wearer();
    list->itemType = ToInt(EItemType::SceneCardSlot1);
    return list;
}

Ref<PopupBoxArg> LevelUp()
{
    const auto list = Ref<PBSceneCardList>::Make();
    list->sceneCard = Spare(GrowingID).at(0);
    return list;
}

Ref<PopupBoxArg> Order()
{
    const auto order = Ref<PBSceneCardEnhance>::Make();
    order->sceneCard = Spare(GrowingID).at(0);
    // Starts at the second growing card because the first is the one being enhanced. The order
    // therefore needs two spare cards of each id.
    order->materialList = {Spare(GrowingID).at(1), Spare(PlainID).at(0), Spare(PlainID).at(1)};
    return order;
}

// Order feeds both the enhancement popup and its result, so the two show the same card and
// materials.
const Popups popups{
    {"PopupboxSceneCardInfo"_popup, Info<false>},        {"PopupboxSceneCardInfo"_popup, Info<true>, "candidate"},
    {"PopupBoxCollectionSceneCardDetail"_popup, Detail}, {"PopupboxSceneCardList"_popup, ListForSlot},
    {"PopupboxSceneCardList"_popup, LevelUp, "levelUp"}, {"PopupboxSceneCardEnhance"_popup, Order},
    {"PopupboxSceneCardEnhanceResult"_popup, Order},
};

} // namespace
} // namespace Examples
