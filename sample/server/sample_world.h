#pragma once

#include <string>

struct TablePack;

// The sample world at hand without a server and without a download, for tests and tools. It needs a data folder of its own.
namespace SampleWorld {

// What the pack builder has written beside the program, and the content server serves.
std::string CdnFolder();

// Leaves the client as a patch of all packs would: each can be loaded at once.
void InstallPacks();
// Runs all the start-up's table loaders. Throws their errors.
void LoadTables();
// The same for a process that enters the world many times: the large tables are read once, and their rows are shared from then
// on. So nobody may change a row in place.
void LoadTablesOnce();

// Lays a table over the sample's, in a copy of its pack. What has been loaded stays as it is.
void LayTable(const TablePack& pack, std::string_view asset, std::string_view json);
// Runs the loader that has read this table once more. Throws its error.
void ReloadTable(std::string_view asset);

} // namespace SampleWorld
