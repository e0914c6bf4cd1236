#include "engine/core/json/json.h"

#include "engine/core/text.h"

#include <cmath>
#include <cstring>
#include <fmt/format.h>

namespace {

// A record that refers to its own kind would otherwise fill in defaults without end.
constexpr int DeepestDefault = 8;

class Writer {
public:
    explicit Writer(std::string& out) : out(out) {}

    void Write(const Type& type, const void* value)
    {
        switch (type.kind) {
        case Type::Bool: out += *static_cast<const bool*>(value) ? "true" : "false"; return;
        case Type::Int:
        case Type::Enum: return WriteInt(type, value);
        case Type::Real:
            return type.size == sizeof(float) ? WriteReal(*static_cast<const float*>(value))
                                              : WriteReal(*static_cast<const double*>(value));
        case Type::Text: return WriteText(*static_cast<const std::string*>(value));
        case Type::Date: return WriteText(static_cast<const DateTime*>(value)->ToString("yyyy-MM-ddTHH:mm:ss.fffffff"));
        case Type::Record:
            out += '{';
            WriteFields(type, value);
            out += '}';
            return;
        case Type::Shared: return type.get(value) ? Write(*type.item, type.get(value)) : WriteDefault(type);
        case Type::List: return WriteList(type, value);
        case Type::Link:
        case Type::Custom: out += "null";
        }
    }

private:
    void WriteInt(const Type& type, const void* value)
    {
        std::uint64_t bits = 0;
        std::memcpy(&bits, value, type.size);
        const auto unused = 64 - 8 * type.size;
        out += type.isSigned ? std::to_string(static_cast<std::int64_t>(bits << unused) >> unused) : std::to_string(bits);
    }

    void WriteReal(auto number) { out += std::isfinite(number) ? fmt::format("{}", number) : "null"; }

    void WriteText(std::string_view text)
    {
        out += '"';
        while (!text.empty()) {
            const char32_t c = TakeCodePoint(text);
            if (c == '"' || c == '\\')
                out.append(1, '\\').append(1, static_cast<char>(c));
            else if (c == '\n')
                out += "\\n";
            else if (c < ' ')
                out += fmt::format("\\u{:04x}", static_cast<int>(c));
            else
                AppendCodePoint(out, c);
        }
        out += '"';
    }

    void WriteFields(const Type& type, const void* record)
    {
        if (type.base)
            WriteFields(*type.base, type.toBase(const_cast<void*>(record)));
        for (const auto& field : type.fields()) {
            out.append(out.back() == '{' ? "\"" : ",\"").append(field.name).append("\":");
            Write(*field.type, static_cast<const char*>(record) + field.offset);
        }
    }

    void WriteDefault(const Type& shared)
    {
        if (defaultDepth == DeepestDefault) {
            out += "null";
            return;
        }
        void* ref = nullptr; // the room of a Ref that is none
        ++defaultDepth;
        Write(*shared.item, shared.make(&ref));
        --defaultDepth;
        shared.clear(&ref);
    }

    void WriteList(const Type& type, const void* list)
    {
        out += '[';
        for (std::size_t i = 0, count = type.count(list); i < count; ++i) {
            if (i > 0)
                out += ',';
            Write(*type.item, type.at(const_cast<void*>(list), i));
        }
        out += ']';
    }

    std::string& out;
    int defaultDepth = 0;
};

} // namespace

void WriteJson(std::string& out, const Type& type, const void* value)
{
    Writer(out).Write(type, value);
}
