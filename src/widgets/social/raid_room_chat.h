#pragma once

#include "base/enums/echat_type.h"

#include <string>

// Says something to the others in the player's raid room. The server sends him nothing back, so it is stored at once.
void SayInRaidRoom(ECHAT_TYPE type, std::string message);
