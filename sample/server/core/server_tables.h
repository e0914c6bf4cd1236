#pragma once

#include "engine/core/json/json.h"

namespace Server {

// Calls `read` with each of the files <name>.json and <name>.<topic>.json, in the order of their names.
void ReadServerTable(std::string_view name, const std::function<void(Json)>& read);

// The rows of a table of sample/content/server. It is read once, and a row type belongs to one table.
template<class Row> const std::vector<Ref<const Row>>& ServerTable(std::string_view name)
{
    static const auto rows = [name] {
        std::vector<Ref<const Row>> all;
        ReadServerTable(name, [&](Json file) { std::ranges::copy(FromJson<decltype(all)>(file), std::back_inserter(all)); });
        return all;
    }();
    return rows;
}

} // namespace Server
