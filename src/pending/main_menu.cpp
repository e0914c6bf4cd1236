#include "engine/core/log.h"
#include "framework/menu/floating_objects.h"

void FloatingObjectCamera::SetMenuUIOnOff(bool)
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
