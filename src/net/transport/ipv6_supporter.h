#pragma once

#include "engine/core/enum.h"

#include <string>

// Turns a host text into one address, and prefers IPv6, which is all that some mobile networks have. Look-ups block.
namespace CIPv6Supporter {

ENUM(ADDRESSFAM, IPv4 = 0, IPv6 = 1)

struct HostInfo {
    std::string convertedHost; // empty if the host has no address
    ADDRESSFAM convertedFamily = ADDRESSFAM::IPv4;
};

// True if a dotted quad stands anywhere in the text.
bool IsIPAddress(const std::string& data);

// The text with its family behind it, in the form that GetIPType reads.
std::string GetIPv6(const std::string& host);

// "address&&ipv6" is that address over IPv6; any other text is itself, over IPv4.
HostInfo GetIPType(const std::string& serverIp);

// The last address of that family that the name has. Empty if there is none; a failure is logged.
std::string GetIPAddress(const std::string& hostName, ADDRESSFAM AF);

HostInfo ConvertHostInfo(const std::string& hostname);

} // namespace CIPv6Supporter
