#include "engine/ui/controls/aimed_presses.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/input/pointer.h"

Stream<> AimedPresses(const Button& button)
{
    return button.OnPress().Where([] { return !Pointer::IsStray(); });
}
