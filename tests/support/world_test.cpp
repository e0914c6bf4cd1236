#include "support/world_test.h"

#include "account/auth.h"
#include "app/game.h"
#include "base/enums/nation.h"
#include "content/texts/bm_string.h"
#include "framework/popups/bm_popup_box.h"
#include "sample/server/sample_world.h"

WorldTest::WorldTest()
{
    EnterWorld();
}

void WorldTest::EnterWorld()
{
    Game::Install();
    BMAuth::State().selectNationID = ToInt(Nation::US);
    BMAuth::State().selectLanguage = ToInt(Nation::US);
    BMString::LoadBuildStringInfoScript();
    BMPopupBox::StartGame();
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

void WorldTest::Relaunch()
{
    EngineTest::Relaunch();
    EnterWorld();
}
