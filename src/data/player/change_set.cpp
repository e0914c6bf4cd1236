/*
 * Applies one server reply to the player's state, section by section, and gathers what was gained
 * in a change map. CheckServerInfo hands each list of the reply to the part of the state that owns
 * it; resources, new heroes, equipment, commanders and scene cards also enter the map. Later steps
 * read what earlier ones wrote: achievements, automatic mission clears and the rank-up notice come
 * after the possessions are up to date. Rank-ups leave through a stream that screens can subscribe
 * to with OnRankUp.
 */
#include "data/player/change_set.h"

#include "account/platform_accounts.h"
#include "base/enums/rewards/resource_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_check_server_info.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild.h"
#include "base/records/heroes/br_commander_info.h"
#include "base/records/shops/br_sub_scription_sale_info.h"
#include "data/player/battles/dungeons.h"
#include "data/player/battles/world_raid.h"
#include "data/player/modes/user_alien_info.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/offers/choice_cube.h"
#include "data/player/offers/events.h"
#include "data/player/offers/gacha_event.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/npc_requests.h"
#include "data/player/offers/shop.h"
#include "data/player/offers/summons.h"
#include "data/player/player_state.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/commanders.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/possessions/units.h"
#include "data/player/seasons.h"
#include "data/player/social/friends.h"
#include "data/player/social/guild.h"
#include "data/player/social/mail.h"
#include "data/player/user_rank.h"
#include "engine/core/managed.h"
#include "engine/core/numbers.h"

