#include "engine/ui/controls/aimed_presses.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/input/pointer.h"

Stream<> AimedPresses(const Button& button, double rest)
{
    return button.OnPress().Where([rest] { return !Pointer::IsStray(rest); });
}
