/*
 * Parses JSON text with simdjson and offers typed access to the result. JsonDocument keeps the
 * parsed tree alive, while a Json is a light view into it that owns nothing, so views and the
 * texts they return must not outlive the tree. The accessors check the type first and throw a
 * JsonError that quotes the value. When parsing fails, a second and slower walk over the text
 * finds the line and column for the message.
 */
#include "engine/core/json/json_view.h"

#include "engine/core/json/json_access.h"

#include <cmath>
#include <fmt/core.h>

namespace {

namespace dom = simdjson::dom;

constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
constexpr std::size_t LongestQuote = 40;

[[noreturn]] void ThrowUnfit(Json json, std::string_view wanted)
{
    throw JsonError(fmt::format("{} is not {}", json.Print().substr(0, LongestQuote), wanted));
}

// Old local files have raw line feeds inside their strings.
std::string EscapeControls(std::string_view text)
{
    std::string mended;
    bool inString = false;
    bool escaped = false;
    for (const char c : text) {
        // Outside strings these characters are ordinary white space and stay as they are.
        if (inString && (c == '\n' || c == '\r' || c == '\t'))
            mended += c == '\n' ? "\\n" : c == '\r' ? "\\r" : "\\t";
        else
            mended += c;
        if (c == '"' && !escaped)
            inString = !inString;
        // A backslash that is itself escaped doesn't escape the next character, so in \\" the
        // quote still closes the string.
        escaped = c == '\\' && !escaped;
    }
    return mended;
}

// Where the text, number or word ends that begins at `at`.
std::size_t EndOfScalar(std::string_view text, std::size_t at)
{
    const bool isText = text[at] == '"';
    auto end = at + 1;
    // A backslash takes the next character with it, so \" doesn't end a text. That step may pass
    // the end, which the min below corrects.
    while (end < text.size() && (isText ? text[end] != '"' : std::string_view(",:]} \t\r\n").find(text[end]) == text.npos))
        end += text[end] == '\\' ? 2 : 1;
    return std::min(text.size(), end + isText);
}

// The parser doesn't tell where it failed, so the text is walked once more, token by token.
std::size_t FindFault(std::string_view text)
{
    // The closing brackets still awaited, innermost last. Together with whether a value has just
    // ended, this decides which token may come next.
    std::string open;
    bool afterValue = false;
    std::size_t at = 0;
    dom::parser parser;
    while ((at = text.find_first_not_of(" \t\r\n", at)) != text.npos) {
        const char c = text[at];
        auto end = at + 1;
        if (c == ',' || c == ':') {
            if (!std::exchange(afterValue, false) || open.empty())
                return at;
        } else if (c == ']' || c == '}') {
            // The last character that is not blank before the bracket; a comma or colon there
            // means that a value is missing, as in [1,].
            const char before = at ? text[text.find_last_not_of(" \t\r\n", at - 1) % text.size()] : ',';
            if (!open.ends_with(c) || before == ',' || before == ':')
                return at;
            open.pop_back();
            afterValue = true;
        } else if (afterValue)
            return at;
        else if (c == '[' || c == '{')
            open += c == '[' ? ']' : '}';
        else {
            end = EndOfScalar(text, at);
            // Each scalar is parsed alone, so bad numbers, words and escapes are judged by the
            // parser's own rules.
            if (parser.parse(text.data() + at, end - at).error())
                return at;
            afterValue = true;
        }
        at = end;
    }
    // Reached when no token is at fault, as in "[1", where the closing bracket never comes.
    return text.size();
}

[[noreturn]] void ThrowMalformed(std::string_view text)
{
    // Both counts start at 1, and the column counts bytes. If a fault lies at offset 8 and the
    // last line feed before it at 1, the column is 8 - 2 + 1 = 7. Without a line feed, npos + 1
    // wraps to 0.
    const auto before = text.substr(0, FindFault(text));
    const auto line = std::count(before.begin(), before.end(), '\n') + 1;
    throw JsonError(fmt::format("malformed JSON in line {}, column {}", line, before.size() - (before.rfind('\n') + 1) + 1));
}

} // namespace

