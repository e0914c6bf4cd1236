#pragma once

class SceneObject;

// The interface layer: canvases and what stands on them.
namespace Ui {

// Hangs input, layout and drawing into the phases of the frame. Drawing happens only while a window is open.
void Install();

// Hands all canvases to the painter, back to front, as one frame.
void Draw();

// Hands one object and what lies below it to the painter, into a frame that has begun.
void DrawObject(const SceneObject& object);

} // namespace Ui
