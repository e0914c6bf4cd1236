/*
 * Finds the text of a table in its pack, decrypts it if the pack calls for that, and reads the
 * JSON into the caller's value by its type description. Failures to find, decrypt or read a table
 * leave here as a TableError that names the asset. Fetch has to be finished before the rest is
 * used, as that takes the text without waiting.
 */
#include "content/tables/table_loader.h"

#include "base/settings.h"
#include "content/assets/asset.h"
#include "content/tables/table_cipher.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"

namespace {

Managed<bool> logsUnknownFields;

// Given to the JSON reader, this logs the problems it is told of and returns instead of throwing.
struct LoggedReading final : TemplateReading {
    explicit LoggedReading(std::string_view asset) : asset(asset) {}
    void Wire(const Type&, void*, std::string_view, std::string field) override { Problem(field, "a table has no links"); }
    void Problem(std::string_view field, std::string_view reason) override
    {
        Log::Error("table {}: {}: {}", asset, field, reason);
    }

    // Only a view, which is enough because the object lives no longer than the Parse call that
    // holds the name.
    std::string_view asset;
};

// The name is taken by value so that the coroutine owns it while it waits.
Sequence FetchPack(std::string name)
{
    co_await BMAsset::LoadAssetBundleAsObservable(name, DownloadPriorityType::ASSETBUNDLE);
}

} // namespace

TableError::TableError(std::string_view asset, std::string_view reason)
    : std::runtime_error(fmt::format("table {}: {}", asset, reason))
{
}

void LogUnknownTableFields()
{
    *logsUnknownFields = true;
}

Sequence TablePack::Fetch() const
{
    return FetchPack(name);
}

std::string TablePack::Text(std::string_view asset) const
{
    const Ref<TextAsset> stored = BMAsset::TakeText(name, asset);
    if (!stored)
        throw TableError(asset, fmt::format("it is missing from the pack {}", name));
    if (!encrypted)
        return stored->text;

    std::string json = DecryptTable(stored->text, Settings::Current().tableKey);
    // The empty text is how DecryptTable reports failure, so it is caught before the JSON parser
    // sees it.
    if (json.empty())
        throw TableError(asset, "it does not decrypt with the table key");
    return json;
}

void TablePack::Parse(std::string_view asset, const Type& type, void* value) const
{
    try {
        const JsonDocument document(Text(asset));
        if (document.Root().IsNull())
            throw TableError(asset, "it is null");
        if (LoggedReading reading(asset); *logsUnknownFields)
            ReadJson(document.Root(), type, value, reading);
        else
            ReadJson(document.Root(), type, value);
    } catch (const JsonError& error) {
        // Adds the table's name to the parser's message. The TableErrors thrown within the block
        // pass by this handler unchanged.
        throw TableError(asset, error.what());
    }
}

void TablePack::RefuseRow(std::string_view asset, std::size_t index, std::string_view reason)
{
    // People count rows from 1, so index 0 is reported as "row 1".
    throw TableError(asset, fmt::format("row {} {}", index + 1, reason));
}