JsonDocument::JsonDocument(std::string_view text)
{
    if (text.starts_with(ByteOrderMark))
        text.remove_prefix(ByteOrderMark.size());
    if (text.empty())
        ThrowMalformed(text);

    auto document = std::make_shared<dom::document>();
    thread_local dom::parser parser; // keeps its working memory for the next text
    auto error = parser.parse_into_document(*document, text.data(), text.size()).error();
    // Only this error leads to a mended copy, so ordinary texts are parsed once. The copy may go
    // afterwards because the document holds its own strings.
    if (error == simdjson::UNESCAPED_CHARS)
        error = parser.parse_into_document(*document, EscapeControls(text)).error();
    // Uses the text as given, so the position matches the file and not the mended copy.
    if (error)
        ThrowMalformed(text);
    root = JsonAccess::View(document->root());
    // Moving the pointer leaves the document where it is, so the root taken before stays valid.
    storage = std::move(document);
}

bool Json::IsNull() const
{
    // A view of nothing, such as a missing member, counts as null; the other type tests are false
    // for it.
    return !document || JsonAccess::Element(*this).is_null();
}
bool Json::IsBool() const
{
    return document && JsonAccess::Element(*this).is_bool();
}
bool Json::IsNumber() const
{
    return document && JsonAccess::Element(*this).is_number();
}
bool Json::IsText() const
{
    return document && JsonAccess::Element(*this).is_string();
}
bool Json::IsList() const
{
    return document && JsonAccess::Element(*this).is_array();
}
bool Json::IsObject() const
{
    return document && JsonAccess::Element(*this).is_object();
}

bool Json::AsBool() const
{
    // Numbers serve as truth values too: 0 is false, anything else true.
    if (IsNumber())
        return AsNumber() != 0;
    if (!IsBool())
        ThrowUnfit(*this, "true or false");
    return JsonAccess::Element(*this).get_bool().value_unsafe();
}

std::int64_t Json::AsInt() const
{
    std::int64_t value = 0;
    if (document && !JsonAccess::Element(*this).get(value))
        return value;
    // Reals pass if they are whole, so 1e3 gives 1000. The bound of 2^63 must be tested before the
    // cast, which is undefined for values out of range.
    if (!IsNumber() || AsNumber() != std::trunc(AsNumber()) || std::abs(AsNumber()) >= 0x1p63)
        ThrowUnfit(*this, "a whole number");
    return static_cast<std::int64_t>(AsNumber());
}

double Json::AsNumber() const
{
    if (!IsNumber())
        ThrowUnfit(*this, "a number");
    // Whole numbers are converted as well. The unchecked access relies on the type test above.
    return JsonAccess::Element(*this).get_double().value_unsafe();
}

float Json::AsFloat() const
{
    const auto value = static_cast<float>(AsNumber());
    // A double too large for a float, such as 1e39, becomes infinite in the cast and is refused
    // here.
    if (!std::isfinite(value))
        ThrowUnfit(*this, "a number of single precision");
    return value;
}

std::string_view Json::AsText() const
{
    if (!IsText())
        ThrowUnfit(*this, "a text");
    return JsonAccess::Element(*this).get_string().value_unsafe();
}

std::vector<Json> Json::Items() const
{
    // Null and absent values act as an empty list, so callers can loop without asking first.
    if (IsNull())
        return {};
    if (!IsList())
        ThrowUnfit(*this, "a list");
    std::vector<Json> items;
    for (const auto item : dom::array(JsonAccess::Element(*this)))
        items.push_back(JsonAccess::View(item));
    return items;
}

std::vector<std::pair<std::string_view, Json>> Json::Members() const
{
    if (IsNull())
        return {};
    if (!IsObject())
        ThrowUnfit(*this, "an object");
    std::vector<std::pair<std::string_view, Json>> members;
    for (const auto member : dom::object(JsonAccess::Element(*this)))
        members.emplace_back(member.key, JsonAccess::View(member.value));
    return members;
}

Json Json::operator[](std::string_view key) const
{
    dom::element member;
    // A missing key, or a value that is no object, gives an absent Json instead of an error, so
    // lookups can be chained.
    return IsObject() && !JsonAccess::Element(*this)[key].get(member) ? JsonAccess::View(member) : Json();
}

std::string Json::Print() const
{
    return document ? simdjson::to_string(JsonAccess::Element(*this)) : "null";
}
