#pragma once

// The quick menu and the chat that float above all screens. Before the sign-in there are none, and these do nothing.
namespace FloatingObjectCamera {

// Makes them, once in a run.
void Create();

void SetVisible(bool visible);

// Shrinks the chat window to its one line. False if it wasn't open.
bool ShrinkChat();

} // namespace FloatingObjectCamera
