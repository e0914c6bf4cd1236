/*
 * Carries three independent lists; the relay points for composing accessories come here, while the
 * accessories themselves follow in BRLogInAck03.
 */
#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRAccessoryComposeRelayPoint;
struct BRArtifactInfo;
struct BRSceneCard;

// The second login reply: artifacts and scene cards.
struct BRLogInAck02 {
    std::vector<Ref<BRArtifactInfo>> vecArtifactInfo;
    std::vector<Ref<BRSceneCard>> vecSceneCardInfo;
    std::vector<Ref<BRAccessoryComposeRelayPoint>> vecAccessoryComposeRelayPoint;

    FIELDS(vecArtifactInfo, vecSceneCardInfo, vecAccessoryComposeRelayPoint)
};
