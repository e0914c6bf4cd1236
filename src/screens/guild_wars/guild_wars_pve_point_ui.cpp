/*
 * Shows how the damage to the boss is shared between the two guilds. Init turns both totals into
 * percentages of their sum, prints the plain totals where labels exist, and lights the stars that
 * the rules in BMContents grant to each side.
 */
#include "screens/guild_wars/guild_wars_pve_point_ui.h"

#include "base/records/guild/br_guild_wars_match.h"
#include "data/rules/guild/guild_wars.h"
#include "engine/core/format.h"
#include "framework/element_holders.h"
#include "framework/text/bctm_pro.h"

COMPONENT(GuildWarsPvePointUI)

namespace {

std::string PercentOf(std::int64_t damage, std::int64_t other)
{
    // Negative totals count as 0, and the division runs only for positive damage, so the sum is
    // never 0 there. Damage of 300 against 100 gives 75, and 0 against 0 gives 0.
    const float total =
        static_cast<float>(std::max<std::int64_t>(damage, 0)) + static_cast<float>(std::max<std::int64_t>(other, 0));
    return FormatNumber(damage > 0 ? static_cast<float>(damage) / total * 100 : 0.f, "0.##;-0.##");
}

} // namespace

void GuildWarsPvePointUI::Init(const BRGuildWarsMatch& match)
{
    const std::int64_t own = match.PveTotalDamage, other = match.MatchGuildPveTotalDamage;
    team1TotalDealPercent->SetText(PercentOf(own, other));
    team2TotalDealPercent->SetText(PercentOf(other, own));
    if (team1TotalDeal)
        team1TotalDeal->SetText(std::max<std::int64_t>(own, 0));
    if (team2TotalDeal)
        team2TotalDeal->SetText(std::max<std::int64_t>(other, 0));

    const std::int32_t count = BMContents::GetGuildWarsMonsterStarPoint(match.PvpGroupCount);
    const std::int32_t ownStars = BMContents::GetGuildWarsPveGetStarPoint(own, other, match.PvpGroupCount);
    const std::int32_t otherStars = BMContents::GetGuildWarsPveGetStarPoint(other, own, match.PvpGroupCount);
    for (std::int32_t i = 0; i < std::ssize(stars); ++i) {
        stars[i]->Object()->Show(i < count);
        stars[i]->image1->Object()->Show(i < ownStars);
        // The other guild's stars are counted back from the last one in use. With a count of 5 and
        // 2 stars for them, indexes 3 and 4 light up.
        stars[i]->image2->Object()->Show(i < count && i >= count - otherStars);
    }
}
