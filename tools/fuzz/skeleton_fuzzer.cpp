/*
 * Feeds the fuzz bytes in as a packed skeleton and, if it loads, plays its animations under its
 * skins on a fresh canvas.
 */
#include "engine/ui/graphics/skeleton_graphic.h"
#include "tools/fuzz/harness.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    const auto skeleton = Harness::PackWith("figure.asset", Harness::Begin(data, size))->Take<SkeletonData>("figure");
    if (!skeleton)
        return 0;
    const auto figure = Harness::NewCanvas()->AddChild("Figure")->Add<SkeletonGraphic>();
    figure->SetSkeletonData(skeleton);
    figure->Initialize();
    for (const auto& skin : skeleton->skins) {
        figure->SetSkin(skin.name);
        for (const auto& animation : skeleton->animations) {
            // Addresses are compared, so the first skin's animations loop and those of the later
            // ones play once.
            figure->Play(animation.name, {.loop = &skin == &skeleton->skins.front()});
            Harness::Step(0.1);
            Harness::Step(0.3);
        }
    }
    return 0;
}
