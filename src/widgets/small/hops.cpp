/*
 * Notes the resting place before a jump and restores it when the jump is stopped.
 */
#include "widgets/small/hops.h"

#include "engine/ui/tweens.h"

Tween Hops::Begin(Link<SceneObject> object, float height, int count, double seconds)
{
    // Has to come before the position is read, or a point in mid-air would become the resting
    // place.
    Stop();
    hopper = object;
    rest = object->transform.AnchoredPosition();
    return tween = Tweens::Jump(object, {rest.x, rest.y, 0}, height, count, seconds);
}

void Hops::Stop()
{
    if (!tween || !hopper)
        return;
    tween.Kill();
    hopper->transform.SetAnchoredPosition(rest);
}
