#pragma once

#include "engine/core/ref.h"

class Atlas;
class AudioClip;
class Pack;
class Template;
struct SkeletonData;
struct Sprite;
struct VideoClip;

// The entry "<name>.json" of a pack, as it is stored.
struct TextAsset {
    std::string text;

    static Ref<TextAsset> Read(Pack& pack, std::string_view name);
};

// The kinds of asset that a pack's list of contents knows, each by its file extensions.
enum class AssetKind { Unknown, Text, Atlas, Template, Sprite, Manifest, Skeleton, Movie, Sound };

struct AssetBundleManifest;

template<class T> inline constexpr AssetKind KindOfAsset = AssetKind::Unknown;
template<> inline constexpr AssetKind KindOfAsset<TextAsset> = AssetKind::Text;
template<> inline constexpr AssetKind KindOfAsset<Atlas> = AssetKind::Atlas;
template<> inline constexpr AssetKind KindOfAsset<Template> = AssetKind::Template;
template<> inline constexpr AssetKind KindOfAsset<Sprite> = AssetKind::Sprite;
template<> inline constexpr AssetKind KindOfAsset<AssetBundleManifest> = AssetKind::Manifest;
template<> inline constexpr AssetKind KindOfAsset<SkeletonData> = AssetKind::Skeleton;
template<> inline constexpr AssetKind KindOfAsset<VideoClip> = AssetKind::Movie;
template<> inline constexpr AssetKind KindOfAsset<AudioClip> = AssetKind::Sound;
