#pragma once

#include "base/enums/rewards/eevent.h"
#include "engine/core/ref.h"

struct BREventInfo;

// Events that the player does not want to see again today. The marks are kept in a local file.
namespace BMEvent {

// Reads the marks. A file that cannot be understood is set aside.
void LoadData();
void SaveData();
// Marks an event for today, and saves.
void SaveEvent(std::int64_t uid);

// The running events of a kind that are not marked for today.
std::vector<Ref<BREventInfo>> TryGetEventTimeCheckEvent(EEVENT kind);

} // namespace BMEvent
