#pragma once

#include "engine/scene/component.h"

// A screen keeps what it has sent: while the request is on its way, this part of it takes no touch.
//     FreezeWhile(*this, [this] { return save.IsBusy(); });
void FreezeWhile(Component& part, std::function<bool()> isSending);
