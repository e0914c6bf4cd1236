/*
 * Loads a pack's MP4 entry whole, undecoded, and names it "pack:name"; without data the result is
 * null.
 */
#include "engine/draw/video/video_clip.h"

#include "engine/scene/pack.h"

#include <fmt/format.h>

Ref<VideoClip> VideoClip::Read(Pack& pack, std::string_view name)
{
    auto data = pack.Read(fmt::format("{}.mp4", name));
    return data ? Ref<VideoClip>::Of({fmt::format("{}:{}", pack.Name(), name), std::move(*data)}) : nullptr;
}

Ref<VideoClip> VideoClip::Resolve(Json source)
{
    return ResolveAsset<VideoClip>(source);
}
