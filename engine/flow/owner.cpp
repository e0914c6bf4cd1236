/*
 * Keeps each owner's bound things in two linked lists that don't own them, and ends one by
 * unlinking it before calling its End. As End may bind or unbind others, the loops read the list
 * head afresh each time.
 */
#include "engine/flow/owner.h"

#include <utility>

void Bound::BindTo(Owner* newOwner)
{
    Unbind();
    if (!newOwner || newOwner->isClosed)
        return End();
    owner = newOwner;
    // `before` points at whatever pointer leads here, the list head or a neighbour's `next`, so
    // Unbind needs no search.
    before = ending == Ending::Silent ? &owner->firstSilent : &owner->firstHeard;
    next = std::exchange(*before, this);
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
    owner = nullptr;
    before = nullptr;
    next = nullptr;
}

std::string Bound::ForOwner() const
{
    return owner && owner->logged ? ", for " + owner->logged->LogName() : "";
}

void Owner::EndAll()
{
    while (auto* bound = firstSilent ? firstSilent : firstHeard)
        EndOne(*bound);
}

void Owner::BeginClosing()
{
    isClosed = true;
    while (firstSilent)
        EndOne(*firstSilent);
}

void Owner::EndOne(Bound& bound)
{
    bound.Unbind();
    bound.End();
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
