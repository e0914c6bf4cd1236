/*
 * Carries one account between three forms: the live player state, the login replies in which it is
 * stored, and a single change set. OfStore gathers the replies from the state, filling the first
 * through four helpers and the third through ThirdOf. ApplyToStore takes the way back by feeding
 * the replies to the login functions. Holdings sets the same records out as a change set, which is
 * the form that changes.cpp compares. The lists mostly carry references, so a record altered in
 * the state is altered in the Account too.
 */
#include "sample/server/core/account.h"

#include "base/records/all.h"
#include "data/player/login.h"
#include "data/player/modes/tag_arena_info.h"
#include "data/player/modes/user_alien_info.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/offers/events.h"
#include "data/player/player_state.h"
#include "data/player/records/br_post_client_info.h"
#include "data/rules/events/event_list.h"

namespace Server {

namespace {

// The store keeps no date of the run.
Ref<BRDimensionGapInfo> RunOf(const UserDimensionGapInfo& kept)
{
    // GetSendData gives the base record. The stages, heroes and monsters are kept in maps beside
    // it and are put in here, without their keys. Snapshot later puts Own<BRDimensionGapInfo>() in
    // place of this result, so SaveOpenAccounts does not store the record built here.
    const auto run = kept.GetSendData();
    run->vecStageInfo = kept.stageInfo.Values();
    for (const auto& [uid, hero] : kept.unitInfo)
        run->vecUnitInfo.push_back(hero->GetSendInfo());
    for (const auto& [place, monster] : kept.monsterInfo)
        run->vecMonsterInfo.push_back(monster->GetSendInfo());
    return run;
}

void TakeProfile(BRLogInAck01& login, const PlayerState& state)
{
    // 0 is what call.h names Success.
    login.Error = 0;
    login.Nickname = state.NickName;
    login.AuthType = state.AuthType;
    login.Exp = state.Exp;
    login.PurchaseAgeLimit = state.PurchaseAgeLimit;
    login.LastLoginDate = state.LastLoginDate;
    login.RegDate = state.RegDate;
    login.IsJoin = state.IsJoin;
    // State and reply name some fields differently: ProfileID goes to RepresentProfile, and below
    // TutorialTeamType goes to TeamType. OwnCard pairs them in the same way.
    login.RepresentProfile = state.ProfileID;
    login.WallPaperID = state.WallPaperID;
    login.TeamType = state.TutorialTeamType;
    login.brPlayState = state.brPlayState;
}

// The state's maps become plain lists. Their keys are lost here, which is why changes.cpp works
// them out again from the records.
void TakePossessions(BRLogInAck01& login, const PlayerState& state)
{
    login.vecUnit = state.UserUnitInfo.Values();
    login.vecPartyInfo = state.UserUnitPartyInfo.Values();
    login.vecCommanderInfo = state.Commanders.Values();
    // The state wraps each mail, and only the inner record belongs in the reply. This appends
    // rather than assigns, so the reply must come in with an empty list.
    for (const auto& [uid, mail] : state.PostInfo)
        login.vecPostInfo.push_back(mail->post);
    login.vecFriendInfo = state.Friends.Values();
    login.brGuildMember = state.GuildMember;
    login.vecShopGoods = state.ShopInfo.Values();
    login.vecSubScriptionSaleInfo = state.dicSubscriptionSaleInfo.Values();
    login.OrdealTowerShopInfo = state.ordealShopTowerInfo;
    login.FirstShopBuyTime = state.FirstShopBuyTime;
}

// Fields that end in Values() are maps in the state. The others, such as vecTutorial, are already
// in the reply's form and are assigned as they are.
void TakeProgress(BRLogInAck01& login, const PlayerState& state)
{
    login.vecMissionInfo = state.MissionInfo.Values();
    login.vecDimensionGacha = state.DicDimensionGacha.Values();
    login.vecRequestInfo = state.DicRequest.Values();
    login.vecTutorialID = state.vecTutorial;
    login.vecActionEvent = state.ActionEvent.Values();
    login.vecAchievementComplete = state.vecAchievementComplete;
    login.vecSceneCardSlotInfo = state.dicSceneCardSlot.Values();
    login.vecSceneCardManufactureEvent = state._vecSceneCardManufactureEvent;
}

// The dimension, alien, tag arena and world arena objects are dereferenced without a test, so the
// state must hold all four.
void TakeModes(BRLogInAck01& login, const PlayerState& state)
{
    login.brDimensionGapInfo = RunOf(*state.dimensionInfo);
    // The cast copies just the BRAlienInfo part of the state's object into a new record. Unlike
    // the shared records, it does not follow later changes in the state.
    login.brAlienInfo = Ref<BRAlienInfo>::Make(static_cast<const BRAlienInfo&>(*state.alienInfo));
    login.vecHeroDungeonClearInfo = state.HeroDungeonClearInfo.Values();
    login.DungeonAutoPlayInfo = state.UserDungoenAutoPlayInfo;
    login.vecBossDungeonDailyReward = state.BossDungeonDailyReward.Values();
    login.vecEventDungeonInfo = state.EventDungeonInfo.Values();
    login.vecWorldRaidClearInfo = state.worldRaidClearInfo;
    login.vecWorldRaidDailyReward = state.WorldRaidDailyReward.Values();
    login.vecContentsDailyPlayCount = state.dailyPlayCount;
    login.vecDimensionGapPlay = state.dimensionGapPlay;
    login.vecOrdealTowerPlayCount = state.OrdealTowerPlayCount;
    login.brArenaInfo = state.userArenaInfo;
    login.TagArenaInfo = state.tagArenaMatchUserInfo->userArenaInfo;
    login.worldArenaInfo = state.worldArenaInfo->userArenaInfo;
}

BRLogInAck03 ThirdOf(const PlayerState& state)
{
    // Designated initializers must keep the order in which BRLogInAck03 declares its fields, so a
    // new field has to be put in its place. EventInfo is an empty record rather than null;
    // ApplyToStore holds the event list aside while this reply is applied.
    return {
        .EventInfo = Ref<BRCheckEventInfo>::Make(),
        .vecAccessoryInfo = state.UserAccessory.Values(),
        .brLastAccessoryResult = state.lastAccessoryResult,
        .vecPickupGachaRelayPoint = state.gachaRelayPoint.Values(),
        .vecGachaRelayPointGauge = state.gachaRelayPointGauge.Values(),
        .vecSellLimit = state.sellLimit.Values(),
        .vecGachaChoiceCubeInfo = state.gachaChoiceCubeInfo,
        .vecGachaDaySummonsCount = state.gachaDaySummonsCount.Values(),
        .vecDungeonOpenEnable = state.dungeonOpenEnableList.Values(),
        .vecAwakenStat = state.vecAwakenStat.Values(),
        .GachaEvent = state.gachaEvent,
        .vecGachaEventReward = state.vecGachaEventReward.Values(),
        .HeroPassEvent = state.heroPassInfoList.Values(),
        .vecGuildWarsUnit = state.guildWarsUnit,
        .GuildWarsPlay = state.guildWarsPlay,
        .GachaSummonFreeEvent = state.gachaSummonFreeEvent,
        .vecAdventureInfo = state.vecAdventureInfo,
        .vceAdvertisingReward = state.dicAdvertisingReward.Values(),
        .RelayMissionEvent = state.relayMissionEvent,
        .vecSelectGacha = state.selectGachaList,
    };
}

} // namespace

Account Account::OfStore()
{
    // The replies that need only a few lists are built in the initializer. Single attendance
    // records go in as lists of one, because a change set holds nothing but lists.
    const PlayerState& state = BMUserInfo::State();
    Account account{
        .second = {state.UserArtifact.Values(), state.SceneCard.Values(), state.AccessoryComposeRelayPoint.Values()},
        .third = ThirdOf(state),
        .sixth = {state.UserResourceInfo.Values(), state.DataCollection.Values()},
        .later = {.vecChangeAttendanceInfo = {state.Attendance},
                  .vecChangeAttendanceEvent = state.attendanceEventList.Values(),
                  .vecChangeAttendanceEvent2 = {state.attendanceEvent2Info},
                  .vecChangeAttendanceMissionEvent = {state.AttendanceMissionEvent}},
    };
    // Each helper writes fields of its own, so their order is free. What matters is that each runs
    // once on a fresh reply, since some lists are appended to.
    TakeProfile(account.first, state);
    TakePossessions(account.first, state);
    TakeProgress(account.first, state);
    TakeModes(account.first, state);
    return account;
}

void Account::ApplyToStore() const
{
    using namespace BMUserInfo;
    // This is a copy, as auto drops the reference. It is put back after the replies, so that
    // whatever they do to the event list does not last.
    const auto events = BMEvent::vecEventInfo();
    // The type of each reply picks its overload. The shop's reply is missing because it is the
    // same for every account: FillStore applies Catalogue() just before it calls this method.
    ApplyLogin(first);
    ApplyLogin(second);
    ApplyLogin(third);
    ApplyLogin(sixth);
    BMEvent::vecEventInfo() = events;

    // The attendances are applied from the change set's lists. Two of the functions take the whole
    // list, the other two one record at a time.
    AddAttendance(later.vecChangeAttendanceInfo);
    std::ranges::for_each(later.vecChangeAttendanceEvent, AddEventAttendance);
    std::ranges::for_each(later.vecChangeAttendanceEvent2, AddEventAttendanceEvent2);
    AddAttendanceMissionEvent(later.vecChangeAttendanceMissionEvent);
}

BRCheckServerInfo Account::Holdings() const
{
    // Starting from later brings the attendances along. Each other list must go where ForEachKind
    // in changes.cpp looks for its kind's added records, which for some kinds is a vecChange list.
    // A kind that is listed there but not filled here looks empty on both sides of a comparison,
    // and its changes go untold.
    BRCheckServerInfo all = later;
    all.vecAddPost = first.vecPostInfo;
    all.vecAddFriendInfo = first.vecFriendInfo;
    all.vecAddUnitInfo = first.vecUnit;
    all.vecAddCommander = first.vecCommanderInfo;
    all.vecChangeDimensionGapInfo = {first.brDimensionGapInfo};
    all.vecAddDimensionGacha = first.vecDimensionGacha;
    all.vecAddRequest = first.vecRequestInfo;
    all.vecChangeAlienInfo = {first.brAlienInfo};
    all.vecAddMissionInfo = first.vecMissionInfo;
    all.vecAddShopGoods = first.vecShopGoods;
    all.vecChangeSubScriptionSaleInfo = first.vecSubScriptionSaleInfo;
    // A bare number, not a record with a key. ForEachKind passes it over, and ChangesSince
    // compares it by itself.
    all.vecChangeUserExp = {first.Exp};
    all.vecChangeBossDungeonDailyReward = first.vecBossDungeonDailyReward;
    all.vecChangeWorldRaidDailyReward = first.vecWorldRaidDailyReward;
    all.vecAddArtifactInfo = second.vecArtifactInfo;
    all.vecAddSceneCard = second.vecSceneCardInfo;
    all.vecAddAccessoryInfo = third.vecAccessoryInfo;
    all.vecChangeSellLimit = third.vecSellLimit;
    all.vecChangeGachaEvent = {third.GachaEvent};
    all.vecChangeGachaChoiceCubeInfo = third.vecGachaChoiceCubeInfo;
    all.vecAddResourceInfo = sixth.vecResource;
    all.vecAddCollectionInfo = sixth.vecCollectionInfo;
    return all;
}

} // namespace Server
