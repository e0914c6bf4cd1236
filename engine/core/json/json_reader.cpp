/*
 * Fills objects in memory from parsed JSON, guided by Type descriptions that give each field's
 * kind and offset. Reader::Read sends a value on by its kind; records and lists call it again for
 * their parts, and each level adds a step to a chain of Paths. Plain values are stored by free
 * functions that throw without knowing where they are, and Read adds the place. Every mismatch
 * ends in Fail, which throws in strict reading, or reports to the TemplateReading and lets the
 * rest go on.
 */
#include "engine/core/json/json.h"

#include "engine/core/json/json_access.h"
#include "engine/core/numbers.h"

#include <cstring>
#include <fmt/core.h>
#include <utility>

namespace {

namespace dom = simdjson::dom;

// The way from the top to the value being read. It becomes text only for an error.
struct Path {
    // Points to a Path in a calling function's frame, so a Path must not be kept after the read
    // returns.
    const Path* outer = nullptr;
    std::string_view field;
    // Zero marks a step by field name.
    std::size_t row = 0; // counted from 1
};

// The outermost step comes first, as in "field items, row 3, field count".
std::string Describe(const Path* path)
{
    if (!path)
        return {};
    const auto step = path->row ? fmt::format("row {}", path->row) : fmt::format("field {}", path->field);
    return path->outer ? Describe(path->outer) + ", " + step : step;
}

// Names are so short that a call of memcmp would cost more than comparing: two words that overlap cover most of them.
template<class Word> bool SameEnds(std::string_view a, std::string_view b)
{
    // Needs two names of equal length, from one to two words long. With 6 characters and 4-byte
    // words, bytes 0 to 3 and 2 to 5 are compared. A shorter name would be read past its end, a
    // longer one would have an unchecked middle.
    const std::size_t last = a.size() - sizeof(Word);
    return !std::memcmp(a.data(), b.data(), sizeof(Word)) && !std::memcmp(a.data() + last, b.data() + last, sizeof(Word));
}

[[gnu::always_inline]] inline bool SameName(std::string_view a, std::string_view b)
{
    // Lengths outside 2 to 16 don't suit the two overlapping words and take the ordinary
    // comparison.
    if (a.size() != b.size() || a.size() < 2 || a.size() > 16)
        return a == b;
    return a.size() >= 8   ? SameEnds<std::uint64_t>(a, b)
           : a.size() >= 4 ? SameEnds<std::uint32_t>(a, b)
                           : SameEnds<std::uint16_t>(a, b);
}

// The short way for what most fields of tables are. False for all else, and for all that is wrong.
bool ReadInt32(dom::element in, const Type& type, void* value)
{
    std::int64_t number = 0;
    const bool isInt32 = type.kind == Type::Int && type.size == sizeof(std::int32_t) && type.isSigned;
    // simdjson's get answers with an error code, so true means failure. Nothing is written until
    // all tests have passed, which lets Read start afresh on the same value.
    if (!isInt32 || !in.is_int64() || in.get(number) || !std::in_range<std::int32_t>(number))
        return false;
    *static_cast<std::int32_t*>(value) = static_cast<std::int32_t>(number);
    return true;
}

bool Fits(std::int64_t number, const Type& type)
{
    // Eight bytes are handled apart because the shift below would be by 64, which is undefined.
    if (type.size == sizeof number)
        return type.isSigned || number >= 0;
    // One byte gives a range of 256: -128 to 127 if signed, otherwise 0 to 255.
    const auto range = std::int64_t(1) << (8 * type.size);
    return type.isSigned ? number >= -range / 2 && number < range / 2 : number >= 0 && number < range;
}

void ReadInt(dom::element in, const Type& type, void* value)
{
    // Unsigned values above the signed 64-bit limit fit only this way; the path below works with a
    // signed number.
    if (!type.isSigned && type.size == sizeof(std::uint64_t) && !in.get(*static_cast<std::uint64_t*>(value)))
        return;
    std::int64_t number = 0;
    // AsInt also accepts a whole number written as a real, such as 3.0, and throws for 3.5.
    if (in.get(number))
        number = JsonAccess::View(in).AsInt();
    if (!Fits(number, type))
        throw JsonError(fmt::format("{} is out of range", number));
    // Copies the low bytes, which come first on a little-endian machine. The check before it
    // ensures that the cut loses nothing.
    std::memcpy(value, &number, type.size);
}

void ReadEnumName(std::string_view name, const Type& type, void* value)
{
    const auto number = type.names().Value(name);
    if (!number)
        throw JsonError(fmt::format("there is no enumerator {}", name));
    std::memcpy(value, &*number, type.size);
}

void ReadPlain(dom::element element, const Type& type, void* value)
{
    const auto in = JsonAccess::View(element);
    switch (type.kind) {
    case Type::Int: return ReadInt(element, type, value);
    // A number need not match an enumerator; it only has to fit the size of the type.
    case Type::Enum: return element.is_string() ? ReadEnumName(in.AsText(), type, value) : ReadInt(element, type, value);
    case Type::Bool: *static_cast<bool*>(value) = in.AsBool(); return;
    case Type::Real:
        if (type.size == sizeof(float))
            *static_cast<float*>(value) = in.AsFloat();
        else
            *static_cast<double*>(value) = in.AsNumber();
        return;
    case Type::Text: static_cast<std::string*>(value)->assign(in.AsText()); return;
    case Type::Date:
        // An empty text leaves the date as it was; any other text that can't be parsed is an
        // error.
        if (const auto date = DateTime::Parse(in.AsText()))
            *static_cast<DateTime*>(value) = *date;
        else if (!in.AsText().empty())
            throw JsonError(fmt::format("{} is not a date", in.Print()));
        return;
    default: return type.read(value, in);
    }
}

// One reading from top to bottom. A null TemplateReading means strict: the first misfit throws.
// Otherwise misfits are reported, and methods must return after Fail, since it comes back.
class Reader {
public:
    explicit Reader(TemplateReading* reading) : reading(reading) {}

