#include "engine/scene/link.h"

#include <vector>

namespace {

// Slot 0 is that of links that are none: its number never matches theirs.
constexpr std::uint32_t NumberOfNone = 1;

struct Slots {
    std::vector<std::uint32_t> numbers{NumberOfNone};
    std::vector<std::uint32_t> free;
};

// Outlasts every reset, since links in any manager's state may be asked later.
Slots& AllSlots()
{
    static auto* const slots = new Slots;
    return *slots;
}

} // namespace

constinit const std::uint32_t* Handle::numbers = &NumberOfNone;

Linkable::Linkable() : Owner(this)
{
    auto& slots = AllSlots();
    if (slots.free.empty()) {
        slots.free.push_back(static_cast<std::uint32_t>(slots.numbers.size()));
        slots.numbers.push_back(1);
        Handle::numbers = slots.numbers.data();
    }
    handle = {slots.free.back(), slots.numbers[slots.free.back()]};
    slots.free.pop_back();
}

void Linkable::Retire()
{
    if (IsDestroyed())
        return;
    ++AllSlots().numbers[handle.slot];
    AllSlots().free.push_back(handle.slot);
}
