#pragma once

#include "base/settings.h"

// Push messages. Failures of the service are no concern of the callers.
namespace BMFirebaseMessage {

// Whether this is a build for the live service. The rest of the build record stands in the settings.
inline bool IsReal()
{
    return Settings::Current().bromserverInfo.isReal;
}

// Once, at the start. What is set before it is kept until then.
void Start();
// What the service knows this device by; empty until it has answered.
const std::string& OnesignalUserID();

// All messages, and the tags by which senders choose their receivers.
void SetSubscribeAll(bool on);
void SetSubscribeEvening(bool on);
void SetSubscribeGacha(bool on);
void SetSubscribeTester(bool on);
void SetSubscribeNation();

// A reminder to this device, in three hours. None is posted that the options forbid at the hour that it is due.
void ReceivingGachaNotifications();

} // namespace BMFirebaseMessage
