#include "battle/modes/damage_tally.h"

#include "base/records/br_pair_int2.h"

std::int32_t DamageTally::Total() const
{
    std::int64_t total = 0;
    for (const auto& [position, damage] : taken)
        total += Truncate(damage);
    return Saturate32(total);
}

std::vector<Ref<BRPairInt2>> DamageTally::Report() const
{
    std::vector<Ref<BRPairInt2>> report;
    for (const auto& [position, damage] : taken)
        report.push_back(Ref<BRPairInt2>::Of({ToInt(position), Truncate(damage)}));
    return report;
}
