#pragma once

#include "net/transport/socket.h"

// How new clients reach their servers: over TCP, unless a test or a tool has put another network here.
Dialer& CurrentDialer();