namespace BMUserInfo {

namespace {

// The platform's achievements for collecting profiles.
struct ProfileMilestone {
    // The least number of profiles that earns the achievement; holding exactly this many is
    // enough.
    std::int32_t profiles;
    const char* achievementID;
};
constexpr ProfileMilestone ProfileMilestones[] = {{6, "collect_six_profiles"}, {10, "collect_ten_profiles"}};

Managed<Subject<RankUp>> rankUps;

// For each kind of record deletes come first, so that one that is deleted and added is there afterwards.

void ApplySocial(const BRCheckServerInfo& info)
{
    DelPost(info.vecDelPost);
    AddPost(info.vecAddPost);
    AddPost(info.vecChangePost);

    DelFriend(info.vecDelFriendInfo);
    AddFriend(info.vecAddFriendInfo);
    AddFriend(info.vecChangeFriendInfo);
}

// Added pieces are passed with the change map and so show up as gains. Changed ones go through the
// overloads without it, because an update to a piece already owned is no gain.
void ApplyHeroesAndEquipment(const BRCheckServerInfo& info, ChangeMap& changeValue)
{
    DelUnit(info.vecDelUnitInfo);
    AddUnit(info.vecAddUnitInfo, changeValue);
    for (const auto& unit : info.vecChangeUnitInfo)
        AddUnit(unit);

    AddCommander(info.vecAddCommander);
    for (const auto& commander : info.vecAddCommander) {
        // AddCommander takes no change map, so the gain is entered here by hand. Without it a new
        // commander would be missing from what the reply is said to have given.
        const auto gain = Ref<BRResourceInfo>::Make(ResourceType::Commander, commander->ID, -1, 1);
        changeValue.Set(Type3Key::GetKey(*gain), gain);
    }
    AddCommander(info.vecChangeCommander);

    DelArtifact(info.vecDelArtifactInfo);
    AddArtifact(info.vecAddArtifactInfo, changeValue);
    for (const auto& artifact : info.vecChangeArtifactInfo)
        AddArtifact(artifact);

    DelAccessory(info.vecDelAccessoryInfo);
    AddAccessory(info.vecAddAccessoryInfo, changeValue);
    for (const auto& accessory : info.vecChangeAccessoryInfo)
        AddAccessory(accessory);
}

void ApplySummons(const BRCheckServerInfo& info)
{
    DelDimensionGacha(info.vecDelDimensionGacha);
    AddDimensionGacha(info.vecAddDimensionGacha);
    AddDimensionGacha(info.vecChangeDimensionGacha);
    AddGachaChoiceCubeInfo(info.vecChangeGachaChoiceCubeInfo);
}

void ApplyTasks(const BRCheckServerInfo& info)
{
    DelRquest(info.vecDelRequest);
    AddRequest(info.vecAddRequest);
    AddRequest(info.vecChangeRequest);

    DelMission(info.vecDelMissionInfo);
    AddMission(info.vecAddMissionInfo);
    AddMission(info.vecChangeMissionInfo);
}

void ApplySceneCards(const BRCheckServerInfo& info, ChangeMap& changeValue)
{
    DelSceneCard(info.vecDelSceneCard);
    AddSceneCard(info.vecAddSceneCard, changeValue);
    for (const auto& card : info.vecChangeSceneCard)
        AddSceneCard(card);
}

void ApplyModes(const BRCheckServerInfo& info)
{
    for (const auto& run : info.vecChangeDimensionGapInfo)
        State().dimensionInfo->SetInfo(*run);
    for (const auto& search : info.vecChangeAlienInfo)
        State().alienInfo->SetInfo(*search);
}

// The guild shop's counts, which the change set also carries, are of no use to the client.
void ApplyPurchases(const BRCheckServerInfo& info)
{
    DelShopGoods(info.vecDelShopGoods);
    AddShopGoods(info.vecAddShopGoods);
    AddShopGoods(info.vecChangeShopGoods);
    // Stored by subscription type, so a type has one current record.
    for (const auto& subscription : info.vecChangeSubScriptionSaleInfo)
        State().dicSubscriptionSaleInfo.Set(subscription->SubscriptionType, subscription);
}

void ApplyAttendanceEvents(const BRCheckServerInfo& info)
{
    for (const auto& event : info.vecChangeAttendanceEvent)
        AddEventAttendance(event);
    for (const auto& event : info.vecChangeAttendanceEvent2)
        AddEventAttendanceEvent2(event);
}

// Keeps no note of earlier reports: each reply reports all milestones reached so far. With 7
// profiles held that is the first one, with 10 it is both.
void ReportProfileMilestones()
{
    const auto held = GetResourceTypeCount(ResourceType::Profile);
    for (const auto& milestone : ProfileMilestones)
        if (held >= milestone.profiles)
            BMAuth::ReportAchievement(milestone.achievementID);
}

// The rank follows from Exp, so the old rank has to be read before Exp is overwritten. If the rank
// doesn't rise, the new experience is stored without a notice. A jump over several ranks, say from
// 10 to 12, is published once with both ends.
void ApplyExperience(std::int64_t exp, const ChangeMap& changeValue)
{
    const auto prevRank = GetUserRank();
    State().Exp = exp;
    if (GetUserRank() <= prevRank)
        return;
    // The fame gained comes from the same reply's change map, which is why AddResource must have
    // run before. Without such an entry it is 0, and an amount too large for 32 bits is capped.
    const auto fame = FindBy(changeValue.Values(), &BRResourceInfo::Type1, ToInt(ResourceType::FamePoint));
    rankUps->Publish({prevRank, GetUserRank(), fame ? Saturate32(fame->Value1) : 0});
}

} // namespace

// The order shows: in the change map, in the maxima of the dimension gap's heroes, and in which missions count as clear.
void CheckServerInfo(const BRCheckServerInfo& info, ChangeMap& changeValue)
{
    ApplySocial(info);
    AddAttendance(info.vecChangeAttendanceInfo);
    AddCollection(info.vecAddCollectionInfo);
    // Has to come before ReportProfileMilestones and ApplyExperience, which rely on the resources
    // and gains entered here.
    AddResource(info.vecAddResourceInfo, changeValue);
    ApplyHeroesAndEquipment(info, changeValue);
    ApplySummons(info);
    AddSeasonValue(info.vecSeasonValue);
    ApplyTasks(info);
    ApplySceneCards(info, changeValue);
    ApplyModes(info);
    RemoveInviteGuild(info.vecDelGuildInvite);
    ApplyPurchases(info);
    ReportProfileMilestones();
    ApplyAttendanceEvents(info);

    // Runs after the collection, seasons and missions of this reply are in place, so that it
    // judges them by their new values.
    SendAutoClearMission();
    // An empty list means that the experience hasn't changed. Otherwise the first entry is the new
    // total, not an amount to add.
    if (!info.vecChangeUserExp.empty())
        ApplyExperience(info.vecChangeUserExp.front(), changeValue);

    AddBossDungeonDailyReward(info.vecChangeBossDungeonDailyReward);
    AddAttendanceMissionEvent(info.vecChangeAttendanceMissionEvent);
    State().GuildInfo->UpdateGuildMemberState(info.vecGuildMemberConnectState);
    AddWorldRaidDailyReward(info.vecChangeWorldRaidDailyReward);
    AddSellLimit(info.vecChangeSellLimit);
    ChangeGachaEventInfo(info.vecChangeGachaEvent);
}

void CheckServerInfo(const BRCheckServerInfo& info)
{
    // For callers that don't show gains. The map is still filled, since the rank-up notice takes
    // its fame from it, and is then dropped.
    ChangeMap unseen;
    CheckServerInfo(info, unseen);
}

// Callers receive the stream to listen to, while the subject itself stays private here and is
// published to from ApplyExperience.
Stream<RankUp> OnRankUp()
{
    return *rankUps;
}

} // namespace BMUserInfo
