#include "data/player/offers/missions.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/offers/hero_pass.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

void AnnounceMissions(const Changes& changes, const ReplyStream<std::int32_t>& stream)
{
    for (const auto& mission : changes->vecChangeMissionInfo)
        Publish(stream, mission->ID);
    Publish(Session().OnUpdateMissions, 0);
}

} // namespace

REPLY(GetMissionReward, Changes changes, bool isShown)
{
    const Rewards rewards = Gain(changes);
    AnnounceMissions(changes, Session().OnGetMissionRewardAck);
    if (isShown)
        ShowRewards(rewards, changes);
}

REPLY(GetAchievementReward, std::int32_t achievementID, Changes changes)
{
    BMUserInfo::AddAchievementMission(achievementID);
    GainAndShow(changes);
    Publish(Session().OnGetAchievementRewardAck, achievementID);
}

// The hero pass

REPLY(HeroPassEventPointReward, Ref<BRHeroPassEvent> pass, Changes changes)
{
    ShowRewards(Gain(changes));
    BMUserInfo::AddHeroPassInfo(pass);
    Publish(Session().OnHeroPassEventPointRewardAck, 0);
}

REPLY(HeroPassEventCompleteMissionUseTicket, Ref<BRHeroPassEvent> pass, Changes changes)
{
    BMUserInfo::AddHeroPassInfo(pass);
    const Rewards rewards = Gain(changes);
    AnnounceMissions(changes, Session().OnHeroPassEventCompleteMissionUseTicketAck);
    ShowRewards(rewards, changes);
}
