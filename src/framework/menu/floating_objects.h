#pragma once

// The quick menu and the chat that float above all screens. Before the sign-in there are none, and these do nothing.
namespace FloatingObjectCamera {

// Makes them, once in a run.
void Create();

void SetVisible(bool visible);
// Only the quick menu.
void SetMenuUIOnOff(bool on);

// Shrinks the chat window to its one line. False if it wasn't open.
bool ShrinkChat();

} // namespace FloatingObjectCamera
