/*
 * Finds the files of a server table by the part of their names before the first dot, and hands the
 * parsed root of each to the caller.
 */
#include "sample/server/core/server_tables.h"

#include "engine/core/files.h"

namespace Server {

void ReadServerTable(std::string_view name, const std::function<void(Json)>& read)
{
    // A directory is listed in no particular order; the set sorts the paths, so rows come in the
    // same order each time.
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(Files::ProgramFolder() + "/server_tables"))
        if (Split(entry.path().filename().string(), '.').front() == name)
            files.insert(entry.path());

    for (const auto& file : files) {
        try {
            read(JsonDocument(Files::Read(file).value_or("")).Root());
        } catch (const JsonError& error) {
            throw JsonError(fmt::format("{}: {}", file.filename().string(), error.what()));
        }
    }
}

} // namespace Server
