/*
 * Finds the picture numbers of player profiles and lists the profiles a player owns. Both image
 * functions use ProfileImage and differ only in the fields they name, one for the profile and one
 * for the skin. The list is filtered and sorted afresh on each call.
 */
#include "data/rules/heroes/looks/profiles.h"

#include "content/rows/possessions/hero_rows.h"
#include "content/tables/row_search.h"
#include "data/player/possessions/resources.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/tables.h"
#include "engine/core/sort.h"

namespace BMUnit {

namespace {

// A skin replaces the profile's picture only when it has one of its own.
std::int32_t ProfileImage(std::int32_t profileID, std::int32_t skinIndex, std::int32_t ProfileInfo::* own,
                          std::int32_t UnitSkinInfo::* ofSkin)
{
    const auto profile = heroTables->profileInfo.Get(profileID);
    if (!profile)
        return -1;
    // The profile's id serves as the hero's id in the search for a skin. A locked skin is not
    // found, and the profile's own picture stays.
    const auto skin = skinIndex != -1 ? GetSkinInfoByUnitIDAndIndex(profileID, skinIndex) : nullptr;
    // Zero or less in the skin's field means no picture: with 0 there and 57 in the profile, the
    // result is 57.
    return skin && (*skin).*ofSkin > 0 ? (*skin).*ofSkin : (*profile).*own;
}

} // namespace

std::int32_t GetProfileDetailImage(std::int32_t profileID, std::int32_t skinIndex)
{
    return ProfileImage(profileID, skinIndex, &ProfileInfo::detailID, &UnitSkinInfo::skinDetailID);
}

std::int32_t GetProfileSDImage(std::int32_t profileID, std::int32_t skinIndex)
{
    return ProfileImage(profileID, skinIndex, &ProfileInfo::sdImageID, &UnitSkinInfo::skinImgID);
}

std::vector<Ref<const ProfileInfo>> GetProfileList()
{
    auto owned = Filtered(heroTables->profileInfo, [](const ProfileInfo& profile) {
        // Ownership is asked of the player's resources, where a profile is identified by its type
        // and profileID.
        return BMUserInfo::CompareResourceValue(1, ResourceType::Profile, profile.profileID, -1);
    });
    SortBy(owned, [](const auto& profile) { return profile->orderID; });
    return owned;
}

} // namespace BMUnit
