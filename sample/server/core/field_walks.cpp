/*
 * Compares, fills, writes and describes values of any type by walking its table of fields. Each of
 * the four public functions chooses by the type's kind and calls itself for items, fields and base
 * records, down to plain values. They differ in how they take a null ref: Equal tells it from an
 * empty record, FillRecords puts a new record there, and WriteFilled sends an empty one but leaves
 * the value as it is.
 */
#include "sample/server/core/field_walks.h"

#include "net/transport/message.h"
#include "net/transport/message_marshal.h"

namespace Server {

namespace {

constexpr std::size_t LongestPrint = 200;

// The tables reach into values through pointers that may write. Only FillRecords does.
void* Part(const void* record, const Field& field)
{
    // The offset counts bytes, hence the char pointer.
    return const_cast<char*>(static_cast<const char*>(record)) + field.offset;
}

void* BaseOf(const Type& type, const void* record)
{
    // A base need not lie at the record's own address, so the type converts the pointer.
    return type.toBase(const_cast<void*>(record));
}

void* ItemOf(const Type& type, const void* list, std::size_t index)
{
    return type.at(const_cast<void*>(list), index);
}

bool EqualRecords(const Type& type, const void* a, const void* b)
{
    for (const Field& field : type.fields())
        if (!Equal(*field.type, Part(a, field), Part(b, field)))
            return false;
    // Goes up the chain of bases until a type has none.
    return !type.base || EqualRecords(*type.base, BaseOf(type, a), BaseOf(type, b));
}

bool EqualLists(const Type& type, const void* a, const void* b)
{
    // Order counts here: 1, 2 and 2, 1 are unequal lists, though ListItemDifferences finds nothing
    // to report between them.
    const std::size_t count = type.count(a);
    if (count != type.count(b))
        return false;
    for (std::size_t i = 0; i < count; ++i)
        if (!Equal(*type.item, ItemOf(type, a, i), ItemOf(type, b, i)))
            return false;
    return true;
}

void WriteShared(Message& message, const Type& type, const void* ref)
{
    // Gives a null ref's record a place to be made in for the length of this call, so that the
    // client gets every field and the caller's value stays null.
    AnyRef standIn(type);
    WriteFilled(message, *type.item, type.get(ref) ? type.get(ref) : type.make(&standIn.room));
}

void WriteList(Message& message, const Type& type, const void* list)
{
    const std::size_t count = type.count(list);
    // The count is sent in 16 bits with a sign. 32767 items still fit; 32768 would arrive as a
    // negative count.
    if (!std::in_range<std::int16_t>(count))
        throw MessageError(fmt::format("a list of {} items cannot be sent", count));
    message.Write(static_cast<std::int16_t>(count));
    for (std::size_t i = 0; i < count; ++i)
        WriteFilled(message, *type.item, ItemOf(type, list, i));
}

std::string Print(const Type& type, const void* value)
{
    std::string text;
    WriteJson(text, type, value);
    return text.substr(0, LongestPrint);
}

// The places of a's items that have no equal in b.
std::vector<std::size_t> Unmatched(const Type& type, const void* a, const void* b)
{
    // Holds the places in b that are not yet matched. Each serves once, so 5, 5 against a single 5
    // leaves the second one unmatched.
    std::vector<std::size_t> free(type.count(b)), unmatched;
    std::iota(free.begin(), free.end(), 0);
    for (std::size_t i = 0; i < type.count(a); ++i) {
        const auto same =
            std::ranges::find_if(free, [&](auto j) { return Equal(*type.item, ItemOf(type, a, i), ItemOf(type, b, j)); });
        same == free.end() ? unmatched.push_back(i) : void(free.erase(same));
    }
    return unmatched;
}

// Where as many are left over on both sides, they are taken for the same items, changed.
void ListItemDifferences(const Type& type, const void* a, const void* b, const std::string& path, std::vector<std::string>& lines)
{
    // For 1, 2, 3 against 3, 1, 4 this gives place 1 in a and place 2 in b. The one line then
    // reads "[1]: 2, 4" after the path, with the place in a.
    const auto onlyA = Unmatched(type, a, b), onlyB = Unmatched(type, b, a);
    if (onlyA.size() == onlyB.size()) {
        for (std::size_t i = 0; i < onlyA.size(); ++i)
            ListDifferences(*type.item, ItemOf(type, a, onlyA[i]), ItemOf(type, b, onlyB[i]),
                            fmt::format("{}[{}]", path, onlyA[i]), lines);
        return;
    }
    // With unequal numbers left over no pairs can be told, so each item gets its own line: 1, 2
    // against 1 gives "2, nothing".
    for (const std::size_t i : onlyA)
        lines.push_back(fmt::format("{}: {}, nothing", path, Print(*type.item, ItemOf(type, a, i))));
    for (const std::size_t i : onlyB)
        lines.push_back(fmt::format("{}: nothing, {}", path, Print(*type.item, ItemOf(type, b, i))));
}

} // namespace

bool Equal(const Type& type, const void* a, const void* b)
{
    switch (type.kind) {
    case Type::Text: return *static_cast<const std::string*>(a) == *static_cast<const std::string*>(b);
    case Type::Record: return EqualRecords(type, a, b);
    case Type::List: return EqualLists(type, a, b);
    case Type::Shared: {
        const void *first = type.get(a), *second = type.get(b);
        // Two nulls are equal, and so is a record to itself without a walk. A null and a record
        // differ, even if the record holds only defaults.
        return first == second || (first && second && EqualRecords(*type.item, first, second));
    }
    // Dates are compared here too, byte by byte. One that is not set differs from 1 January 2000,
    // though WriteFilled sends both alike.
    default: return std::memcmp(a, b, type.size) == 0;
    }
}

void FillRecords(const Type& type, void* value)
{
    if (type.kind == Type::Shared) {
        // A record made here is filled in turn. So a record type must not lead back to itself
        // through refs alone, or this would never end; WriteShared has the same limit.
        FillRecords(*type.item, type.get(value) ? type.get(value) : type.make(value));
    } else if (type.kind == Type::List) {
        // An empty list stays empty; only items that are there get their missing records.
        for (std::size_t i = 0; i < type.count(value); ++i)
            FillRecords(*type.item, type.at(value, i));
    } else if (type.kind == Type::Record) {
        if (type.base)
            FillRecords(*type.base, type.toBase(value));
        for (const Field& field : type.fields())
            FillRecords(*field.type, Part(value, field));
    }
}

void WriteFilled(Message& message, const Type& type, const void* value)
{
    static const DateTime longAgo(2000, 1, 1);
    switch (type.kind) {
    case Type::Shared: return WriteShared(message, type, value);
    case Type::List: return WriteList(message, type, value);
    // A date that is not set goes out as 1 January 2000.
    case Type::Date: return MessageMarshal::Write(message, type, static_cast<const DateTime*>(value)->IsSet() ? value : &longAgo);
    case Type::Record:
        // The base goes before the record's own fields. This order is the layout of the message,
        // so changing it would shift all that follows.
        if (type.base)
            WriteFilled(message, *type.base, BaseOf(type, value));
        for (const Field& field : type.fields())
            WriteFilled(message, *field.type, Part(value, field));
        return;
    default: return MessageMarshal::Write(message, type, value);
    }
}

void ListDifferences(const Type& type, const void* a, const void* b, const std::string& path, std::vector<std::string>& lines)
{
    // Equal parts end here, so the walk goes down only where something differs.
    if (Equal(type, a, b))
        return;
    if (type.kind == Type::List) {
        ListItemDifferences(type, a, b, path, lines);
    } else if (type.kind == Type::Shared && type.get(a) && type.get(b)) {
        // A ref adds nothing to the path: its record's fields are named as if they lay in the
        // holder.
        ListDifferences(*type.item, type.get(a), type.get(b), path, lines);
    } else if (type.kind == Type::Record) {
        if (type.base)
            ListDifferences(*type.base, BaseOf(type, a), BaseOf(type, b), path, lines);
        for (const Field& field : type.fields())
            ListDifferences(*field.type, Part(a, field), Part(b, field), fmt::format("{}.{}", path, field.name), lines);
    } else {
        // Plain values end up here, and also a ref that is null on one side only, whose record is
        // then printed whole, up to the longest print.
        lines.push_back(fmt::format("{}: {}, {}", path, Print(type, a), Print(type, b)));
    }
}

} // namespace Server
