#pragma once

// The client as a whole. The program, the viewer and the tests all set it up by this.
namespace Game {

// Hangs the interface, the sessions and the managers into the frame. Again after every Frame::ShutDown.
void Install();
// Asks for the first scene, from which the start-up runs by itself.
void Launch();

} // namespace Game
