#pragma once

#include <cstdint>

// What a team screen offers to the repeat buttons. They have stored the run's record before they call.
class IDungeonRepeat {
public:
    virtual void InGameRepeatStart(std::int32_t repeatCount) = 0;

protected:
    ~IDungeonRepeat() = default;
};

class IDungeonFastRepeat {
public:
    virtual void InGameFastRepeatStart() = 0;

protected:
    ~IDungeonFastRepeat() = default;
};
