#pragma once

#include "base/enums/rewards/collection_type.h"
#include "base/enums/rewards/event_action.h"

// The counters by which missions and achievements are measured. Pay and Grant count what passes through them.
namespace Server {

// Count(type) adds 1 to a counter without further keys.
void Count(CollectionType type, std::int32_t key = -1, std::int64_t amount = 1);
void Count(CollectionType type, std::int32_t key, std::int32_t subKey, std::int64_t amount);

// For a best value: it never falls.
void CountUpTo(CollectionType type, std::int32_t key, std::int64_t value);

// For what no mission asks for, only point events.
void Count(EventAction action, std::int64_t amount = 1);
std::int64_t CountOfAction(EventAction action);

// For a counter that holds flags or a state.
void SetCounter(CollectionType type, std::int32_t key, std::int32_t subKey, std::int64_t value);

} // namespace Server
