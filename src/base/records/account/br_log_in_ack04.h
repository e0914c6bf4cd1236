#pragma once

#include "engine/core/fields.h"

// The fourth login reply: the text that the server keeps for the client.
struct BRLogInAck04 {
    std::string customStringData; // the saved equipment sets, compressed; empty for none

    FIELDS(customStringData)
};
