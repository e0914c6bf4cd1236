#pragma once

#include "base/enums/battle/skill_slot.h"
#include "base/enums/battle/unit_team.h"
#include "battle/steps/fwd.h"

// One use of a skill that a team holds in its wait bar, or one slot of the active bar.
struct ChainBlock {
    Link<BasePlayUnit> playUnit; // none in an empty slot
    SkillSlot currentChainSkill = SkillSlot::None;
    UnitTeam currentTeam = UnitTeam::None;
    std::int32_t waitBarChainIndex = -1;
    std::int32_t activeBarChainIndex = -1; // the number of the slot among those of its team

    bool operator==(const ChainBlock&) const = default;
    bool IsActive() const { return activeBarChainIndex >= 0; }
    bool IsEmptySlot() const { return !playUnit; }
    // The mana that it takes to fuse a block of that level.
    static std::int32_t PriceFromSingles(SkillSlot level);
    std::int32_t GetChainSumCount() const { return ToInt(currentChainSkill) + 1; }

    // Answers the change of mana that this means. A special block keeps its level.
    std::int32_t SetChainSkillBySum(std::int32_t sum);
    // Whether the two may be fused with that much mana. Auto play makes no chain that is switched off.
    bool CheckSumChain(const ChainBlock& other, std::int32_t mana, bool isAuto) const;
};

using ChainBar = std::vector<Ref<ChainBlock>>;
