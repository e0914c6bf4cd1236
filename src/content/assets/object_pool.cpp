/*
 * Caches assets by pack and name and gathers requests for the same asset while its pack is being
 * opened. Load answers from the cache or queues the request; Deliver takes the asset out once and
 * answers the whole queue.
 */
#include "content/assets/object_pool.h"

#include "content/patch/catalog.h"
#include "engine/core/log.h"
#include "engine/draw/texture.h"

void ObjectPool::Load(BMAssetBundle::AssetRequest request)
{
    // The manifest is loaded whatever the list of contents says.
    if (request.kind != AssetKind::Manifest && !BMPatcher::IsExistAsset(request.kind, request.pack, request.asset)) {
        request.callback({});
        return;
    }

    const std::string key = request.pack + "/" + request.asset;
    if (Item* item = items.Find(key)) {
        // The count is replaced, not added to: an asset with 1 left that is asked for with 2 has 2
        // again.
        item->lifeCount = request.lifeCount;
        request.callback(std::any(item->obj));
        return;
    }

    const std::string pack = request.pack;
    auto& waiting = tasks[key];
    waiting.push_back(std::move(request));
    // Only the first request opens the pack. The answer may come within this call and remove the
    // task, so the reference to the queue must not be used afterwards.
    if (waiting.size() == 1)
        BMAssetBundle::LoadAssetBundle(pack, DownloadPriorityType::ASSETBUNDLE,
                                       [this, key](Ref<Pack> opened) { Deliver(key, opened); });
}

// The task is gone before its callbacks run, so that they may ask for the asset again.
void ObjectPool::Deliver(const std::string& key, const Ref<Pack>& pack)
{
    const auto waiting = std::move(tasks[key]);
    tasks.Remove(key);

    const auto& first = waiting.front();
    const std::any asset = pack ? first.take(*pack, first.asset) : std::any();
    // The first request's life count decides for the whole queue. With 0 the asset is delivered
    // but not cached.
    if (pack && first.lifeCount > 0)
        items.Set(key, {first.pack, asset, first.lifeCount});
    for (const auto& request : waiting)
        Guard(key, [&] { request.callback(asset); });
}

void ObjectPool::ReleaseReference()
{
    // Counts fall before the check, so an asset with 1 goes at this scene change and one with 2 at
    // the next.
    for (auto& [key, item] : items)
        --item.lifeCount;
    items.RemoveIf([](const std::string&, const Item& item) { return item.lifeCount < 1; });
    Pack::ReleaseUnused();
    Texture::FreeUndrawn();
}

void ObjectPool::RemoveReferences(std::string_view bundleName)
{
    items.RemoveIf([&](const std::string&, const Item& item) { return item.bundleName == bundleName; });
}
