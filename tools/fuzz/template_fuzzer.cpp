/*
 * Instantiates a template made of the fuzz bytes, then copies the result once it has lived through
 * a step.
 */
#include "engine/scene/template.h"
#include "tools/fuzz/harness.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    const auto fuzzed = Harness::PackWith("tree.prefab", Harness::Begin(data, size))->Take<Template>("tree");
    if (!fuzzed)
        return 0;
    const auto canvas = Harness::NewCanvas();
    const auto made = fuzzed->Instantiate(canvas);
    Harness::Step(0.02);
    // The copy is thus of a tree in use.
    if (made)
        made->Copy(canvas);
    Harness::Step(0.3);
    return 0;
}
