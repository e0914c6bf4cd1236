#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Malformed text, or a value that doesn't fit its place. The message names the position, or the row and the field.
struct JsonError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// One value inside a JsonDocument, valid as long as that lives. A member that isn't there reads as null.
class Json {
public:
    Json() = default;

    bool IsNull() const;
    bool IsBool() const;
    bool IsNumber() const;
    bool IsText() const;
    bool IsList() const;
    bool IsObject() const;
    explicit operator bool() const { return !IsNull(); }

    // These throw JsonError for a value of another kind.
    bool AsBool() const;
    std::int64_t AsInt() const;
    double AsNumber() const;
    float AsFloat() const;
    std::string_view AsText() const;
    // Both are empty for null.
    std::vector<Json> Items() const;
    std::vector<std::pair<std::string_view, Json>> Members() const;

    Json operator[](std::string_view key) const;
    // The value as compact text.
    std::string Print() const;

private:
    friend struct JsonAccess;
    const void* document = nullptr;
    std::size_t index = 0;
};

// A parsed text. A byte order mark, and raw line feeds and tabs inside strings, are accepted.
class JsonDocument {
public:
    explicit JsonDocument(std::string_view text);
    Json Root() const { return root; }

private:
    std::shared_ptr<void> storage;
    Json root;
};
