#pragma once

#include "engine/core/enum.h"

// The kinds of mail, and the mailbox's filters.
ENUM(PostType, PostType_Received = -2, PostType_All = -1, PostType_System = 0, PostType_Event = 1, PostType_User = 2)
