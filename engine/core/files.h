#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Whole files, synchronously. Nothing here throws; a failed change answers false and logs a warning.
namespace Files {

// The user's own folder for this program, without a slash at the end; made when first asked for.
// $ALDERVANE_DATA moves it.
const std::string& DataFolder();
void SetDataFolder(std::string folder);
// Claims the data folder until the program ends or is replaced. False while another program has it.
bool LockDataFolder();
// Where the executable lies, and "shipped" in it: the files that come with the program.
std::string ProgramFolder();
std::string ShippedFolder();

bool Exists(const std::string& path);
std::optional<std::int64_t> Size(const std::string& path);
std::optional<std::string> Read(const std::string& path);

bool CreateFolder(const std::string& path);
// Writes beside the old file and renames over it, so that either stands whole at any moment. Makes the folder.
bool Write(const std::string& path, std::string_view content);
// The same on another thread, in order, so that no frame waits for the disk. Whoever reads such a file calls FinishWrites first;
// Write does, and so does the end of the program.
void WriteLater(std::string path, std::string content);
void FinishWrites();
bool Rename(const std::string& from, const std::string& to);
// Keeps a file that can't be read as "<path>.unreadable", so that defaults don't overwrite it.
bool SetAside(const std::string& path);
// A file, or a folder with all in it. True also when there was none.
bool Delete(const std::string& path);

} // namespace Files
