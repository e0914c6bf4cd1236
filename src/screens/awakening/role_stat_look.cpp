/*
 * Gives role stats the same colours and number format wherever they appear: in the slots, in the
 * popup of one stat and in the totals.
 */
#include "screens/awakening/role_stat_look.h"

#include "base/colors.h"
#include "data/rules/heroes/role_stats.h"
#include "engine/core/format.h"
#include "engine/core/numbers.h"
#include "engine/ui/graphics/image.h"

namespace {

// The position is the slot's index, so the order matters.
constexpr std::array SlotColors{BromExtentions::blue2_br, BromExtentions::yellow_br, BromExtentions::pink_br};
constexpr std::int32_t FirstRateStat = 3;

} // namespace

void SetRoleStatColor(std::int32_t index, Link<Image> image)
{
    if (index >= 0 && index < std::ssize(SlotColors))
        image->SetColor(SlotColors[index]);
}

std::string FormatRoleStat(std::int32_t roleStatPointType, float value)
{
    // The remainder is the stat's place within its role. With 100 types to a role, 201 leaves 1
    // and 12.9 becomes 12, while 203 leaves 3 and 0.125 becomes 12.5.
    if (roleStatPointType % RoleStatTypesPerRole < FirstRateStat)
        return std::to_string(Truncate(value));
    return FormatNumber(value * 100, "N1");
}
