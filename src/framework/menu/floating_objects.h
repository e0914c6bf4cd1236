#pragma once

#include "engine/scene/component.h"

// The quick menu and the chat that float above all screens. Before the sign-in there are none, and these do nothing.
namespace FloatingObjects {

// Makes them, once in a run.
void Create();

void SetVisible(bool visible);
// Only the quick menu, and its watch for a new day. Off while nothing may lead out of a screen; the next scene has it again.
void SetMenuUIOnOff(bool on);

// Shrinks the chat window to its button. False if it wasn't open.
bool ShrinkChat();

// What carries them: the component on the root of the template "common:FloatingObjectCamera".
class Host : public Component {
public:
    FIELDS_OF(Component)

    virtual void SetVisible(bool bVisible) = 0;
    virtual void SetMenuUIOnOff(bool bOn) = 0;
    virtual bool ShrinkChat() = 0;
};

} // namespace FloatingObjects
