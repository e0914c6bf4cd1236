/*
 * Handles the rewards of missions, achievements and the hero pass. The changes are applied, the
 * progress is stored, and the screens are told which missions have changed. Rewards are shown from
 * the same gains, before or after the streams depending on the reply.
 */
#include "data/player/offers/missions.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/offers/hero_pass.h"
#include "net/game_server/hero_pass.h"
#include "net/game_server/missions.h"
#include "net/protocol/game/hero_pass.h"
#include "net/protocol/game/hero_pass_replies.h"
#include "net/protocol/game/missions.h"
#include "net/protocol/game/missions_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

// Publishes each changed mission's ID on the given stream, then a single 0 on OnUpdateMissions.
// Missions 11 and 12 give 11, 12 and then 0; with no changed mission the 0 is still sent.
void AnnounceMissions(const Changes& changes, const SessionStream<std::int32_t>& stream)
{
    for (const auto& mission : changes->vecChangeMissionInfo)
        Publish(stream, mission->ID);
    Publish(OnUpdateMissions, 0);
}

} // namespace

REPLY(GetMissionReward, Changes changes, bool isShown)
{
    const Rewards rewards = Gain(changes);
    AnnounceMissions(changes, OnGetMissionRewardAck);
    // The flag governs the popup alone; the gains have been applied and announced either way.
    if (isShown)
        ShowRewards(rewards, changes);
}

REPLY(GetAchievementReward, std::int32_t achievementID, Changes changes)
{
    BMUserInfo::AddAchievementMission(achievementID);
    GainAndShow(changes);
    Publish(OnGetAchievementRewardAck, achievementID);
}

// The hero pass

REPLY(HeroPassEventPointReward, Ref<BRHeroPassEvent> pass, Changes changes)
{
    ShowRewards(Gain(changes));
    // The pass is stored before its stream is told, so subscribers read the new one.
    BMUserInfo::AddHeroPassInfo(pass);
    Publish(OnHeroPassEventPointRewardAck, 0);
}

REPLY(HeroPassEventCompleteMissionUseTicket, Ref<BRHeroPassEvent> pass, Changes changes)
{
    BMUserInfo::AddHeroPassInfo(pass);
    const Rewards rewards = Gain(changes);
    AnnounceMissions(changes, OnHeroPassEventCompleteMissionUseTicketAck);
    ShowRewards(rewards, changes);
}
