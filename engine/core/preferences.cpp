#include "engine/core/preferences.h"

#include "engine/core/files.h"
#include "engine/core/json/rescue.h"

namespace Preferences {

namespace {

struct Entry {
    std::string key;
    std::string value;

    FIELDS(key, value)
};

std::string Path()
{
    return Files::DataFolder() + "/preferences.json";
}

std::vector<Entry> ReadAll()
{
    const auto text = Files::Read(Path());
    if (!text) {
        if (Files::Exists(Path()))
            Files::SetAside(Path());
        return {};
    }
    if (auto entries = TryRead<std::vector<Entry>>(*text))
        return std::move(*entries);
    const auto whole = Rescue<Entry>(*text, R"({"key")");
    if (Files::SetAside(Path()))
        Files::Write(Path(), ToJson(whole));
    return whole;
}

} // namespace

std::string Get(std::string_view key)
{
    for (const auto& entry : ReadAll())
        if (entry.key == key)
            return entry.value;
    return {};
}

bool Set(std::string_view key, std::string_view value)
{
    auto entries = ReadAll();
    std::erase_if(entries, [key](const Entry& entry) { return entry.key == key; });
    if (!value.empty())
        entries.push_back({std::string(key), std::string(value)});
    return Files::Write(Path(), ToJson(entries));
}

} // namespace Preferences
