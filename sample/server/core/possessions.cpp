/*
 * Looks up by number what a request names in State(), and refuses if the account has no such
 * record. A record that is found is also noted by type and key in the account that the current
 * transaction holds, which is how the transaction learns what was fetched.
 */
#include "sample/server/core/possessions.h"

#include "data/player/records/br_post_client_info.h"
#include "sample/server/core/accounts.h"
#include "sample/server/core/transaction.h"

namespace Server {

namespace {

// The refusal comes first, so a missing record is never noted. The list is searched before adding,
// so a second fetch leaves the first one's place unchanged.
template<class T> Ref<T> Fetch(const Ref<T>& record, std::int64_t key)
{
    Require(record, NotOwned);
    auto& fetched = Transaction::Current().account->fetched;
    if (const OpenAccount::Fetched one{TypeName<T>(), key}; std::ranges::count(fetched, one) == 0)
        fetched.push_back(one);
    return record;
}

} // namespace

Ref<BRUnitInfo> OwnHero(std::int64_t uid)
{
    return Fetch(State().UserUnitInfo.Get(uid), uid);
}

Ref<BRArtifactInfo> OwnArtifact(std::int64_t uid)
{
    return Fetch(State().UserArtifact.Get(uid), uid);
}

Ref<BRAccessoryInfo> OwnAccessory(std::int64_t uid)
{
    return Fetch(State().UserAccessory.Get(uid), uid);
}

Ref<BRSceneCard> OwnSceneCard(std::int64_t uid)
{
    return Fetch(State().SceneCard.Get(uid), uid);
}

Ref<BRCommanderInfo> OwnCommander(std::int32_t commanderID)
{
    return Fetch(State().Commanders.Get(commanderID), commanderID);
}

Ref<BRMissionInfo> OwnMission(std::int32_t missionID)
{
    return Fetch(State().MissionInfo.Get(missionID), missionID);
}

Ref<BRRequestInfo> OwnRequest(std::int32_t sceneType)
{
    return Fetch(State().DicRequest.Get(sceneType), sceneType);
}

Ref<BRDimensionGacha> OwnCube(std::int32_t gachaID)
{
    return Fetch(State().DicDimensionGacha.Get(gachaID), gachaID);
}

} // namespace Server
