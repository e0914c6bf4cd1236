#pragma once

#include "content/assets/asset_bundle.h"
#include "engine/core/ordered_map.h"

// The assets that were taken out of packs. Each stays for a number of scene changes after it was last asked for.
class ObjectPool {
public:
    // Answers at once from the cache or from a pack that is at hand, otherwise when the pack has been downloaded.
    void Load(BMAssetBundle::AssetRequest request);

    // One scene change has passed.
    void ReleaseReference();
    // Forgets the assets of one pack.
    void RemoveReferences(std::string_view bundleName);

private:
    struct Item {
        std::string bundleName;
        std::any obj;
        std::int32_t lifeCount = 0;
    };

    void Deliver(const std::string& key, const Ref<Pack>& pack);

    // Both by "pack/asset". A task is the requests that wait for one asset, in their order.
    OrderedMap<std::string, Item> items;
    OrderedMap<std::string, std::vector<BMAssetBundle::AssetRequest>> tasks;
};
