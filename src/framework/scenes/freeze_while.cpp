/*
 * Follows a condition and lets the part's canvas group, added if missing, take touches only while
 * it is false.
 */
#include "framework/scenes/freeze_while.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/canvas_group.h"

void FreezeWhile(Component& part, std::function<bool()> isSending)
{
    const auto group = part.Object()->GetOrAdd<CanvasGroup>();
    Watch(std::move(isSending)).Subscribe(&part, [group](bool isFrozen) { group->SetBlocksTouches(!isFrozen); });
}
