#include "engine/flow/owner.h"

#include <utility>

void Bound::BindTo(Owner* owner)
{
    Unbind();
    if (!owner)
        owner = &Owner::Program();
    if (owner->isClosed)
        return End();
    next = std::exchange(owner->first, this);
    before = &owner->first;
    if (next)
        next->before = &next;
}

void Bound::Unbind()
{
    if (!before)
        return;
    *before = next;
    if (next)
        next->before = before;
    before = nullptr;
    next = nullptr;
}

void Owner::EndAll()
{
    while (auto* bound = first) {
        bound->Unbind();
        bound->End();
    }
}

void Owner::Close()
{
    isClosed = true;
    EndAll();
}

Owner& Owner::Program()
{
    static auto* const program = new Owner;
    return *program;
}
