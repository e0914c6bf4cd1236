#pragma once

#include "engine/core/ordered_map.h"
#include "engine/draw/sprite.h"

#include <string>
#include <vector>

// Sprites by name, on pages that they share. The entry "<name>.spriteatlas":
//   {"pages": ["name.0.png"],
//    "sprites": [{"name", "page", "x", "y", "width", "height", "slice": [l, t, r, b], "density": 1, "pivot": [0.5, 0.5]}]}
// Places and slices are pixels, from the top left of the page.
class Atlas {
public:
    // None when it is absent; throws when it is unreadable. A broken sprite is logged and left out.
    static Ref<Atlas> Read(Pack& pack, std::string_view name);
    // "pack:name"
    static Ref<Atlas> Resolve(Json source);

    // None when there is no such sprite; case counts.
    Ref<Sprite> Find(std::string_view name) const;
    std::vector<Ref<Sprite>> Sprites() const;

private:
    OrderedMap<std::string, Ref<Sprite>> sprites;
};
