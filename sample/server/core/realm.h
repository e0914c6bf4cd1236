#pragma once

#include "engine/flow/clock.h"
#include "sample/server/core/visitors.h"

namespace Server {

class Database;

// What the three servers share, and what outlives a request.
struct Realm {
    static constexpr const char* Host = "127.0.0.1";

    Database& database;
    std::int32_t centerPort = 0;
    std::int32_t gamePort = 0;
    std::int32_t matchPort = 0;
    bool skipsTutorials = false; // new accounts have what the tutorials give, and none of them is due

    bool isForTesters = false; // each may grant himself what he likes

    std::vector<Ref<Visitor>> visitors;
    OrderedMap<std::string_view, std::shared_ptr<void>> live; // see Live
    std::multimap<Micros, std::function<void()>> timers;      // by when they are due; see After
};

} // namespace Server
