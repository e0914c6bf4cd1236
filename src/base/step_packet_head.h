#pragma once

#include "base/enums/battle/play_packet_class_type.h"

struct BRPlayGamePacket;

// The first two words of a step packet: the class of its payload, and its number among the packets of its sender.

// None for an empty packet.
PlayPacketClassType GetPacketClassType(const BRPlayGamePacket& packet);
// -1 for a packet that has none.
std::int32_t GetPacketCount(const BRPlayGamePacket& packet);

// The number of this client's next step packet. The match session sets it back before a live battle.
std::int32_t& packetCnt();
