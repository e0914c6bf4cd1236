#pragma once

#include "battle/steps/step_route.h"

struct BRPlayGamePacket;
struct SaveTagArenaInfoTableV2;
struct SaveTagArenaInfoV2;

// The record of a tag arena match, which the server keeps for its replay.
namespace TagArenaRecord {

// Empty if it is too large to be sent.
std::string ToText(const SaveTagArenaInfoTableV2& match);
// The text comes from another player. None, with a line in the log, unless each of its rounds can be played to its end.
Ref<SaveTagArenaInfoTableV2> FromText(std::string_view text);

std::vector<BRPlayGamePacket> StepsOf(const SaveTagArenaInfoV2& round);

} // namespace TagArenaRecord

// Plays a round on this client, and writes its units and steps into its record, in place of those that it has.
class TagRecordingRoute : public StepRoute {
public:
    explicit TagRecordingRoute(Ref<SaveTagArenaInfoV2> round);
    ~TagRecordingRoute() override;

    void Send(Battle& battle, const Ref<PlayGamePacket>& packet) override;

private:
    void SavePlayGamePacket(const PlayGamePacket& packet) override;

    const Ref<SaveTagArenaInfoV2> round;
};
