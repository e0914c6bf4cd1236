/*
 * Puts a test into the started game with the sample's packs and tables, and lets it replace some
 * of them. EnterWorld does the whole start and runs for the constructor and again after each
 * Relaunch. SetTable is LayTable plus a reload, so tables that depend on each other can all lie
 * ready before a loader reads them.
 */
#include "support/world_test.h"

#include "account/auth.h"
#include "app/game.h"
#include "base/enums/e_popupbox_type.h"
#include "base/enums/nation.h"
#include "content/assets/asset_bundle.h"
#include "content/patch/asset_path.h"
#include "content/patch/catalog.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/battle_random.h"
#include "engine/core/files.h"
#include "engine/core/json/json.h"
#include "engine/core/text.h"
#include "framework/popups/bm_popup_box.h"
#include "sample/server/sample_world.h"

#include <zlib.h>

WorldTest::WorldTest()
{
    EnterWorld();
}

void WorldTest::EnterWorld()
{
    Game::Install();
    // The language has to be chosen before the built-in texts are loaded.
    BMAuth::Unsaved().selectNationID = ToInt(Nation::US);
    BMAuth::Unsaved().selectLanguage = ToInt(Nation::US);
    BMString::LoadBuildStringInfoScript();
    BMPopupBox::StartGame();
    BMUserInfo::initPlayRand();
    // The tables are read from the packs, so the packs come first.
    SampleWorld::InstallPacks();
    SampleWorld::LoadTablesOnce();
}

void WorldTest::SetTable(const TablePack& pack, std::string_view asset, std::string_view json)
{
    LayTable(pack, asset, json);
    SampleWorld::ReloadTable(asset);
}

void WorldTest::LayTable(const TablePack& pack, std::string_view asset, std::string_view json)
{
    SampleWorld::LayTable(pack, asset, json);
}

void WorldTest::InstallStandInPopups(const std::string& json)
{
    AssetListInAssetBundle pack{"popupbox"};
    std::vector<std::pair<std::string, std::string>> entries;
    for (const EPopupboxType type : EnumValues<EPopupboxType>()) {
        // The list and the pack's entries must agree on the names, so both take the same string.
        pack.assetList.push_back(ToLower(EnumName(type)) + ".prefab");
        entries.emplace_back(pack.assetList.back(), json);
    }
    // A bundle that is already loaded would hide the new file, so it is let go before the file
    // takes its place.
    BMAssetBundle::Unload(pack.assetbundleName);
    Files::Rename(OpenPack("stand-ins", entries), BMAssetPath::downloadTargetAssetBundle() + pack.assetbundleName);

    const std::string assetList = BMAssetPath::downloadTargetBromworks() + BMAssetPath::downloadAssetListJsonGz;
    Files::Delete(assetList);
    const gzFile file = gzopen(assetList.c_str(), "wb");
    gzputs(file, ToJson(AssetListInAssetBundleTable{{pack}}).c_str());
    // Closing writes out what is still held back for compression. The patcher must not read the
    // list before that.
    gzclose(file);
    BMPatcher::ReadServerLists();
}

void WorldTest::Relaunch()
{
    EngineTest::Relaunch();
    // The new launch starts without the set-up that the constructor made, so it is done again.
    EnterWorld();
}
