/*
 * Finds the address and family to connect to for a host text. ConvertHostInfo sends a text with a
 * dotted quad through GetIPType, and any other through the system's resolver, for IPv6 first and
 * then IPv4. A failed look-up is logged and gives an empty address.
 */
#include "net/transport/ipv6_supporter.h"

#include "engine/core/log.h"

#include <netdb.h>
#include <regex.h>
#include <sys/socket.h>
#include <unistd.h>

namespace CIPv6Supporter {

namespace {

constexpr std::size_t LongestName = 255;
constexpr const char* DottedQuad = "(^|[^A-Za-z0-9_])([0-9]{1,3}[.]){3}[0-9]{1,3}([^A-Za-z0-9_]|$)";

bool SystemSupportsIPv6()
{
    // Opening a socket shows only that the system knows the family, not that an IPv6 network can
    // be reached.
    const int probe = socket(AF_INET6, SOCK_STREAM, 0);
    if (probe < 0)
        return false;
    close(probe);
    return true;
}

std::string LastAddress(const addrinfo* list, int family)
{
    char text[NI_MAXHOST] = "";
    for (const addrinfo* entry = list; entry; entry = entry->ai_next)
        if (entry->ai_family == family)
            getnameinfo(entry->ai_addr, entry->ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST);
    return text;
}

HostInfo LookUp(const std::string& name)
{
    if (std::string address = GetIPAddress(name, ADDRESSFAM::IPv6); !address.empty())
        return {std::move(address), ADDRESSFAM::IPv6};
    // A host without any address therefore comes back empty and marked as IPv4.
    return {GetIPAddress(name, ADDRESSFAM::IPv4), ADDRESSFAM::IPv4};
}

} // namespace

bool IsIPAddress(const std::string& data)
{
    regex_t pattern;
    if (regcomp(&pattern, DottedQuad, REG_EXTENDED | REG_NOSUB) != 0)
        throw std::bad_alloc();
    const bool matches = regexec(&pattern, data.c_str(), 0, nullptr, 0) == 0;
    regfree(&pattern);
    return matches;
}

std::string GetIPv6(const std::string& host)
{
    return host + "&&ipv4";
}

HostInfo GetIPType(const std::string& serverIp)
{
    const std::string marked = GetIPv6(serverIp);
    const std::size_t addressEnd = marked.find("&&");
    if (marked.substr(addressEnd).starts_with("&&ipv6&&"))
        return {marked.substr(0, addressEnd), ADDRESSFAM::IPv6};
    return {serverIp, ADDRESSFAM::IPv4};
}

std::string GetIPAddress(const std::string& hostName, ADDRESSFAM AF)
{
    // Neither case is logged; for a system without IPv6, LookUp simply goes on to IPv4.
    if (hostName.empty() || (AF == ADDRESSFAM::IPv6 && !SystemSupportsIPv6()))
        return {};
    if (hostName.size() > LongestName) {
        Log::Error("GetIPAddress ArgumentOutOfRangeException: a name cannot have {} bytes", hostName.size());
        return {};
    }
    // c_str() would end at the zero byte, and a shorter name would be looked up instead.
    if (hostName.find('\0') != std::string::npos) {
        Log::Error("GetIPAddress ArgumentException: a name cannot hold a zero byte");
        return {};
    }

    // Only families that the device has an address of: a name's IPv6 address is of no use on an IPv4 network.
    const addrinfo hints{.ai_flags = AI_ADDRCONFIG, .ai_family = AF_UNSPEC, .ai_socktype = SOCK_STREAM};
    addrinfo* list = nullptr;
    // A failed call hands out no list, so this return has nothing to free.
    if (const int error = getaddrinfo(hostName.c_str(), nullptr, &hints, &list)) {
        Log::Error("GetIPAddress SocketException: {}", gai_strerror(error));
        return {};
    }
    // The system lists last what it can't reach. A link-local address counts as IPv6, also where that leads nowhere.
    const bool isOutOfReach = AF == ADDRESSFAM::IPv6 && list->ai_family != AF_INET6;
    std::string address = isOutOfReach ? "" : LastAddress(list, AF == ADDRESSFAM::IPv6 ? AF_INET6 : AF_INET);
    freeaddrinfo(list);
    return address;
}

HostInfo ConvertHostInfo(const std::string& hostname)
{
    HostInfo host = IsIPAddress(hostname) ? GetIPType(hostname) : LookUp(hostname);
    Log::Info("Connecting to {}, protocol {}", host.convertedHost, host.convertedFamily);
    // The empty result is still returned, so callers must test convertedHost.
    if (host.convertedHost.empty())
        Log::Error("convertedHost null or empty");
    return host;
}

} // namespace CIPv6Supporter
