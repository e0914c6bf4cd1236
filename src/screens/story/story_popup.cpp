/*
 * Logs why a story cannot be told, then closes its popup.
 */
#include "screens/story/story_popup.h"

#include "base/enums/e_popupbox_type.h"
#include "engine/core/log.h"

void StoryPopup::PassOver(std::string_view reason)
{
    Log::Warning("{} {} is passed over: {}", popupboxType, arg->storyValue, reason);
    CloseSelf();
}
