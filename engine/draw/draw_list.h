#pragma once

#include "engine/draw/painter.h"

#include <array>
#include <vector>

// A frame as the painter hands it to the renderer.
struct DrawList {
    using Vector4 = std::array<float, 4>;

    // A part of the screen in whole pixels, from the lower left.
    struct Box {
        int left = 0, bottom = 0, right = 0, top = 0;

        bool operator==(const Box&) const = default;
    };

    enum class Target : std::uint8_t { Picture, AddToMask, TakeFromMask };

    // What neighbours must have in common to be drawn in one call.
    struct State {
        Shader shader = Shader::Plain;
        Target target = Target::Picture;
        int maskDepth = 0;
        bool shrunk = false; // drawn at less than half the texture's size
        Box clip{};
        Texture* texture = nullptr;
        Texture* mask = nullptr;
        // The uniforms of these names; each shader says what they mean to it.
        Vector4 tint{1, 1, 1, 1}; // premultiplied
        Vector4 effectColor{};
        Vector4 secondMapping{};
        Vec2 secondShear{};
        Vector4 area{};
        float amount = 0;

        bool operator==(const State&) const = default;
    };

    struct Batch {
        State state;
        Rect bounds{};
        std::uint32_t firstIndex = 0, indexCount = 0;
        bool isSolid = true; // no vertex is translucent
        bool hidesAllBelow = false;
    };

    int width = 0, height = 0;
    Color background{};
    bool hasMasks = false;
    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<Batch> batches;
    std::vector<Ref<Texture>> textures; // kept alive until the frame is drawn

    // How many batches, from the first, are here what they were in `earlier`.
    std::size_t BatchesAsIn(const DrawList& earlier) const;
};
