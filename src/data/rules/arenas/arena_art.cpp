/*
 * Draws tier pictures by building a sprite name from a prefix and the TierIMG of the tier's row,
 * then loading it as a common sprite into the given image. The public functions differ only in the
 * table they search and the prefix they pass.
 */
#include "data/rules/arenas/arena_art.h"

#include "content/rows/arena_rows.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/common_sprites.h"
#include "engine/scene/link.h"
#include "engine/ui/graphics/image.h"

namespace BMContents {

namespace {

constexpr std::string_view Emblem = "grade_icon_";

void SetTierSprite(const Ref<const ArenaTierInfo>& tier, std::string_view prefix, Link<Image> image)
{
    // With the emblem's prefix, a TierIMG of 5 asks for grade_icon_5.
    if (tier)
        LoadCommonSprite(fmt::format("{}{}", prefix, tier->TierIMG), image);
}

} // namespace

void SetArenaTierImage(std::int32_t tier, Link<Image> image)
{
    SetTierSprite(GetArenaTierInfo(tier), Emblem, image);
}

void SetArenaTierRewardBackImage(std::int32_t tier, Link<Image> image)
{
    SetTierSprite(GetArenaTierInfo(tier), "tierreward_back_", image);
}

void SetArenaTierRewardImage(std::int32_t tier, Link<Image> image)
{
    SetTierSprite(GetArenaTierInfo(tier), "tierreward_gauge_", image);
}

void GetWorldArenaTierImage(std::int32_t tier, Link<Image> image)
{
    SetTierSprite(GetWorldArenaTierInfo(tier), Emblem, image);
}

} // namespace BMContents
