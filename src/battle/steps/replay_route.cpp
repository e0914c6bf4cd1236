#include "battle/steps/replay_route.h"

#include "battle/core/battle.h"
#include "battle/steps/play_game_packet.h"
#include "data/rules/heroes/game_speed.h"

namespace {

// The room manager of a replay, who is never this client.
constexpr std::int32_t NoAccount = -2;
constexpr float SecondsBeforeEnd = 5;

Sequence QueueAfterWait(Link<Battle> battle, Ref<PlayGamePacket> end)
{
    if (!battle->skipBattle)
        co_await Guarded(battle->view->Wait(BMUnit::ConvertDefaltTimeScale(SecondsBeforeEnd)));
    battle->steps.nextSteps.push_back(end);
}

} // namespace

ReplayRoute::ReplayRoute(const std::vector<BRPlayGamePacket>& record)
{
    for (const auto& saved : record) {
        const auto packet = PlayGamePacket::Checked(saved);
        if (!packet)
            break;
        steps.push_back(packet);
    }
    // A battle that is decided as a turn begins has its end recorded before its last hits.
    if (steps.size() > 1 && steps[steps.size() - 2]->GetPacketClassType() == PlayPacketClassType::EEndGameSyncInfo)
        std::swap(steps[steps.size() - 2], steps.back());
}

void ReplayRoute::Send(Battle& battle, const Ref<PlayGamePacket>& packet)
{
    if (packet->GetPacketClassType() == PlayPacketClassType::EEndGameSyncInfo)
        StepRoute::Send(battle, packet);
}

void ReplayRoute::CheckMultySyncNot(Battle& battle, PlayPacketClassType awaited)
{
    StepRoute::CheckMultySyncNot(battle, awaited);
    battle.RoomManager = NoAccount;
    if (currentSaveIndex == steps.size())
        return;

    using enum PlayPacketClassType;
    const auto next = steps[currentSaveIndex];
    const auto type = next->GetPacketClassType();
    // A turn may fell a wave as it begins. The next wave then comes in its place.
    if (type == awaited || (awaited == ENextTrunSyncInfo && type == ENextWaveSyncInfo))
        battle.steps.nextSteps.push_back(next);
    else if (type == EEndGameSyncInfo)
        RunWith(&battle, QueueAfterWait(&battle, next));
    else
        return;
    ++currentSaveIndex;
}
