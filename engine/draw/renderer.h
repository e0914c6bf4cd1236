#pragma once

struct DrawList;

// Turns the painter's list into OpenGL calls. Only the painter and the window call it.
class Renderer {
public:
    // Right after a context was made, and right before it goes.
    static void Start();
    static void Stop();
    // A number that no earlier context had; 0 while there is none.
    static unsigned Context();

    // A frame that equals the last one is not drawn again.
    static void Draw(const DrawList& list);
    // Whether anything was drawn since the last call.
    static bool TakeNewFrame();
    // The screen has lost its picture, so the next frame is drawn whatever it holds.
    static void ForgetScreen();

private:
    class Device;
};
