#pragma once

#include <utility>

// One entry of the list that ResetManagers walks.
class ManagedState {
public:
    ManagedState(const ManagedState&) = delete;

protected:
    constexpr ManagedState() = default;
    ~ManagedState() = default;
    void Enlist();

private:
    friend void ResetManagers();
    virtual void Reset() = 0;
    ManagedState* madeBefore = nullptr;
};

// The state of a static manager: made at first use, set back by ResetManagers. It is not destroyed when the program
// ends, so the order of static destructors is of no concern.
template<class State> class Managed final : ManagedState {
public:
    constexpr Managed() = default;
    State* operator->() { return &**this; }
    State& operator*()
    {
        if (!state) {
            state = new State();
            Enlist();
        }
        return *state;
    }

private:
    void Reset() override { delete std::exchange(state, nullptr); }
    State* state = nullptr;
};

// Destroys the state of every manager, the newest first. Scene objects must be gone before: see Frame::ShutDown.
void ResetManagers();
