#pragma once

#include "engine/core/color.h"
#include "engine/core/enum.h"
#include "engine/draw/affine.h"
#include "engine/draw/sprite.h"

#include <string>

// How a material colours what is drawn with it, and the properties that count for that.
ENUM(Shader,
     Plain,
     Gray,
     Fill,     // mixes _FillColor in by _FillPhase
     Outline,  // a rim of _OutlineColor, _OutlineWidth units wide, along the inside of the picture's edge
     Gold,     // the picture's brightness in tones of _FillColor
     Mask,     // cut out by `mask`, which is stretched over the graphic unless `maskLayout` says otherwise
     Blur,     // shows all that lies below, blurred by _Size units, with _FillColor mixed in by _FillPhase
     Text) // letters tinted by _FaceColor; _OutlineColor and _OutlineWidth; _ShadowColor, moved by _ShadowX and _ShadowY

// How a mask lies over a graphic, and how it is read. Places count from 0 to 1, from the lower left.
struct MaskLayout {
    Affine mapping{};                 // from a place in the graphic to the place in the mask
    bool coversScreen = false;        // the mapping begins at places in the screen instead
    bool repeatsHorizontally = false; // otherwise the mask's edge goes on
    bool repeatsVertically = false;
    float border = 0;            // how far inside the mask that edge is taken
    bool usesBrightness = false; // in place of the alpha
};

// A shader with its properties. In a pack's "materials.json" or "fonts.json", or in place in a template:
//   {"shader": "Blur", "_Size": 9, "_FillColor": "#0B151C", "additive": false, "mask": "pack:atlas/sprite"}
struct Material {
    std::string name{};
    Shader shader = Shader::Plain;
    bool additive = false; // adds light instead of covering
    Ref<Sprite> mask{};    // counts for Mask and Text
    MaskLayout maskLayout{};

    // Each is also known by name: `size` is "_Size".
    Color color{1, 1, 1, 1}; // multiplies, with every shader
    float colorStrength = 1; // likewise; 0 is invisible
    Color faceColor{1, 1, 1, 1};
    Color fillColor{1, 1, 1, 1};
    float fillPhase = 0;
    Color outlineColor{0, 0, 0, 1};
    float outlineWidth = 0;
    Color shadowColor{0, 0, 0, 0};
    float shadowX = 0, shadowY = 0;
    float size = 0;

    static Ref<Material> Read(Pack& pack, std::string_view name);
    // "pack:name", or the material itself.
    static Ref<Material> Resolve(Json source);

    // An unknown name is logged; it reads as 0 or as no colour.
    float GetFloat(std::string_view property) const;
    Color GetColor(std::string_view property) const;
    void SetFloat(std::string_view property, float value);
    void SetColor(std::string_view property, const Color& value);

    // Materials are shared, so a graphic writes only through this: unless `held` is the only reference, it becomes a copy.
    // None becomes a plain material.
    static Material& Own(Ref<Material>& held);
};
