#pragma once

#include <cstdint>

// The constants of a frame. Every number on the wire is little-endian, and nothing is padded.
namespace BasicType {

// The largest frame, header included.
inline constexpr std::int32_t MAX_PACKET_SIZE = 262144;

// The header: int32 length of the whole frame, int32 id, int32 sequence number, one byte of RmiContext.
inline constexpr std::int32_t HEAD_POS_PACKET_SIZE = 0;
inline constexpr std::int32_t HEAD_POS_PACKET_ID = 4;
inline constexpr std::int32_t HEAD_POS_SEQUENCE_NUM = 8;
inline constexpr std::int32_t HEAD_POS_RMICONTEXT = 12;
inline constexpr std::int32_t HEADSIZE = 13;

// The messages that the connection handles itself. Remote calls have ids from 10000 up.
inline constexpr std::int32_t PACKETID_HEART_BIT = -1;           // from the server, and echoed
inline constexpr std::int32_t PACKETID_SC_HOSTID_INFO = -2;      // the server's hello: host id and scramble keys
inline constexpr std::int32_t PACKETID_CS_HOSTID_RECV = -3;      // acknowledges a first hello
inline constexpr std::int32_t PACKETID_CS_HOSTID_RECONNECT = -4; // asks to resume under the old host id
inline constexpr std::int32_t PACKETID_SC_RECONNECT_SUCCESS = -5;
inline constexpr std::int32_t PACKETID_SC_RECONNECT_FAIL = -6;

} // namespace BasicType
