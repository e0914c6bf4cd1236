#include "engine/core/log.h"
#include "framework/menu/floating_objects.h"
#include "framework/menu/menu_event_popup.h"

void MenuSceneInit::ShowMenuEventPopup(bool)
{
    LogPending();
}

void FloatingObjectCamera::Create()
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
