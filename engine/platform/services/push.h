#pragma once

#include "engine/core/date_time.h"
#include "engine/flow/load.h"
#include "engine/platform/services/service_answer.h"

#include <string>

// Notifications that reach the player outside the game. Those that arrive while it runs are shown by the system too.
namespace Push {

// Both are empty when the service refuses.
struct Ids {
    std::string userId;
    std::string token;
};

Load<Ids> Start(std::string applicationId);

// All notifications to this device.
void SetSubscribed(bool on);
// Senders choose their receivers by tags.
void SetTag(std::string name, std::string value);
void DeleteTag(std::string name);

Load<ServiceAnswer> PostToSelf(std::string text, DateTime dueUtc);

} // namespace Push
