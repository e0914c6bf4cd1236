#include "base/records/heroes/br_unit_info.h"
#include "engine/core/device_clock.h"
#include "net/protocol/center_server_c2s_stub.h"
#include "net/protocol/center_server_s2c_stub.h"
#include "net/protocol/game_server_c2s_stub.h"
#include "net/protocol/game_server_s2c_stub.h"
#include "net/protocol/match_server_c2s_stub.h"
#include "net/protocol/match_server_s2c_stub.h"
#include "net/transport/body_transform.h"
#include "net/transport/crypto.h"
#include "net/transport/frame_cutter.h"

// Only the decoding is built. A hero's virtual functions would bring in the tables and the player's state.
BRUnitInfo::~BRUnitInfo() = default;
std::int32_t BRUnitInfo::GetSkinIndex() const
{
    std::abort();
}
std::int32_t BRUnitInfo::GetSkinItemID() const
{
    std::abort();
}
std::int32_t BRUnitInfo::GetSkinMainElement() const
{
    std::abort();
}
std::int32_t BRUnitInfo::GetSkinSubElement() const
{
    std::abort();
}

namespace {

// Offers a message to the receivers of all six directions.
void Receive(Message& message)
{
    static std::tuple<CenterServerC2S::Stub, CenterServerS2C::Stub, GameServerC2S::Stub, GameServerS2C::Stub,
                      MatchServerC2S::Stub, MatchServerS2C::Stub>
        stubs;
    std::apply([&](auto&... stub) { return (stub.ProcessReceivedMessage(message) || ...); }, stubs);
}

} // namespace

// The input is what arrives on a socket. MessageError is the one way in which it may fail.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    DeviceClock::Set(DateTime(2026, 6, 10));
    const Crypto crypto({0x01020304, 0, 0xFFFFFFFF});
    FrameCutter cutter;
    cutter.Append({reinterpret_cast<const char*>(data), size});
    try {
        while (auto message = cutter.Next()) {
            DecodeBody(*message, crypto);
            Receive(*message);
        }
    } catch (const MessageError&) {
        return 0;
    }
    return 0;
}
