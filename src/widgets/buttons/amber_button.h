#pragma once

#include "engine/scene/link.h"

class Button;

// An amber button whose step isn't ready is grey, and its press tells what is missing.
void ShowReady(Link<Button> amberButton, bool isReady);

// For a button that is the next step only at times: amber then, slate otherwise.
void ShowNext(Link<Button> button, bool isNext);
