/*
 * Gives a group of heroes its title, colour, icon and profile background. AllGroups is a pseudo
 * group for which title, colour and icon have an answer of their own; real groups count from 0 and
 * index the lists below.
 */
#include "data/rules/heroes/looks/hero_groups.h"

#include "base/colors.h"
#include "content/texts/bm_string.h"
#include "data/rules/common_sprites.h"
#include "data/rules/heroes/looks/display_names.h"

namespace BMUnit {

namespace {

constexpr std::int32_t AllGroupsText = 34856;
constexpr std::array GroupColors{"#5BABEE", "#FF4040", "#30FFAF", "#307EFF", "#BA5BEE"};
constexpr std::array ProfileBackgrounds{"bx_074", "bx_075", "bx_076"};

} // namespace

std::string GetGroupTitle(std::int32_t groupID)
{
    return groupID == AllGroups ? BMString::GetString(AllGroupsText) : GetUnitGroupName(groupID);
}

std::optional<Color> GetGroupColor(std::int32_t groupID)
{
    // Must come before the range check, which would turn away AllGroups, being -1, as unknown.
    if (groupID == AllGroups)
        return BromExtentions::white;
    if (groupID < 0 || groupID >= std::ssize(GroupColors))
        return std::nullopt;
    return BromExtentions::GetHexarColor(GroupColors[groupID]);
}

void SetGroupIcon(std::int32_t groupID, Link<Image> image)
{
    // The number goes into the name unchecked: group 2 asks for "icon_ip_2".
    LoadCommonSprite(groupID == AllGroups ? "icon_ip_all" : fmt::format("icon_ip_{}", groupID), image);
}

void SetGroupProfileBackground(std::int32_t groupID, Link<Image> image)
{
    // Three backgrounds exist, so groups 0 to 2 change the image and others, AllGroups included,
    // leave it untouched.
    if (groupID >= 0 && groupID < std::ssize(ProfileBackgrounds))
        BMAsset::LoadSprite("bigimage", "bigimageAtlas", ProfileBackgrounds[groupID], image);
}

} // namespace BMUnit
