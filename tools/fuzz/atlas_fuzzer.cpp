/*
 * Takes the fuzzer's input as the sprite atlas of a pack and, if an atlas comes of it, draws each
 * sprite and turns it into a texture.
 */
#include "engine/draw/atlas.h"
#include "engine/draw/painter.h"
#include "tools/fuzz/harness.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    const auto atlas = Harness::PackWith("icons.spriteatlas", Harness::Begin(data, size))->Take<Atlas>("icons");
    if (!atlas)
        return 0;
    Painter::Begin();
    for (const auto& sprite : atlas->Sprites()) {
        Painter::DrawSprite(Affine{}, {0, 0, sprite->Size().x, 50}, sprite.Get(), Color::White());
        sprite->ToTexture();
    }
    Painter::End();
    return 0;
}
