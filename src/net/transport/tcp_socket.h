#pragma once

#include "net/transport/socket.h"

// Sockets of the real network. One thread serves them all and sleeps while nothing travels; another looks names up.

std::unique_ptr<Socket> DialTcp(const ServerAddress& address);

// Takes over an IPv4 socket of the system that is connected already.
std::unique_ptr<Socket> AdoptTcp(int descriptor);
