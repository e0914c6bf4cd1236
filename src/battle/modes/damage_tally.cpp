/*
 * Adds up the damage by position for totals and reports, cutting off each position's fraction
 * before summing, so 1.6 and 1.6 give 2 and not 3.
 */
#include "battle/modes/damage_tally.h"

#include "base/records/br_pair_int_int64.h"

std::int32_t DamageTally::Total() const
{
    return Saturate32(LongTotal());
}

std::int64_t DamageTally::LongTotal() const
{
    std::int64_t total = 0;
    for (const auto& [position, damage] : taken)
        total = SaturatingAdd(total, Truncate64(damage));
    return total;
}

std::vector<Ref<BRPairIntInt64>> DamageTally::Report() const
{
    std::vector<Ref<BRPairIntInt64>> report;
    for (const auto& [position, damage] : taken)
        report.push_back(Ref<BRPairIntInt64>::Of({ToInt(position), Truncate64(damage)}));
    return report;
}
