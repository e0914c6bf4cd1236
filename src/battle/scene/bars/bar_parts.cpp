/*
 * Small helpers for the bars: filling, the colour of a level by element, and a boss's picture.
 */
#include "battle/scene/bars/bar_parts.h"

#include "content/rows/possessions/unit_info.h"
#include "data/rules/common_sprites.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/tweens.h"

namespace {

constexpr double FrontSeconds = 0.3;
constexpr double TrailSeconds = 2;

} // namespace

void BarParts::Fill(Link<Image> front, Link<Image> trail, float share)
{
    // Both run to the same share at different speeds. After a drop from 0.8 to 0.5 the front is
    // there in 0.3 seconds, and the trail takes 2 to close the gap.
    Tweens::Fill(front, share, FrontSeconds);
    if (trail)
        Tweens::Fill(trail, share, TrailSeconds);
}

std::optional<Color> BarParts::LevelColor(ElementType element)
{
    switch (element) {
    case ElementType::Fire: return Color::Hex(0xff5470);
    case ElementType::Water: return Color::Hex(0x549cff);
    case ElementType::Tree: return Color::Hex(0x38d65b);
    case ElementType::Light: return Color::Hex(0xfaff6f);
    case ElementType::Dark: return Color::Hex(0x9262ff);
    // The caller picks the fallback: AlienBossHpHelper, for one, uses a clear colour.
    default: return std::nullopt;
    }
}

void BarParts::ShowBossPicture(std::int32_t bossID, Link<Image> image)
{
    // An ID without a row leaves the image as it was.
    if (const auto row = BMUnit::ExpectedUnitInfo(bossID))
        LoadCommonSprite(fmt::format("boss_img_{}", row->Skin_ID), image);
}
