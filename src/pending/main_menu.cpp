#include "engine/core/log.h"
#include "screens/menu/menu_event_popup.h"
#include "screens/menu/floating_objects.h"

void MenuSceneInit::ShowMenuEventPopup(bool)
{
    LogPending();
}

void FloatingObjectCamera::SetVisible(bool)
{
    LogPending();
}

bool FloatingObjectCamera::ShrinkChat()
{
    LogPending();
    return false;
}
