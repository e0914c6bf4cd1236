#pragma once

#include "content/assets/asset_bundle.h"
#include "engine/flow/load.h"
#include "engine/flow/sequence.h"
#include "engine/scene/link.h"
#include "engine/scene/template.h"

#include <optional>

class Image;
class SceneObject;

// The one road from a pack's name and an asset's name to the asset. What is missing or cannot be fetched arrives as none.
// When the pack is on the device, the asset is there before the call returns. A life count is the number of scene changes
// for which the asset stays cached.
namespace BMAsset {

inline constexpr std::int32_t LIFE_COUNT_TEXT_ASSEST = 1;
inline constexpr std::int32_t LIFE_COUNT_INGAME_OBJECT = 2;
inline constexpr std::int32_t LIFE_COUNT_SOUND_CLIP = 2;
inline constexpr std::int32_t LIFE_COUNT_SCENARIO_WEBTOON = 1;
inline constexpr std::int32_t LIFE_COUNT_SCENARIO_CHARACTER = 1;

// The life count of a load that names none: the player's unload option, which falls when memory runs low.
std::int32_t InitialLifeCount();

using BMAssetBundle::LoadAsset;
using BMAssetBundle::LoadAssetBundle;
Load<Ref<Pack>> LoadAssetBundleAsObservable(std::string_view pack, DownloadPriorityType type);

// The cached asset itself; for a template never a copy.
template<class T = Template>
Load<Ref<T>> LoadAsObservable(std::string_view pack, std::string_view asset, std::int32_t lifeCount = InitialLifeCount())
{
    Load<Ref<T>> load;
    LoadAsset<T>(pack, asset, [load](Ref<T> loaded) { load.Deliver(loaded); }, lifeCount);
    return load;
}
Load<Ref<Template>> LoadIngameObjectAsObservable(std::string_view pack, std::string_view asset);
Load<Ref<AudioClip>> LoadAudioClipAsObservable(std::string_view pack, std::string_view asset);

// A text as it is stored. Tables are read through a TablePack instead.
Load<std::optional<std::string>> LoadTextAsObservable(std::string_view pack, std::string_view asset);
// The same without a copy and without waiting: none when its pack is not on the device.
Ref<TextAsset> TakeText(std::string_view pack, std::string_view asset);
// The name of every text asset as it arrives, found or not.
Stream<std::string> OnLoadTextAsset();

// A new object made from a template, at the root of the scene. None is made for a subscription that has ended.
Stream<Link<SceneObject>> InstantiateAsObservable(std::string_view pack, std::string_view asset,
                                                  std::int32_t lifeCount = InitialLifeCount());
Stream<Link<SceneObject>> InstantiateIngameObjectAsObservable(std::string_view pack, std::string_view asset);
Stream<Link<SceneObject>> InstantiateScenarioWebtoonAsObservable(std::string_view pack, std::string_view asset);
// Also marks the pack as the most recently used of the scenario characters.
Stream<Link<SceneObject>> InstantiateScenarioCharacterAsObservable(std::string_view pack, std::string_view asset);
// Unloads all but the most recently used packs of scenario characters.
void UnloadScenarioCharacters();

// Puts a sprite of an atlas into the image, which may be none. The old picture stays until then, and when there is no such
// sprite; the last request for an image wins.
void LoadSprite(std::string_view pack, std::string_view atlas, std::string_view sprite, Link<Image> image);
Load<Ref<Sprite>> LoadSpriteAsObservable(std::string_view pack, std::string_view atlas, std::string_view sprite,
                                         Link<Image> image = {});

// Reads the table of the packs that each scene needs.
Sequence LoadPreloadAssetBundleList();
// Loads what a scene needs before it opens: the shared sprites, the packs of that table, the map behind the dungeon list.
Stream<std::vector<Ref<Pack>>> PreloadAssetAsObservable(std::string_view sceneName);

} // namespace BMAsset
