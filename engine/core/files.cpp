/*
 * Reads and writes whole files and keeps the place of the data folder. Write and WriteLater meet
 * in WriteNow, which fills a temporary file and renames it over the target. Background writes form
 * a chain through one shared future: each waits for the one before it, and FinishWrites waits for
 * the last. Failed writes, renames and deletions pass through Succeeded, which logs them and turns
 * them into false.
 */
#include "engine/core/files.h"

#include "engine/core/log.h"
#include "engine/core/managed.h"

#include <cstdio>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <future>
#include <sys/file.h>
#include <unistd.h>

namespace Files {

namespace {

namespace fs = std::filesystem;
using OpenFile = std::unique_ptr<std::FILE, int (*)(std::FILE*)>;

Managed<std::string> dataFolder;
Managed<std::shared_future<void>> lastWrite;

// An empty variable counts as unset.
const char* Variable(const char* name)
{
    const char* value = std::getenv(name);
    return value && *value ? value : nullptr;
}

std::string DefaultDataFolder()
{
    if (const char* chosen = Variable("ALDERVANE_DATA"))
        return chosen;
    if (const char* userData = Variable("XDG_DATA_HOME"))
        return std::string(userData) + "/aldervane";
    const char* home = Variable("HOME");
    return std::string(home ? home : ".") + "/.local/share/aldervane";
}

bool Succeeded(std::error_code error, std::string_view deed, const std::string& path)
{
    if (error)
        Log::Warning("could not {} {}: {}", deed, path, error.message());
    return !error;
}

std::error_code WriteThrough(const std::string& path, std::string_view content)
{
    const OpenFile file(std::fopen(path.c_str(), "wb"), std::fclose);
    // fwrite counts whole blocks, here a single one, and gives 0 for a block of no bytes, hence
    // the test for empty content. fsync has to come before the rename, or the new name could reach
    // the disk ahead of the content.
    const bool whole = file && (content.empty() || std::fwrite(content.data(), content.size(), 1, file.get()) == 1) &&
                       std::fflush(file.get()) == 0 && fsync(fileno(file.get())) == 0;
    return whole ? std::error_code() : std::error_code(errno, std::generic_category());
}

bool WriteNow(const std::string& path, std::string_view content)
{
    // Lies in the target's own folder, since a rename can't cross file systems.
    const auto temporary = path + ".new";
    if (CreateFolder(fs::path(path).parent_path()) && Succeeded(WriteThrough(temporary, content), "write", path) &&
        Rename(temporary, path))
        return true;
    std::remove(temporary.c_str());
    return false;
}

} // namespace

const std::string& DataFolder()
{
    if (dataFolder->empty())
        SetDataFolder(DefaultDataFolder());
    return *dataFolder;
}

// Its files sign the player in, so a new one is closed to the computer's other users. One that was there keeps its rights.
void SetDataFolder(std::string folder)
{
    // Must be asked before CreateFolder, after which a new folder would look like an old one.
    const bool isNew = !Exists(folder);
    std::error_code ignored; // some file systems know no rights
    if (CreateFolder(folder) && isNew)
        fs::permissions(folder, fs::perms::owner_all, ignored);
    *dataFolder = std::move(folder);
}

// A folder that can't be locked at all is used all the same.
bool LockDataFolder()
{
    // The descriptor stays open on success, because closing it would release the lock; O_CLOEXEC
    // releases it when another program replaces this one. A second call in the same process would
    // meet the first one's lock and answer false.
    const int folder = open(DataFolder().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0 || flock(folder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK)
        return true;
    close(folder);
    return false;
}

std::string ProgramFolder()
{
    std::error_code error;
    const auto program = fs::read_symlink("/proc/self/exe", error);
    return error ? "." : program.parent_path().string();
}

std::string ShippedFolder()
{
    return ProgramFolder() + "/shipped";
}

bool Exists(const std::string& path)
{
    std::error_code error;
    return fs::exists(path, error);
}

std::optional<std::int64_t> Size(const std::string& path)
{
    std::error_code error;
    const auto size = fs::file_size(path, error);
    return error ? std::nullopt : std::optional(static_cast<std::int64_t>(size));
}

std::optional<std::string> Read(const std::string& path)
{
    const auto size = Size(path);
    const OpenFile file(std::fopen(path.c_str(), "rb"), std::fclose);
    if (!size || !file)
        return std::nullopt;
    std::string content(static_cast<std::size_t>(*size), '\0');
    // A file that shrank since its size was asked gives nothing, rather than a string with zeros
    // at its end.
    if (std::fread(content.data(), 1, content.size(), file.get()) != content.size())
        return std::nullopt;
    return content;
}

bool CreateFolder(const std::string& path)
{
    std::error_code error;
    if (!path.empty())
        fs::create_directories(path, error);
    return Succeeded(error, "make the folder", path);
}

bool Write(const std::string& path, std::string_view content)
{
    // A queued older write to the same path could otherwise land after this one and undo it.
    FinishWrites();
    return WriteNow(path, content);
}

void WriteLater(std::string path, std::string content)
{
    auto write = [before = *lastWrite, path = std::move(path), content = std::move(content)]() mutable {
        // Moving the future out of the closure lets go of the earlier write once it is done, so
        // finished writes don't pile up along the chain.
        if (const auto earlier = std::exchange(before, {}); earlier.valid())
            earlier.wait();
        WriteNow(path, content);
    };
    // async gets a copy of the closure, so the path and content are still here for the catch.
    try {
        *lastWrite = std::async(std::launch::async, write).share();
    } catch (const std::system_error&) {
        write(); // there is no thread to be had
    }
}

void FinishWrites()
{
    if (lastWrite->valid())
        lastWrite->wait();
}

bool Rename(const std::string& from, const std::string& to)
{
    std::error_code error;
    fs::rename(from, to, error);
    return Succeeded(error, "rename", from);
}

bool SetAside(const std::string& path)
{
    Log::Warning("{} can't be read and is set aside", path);
    // An older file set aside under that name is replaced.
    return Rename(path, path + ".unreadable");
}

bool Delete(const std::string& path)
{
    std::error_code error;
    fs::remove_all(path, error);
    return Succeeded(error, "delete", path);
}

} // namespace Files
