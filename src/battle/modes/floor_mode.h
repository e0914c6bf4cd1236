#pragma once

#include "battle/core/battle_mode.h"

// A floor of a boss or of a tower, whose row names the mana of a turn and the blocks in the wait bar.
class FloorMode : public BattleMode {
public:
    FloorMode(ContentsType content, std::int32_t manaPerTurn, std::int32_t blocks)
        : BattleMode(content, manaPerTurn), blocks(blocks)
    {
    }

    std::int32_t ControlChainMaxCount(UnitTeam) const override { return blocks; }

private:
    std::int32_t blocks;
};
