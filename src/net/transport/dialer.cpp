/*
 * Keeps one shared dialer, DialTcp at first, and returns it by reference so that callers can
 * replace it.
 */
#include "net/transport/dialer.h"

#include "engine/core/managed.h"
#include "net/transport/tcp_socket.h"

namespace {

struct Network {
    Dialer dial = DialTcp;
};
Managed<Network> network;

} // namespace

Dialer& CurrentDialer()
{
    return network->dial;
}