    void Read(dom::element in, const Type& type, void* value, const Path* path)
    {
        // Comes before the choice by kind, so null is never a type error. In strict reading it
        // leaves the value alone.
        if (in.is_null())
            return Clear(type, value, path);
        switch (type.kind) {
        case Type::Record: return ReadRecord(in, type, value, path);
        // The record behind the pointer is what make returns, and it is described by the item
        // type.
        case Type::Shared: return ReadRecord(in, *type.item, type.make(value), path);
        case Type::List: return ReadList(in, type, value, path);
        case Type::Link: return ReadLink(in, type, value, path);
        // Only plain values are read inside the try. Errors from nested reads already carry their
        // path, and catching them here would add it a second time.
        default: try { ReadPlain(in, type, value);
            } catch (const std::exception& error) {
                Fail(path, error.what());
            }
        }
    }

    bool ReadField(std::string_view key, dom::element in, const Type& type, void* record, const Path* outer)
    {
        const Path path{outer, key};
        // Looks through the record's own fields first, then the base record, and last for a
        // numbered place in an array. True means that a field was found, even if its value was
        // unfit and only reported.
        for (const auto& field : type.fields())
            if (field.name == key) {
                Read(in, *field.type, static_cast<char*>(record) + field.offset, &path);
                return true;
            }
        return (type.base && ReadField(key, in, *type.base, type.toBase(record), outer)) || ReadSlot(in, type, record, path);
    }

private:
    // In a template, null takes back what the template below it has set.
    void Clear(const Type& type, void* value, const Path* path)
    {
        // A link has no clear function of its own use here, so it is wired to an empty path
        // instead.
        if (reading && type.clear)
            type.clear(value);
        else if (reading && type.kind == Type::Link)
            reading->Wire(type, value, "", Describe(path));
    }

    void ReadRecord(dom::element in, const Type& type, void* record, const Path* outer)
    {
        if (in.is_array())
            return ReadInOrder(dom::array(in), type, record, outer);
        dom::object members;
        if (in.get(members))
            return Fail(outer, "an object is expected");

        // Members mostly come in the order of the fields, so the search goes on behind the last one found.
        const auto fields = type.fields();
        std::size_t next = 0;
        for (const auto [key, member] : members) {
            const Path path{outer, key};
            auto found = next;
            while (found < fields.size() && !SameName(fields[found].name, key))
                ++found;
            if (found < fields.size()) {
                void* value = static_cast<char*>(record) + fields[found].offset;
                // Tried first because it needs no Path and no dispatch. On false, Read repeats the
                // work and words the error.
                if (!ReadInt32(member, *fields[found].type, value))
                    Read(member, *fields[found].type, value, &path);
                // Moves only after a hit further on. With fields a, b, c and members a, c, b, the
                // search for b starts behind c and fails, and ReadField then finds it from the
                // start. A repeated key goes that way too, so its later value is read over the
                // earlier one.
                next = found + 1;
            } else if (!ReadField(key, member, type, record, outer) && reading)
                Fail(&path, "there is no such field");
        }
    }

