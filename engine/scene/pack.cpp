/*
 * Opens packs and reads their entries for the main thread and for others. Pack::Open opens a file
 * twice: one archive serves the main thread, and a PackFile, shared with the PackEntry objects,
 * serves the rest under its lock. Both ways end in ReadEntry, which refuses oversized or broken
 * content. Take keeps one shared asset per type and name, and ReleaseUnused drops those nobody
 * else holds. Damage found through a PackEntry is posted, so that TellOfDamage runs with the
 * frame's posted work.
 */
#include "engine/scene/pack.h"

#include "engine/core/files.h"
#include "engine/core/hand_over.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/core/text.h"
#include "engine/scene/pack_damage.h"
#include "engine/scene/pack_entry.h"

#include <cstdio>
#include <map>
#include <mutex>
#include <zip.h>

// What the other threads read of a pack. The main thread has an archive of its own, so it never waits for them.
struct PackFile {
    explicit PackFile(const std::string& path) : file(std::fopen(path.c_str(), "rb")) {}
    PackFile(const PackFile&) = delete;
    ~PackFile();

    // The file is opened with the pack, since a patch may replace it; its list is read only when an entry is wanted.
    zip* Archive();

    // Held around Archive and the use of what it returns, since a zip handle must not be used by
    // two threads at once.
    std::mutex lock;

private:
    std::FILE* file;
    zip* archive = nullptr;
};

namespace {

// The size that a pack states for an entry is not believed beyond what its packed bytes can hold.
constexpr std::uint64_t LargestEntry = 256 << 20;
// In whole numbers, 100 packed bytes may state up to 111,099 bytes, as 111,099 / 1100 gives 100;
// 111,100 gives 101 and is refused.
constexpr std::uint64_t GreatestRatio = 1100;

constexpr std::size_t BeginningBytes = 1024;

// Reading an asset may take others. A chain without a limit would use up the stack.
constexpr int LongestChain = 32;
int beingRead = 0;

Managed<std::map<std::string, Ref<Pack>, std::less<>>> openPacks;
Managed<Subject<std::string>> damages;

using OpenEntry = std::unique_ptr<zip_file_t, int (*)(zip_file_t*)>;

struct PackFiles {
    zip* archive = nullptr;
    // Shared with entries, so an entry can still be read after its pack is gone.
    std::shared_ptr<PackFile> forThreads;
};

// Some packs end after all managers.
std::map<const Pack*, PackFiles>& FilesOfPacks()
{
    static auto& files = *new std::map<const Pack*, PackFiles>;
    return files;
}

void TellOfDamage(const std::string& pack, std::string_view entry)
{
    Log::Error("{}:{} is damaged", pack, entry);
    damages->Publish(pack);
}

std::optional<std::string> ReadEntry(zip* archive, zip_uint64_t index)
{
    zip_stat_t stated;
    // Checked before the string of the stated size is allocated.
    if (zip_stat_index(archive, index, 0, &stated) != 0 || stated.size > LargestEntry ||
        stated.size / GreatestRatio > stated.comp_size)
        return std::nullopt;
    const OpenEntry file(zip_fopen_index(archive, index, 0), zip_fclose);
    if (!file)
        return std::nullopt;

    // Reading past the end makes the library compare the checksum.
    std::string content(stated.size, '\0');
    char beyond = 0;
    if (zip_fread(file.get(), content.data(), content.size()) != std::ssize(content) || zip_fread(file.get(), &beyond, 1) != 0)
        return std::nullopt;
    return content;
}

std::string ReadBeginning(zip* archive, zip_uint64_t index)
{
    std::string bytes(BeginningBytes, '\0');
    const OpenEntry file(zip_fopen_index(archive, index, 0), zip_fclose);
    const auto count = file ? zip_fread(file.get(), bytes.data(), bytes.size()) : 0;
    // A failed read returns -1 and leaves an empty text; a short entry gives all it has.
    bytes.resize(std::size_t(std::max<zip_int64_t>(count, 0)));
    return bytes;
}

} // namespace

PackFile::~PackFile()
{
    if (archive)
        zip_discard(archive);
    if (file)
        std::fclose(file);
}

zip* PackFile::Archive()
{
    // No file means that it was used up earlier or never opened; a failed attempt is thus not
    // repeated.
    if (!file)
        return archive;
    // The source closes the file, in the end or when it can't be opened.
    if (zip_source_t* source = zip_source_filep_create(std::exchange(file, nullptr), 0, -1, nullptr)) {
        // An archive that opens takes over the source. When opening fails the source still belongs
        // to the caller, so it is freed.
        archive = zip_open_from_source(source, ZIP_RDONLY, nullptr);
        if (!archive)
            zip_source_free(source);
    }
    return archive;
}

Stream<std::string> OnPackDamaged()
{
    return *damages;
}

