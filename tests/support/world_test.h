#pragma once

#include "content/tables/table_loader.h"
#include "support/engine_test.h"

// The base of tests that need the sample world: the game is installed, in English, every pack is at hand without a download,
// and all tables are loaded as the start-up leaves them. The player's state is empty.
class WorldTest : public EngineTest {
protected:
    WorldTest();

    // Lays a table of the test's own over the sample's, and runs its loader again. Throws the loader's TableError.
    static void SetTable(const TablePack& pack, std::string_view asset, std::string_view json);
    // The same without running the loader: for all but the last of several tables that belong together.
    static void LayTable(const TablePack& pack, std::string_view asset, std::string_view json);

    // From here on the only content is a pack in which every popup, built or not, has this template.
    static void InstallStandInPopups(const std::string& json);

    // A new launch on the same data folder, with the sample's own tables.
    void Relaunch();

private:
    static void EnterWorld();
};
