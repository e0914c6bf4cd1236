/*
 * Passes one call on to many animations. The first class calls the animations it lists, the second
 * those it finds on its objects, and the linker calls groups of the first class, which go on to
 * their own members.
 */
#include "framework/motion/tween_groups.h"

COMPONENT(TweenAnimationExtensions)
COMPONENT(TweenAnimationExtensions2)
COMPONENT(TweenAnimationExtensionsLinker)

namespace {

// Skips those that are gone.
template<class T> void CallEach(const std::vector<Link<T>>& members, void (T::*operation)())
{
    for (const auto& member : members)
        if (member)
            std::invoke(operation, *member);
}

} // namespace

void TweenAnimationExtensions::AllPlay()
{
    CallEach(ani, &TweenAnimation::Restart);
}

void TweenAnimationExtensions::AllRewind()
{
    CallEach(ani, &TweenAnimation::Rewind);
}

void TweenAnimationExtensions2::AllPlay()
{
    // The animations are looked up at each call, not kept, so the list names objects and needn't
    // follow what stands on them.
    for (const auto& object : ani)
        CallEach(TweenAnimation::AllOn(object), &TweenAnimation::Restart);
}

void TweenAnimationExtensions2::AllRewind()
{
    for (const auto& object : ani)
        CallEach(TweenAnimation::AllOn(object), &TweenAnimation::Rewind);
}

void TweenAnimationExtensionsLinker::AllPlay()
{
    CallEach(extensions, &TweenAnimationExtensions::AllPlay);
}

void TweenAnimationExtensionsLinker::AllRewind()
{
    CallEach(extensions, &TweenAnimationExtensions::AllRewind);
}
