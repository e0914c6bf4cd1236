#pragma once

#include "base/settings.h"

namespace BMFirebaseMessage {

// Whether this is a build for the live service. The rest of the build record stands in the settings.
inline bool IsReal()
{
    return Settings::Current().bromserverInfo.isReal;
}

} // namespace BMFirebaseMessage
