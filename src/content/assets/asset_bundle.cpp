/*
 * Hands requests on to two shared pools, one for open packs and one for the assets taken out of
 * them. The asset pool comes back through LoadAssetBundle when it needs a pack that its cache
 * cannot replace.
 */
#include "content/assets/asset_bundle.h"

#include "content/assets/asset_bundle_pool.h"
#include "content/assets/object_pool.h"
#include "content/assets/ui_material_modifier.h"
#include "engine/core/managed.h"
#include "engine/scene/scene_object.h"

Ref<TextAsset> TextAsset::Read(Pack& pack, std::string_view name)
{
    auto text = pack.Read(std::string(name) + ".json");
    return text ? Ref<TextAsset>::Of({*std::move(text)}) : nullptr;
}

namespace BMAssetBundle {

namespace {

Managed<AssetBundlePool> assetBundlePool;
Managed<ObjectPool> objectPool;

} // namespace

void LoadAssetBundle(std::string_view pack, DownloadPriorityType type, std::function<void(Ref<Pack>)> callback)
{
    assetBundlePool->Load(std::string(pack), type, std::move(callback));
}

void LoadAsset(AssetRequest request)
{
    objectPool->Load(std::move(request));
}

void ReleaseReference()
{
    objectPool->ReleaseReference();
}

void Unload(std::string_view pack)
{
    // The cached assets go first, so that none is handed out after its pack has closed and their
    // references are gone when the pack pool releases what is unused.
    objectPool->RemoveReferences(pack);
    assetBundlePool->Unload(std::string(pack));
}

void SetNewShader(SceneObject& root)
{
    for (const auto& modifier : root.GetAllBelow<UIMaterialModifier>())
        modifier->Apply();
}

} // namespace BMAssetBundle
