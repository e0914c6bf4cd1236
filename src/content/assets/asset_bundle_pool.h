#pragma once

#include "content/patch/download_priority_type.h"
#include "engine/core/ordered_map.h"
#include "engine/flow/load.h"
#include "engine/scene/pack.h"

// The packs that are open. Each is opened once and stays so until it is unloaded.
class AssetBundlePool {
public:
    // Opens a pack and all that it depends on. Calls back once, when the last of their downloads has reported.
    void Load(const std::string& name, DownloadPriorityType type, std::function<void(Ref<Pack>)> callback);
    void Unload(const std::string& name);

private:
    // The downloaded file goes before the shipped one. False when there is neither, or it is no pack.
    bool LoadFromFile(const std::string& name);
    Stream<> DownloadAsObservable(const std::string& name, DownloadPriorityType type);

    OrderedMap<std::string, Ref<Pack>> items;
    Owner lifetime;
};
