/*
 * Keeps the game's texts in memory and finds them by id. LoadTables fetches the string pack and
 * then runs four loaders, which fill the main table, the error table and the word filter; the
 * built-in table is loaded on its own, from the built-in pack. A lookup picks a table with TableOf
 * and reads it with TextIn, while an error code is first turned into a string id and then takes
 * the same path. Misses are gathered in the shared state until TakeUnknownIds empties it.
 */
#include "content/texts/bm_string.h"

#include "account/auth.h"
#include "content/tables/table_loader.h"
#include "content/texts/word_filter.h"
#include "engine/core/managed.h"
#include "engine/draw/text/font.h"

namespace BMString {

namespace {

constexpr TablePack Scriptresource{"script/string", false};

struct StringInfo {
    std::int32_t id = 0;
    std::string str;

    FIELDS(id, str)
};

struct StringInfoTable {
    std::vector<StringInfo> strlist;

    FIELDS(strlist)
};

struct StringErrorInfo {
    std::int32_t ErrorID = 0;
    std::int32_t StrID = 0;

    FIELDS(ErrorID, StrID)
};

struct StringSlangInfo {
    std::string slang;

    FIELDS(slang)
};

using Texts = std::unordered_map<std::int32_t, std::string>;

struct State {
    Texts strTable;
    Texts strBuildTable;
    std::unordered_map<std::int32_t, std::int32_t> strError; // string ids by error code
    std::int32_t buildStringLoadNation = -1;
    // A set, so an id that is asked for again and again is noted once.
    std::set<std::int32_t> unknownIds;
};
Managed<State> state;

// Of rows with the same id the last one holds.
Texts ById(std::vector<StringInfo> rows)
{
    // Room for all rows is made up front. The rows come in by value, so their strings can be moved
    // out instead of copied.
    Texts texts(rows.size());
    for (StringInfo& row : rows)
        texts[row.id] = std::move(row.str);
    return texts;
}

std::string TextIn(const Texts& texts, std::int32_t id)
{
    const auto found = texts.find(id);
    // An id of 0 or below also gives the empty text, but isn't noted as unknown.
    if (found == texts.end() && id > 0)
        state->unknownIds.insert(id);
    return found == texts.end() ? std::string() : found->second;
}

const Texts& TableOf(std::int32_t id)
{
    // A loaded text wins over a built-in one. Ids below FirstNamedText stay with the main table
    // even if it lacks them, so they are never looked up in the built-in one here.
    return id >= FirstNamedText && !state->strTable.contains(id) ? state->strBuildTable : state->strTable;
}

void LoadStringInfoScript()
{
    // The new table is complete before it is assigned. If reading throws, the old texts and the
    // font language both stay.
    state->strTable = ById(Scriptresource.Object<StringInfoTable>(ConvertLocalLanguage("av_string_")).strlist);
    Font::SetLanguage(LanguageTag(CurrentLanguage()));
}

void LoadErrorStringInfoScript()
{
    // Read before the clear below, so that a failed read leaves the old codes in place.
    const auto rows = Scriptresource.Object<std::vector<StringErrorInfo>>("errorString");
    state->strError.clear();
    for (const StringErrorInfo& row : rows)
        state->strError[row.ErrorID] = row.StrID;
}

// The words of languages that were loaded before stay forbidden.
void AddWordList(std::string_view asset, IMPL_SLANG_FILTER list)
{
    for (const StringSlangInfo& row : Scriptresource.Object<std::vector<StringSlangInfo>>(ConvertLocalLanguage(asset)))
        AddSlang(row.slang, list);
}

void LoadSlangScript()
{
    AddWordList("slangNick", IMPL_SLANG_FILTER::SLANG_FILTER_NICKNAME);
}

void LoadSlangFilterScript()
{
    AddWordList("slang", IMPL_SLANG_FILTER::SLANG_FILTER_CHAT);
}

Sequence LoadTables(bool frameAfterEach)
{
    co_await Scriptresource.Fetch();
    // If a loader throws, those after it don't run, while those before it have already put their
    // new data in place.
    for (const auto load : {LoadStringInfoScript, LoadErrorStringInfoScript, LoadSlangScript, LoadSlangFilterScript}) {
        load();
        if (frameAfterEach)
            co_await NextFrame();
    }
}

} // namespace

std::string GetString(std::int32_t strID)
{
    return TextIn(TableOf(strID), strID);
}

std::string GetString(std::int32_t strID, StringFileType type)
{
    switch (type) {
    case StringFileType::BuildStr: return GetBuildString(strID);
    case StringFileType::ErrorStr: return GetErrorString(strID);
    default: return GetString(strID);
    }
}

std::string GetErrorString(std::int32_t iErrorID)
{
    const auto found = state->strError.find(iErrorID);
    // An unknown code isn't noted in unknownIds. A known code whose string id lacks a text is,
    // because GetString then looks for that id.
    return found == state->strError.end() ? std::string() : GetString(found->second);
}

std::string GetBuildString(std::int32_t strID)
{
    return TextIn(state->strBuildTable, strID);
}

bool IsUnknown(std::int32_t strID, StringFileType type)
{
    switch (type) {
    case StringFileType::BuildStr: return !state->strBuildTable.contains(strID);
    // A code counts as known once it has a string id, even if no text exists for that id.
    case StringFileType::ErrorStr: return !state->strError.contains(strID);
    // TableOf has already turned to the built-in table for a missing named id, so such an id is
    // unknown only if both tables lack it.
    default: return !TableOf(strID).contains(strID);
    }
}

std::set<std::int32_t> TakeUnknownIds()
{
    return std::exchange(state->unknownIds, {});
}

Sequence LoadStringInfo(bool sync)
{
    // Only -1, no choice yet, is filled in; an earlier choice is left alone.
    if (BMAuth::State().selectLanguage == -1)
        BMAuth::Unsaved().selectLanguage = ToInt(CurrentLanguage());
    co_await LoadTables(sync);
}

void LoadStringInfo()
{
    // Unlike the overload above, this doesn't fill in selectLanguage.
    RunToEnd(LoadTables(false));
}

void LoadBuildStringInfoScript()
{
    const std::string entry = ConvertLocalLanguage("string/") + ".json";
    Guard(entry, [&] {
        state->strBuildTable = ById(FromJson<std::vector<StringInfo>>(Pack::Find(Pack::BuiltIn)->Read(entry).value_or("")));
        // Set after the table is parsed, so that the code belongs to the texts that are really
        // held.
        state->buildStringLoadNation = ToInt(CurrentLanguage());
        Font::SetLanguage(LanguageTag(CurrentLanguage()));
    });
}

std::int32_t buildStringLoadNation()
{
    return state->buildStringLoadNation;
}

} // namespace BMString
