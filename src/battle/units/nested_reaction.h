#pragma once

class BasePlayUnit;

// Marks a reaction that runs inside what set it off, for as long as it runs. The tables are meant to end such chains;
// one that they don't end is logged and cut, far beyond anything a battle needs, before it overflows the stack.
class NestedReaction {
public:
    explicit NestedReaction(const BasePlayUnit& unit);
    NestedReaction(const NestedReaction&) = delete;
    ~NestedReaction();

    bool MayRun() const;
};
