#pragma once

#include "engine/core/files.h"
#include "engine/core/json/json.h"
#include "engine/core/log.h"

// None when the file is missing, and, with a warning, when it is not such a record.
template<class Record> std::optional<Record> ReadJsonFile(const std::string& file)
{
    Files::FinishWrites();
    const auto text = Files::Read(file);
    if (!text)
        return std::nullopt;
    try {
        return FromJson<Record>(*text);
    } catch (const JsonError& error) {
        Log::Warning("{} can't be read: {}", file, error.what());
        return std::nullopt;
    }
}