    void ReadInOrder(dom::array items, const Type& type, void* record, const Path* outer)
    {
        const auto fields = type.fields();
        // Tested before anything is stored, and it keeps the field iterator below within bounds. A
        // shorter list leaves the remaining fields as they are.
        if (items.size() > fields.size())
            return Fail(outer, fmt::format("a list of at most {} values, or an object, is expected", fields.size()));
        auto field = fields.begin();
        for (const auto item : items) {
            const Path path{outer, field->name};
            Read(item, *field->type, static_cast<char*>(record) + field->offset, &path);
            ++field;
        }
    }

    // "day3Count" is the third place of the array dayCount.
    bool ReadSlot(dom::element in, const Type& type, void* record, const Path& path)
    {
        constexpr std::string_view digits = "0123456789";
        const auto key = path.field;
        const auto first = key.find_first_of(digits);
        if (first == key.npos)
            return false;
        // For "day3Count" the digits span 3 to 4, which leaves the name "dayCount" and place 3,
        // read at index 2. Only the first run of digits is taken out.
        const auto last = std::min(key.size(), key.find_first_not_of(digits, first));
        const auto name = std::string(key.substr(0, first)).append(key.substr(last));
        // Digits that can't be parsed give 0, which the test for places below 1 refuses.
        const auto place = static_cast<std::size_t>(ParseInt(key.substr(first, last - first)).value_or(0));
        for (const auto& field : type.fields()) {
            void* list = static_cast<char*>(record) + field.offset;
            // The kind is tested before count is called, as only lists have places. The list is
            // not made longer: a place beyond its end counts as an unknown field.
            if (field.name != name || field.type->kind != Type::List || place < 1 || place > field.type->count(list))
                continue;
            Read(in, *field.type->item, field.type->at(list, place - 1), &path);
            return true;
        }
        return false;
    }

    void ReadList(dom::element in, const Type& type, void* list, const Path* outer)
    {
        dom::array items;
        if (in.get(items))
            return Fail(outer, "a list is expected");
        if (type.resize) {
            // Emptied first so that every row starts from its defaults and keeps nothing from the
            // earlier contents. Lists without resize have fixed places and keep those that the
            // JSON doesn't reach.
            type.resize(list, 0);
            type.resize(list, items.size());
        }
        const auto places = type.count(list);
        Path path{outer, {}};
        for (const auto item : items) {
            // Counted from 1 for messages, hence the minus one for the index. A fixed list of 3
            // given 4 items has its three places filled before this fails.
            if (++path.row > places)
                return Fail(outer, fmt::format("the list has only {} places", places));
            // A row of a list is never none, whatever the file says.
            void* place = type.at(list, path.row - 1);
            if (item.is_null() && type.item->kind == Type::Shared && !reading)
                type.item->make(place);
            Read(item, *type.item, place, &path);
        }
    }

    void ReadLink(dom::element in, const Type& type, void* link, const Path* path)
    {
        std::string_view target;
        // Links can be resolved only by a TemplateReading, so strict reading refuses them even
        // when the value is a text.
        if (!reading || in.get(target))
            return Fail(path, "the path of an object in a template is expected");
        // The target is a view into the parsed document; whatever is to outlast the document must
        // be copied.
        reading->Wire(type, link, target, Describe(path));
    }

    void Fail(const Path* path, std::string_view reason)
    {
        if (!reading)
            throw JsonError(path ? fmt::format("{}: {}", Describe(path), reason) : std::string(reason));
        reading->Problem(Describe(path), reason);
    }

    TemplateReading* reading;
};

} // namespace

void ReadJson(Json in, const Type& type, void* value)
{
    // An absent value has no element to look at, so the target stays untouched.
    if (!JsonAccess::IsAbsent(in))
        Reader(nullptr).Read(JsonAccess::Element(in), type, value, nullptr);
}

void ReadJson(Json in, const Type& type, void* value, TemplateReading& reading)
{
    if (!JsonAccess::IsAbsent(in))
        Reader(&reading).Read(JsonAccess::Element(in), type, value, nullptr);
}

bool ReadJsonField(std::string_view key, Json in, const Type& type, void* record, TemplateReading& reading)
{
    // The value must be present, as it is turned into an element without a test. The path starts
    // at this key, with no outer step.
    return Reader(&reading).ReadField(key, JsonAccess::Element(in), type, record, nullptr);
}
