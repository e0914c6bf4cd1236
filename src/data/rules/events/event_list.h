#pragma once

#include "base/enums/br_device_type.h"
#include "base/enums/rewards/eevent.h"
#include "engine/core/date_time.h"
#include "engine/core/ref.h"

struct BREventInfo;

// The server's list of timed events. An event runs while the server's time lies strictly between its start and its end.
namespace BMEvent {

// The device type by which popups and notices address this build.
inline constexpr BRDeviceType OwnDeviceType = BRDeviceType::AOS;
// True for that type, and for -1, which stands for every device.
bool AddressesThisDevice(std::int32_t deviceType);

// The list as the server sent it last. The game session replaces it.
std::vector<Ref<BREventInfo>>& vecEventInfo();

bool IsInWindow(const BREventInfo& event, DateTime now);

// The running events of a kind, in the server's order.
std::vector<Ref<BREventInfo>> TryGetEventTime(EEVENT kind);
std::vector<Ref<BREventInfo>> TryGetEventTime(std::int32_t kind);
// Only those of one entry of the server's event table.
std::vector<Ref<BREventInfo>> TryGetEventListUID(EEVENT kind, std::int32_t eventListUID);
std::vector<Ref<BREventInfo>> TryGetEventListUID(std::int32_t kind, std::int32_t eventListUID);
// Whether one is running.
bool CheckEvent(EEVENT kind);

} // namespace BMEvent
