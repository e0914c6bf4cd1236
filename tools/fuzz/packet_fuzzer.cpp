#include "battle/steps/play_game_packet.h"
#include "battle/steps/step_payloads.h"

namespace {

constexpr std::uint8_t WholeWordFollows = 0x80;

// Most words of a packet are small, so each byte is one. After the escape, eight bytes are.
BRPlayGamePacket WordsOf(std::span<const std::uint8_t> bytes)
{
    BRPlayGamePacket packet;
    for (std::size_t place = 0; place < bytes.size(); ++place) {
        std::int64_t word = static_cast<std::int8_t>(bytes[place]);
        if (bytes[place] == WholeWordFollows && bytes.size() - place > sizeof word) {
            std::memcpy(&word, &bytes[place + 1], sizeof word);
            place += sizeof word;
        }
        packet.data.push_back(word);
    }
    return packet;
}

// What has passed the checks is read without them when it is played. Written again, it is as long and passes too.
template<class Payload> void ReadAndWrite(const PlayGamePacket& packet)
{
    packetCnt() = 0;
    const auto written = PlayGamePacket::Of(packet.GetPacketClassType(), *packet.Read<Payload>());
    if (written->data.size() != packet.data.size() || !PlayGamePacket::Checked(*written))
        std::abort();
}

} // namespace

// The input is a step packet from another player.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    Log::SetSink([](Log::Level, std::string_view) {});
    const auto packet = PlayGamePacket::Checked(WordsOf({data, size}));
    if (!packet)
        return 0;

    using enum PlayPacketClassType;
    switch (packet->GetPacketClassType()) {
    case EStartSyncAllInfo: ReadAndWrite<StartSyncAllInfo>(*packet); break;
    case EStartBtnSyncInfo: ReadAndWrite<ControlChainSyncInfo>(*packet); break;
    case ENextPlayChainSyncInfo:
    case ENextTurnUnitSyncInfo: ReadAndWrite<NextPlayChainSyncPacket>(*packet); break;
    case EEndGameSyncInfo: ReadAndWrite<EndGameSyncPacket>(*packet); break;
    case ENextTrunSyncInfo: ReadAndWrite<NextTrunSyncPacket>(*packet); break;
    case ENextWaveSyncInfo: ReadAndWrite<NextWaveSyncPacket>(*packet); break;
    default: break;
    }
    return 0;
}
