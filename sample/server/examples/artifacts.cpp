/*
 * Builds arguments for the artifact popups out of what the player already owns. Spare picks an
 * unworn artifact by item ID and Wearer picks a hero with a filled weapon artifact slot; the other
 * functions wrap these records in the argument type that a popup expects. Nothing here changes the
 * player's possessions, but the examples rely on a matching artifact and hero being there.
 */
#include "data/player/possessions/artifacts.h"
#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_artifact_info.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/slots.h"
#include "framework/popup_args/artifacts.h"
#include "framework/popups/popup_box_arg.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::int32_t GrowingID = 30104;
constexpr std::int32_t FinishedID = 30151;
constexpr std::int32_t MaterialID = 30901;

// The one of the highest level.
Ref<BRArtifactInfo> Spare(std::int32_t itemID)
{
    // An EquipUnitUID of -1 marks an artifact that no hero wears.
    auto spare = Filtered(BMUserInfo::GetArtifactList(),
                          [&](const auto& artifact) { return artifact.ID == itemID && artifact.EquipUnitUID == -1; });
    // With levels 2, 9 and 5 the order becomes 9, 5, 2, so index 0 is the highest. At least one
    // artifact must have passed the filter.
    SortByDescending(spare, [](const auto& artifact) { return artifact->EnchantLevel; });
    return spare.at(0);
}

Ref<BRUnitInfo> Wearer()
{
    return FindFirst(BMUserInfo::GetUnitList(),
                     [](const BRUnitInfo& hero) { return BMUnit::GetWornKey(hero, EItemType::ArtifactWeapon) != -1; });
}

template<std::int32_t itemID> Ref<PopupBoxArg> Info()
{
    const auto info = Ref<PBArtifactInfo>::Make();
    info->artifact = Spare(itemID);
    return info;
}

// Both variants show the same hero and slot; just the artifact differs.
template<bool isWorn> Ref<PopupBoxArg> InfoForSlot()
{
    const auto info = Ref<PBArtifactInfo>::Make();
    info->unitInfo = Wearer();
    info->itemType = ToInt(EItemType::ArtifactWeapon);
    // Wearer accepted this hero because the worn key is not -1, so the lookup gets a real key.
    info->artifact =
        isWorn ? BMUserInfo::GetArtifactInfo(BMUnit::GetWornKey(*info->unitInfo, EItemType::ArtifactWeapon)) : Spare(GrowingID);
    return info;
}

Ref<PopupBoxArg> ListForSlot()
{
    const auto list = Ref<PBArtifactList>::Make();
    list->unitInfo = Wearer();
    list->itemType = ToInt(EItemType::ArtifactWeapon);
    return list;
}

// Fills artifactInfo where ListForSlot fills the hero and slot, so one argument type serves both
// uses of the list.
Ref<PopupBoxArg> LevelUp()
{
    const auto list = Ref<PBArtifactList>::Make();
    list->artifactInfo = Spare(GrowingID);
    return list;
}

Ref<PopupBoxArg> OptionUpgrade()
{
    const auto upgrade = Ref<PBArtifactRandomStatUpgrade>::Make();
    upgrade->artifactUID = Spare(FinishedID)->UID;
    return upgrade;
}

const Popups popups{
    {"PopupboxArtifactInfo"_popup, Info<FinishedID>},
    {"PopupboxArtifactInfo"_popup, Info<MaterialID>, "material"},
    {"PopupboxArtifactInfo"_popup, InfoForSlot<true>, "worn"},
    {"PopupboxArtifactInfo"_popup, InfoForSlot<false>, "candidate"},
    {"PopupboxArtifactList"_popup, ListForSlot},
    {"PopupboxArtifactList"_popup, LevelUp, "levelUp"},
    {"PopupBoxArtifactRandomStatUpgrade"_popup, OptionUpgrade},
    {"PopupboxBossArtifactManufactorResult"_popup, Info<GrowingID>},
};

} // namespace
} // namespace Examples
