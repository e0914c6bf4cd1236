/*
 * Sets a whole skipped battle against the mere writing and reading of its packets. Both benchmarks
 * first record one battle and compare its digest with the value the tests use. One then fights the
 * battle anew in each pass, while the other turns the recorded packets into closures and runs only
 * those.
 */
#include "battle/core/control_step.h"
#include "battle/steps/step_payloads.h"
#include "tests/support/proving_ground.h"

#include <benchmark/benchmark.h>

namespace {

// Four heroes against three waves. Its packets must be those that the tests have pinned with another compiler setting.
std::vector<BRPlayGamePacket> RecordBattle(benchmark::State& state)
{
    ResetManagers();
    ProvingGround::Lay();
    const auto battle = ProvingGround::Fight().Begin(std::make_unique<RecordingRoute>());
    SkipRestOfBattle(*battle);
    PlayWithoutFrames(*battle);
    // SkipWithError does not leave this function: the record is still returned, and the timed loop
    // of the caller then makes no pass.
    if (DigestOf(RecordOf(*battle)) != ProvingGround::Digest)
        state.SkipWithError("this build computes another battle than the tests do");
    state.counters["steps"] = static_cast<double>(RecordOf(*battle).size());
    return RecordOf(*battle);
}

// From loading the units to the end.
void SkippedBattle(benchmark::State& state)
{
    RecordBattle(state);
    for (auto _ : state) {
        // Begin gets no RecordingRoute here, unlike in RecordBattle.
        const auto battle = ProvingGround::Fight().Begin();
        SkipRestOfBattle(*battle);
        PlayWithoutFrames(*battle);
    }
    state.SetLabel("10 ms, 2 x SkippedBattlesPacketsAlone");
    ResetManagers();
}
BENCHMARK(SkippedBattle)->Unit(benchmark::kMillisecond);

template<class Payload> std::function<void()> RoundTrip(const PlayGamePacket& packet)
{
    // The payload is read once and kept in the closure, so that a call costs only the making of a
    // packet and the reading back.
    return [type = packet.GetPacketClassType(), payload = packet.Read<Payload>()] {
        benchmark::DoNotOptimize(PlayGamePacket::Of(type, *payload)->template Read<Payload>());
    };
}

std::function<void()> RoundTripOf(const PlayGamePacket& packet)
{
    switch (packet.GetPacketClassType()) {
    case PlayPacketClassType::EStartSyncAllInfo: return RoundTrip<StartSyncAllInfo>(packet);
    case PlayPacketClassType::EStartBtnSyncInfo: return RoundTrip<ControlChainSyncInfo>(packet);
    case PlayPacketClassType::ENextTrunSyncInfo: return RoundTrip<NextTrunSyncPacket>(packet);
    case PlayPacketClassType::ENextWaveSyncInfo: return RoundTrip<NextWaveSyncPacket>(packet);
    case PlayPacketClassType::EEndGameSyncInfo: return RoundTrip<EndGameSyncPacket>(packet);
    // A type without a case of its own is read as NextPlayChainSyncPacket, so a new type with
    // another payload needs a case above.
    default: return RoundTrip<NextPlayChainSyncPacket>(packet);
    }
}

// Peer: only writing and reading the same packets.
void SkippedBattlesPacketsAlone(benchmark::State& state)
{
    std::vector<std::function<void()>> trips;
    for (const auto& packet : RecordBattle(state))
        trips.push_back(RoundTripOf({packet}));
    for (auto _ : state)
        for (const auto& trip : trips)
            trip();
    ResetManagers();
}
BENCHMARK(SkippedBattlesPacketsAlone)->Unit(benchmark::kMillisecond);

} // namespace
