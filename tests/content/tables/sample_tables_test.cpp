/*
 * Loads the sample world with a listener on text assets and demands that each table in its three
 * packs was asked for, then shows that a field unknown to its row type is reported.
 */
#include "content/assets/asset.h"
#include "engine/core/text.h"
#include "sample/server/sample_world.h"
#include "support/world_test.h"

#include <set>

namespace {

using SampleTables = WorldTest;

TEST_F(SampleTables, EveryTableIsReadAndEveryKeyIsAFieldOfItsRow)
{
    std::set<std::string> read;
    BMAsset::OnLoadTextAsset().Subscribe(&lifetime, [&](const std::string& asset) { read.insert(ToLower(asset) + ".json"); });
    LogUnknownTableFields();
    SampleWorld::LoadTables();
    EXPECT_THAT(TakeErrors(), testing::IsEmpty());
    for (const TablePack& pack : {ResourceTables, DungeonTables, UnitTables})
        for (const std::string& table : Pack::Find(pack.name)->Entries())
            EXPECT_TRUE(read.contains(table)) << "no loader reads " << pack.name << ":" << table;

    // Rows are counted from 1, so the second object is row 2.
    SetTable(UnitTables, "GradeTable", R"([{"Grade": 0}, {"Grade": 1, "famePoint": 5}])");
    EXPECT_THAT(TakeErrors(), testing::ElementsAre("table GradeTable: row 2, field famePoint: there is no such field"));
}

} // namespace
