#pragma once

#include "engine/scene/pack.h"

#include <cstdint>
#include <string_view>

// What the fuzzers of content share.
namespace Harness {

// The first call installs the interface layer and silences the log.
std::string_view Begin(const std::uint8_t* data, std::size_t size);

// Opens these bytes as the pack "fuzzed"; none when they are no pack.
Ref<Pack> OpenPack(std::string_view bytes);
// The pack "fuzzed" with this entry and the picture "page.png".
Ref<Pack> PackWith(const char* entry, std::string_view content);

// An empty canvas, in place of the one before and all that stood on it.
Link<SceneObject> NewCanvas();
// Steps one frame and draws it, without a window.
void Step(double seconds);

} // namespace Harness
