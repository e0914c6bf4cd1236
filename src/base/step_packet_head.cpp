/*
 * Reads the two leading words of a step packet, checking the size before each access, and keeps
 * the counter behind this client's own packet numbers.
 */
#include "base/step_packet_head.h"

#include "base/records/arenas/br_play_game_packet.h"
#include "engine/core/managed.h"
#include "engine/core/numbers.h"

namespace {

Managed<std::int32_t> nextPacketCount;

} // namespace

PlayPacketClassType GetPacketClassType(const BRPlayGamePacket& packet)
{
    return packet.data.empty() ? PlayPacketClassType::None : static_cast<PlayPacketClassType>(Saturate32(packet.data[0]));
}

std::int32_t GetPacketCount(const BRPlayGamePacket& packet)
{
    return packet.data.size() < 2 ? -1 : Saturate32(packet.data[1]);
}

std::int32_t& packetCnt()
{
    // Handed out by reference, so callers can advance or reset it.
    return *nextPacketCount;
}