Ref<Pack> Pack::Open(std::string name, const std::string& path)
{
    zip* archive = zip_open(path.c_str(), ZIP_RDONLY, nullptr);
    if (!archive) {
        Log::Error("the pack {} can't be opened", name);
        return nullptr;
    }
    const auto pack = Ref<Pack>::Make(name, archive);
    FilesOfPacks()[pack.Get()] = {archive, std::make_shared<PackFile>(path)};
    // A pack replaced here lives on for those who still hold it.
    return (*openPacks)[name] = pack;
}

Ref<Pack> Pack::Find(std::string_view name)
{
    if (const auto found = openPacks->find(name); found != openPacks->end())
        return found->second;
    return name == BuiltIn ? Open(std::string(name), Files::ShippedFolder() + "/res.zip") : nullptr;
}

void Pack::Close(std::string_view name)
{
    if (const auto found = openPacks->find(name); found != openPacks->end())
        openPacks->erase(found);
}

// An asset that goes may have been the last holder of others.
void Pack::ReleaseUnused()
{
    // If A holds B, a pass may find B in use and drop only A; the next drops B, and one that drops
    // nothing ends the loop. Entries without an asset are still being read and stay.
    for (bool again = true; std::exchange(again, false);)
        for (const auto& [name, pack] : *openPacks)
            again |= std::erase_if(pack->taken, [](const auto& entry) { return entry.second && entry.second->IsUnused(); }) > 0;
}

Pack::Pack(std::string name, zip* archive) : name(std::move(name)), archive(archive) {}

Pack::~Pack()
{
    FilesOfPacks().erase(this);
    zip_discard(archive);
}

bool Pack::Has(std::string_view entry) const
{
    return zip_name_locate(archive, ToLower(entry).c_str(), 0) >= 0;
}

std::optional<std::string> Pack::Read(std::string_view entry) const
{
    const auto index = zip_name_locate(archive, ToLower(entry).c_str(), 0);
    if (index < 0)
        return std::nullopt;
    auto content = ReadEntry(archive, index);
    if (!content)
        TellOfDamage(name, entry);
    return content;
}

std::vector<std::string> Pack::Entries() const
{
    std::vector<std::string> entries;
    for (zip_int64_t i = 0, count = zip_get_num_entries(archive, 0); i < count; ++i)
        if (const char* entry = zip_get_name(archive, i, 0))
            entries.push_back(entry);
    return entries;
}

std::optional<PackEntry> PackEntry::Find(const Pack& pack, std::string_view entry)
{
    const auto& [archive, forThreads] = FilesOfPacks().at(&pack);
    const auto index = zip_name_locate(archive, ToLower(entry).c_str(), 0);
    if (index < 0)
        return std::nullopt;
    PackEntry found;
    found.file = forThreads;
    found.pack = pack.Name();
    found.name = entry;
    found.beginning = ReadBeginning(archive, std::uint64_t(index));
    // Used with the other archive too, as both were opened from one path.
    found.index = std::uint64_t(index);
    return found;
}

std::optional<std::string> PackEntry::Read() const
{
    const std::scoped_lock lock(file->lock);
    zip* archive = file->Archive();
    auto content = archive ? ReadEntry(archive, index) : std::nullopt;
    // Copies travel with the message, since this entry may be gone when it runs.
    if (!content)
        HandOver::Post([pack = pack, name = name] { TellOfDamage(pack, name); });
    return content;
}

const Pack::Taken* Pack::Take(const std::type_info& kind, std::string_view asset,
                              std::unique_ptr<Taken> (*read)(Pack&, std::string_view))
{
    const auto key = fmt::format("{} {}", kind.name(), asset);
    // The new entry is empty and marks the asset as being read, so an asset that takes itself,
    // directly or through others, meets the mark and gets none.
    if (const auto [entry, isNew] = taken.try_emplace(key); !isNew) {
        if (!entry->second)
            Log::Error("{}:{} refers to itself", name, asset);
        return entry->second.get();
    }

    std::unique_ptr<Taken> made;
    if (++beingRead > LongestChain)
        Log::Error("{}:{} ends a chain of more than {} assets", name, asset, LongestChain);
    else
        Guard(fmt::format("{}:{}", name, asset), [&] { made = read(*this, asset); });
    --beingRead;
    // Looked up anew, since nested reads may have rehashed the table.
    if (made)
        return (taken[key] = std::move(made)).get();
    // Without this the mark would stay, and a later Take would report a self-reference instead of
    // reading again.
    taken.erase(key);
    return nullptr;
}

std::pair<Ref<Pack>, std::string_view> SplitAddress(std::string_view address)
{
    const auto colon = address.find(':');
    if (colon == address.npos)
        return {};
    // Split at the first colon: "res:ui/logo" gives the pack "res" and the name "ui/logo", a view
    // into the caller's text.
    return {Pack::Find(address.substr(0, colon)), address.substr(colon + 1)};
}
