#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Declares an enumeration and its names at once. Values are whole numbers or earlier members.
#define ENUM(Name, ...) \
    enum class Name : std::int32_t { __VA_ARGS__ }; \
    [[maybe_unused]] constexpr std::string_view EnumDeclaration(Name) \
    { \
        return #__VA_ARGS__; \
    }
#define ENUM_IN_CLASS(Name, ...) \
    enum class Name : std::int32_t { __VA_ARGS__ }; \
    friend constexpr std::string_view EnumDeclaration(Name) \
    { \
        return #__VA_ARGS__; \
    }

// The members of one enumeration, in the order of its declaration. An underscore at a name's end belongs to C++ only.
struct EnumNames {
    struct Member {
        std::string_view name;
        std::int32_t value;
    };

    explicit EnumNames(std::string_view declaration);
    // A number without a name gives its digits.
    std::string Name(std::int32_t value) const;
    std::optional<std::int32_t> Value(std::string_view name) const;

    std::vector<Member> members;
};

template<class E> concept NamedEnum = requires(E value) { EnumDeclaration(value); };

template<NamedEnum E> const EnumNames& NamesOf()
{
    static const EnumNames names(EnumDeclaration(E{}));
    return names;
}

template<class E> requires std::is_enum_v<E>
constexpr std::int32_t ToInt(E value)
{
    return static_cast<std::int32_t>(value);
}

template<NamedEnum E> std::string EnumName(E value)
{
    return NamesOf<E>().Name(ToInt(value));
}

template<NamedEnum E> std::optional<E> ParseEnum(std::string_view name)
{
    const auto value = NamesOf<E>().Value(name);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

template<NamedEnum E> std::vector<E> EnumValues()
{
    std::vector<E> values;
    for (const auto& member : NamesOf<E>().members)
        values.push_back(static_cast<E>(member.value));
    return values;
}
