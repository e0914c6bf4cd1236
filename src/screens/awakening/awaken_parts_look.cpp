#include "screens/awakening/awaken_parts_look.h"

#include "base/enums/battle/unit_skill_type.h"
#include "content/rows/possessions/awakening_rows.h"
#include "data/rules/common_sprites.h"
#include "data/rules/heroes/awakening.h"

namespace {

constexpr std::int32_t NoIcon = -1;
constexpr std::int32_t OtherStatIcon = 1009;
constexpr std::int32_t SpecialSkillIcon = 1049;
// By stat type, and by slot.
constexpr std::pair<std::int32_t, std::int32_t> StatIcons[] = {
    {1, 1011}, {2, 1010}, {5, 1025}, {12, 1025}, {6, 1046}, {8, 1019}, {9, 1020}, {11, 1031}, {13, 1032}, {16, 1026}, {20, 1047}};
constexpr std::array ChainSkillIcons{1021, 1022, 1023};
constexpr std::array PassiveSkillIcons{1042, 1043};

std::int32_t StatIcon(const UnitAwakenPartsInfo& parts)
{
    const auto bonuses = BMUnit::GetAwakenBonusStatList(parts.unitID, parts.partsInfoID);
    for (const auto& [stat, icon] : StatIcons)
        if (!bonuses.empty() && bonuses.front()->statType == stat)
            return icon;
    return OtherStatIcon;
}

std::int32_t SkillIcon(const UnitAwakenPartsInfo& parts)
{
    const auto ofSlot = [slot = parts.skillSlotType](std::span<const std::int32_t> icons) {
        return slot >= 0 && slot < std::ssize(icons) ? icons[slot] : NoIcon;
    };
    switch (static_cast<UnitSkillType>(parts.unitSkillType)) {
    case UnitSkillType::ChainSkill: return ofSlot(ChainSkillIcons);
    case UnitSkillType::PassiveSkill: return ofSlot(PassiveSkillIcons);
    case UnitSkillType::SpecialSkill: return SpecialSkillIcon;
    }
    return NoIcon;
}

std::int32_t IconOf(const UnitAwakenPartsInfo& parts)
{
    switch (static_cast<AwakenPartsKind>(parts.popUpBox)) {
    case AwakenPartsKind::Premium:
    case AwakenPartsKind::RewardRelic: return 1041;
    case AwakenPartsKind::Relic: return 1033;
    case AwakenPartsKind::MaxTier: return 1048;
    case AwakenPartsKind::Stat: return StatIcon(parts);
    }
    return SkillIcon(parts);
}

} // namespace

bool IsSkillParts(const UnitAwakenPartsInfo& parts)
{
    using enum AwakenPartsKind;
    return std::ranges::none_of(std::array{Stat, MaxTier, Relic, Premium, RewardRelic},
                                [&](AwakenPartsKind kind) { return ToInt(kind) == parts.popUpBox; });
}

void SetAwakenPartsIcon(const UnitAwakenPartsInfo& parts, Link<Image> image)
{
    if (const std::int32_t icon = IconOf(parts); icon != NoIcon)
        LoadCommonSprite(fmt::format("icon_{}", icon), image);
}
