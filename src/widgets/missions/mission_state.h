#pragma once

#include "engine/core/ref.h"
#include "engine/core/share.h"
#include "engine/scene/link.h"

class BCTMPro;
class SceneObject;
struct BRMissionInfo;
struct MissionInfo;

// How a mission stands, as every list shows it.
struct MissionState {
    explicit MissionState(const Ref<BRMissionInfo>& record);

    Ref<const MissionInfo> mission;
    bool isClear = false; // its reward can be claimed
    bool isReceived = false;
    std::int64_t current = 0; // never beyond the goal
    std::int32_t goal = 0;
    std::string counter;

    float Share() const { return ShareOf(current, goal); }
    // Test builds add the counter's key.
    void ShowCount(Link<BCTMPro> label) const;
    // Copies the cell for each reward, in place of those that it showed before.
    void ShowRewards(Link<SceneObject> cell, Link<SceneObject> parent) const;
};

// Whether the claim of a mission changes how this one stands. Some are moved on by the claims of others.
bool ChangesWithClaim(const BRMissionInfo& record, std::int32_t claimedID);
