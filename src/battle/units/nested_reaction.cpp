#include "battle/units/nested_reaction.h"

#include "battle/units/base_play_unit.h"

namespace {

constexpr int MaxDepth = 100;
constexpr int MaxReactions = 2000;

// The chain that is running. Nothing of it is left when its first reaction ends.
struct ReactionChain {
    int depth = 0;
    int reactions = 0;
    bool isCut = false;
} chain;

} // namespace

NestedReaction::NestedReaction(const BasePlayUnit& unit)
{
    ++chain.depth;
    ++chain.reactions;
    if ((chain.depth > MaxDepth || chain.reactions > MaxReactions) && !std::exchange(chain.isCut, true))
        Log::Error("the reactions of {} set each other off without end", unit.LogName());
}

NestedReaction::~NestedReaction()
{
    if (--chain.depth == 0)
        chain = {};
}

bool NestedReaction::MayRun() const
{
    return !chain.isCut;
}
