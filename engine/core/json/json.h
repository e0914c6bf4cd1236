#pragma once

#include "engine/core/fields.h"
#include "engine/core/json/json_view.h"

// JSON from the field list.
// Reading: a missing or null member keeps the constructor's value and unknown keys are ignored. An enumeration is a
// number or a name, and a record may be a list of its fields in order. What doesn't fit throws a JsonError.
// Writing: compact, the base record first, enumerations as numbers; a nested record that is none has its defaults.

// Turns the reading of a template's fields from strict into forgiving, and resolves its links.
class TemplateReading {
public:
    virtual void Wire(const Type& type, void* link, std::string_view path, std::string field) = 0;
    // Hears of each unknown field and unfit value; the reading goes on with the next field.
    virtual void Problem(std::string_view field, std::string_view reason) = 0;

protected:
    ~TemplateReading() = default;
};

void ReadJson(Json in, const Type& type, void* value);
void ReadJson(Json in, const Type& type, void* value, TemplateReading& reading);
// Reads one member into a record. False when the record has no field of that name.
bool ReadJsonField(std::string_view key, Json in, const Type& type, void* record, TemplateReading& reading);
void WriteJson(std::string& out, const Type& type, const void* value);

template<class T> T FromJson(Json in)
{
    T value{};
    ReadJson(in, TypeOf<T>::info, &value);
    return value;
}

template<class T> T FromJson(std::string_view text)
{
    return FromJson<T>(JsonDocument(text).Root());
}

// Changes only the fields that the text names.
template<class T> void ReadJsonInto(T& value, std::string_view text)
{
    ReadJson(JsonDocument(text).Root(), TypeOf<T>::info, &value);
}

template<class T> std::string ToJson(const T& value)
{
    std::string out;
    WriteJson(out, TypeOf<T>::info, &value);
    return out;
}
