/*
 * Turns the callback loads of the pack layer into Load values and streams that a caller can
 * subscribe to or read at once. Each asset request goes through LoadAsset with a life count, and
 * its callback delivers into the Load that the caller already holds. The instantiating functions
 * build on the template load and map its result to a new object. The shared state keeps the order
 * in which packs of scenario characters were last asked for, and this order decides which ones
 * UnloadScenarioCharacters closes.
 */
#include "content/assets/asset.h"

#include "data/player/player_state.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/draw/atlas.h"
#include "engine/sound/audio_clip.h"
#include "engine/ui/graphics/image.h"

namespace BMAsset {

namespace {

constexpr std::size_t MAX_REFERENCE_COUNT_SCENARIO_CHARACTER = 24;

struct State {
    std::vector<std::string> InstantiatedScenarioCharacters; // their packs, the least recently used first
    Subject<std::string> loadTextAsset;
};

Managed<State> state;

Load<Ref<TextAsset>> LoadText(std::string_view pack, std::string_view asset)
{
    Load<Ref<TextAsset>> load;
    const auto deliver = [load, name = std::string(asset)](Ref<TextAsset> text) {
        // The name goes out before the text is delivered, so these listeners run ahead of whoever
        // waits for the load.
        state->loadTextAsset.Publish(name);
        load.Deliver(text);
    };
    LoadAsset<TextAsset>(pack, asset, deliver, LIFE_COUNT_TEXT_ASSEST);
    return load;
}

} // namespace

// Read afresh for each load that names no count, so a changed option does not touch assets already
// cached until they are asked for again.
std::int32_t InitialLifeCount()
{
    return ToInt(BMUserInfo::State().assetUnloadOption);
}

Load<Ref<Pack>> LoadAssetBundleAsObservable(std::string_view pack, DownloadPriorityType type)
{
    Load<Ref<Pack>> load;
    LoadAssetBundle(pack, type, [load](Ref<Pack> opened) { load.Deliver(opened); });
    return load;
}

Load<Ref<Template>> LoadIngameObjectAsObservable(std::string_view pack, std::string_view asset)
{
    return LoadAsObservable(pack, asset, LIFE_COUNT_INGAME_OBJECT);
}

Load<Ref<AudioClip>> LoadAudioClipAsObservable(std::string_view pack, std::string_view asset)
{
    Load<Ref<AudioClip>> load;
    const auto deliver = [load, name = fmt::format("{}:{}", pack, asset)](Ref<AudioClip> clip) {
        // A missing sound is only logged; the empty result is still delivered, so whoever waits
        // goes on.
        if (!clip)
            Log::Warning("the sound {} is missing", name);
        load.Deliver(clip);
    };
    LoadAsset<AudioClip>(pack, asset, deliver, LIFE_COUNT_SOUND_CLIP);
    return load;
}

Load<std::optional<std::string>> LoadTextAsObservable(std::string_view pack, std::string_view asset)
{
    Load<std::optional<std::string>> load;
    // The program owns this subscription, so it does not end with any screen.
    LoadText(pack, asset).Subscribe(&Owner::Program(), [load](const Ref<TextAsset>& stored) {
        load.Deliver(stored ? std::optional(stored->text) : std::nullopt);
    });
    return load;
}

Ref<TextAsset> TakeText(std::string_view pack, std::string_view asset)
{
    // Reads the result straight after asking. If the pack must first be downloaded this gives
    // none, but the load goes on, and a later call can find the text.
    return LoadText(pack, asset).Value();
}

Stream<std::string> OnLoadTextAsset()
{
    return state->loadTextAsset;
}

Stream<Link<SceneObject>> InstantiateAsObservable(std::string_view pack, std::string_view asset, std::int32_t lifeCount)
{
    return LoadAsObservable(pack, asset, lifeCount).Select([](const Ref<Template>& loaded) {
        return loaded ? loaded->Instantiate(nullptr) : nullptr;
    });
}

Stream<Link<SceneObject>> InstantiateIngameObjectAsObservable(std::string_view pack, std::string_view asset)
{
    return InstantiateAsObservable(pack, asset, LIFE_COUNT_INGAME_OBJECT);
}

Stream<Link<SceneObject>> InstantiateScenarioWebtoonAsObservable(std::string_view pack, std::string_view asset)
{
    return InstantiateAsObservable(pack, asset, LIFE_COUNT_SCENARIO_WEBTOON);
}

Stream<Link<SceneObject>> InstantiateScenarioCharacterAsObservable(std::string_view pack, std::string_view asset)
{
    // Removing the name first moves a known pack to the end: A, B, C becomes B, C, A when A is
    // asked for. Without it, duplicates would fill the limit and a pack in recent use could stand
    // at the front.
    std::erase(state->InstantiatedScenarioCharacters, pack);
    state->InstantiatedScenarioCharacters.emplace_back(pack);
    return InstantiateAsObservable(pack, asset, LIFE_COUNT_SCENARIO_CHARACTER);
}

void UnloadScenarioCharacters()
{
    auto& packs = state->InstantiatedScenarioCharacters;
    // With 26 packs listed the two at the front go and 24 stay. Unload gets a view of the name, so
    // the entry must be erased after the call.
    while (packs.size() > MAX_REFERENCE_COUNT_SCENARIO_CHARACTER) {
        BMAssetBundle::Unload(packs.front());
        packs.erase(packs.begin());
    }
}

void LoadSprite(std::string_view pack, std::string_view atlas, std::string_view sprite, Link<Image> image)
{
    LoadSpriteAsObservable(pack, atlas, sprite, image);
}

Load<Ref<Sprite>> LoadSpriteAsObservable(std::string_view pack, std::string_view atlas, std::string_view sprite,
                                         Link<Image> image)
{
    Load<Ref<Sprite>> load;
    // The image learns of the load before it starts, because a cached atlas answers within
    // LoadAsset.
    if (image)
        image->SetSpriteWhenLoaded(load);
    const auto deliver = [load, name = std::string(sprite)](Ref<Atlas> loaded) {
        // A missing atlas and a missing sprite both end as none. The life count belongs to the
        // whole atlas, as sprites are not cached singly here.
        load.Deliver(loaded ? loaded->Find(name) : nullptr);
    };
    LoadAsset<Atlas>(pack, atlas, deliver, InitialLifeCount());
    return load;
}

} // namespace BMAsset
