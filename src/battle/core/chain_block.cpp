/*
 * Prices and checks the fusion of two blocks of one unit. A level is its count of single blocks
 * less one, so the counts are added and the sum less one is the new level.
 */
#include "battle/core/chain_block.h"

#include "battle/units/held_skills.h"

namespace {

constexpr std::int32_t LongestChain = 3;

// What the last fusion up to a level costs.
std::int32_t PriceOf(SkillSlot level)
{
    return level == SkillSlot::Chain2 ? 1 : level == SkillSlot::Chain3 ? 2 : 0;
}

} // namespace

std::int32_t ChainBlock::PriceFromSingles(SkillSlot level)
{
    return PriceOf(level) + (level == SkillSlot::Chain3 ? PriceOf(SkillSlot::Chain2) : 0);
}

std::int32_t ChainBlock::SetChainSkillBySum(std::int32_t sum)
{
    if (currentChainSkill == SkillSlot::ChainSkill)
        return 0;
    const auto old = std::exchange(currentChainSkill, static_cast<SkillSlot>(sum - 1));
    // Negative is a cost: Chain1 with Chain2 gives sum 3, and -2. Going back from Chain3 returns
    // 2.
    return currentChainSkill > old ? -PriceOf(currentChainSkill) : currentChainSkill < old ? PriceOf(old) : 0;
}

bool ChainBlock::CheckSumChain(const ChainBlock& other, std::int32_t mana, bool isAuto) const
{
    // A special block counts four, so it is never fused.
    const auto sum = GetChainSumCount() + other.GetChainSumCount();
    if (sum > LongestChain || !playUnit || playUnit != other.playUnit)
        return false;
    if (mana < PriceOf(static_cast<SkillSlot>(sum - 1)))
        return false;
    // With Chain3 on, even a Chain2 that is off may be made, as a step towards it.
    if (!isAuto || !CheckSkillOff(*playUnit, SkillSlot::Chain3))
        return true;
    return sum < LongestChain && !CheckSkillOff(*playUnit, SkillSlot::Chain2);
}
