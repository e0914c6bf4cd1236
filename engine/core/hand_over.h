#pragma once

#include <functional>

// The one way from other threads to the main thread. A Ref or Link must not travel in what is posted: pass a number
// or a shared_ptr, and look the receiver up on arrival.
namespace HandOver {

// From any thread. The action runs on the main thread, in the order of posting: in a later frame, or within RunToEnd.
void Post(std::function<void()> action);
// Runs what has been posted so far; the frame calls it.
void RunPosted();
// Forgets it instead, when the program shuts down.
void DropPosted();

} // namespace HandOver
