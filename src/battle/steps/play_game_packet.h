#pragma once

#include "base/records/arenas/br_play_game_packet.h"
#include "base/step_packet_head.h"

// One step of a battle as whole numbers: its class, its counter, and the FIELDS of its payload in their order.
// Fractions travel as millionths, a list behind its count.
struct PlayGamePacket : BRPlayGamePacket {
    // Takes the next packet counter, unless the class stands outside the order of steps.
    template<class Payload> static Ref<PlayGamePacket> Of(PlayPacketClassType type, const Payload& payload)
    {
        return Write(type, TypeOf<Payload>::info, &payload);
    }
    // What a peer or a record has sent. None, with a line in the log, unless it is whole and all its values are possible.
    static Ref<PlayGamePacket> Checked(const BRPlayGamePacket& foreign);

    PlayPacketClassType GetPacketClassType() const { return ::GetPacketClassType(*this); }
    std::int32_t GetPacketCount() const { return ::GetPacketCount(*this); }

    // A new payload. Throws when the words are not one of that type.
    template<class Payload> Ref<Payload> Read() const
    {
        const auto payload = Ref<Payload>::Make();
        Read(TypeOf<Payload>::info, payload.Get());
        return payload;
    }

private:
    static Ref<PlayGamePacket> Write(PlayPacketClassType type, const Type& payloadType, const void* payload);
    void Read(const Type& payloadType, void* payload) const;
};
