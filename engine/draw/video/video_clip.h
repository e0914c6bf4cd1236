#pragma once

#include "engine/core/json/json.h"
#include "engine/core/ref.h"

#include <string>

class Pack;

// A movie in a pack: the entry "<name>.mp4".
struct VideoClip {
    std::string name;
    std::string data;

    static Ref<VideoClip> Read(Pack& pack, std::string_view name);
    // "pack:name"
    static Ref<VideoClip> Resolve(Json source);
};
