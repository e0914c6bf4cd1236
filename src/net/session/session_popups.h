#pragma once

#include "engine/core/date_time.h"
#include "engine/core/ref.h"

#include <string>

struct PBUserKick;

// What the sessions and the sign-in scene tell the player when a server can't be had.
namespace SessionPopups {

// The center server has named no game server.
inline constexpr std::int32_t GameServerUnavailableText = 28954;

// For a server that can't be reached, or a center server that refuses to list the groups.
std::string ConnectionErrorText(std::int32_t error);

// The kick notice of either server: no reconnection is made any more, and both buttons of its popup quit.
Ref<PBUserKick> ShowKickNotice(std::string text, DateTime kickEndDate, DateTime currServerTime);

} // namespace SessionPopups
