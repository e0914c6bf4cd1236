#pragma once

#include "base/enums/echat_type.h"
#include "engine/core/ref.h"

#include <string>

struct BRChatInfo;

// What every view of a chat needs to know of a line.
namespace ChatLines {

// A line of the player's own, in no channel yet.
Ref<BRChatInfo> Compose(ECHAT_TYPE type, std::string message);

ECHAT_TYPE TypeOf(const BRChatInfo& line);
// Whether a player has typed it: no advert, and no notice of a battle.
bool IsSpoken(const BRChatInfo& line);
bool IsOwn(const BRChatInfo& line);

// For labels without markup. Whatever was sent, they hold no line break and are of a length that a row can show.
std::string Name(std::string_view nickname);
// Without a guild it says so.
std::string Guild(std::string_view guildName);
std::string Message(std::string_view text);
std::string Message(const BRChatInfo& line);
// The name with the separator that leads over to the message.
std::string Speaker(const BRChatInfo& line);

} // namespace ChatLines
