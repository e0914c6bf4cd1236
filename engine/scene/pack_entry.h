#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

class Pack;
struct PackFile;

// An entry that another thread will read, or that is read once its pack has been closed.
class PackEntry {
public:
    // None when it is absent.
    static std::optional<PackEntry> Find(const Pack& pack, std::string_view entry);

    // The first bytes that were read when it was found: enough to know a picture's size, as a rule.
    const std::string& Beginning() const { return beginning; }
    // From any thread. None when it is damaged, which is logged and told by OnPackDamaged in a later frame.
    std::optional<std::string> Read() const;

private:
    std::shared_ptr<PackFile> file;
    std::string pack, name, beginning;
    std::uint64_t index = 0;
};
