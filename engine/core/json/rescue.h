#pragma once

#include "engine/core/json/json.h"

// What can't be read is none. The reason is not logged: it may quote a secret.
template<class Record> std::optional<Record> TryRead(std::string_view text)
{
    try {
        return FromJson<Record>(text);
    } catch (const JsonError&) {
        return std::nullopt;
    }
}

// The records that are still whole in a damaged file. Each begins with the name of its first field, such as {"uid".
template<class Record> std::vector<Record> Rescue(std::string_view text, std::string_view beginning)
{
    std::vector<Record> records;
    for (auto start = text.find(beginning); start != text.npos; start = text.find(beginning, start + 1)) {
        const std::string_view rest = text.substr(start);
        if (auto record = TryRead<Record>(rest.substr(0, rest.find('}') + 1)))
            records.push_back(std::move(*record));
    }
    return records;
}
