/*
 * Fills a badge from a hero's list of awakening slots. The icon comes from the slot with the
 * highest index, while the colour follows the highest slot whose role stat is learned. The text is
 * written before the check for an empty list, so a hero without slots shows a total of 0 and
 * leaves the icon and colours as they were.
 */
#include "widgets/heroes/unit_awaken_slot_helper.h"

#include "base/colors.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/awakening_rows.h"
#include "data/player/possessions/awakening.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/role_stats.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"

COMPONENT(UnitAwakenSlotHelper)

namespace {

constexpr std::int32_t LastSlot = 2;

// By the highest slot that is open.
Color ColorOf(std::int32_t slot)
{
    switch (slot) {
    case 0: return BromExtentions::blue2_br;
    case 1: return BromExtentions::yellow_br;
    case 2: return BromExtentions::pink_br;
    default: return BromExtentions::gray_br;
    }
}

} // namespace

void UnitAwakenSlotHelper::SetIcon(const BRUnitInfo& hero)
{
    unitAwakenRoleStat = BMUnit::GetUnitAwakenRoleStatList(hero.ID);
    totalCnt = 0;
    // Nothing learned keeps -1, which ColorOf turns to grey; slots 0 and 1 learned give 1, hence
    // yellow.
    std::int32_t highestOpen = -1;
    for (const auto& slot : unitAwakenRoleStat) {
        if (slot->index == LastSlot)
            totalCnt = slot->openAwakenCnt;
        if (BMUserInfo::CheckStateUnitAwakenRoleStat(slot->awakenRoleStatID) == RoleStatState::Learned)
            highestOpen = std::max(highestOpen, slot->index);
    }
    if (slotCountText)
        slotCountText->SetText(BMUserInfo::GetLeanUnitAwakenNeedRoleStat(hero.ID), totalCnt);
    if (unitAwakenRoleStat.empty())
        return;

    // std::ranges::max needs at least one element, so the return above must stay ahead of it.
    const auto last = std::ranges::max(unitAwakenRoleStat, {}, [](const auto& slot) { return slot->index; });
    BMUnit::SetAwakenSlotStatIcon(static_cast<RoleStatPointType>(last->roleStatPointType), statIcon);
    for (const auto& image : {statIcon, statEdge})
        if (image)
            image->SetColor(ColorOf(highestOpen));
}
