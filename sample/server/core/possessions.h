#pragma once

#include "base/records/fwd.h"
#include "sample/server/core/refusal.h"

// What a request names by its number. Each refuses with NotOwned; what it fetches is in Changes(), first of its kind.
namespace Server {

Ref<BRUnitInfo> OwnHero(std::int64_t uid);
Ref<BRArtifactInfo> OwnArtifact(std::int64_t uid);
Ref<BRAccessoryInfo> OwnAccessory(std::int64_t uid);
Ref<BRSceneCard> OwnSceneCard(std::int64_t uid);
Ref<BRCommanderInfo> OwnCommander(std::int32_t commanderID);
Ref<BRMissionInfo> OwnMission(std::int32_t missionID);
Ref<BRRequestInfo> OwnRequest(std::int32_t sceneType);
Ref<BRDimensionGacha> OwnCube(std::int32_t gachaID);

// Refuses a list that names something twice.
template<class Number> void RequireDistinct(const std::vector<Number>& numbers)
{
    Require(std::set<Number>(numbers.begin(), numbers.end()).size() == numbers.size());
}

// A list of them, each named once: OwnEach(uids, OwnArtifact).
template<class T, class Number> std::vector<Ref<T>> OwnEach(const std::vector<Number>& numbers, Ref<T> (*own)(Number))
{
    RequireDistinct(numbers);
    std::vector<Ref<T>> records;
    for (const Number number : numbers)
        records.push_back(own(number));
    return records;
}

} // namespace Server
