/*
 * Works out which asset packs a scene needs and loads them together. LoadPreloadAssetBundleList
 * fills the table of packs by scene name, and PreloadAssetAsObservable reads it, so the first has
 * to finish before the second finds any rows.
 */
#include "content/assets/asset.h"
#include "content/tables/table_loader.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/core/managed.h"
#include "framework/actions/story_map.h"
#include "framework/scenes/bm_scene.h"

namespace BMAsset {

namespace {

// The packs that one scene needs.
struct ScenePreLoadAssetBundle {
    std::string sceneName;
    std::vector<std::string> bundleList;

    FIELDS(sceneName, bundleList)
};

Managed<OrderedMap<std::string, Ref<const ScenePreLoadAssetBundle>>> preLoadInfo;

} // namespace

Sequence LoadPreloadAssetBundleList()
{
    // The tables have to be there before one of them can be mapped.
    co_await ResourceTables.Fetch();
    ResourceTables.Map("ScenePreLoadAssetBundleList", *preLoadInfo, &ScenePreLoadAssetBundle::sceneName);
}

Stream<std::vector<Ref<Pack>>> PreloadAssetAsObservable(std::string_view sceneName)
{
    // These two are loaded for all scenes, and a scene without a row gets no others from the
    // table.
    std::vector<std::string> packs{"spritepacker/multilanguege", "spritepacker/common"};
    if (const auto row = preLoadInfo->Get(std::string(sceneName)))
        packs.insert(packs.end(), row->bundleList.begin(), row->bundleList.end());
    // The dungeon list also needs the map picture of the dungeon it opens at, which depends on the
    // player and so can't stand in the table.
    if (BMScene::CurrentScene() == SceneType::EDungeonList)
        if (const auto dungeon = OpeningDungeonOfStoryMap())
            packs.push_back("maps/" + BMContents::GetMapString(dungeon->BackgroundIMG));

    std::vector<Stream<Ref<Pack>>> loads;
    for (const std::string& pack : packs)
        loads.push_back(LoadAssetBundleAsObservable(pack, DownloadPriorityType::ASSETBUNDLE));
    return AllOf(std::move(loads));
}

} // namespace BMAsset
