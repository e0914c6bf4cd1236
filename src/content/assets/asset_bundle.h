#pragma once

#include "content/assets/asset_kind.h"
#include "content/patch/download_priority_type.h"
#include "engine/scene/pack.h"

#include <any>
#include <functional>

class SceneObject;

// The packs that are open, and the assets that were taken out of them.
namespace BMAssetBundle {

// Opens a pack and all that it depends on, downloading what is not on the device. Calls back once: with the pack, or none.
void LoadAssetBundle(std::string_view pack, DownloadPriorityType type, std::function<void(Ref<Pack>)> callback);

// An asset of any kind: `take` gets it out of its pack as a Ref, which the callback finds in the `any`.
struct AssetRequest {
    std::string pack;
    std::string asset;
    AssetKind kind;
    std::any (*take)(Pack& pack, std::string_view asset);
    std::function<void(const std::any&)> callback;
    std::int32_t lifeCount;
};
void LoadAsset(AssetRequest request);

// Calls back once: with the asset, or none.
template<class T>
void LoadAsset(std::string_view pack, std::string_view asset, std::function<void(Ref<T>)> callback, std::int32_t lifeCount)
{
    const auto take = [](Pack& from, std::string_view name) { return std::any(from.Take<T>(name)); };
    const auto deliver = [callback](const std::any& taken) {
        const auto* wanted = std::any_cast<Ref<T>>(&taken);
        callback(wanted ? *wanted : nullptr);
    };
    LoadAsset({std::string(pack), std::string(asset), KindOfAsset<T>, take, deliver, lifeCount});
}

// One scene change has passed: every cached asset ages, and those whose life count is used up are dropped.
void ReleaseReference();

// Closes a pack and forgets its cached assets. Objects made from them stay as they are.
void Unload(std::string_view pack);

// Brings the shaders at and below an object up to date. A material holds the engine's own shader from the moment that it is
// read, so only the copies of material modifiers can be behind; a hidden one catches up when it is shown.
void SetNewShader(SceneObject& root);

} // namespace BMAssetBundle
