/*
 * Holds the defaults for a client that plays alone: packets go straight into its own queue, and
 * the end of a unit's step leads at once to RM_NextTurnUnit.
 */
#include "battle/steps/step_route.h"

#include "battle/core/battle.h"
#include "battle/core/turn_loop.h"
#include "battle/steps/play_game_packet.h"

void StepRoute::Send(Battle& battle, const Ref<PlayGamePacket>& packet)
{
    const auto type = packet->GetPacketClassType();
    if (type != PlayPacketClassType::ENextUnitWaitNot && type != PlayPacketClassType::ESelectTarget)
        SavePlayGamePacket(*packet);
    battle.steps.nextSteps.push_back(packet);
}

void StepRoute::NextPart(Battle& battle)
{
    RM_NextTurnUnit(battle);
}

void StepRoute::CheckMultySyncNot(Battle&, PlayPacketClassType awaited)
{
    // PlayPacketData clears the flag when a computed step of this class is played.
    waitPacketState = awaited;
    isWaiting = true;
}
