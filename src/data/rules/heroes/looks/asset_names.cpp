/*
 * Builds the names under which a hero's models and pictures are requested, by joining a prefix, an
 * art number and sometimes a suffix. The public functions differ in these pieces and leave the
 * choice of number to ArtNumber, which looks at the skin first, then at the hero's row. Nothing is
 * loaded here, and no function checks that a pack holds the name it returns.
 */
#include "data/rules/heroes/looks/asset_names.h"

#include "content/rows/possessions/hero_rows.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/lookups.h"

namespace BMUnit {

namespace {

// The number in the names of a hero's art: that of its skin, else its own, else (without a row) its id.
std::int32_t ArtNumber(std::int32_t unitID, std::int32_t skinIndex, std::int32_t UnitInfo::* own,
                       std::int32_t UnitSkinInfo::* ofSkin)
{
    const auto row = GetUnitInfo(unitID);
    // The id stands in for the art number, so that unit 1234 without a row still yields
    // "units/unit_1234".
    if (!row)
        return unitID;
    // Index -1 skips the search. The search also passes over skins that are locked at the moment,
    // and a skin that is not found leaves the hero's own number in use.
    const auto skin = skinIndex != -1 ? GetSkinInfoByUnitIDAndIndex(unitID, skinIndex) : nullptr;
    return skin ? (*skin).*ofSkin : (*row).*own;
}

std::string Name(std::string_view prefix, std::int32_t unitID, std::int32_t skinIndex, std::string_view suffix = {})
{
    return fmt::format("{}{}{}", prefix, ArtNumber(unitID, skinIndex, &UnitInfo::Skin_ID, &UnitSkinInfo::skinImgID), suffix);
}

// A variant of a model or a picture. A hero without a row has none, and gets the plain name.
std::string VariantName(std::string_view prefix, std::int32_t unitID, std::int32_t skinIndex, std::string_view suffix)
{
    return Name(prefix, unitID, skinIndex, CheckUnit(unitID) ? suffix : "");
}

} // namespace

std::string GetUnitBundleString(std::int32_t unitID, std::int32_t skinIndex)
{
    return Name("units/unit_", unitID, skinIndex);
}

std::string GetUnitSDPrefabString(std::int32_t unitID, std::int32_t skinIndex)
{
    return Name("UnitSDP", unitID, skinIndex);
}

std::string GetUnitSDBossUIPrefabString(std::int32_t unitID)
{
    // No skin index comes in, so this display is named after the hero's own look even when he
    // wears a skin.
    return VariantName("UnitSDP", unitID, -1, "_ui");
}

std::string GetUnitSDSubPrefabString(std::int32_t unitID, std::int32_t skinIndex)
{
    return VariantName("UnitSDP", unitID, skinIndex, "_sub");
}

std::string GetUnitProfileLongString(std::int32_t unitID, std::int32_t skinIndex)
{
    return Name("profile_01_", unitID, skinIndex);
}

std::string GetUnitProfileDetailBackString(std::int32_t unitID, std::int32_t skinIndex)
{
    return Name("profile_02_", unitID, skinIndex);
}

std::string GetUnitHeroDungeonImageString(std::int32_t unitID, std::int32_t skinIndex)
{
    return Name("profile_03_", unitID, skinIndex);
}

std::string GetUnitProfileDetailString(std::int32_t unitID, std::int32_t skinIndex)
{
    // Reads another pair of fields than Name does, so this number can differ from the one in the
    // hero's other pictures.
    return fmt::format("ch_{}", ArtNumber(unitID, skinIndex, &UnitInfo::DetailIMG, &UnitSkinInfo::skinDetailID));
}

std::string GetUnitChainImgString(std::int32_t unitID, std::int32_t skinIndex)
{
    return Name("attackchain_", unitID, skinIndex);
}

std::string GetUnit1ChainImgString(std::int32_t unitID, std::int32_t skinIndex)
{
    return VariantName("attackchain_", unitID, skinIndex, "_sd");
}

std::string GetUnitSpecialChainImgString(std::int32_t unitID, std::int32_t skinIndex)
{
    return VariantName("attackchain_", unitID, skinIndex, "_specialskill");
}

} // namespace BMUnit
