#pragma once

#include "base/enums/battle/play_packet_class_type.h"
#include "battle/steps/fwd.h"
#include "engine/flow/sequence.h"

// The packets that wait to be played. All that a battle shows comes through here, also on the client that has computed it.
struct StepQueue {
    std::vector<Ref<PlayGamePacket>> nextSteps;
    Running current; // the step that is being played

    bool Holds(PlayPacketClassType type) const;
};

// Whether only the room manager makes packets of this class, each when the loop has come to it.
bool IsComputedStep(PlayPacketClassType type);

// Plays what has been queued so far; what that queues waits for the next call. Call it once in a frame; in a skipped battle
// until it answers that nothing more can be played now, or until the frame is spent.
// While a step is being played the next one waits, but an end, a notice or a choice of target does not.
bool PlayQueuedSteps(Battle& battle);
// Plays one packet now.
void PlayPacketData(Battle& battle, const PlayGamePacket& packet);
