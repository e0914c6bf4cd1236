/*
 * Turns the login replies into the player's store in State(). Each ApplyLogin takes one reply, and
 * the helpers split the first and the third by theme. Some fields are assigned whole and so
 * replace the old value, others go through the Add functions of other modules, and lists that may
 * have shrunk are emptied before they are filled. That lets a login be applied to a store that is
 * still full. ApplyEventInfo replaces the event list, so ForgetTradesOfFormerRuns, which compares
 * the old list with the new one, has to run before it.
 */
#include "data/player/login.h"

#include "base/enums/rewards/eevent.h"
#include "base/records/account/br_log_in_ack01.h"
#include "base/records/account/br_log_in_ack02.h"
#include "base/records/account/br_log_in_ack03.h"
#include "base/records/account/br_log_in_ack05.h"
#include "base/records/account/br_log_in_ack06.h"
#include "base/records/events/br_check_event_info.h"
#include "base/records/events/br_event_info.h"
#include "base/records/events/br_scene_card_manufacture_event.h"
#include "base/records/shops/br_sub_scription_sale_info.h"
#include "content/tables/row_search.h"
#include "data/player/battles/dungeons.h"
#include "data/player/battles/hero_dungeons.h"
#include "data/player/battles/world_raid.h"
#include "data/player/modes/tag_arena_info.h"
#include "data/player/modes/user_alien_info.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/offers/advertising.h"
#include "data/player/offers/choice_cube.h"
#include "data/player/offers/events.h"
#include "data/player/offers/gacha_event.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/offers/merchants.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/npc_requests.h"
#include "data/player/offers/shop.h"
#include "data/player/offers/summons.h"
#include "data/player/player_state.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/awakening.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/commanders.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/player/social/friends.h"
#include "data/player/social/guild.h"
#include "data/player/social/mail.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"

namespace BMUserInfo {

namespace {

bool IsOfAKnownKind(const BREventInfo& event)
{
    // The kind arrives as a plain number, so it is looked up among the values that EEVENT names.
    // ApplyEventInfo filters with this, which keeps events of other kinds out of the event list.
    const bool isKnown = std::ranges::count(NamesOf<EEVENT>().members, event.ID, &EnumNames::Member::value) > 0;
    if (!isKnown)
        Log::WarningOnce(fmt::format("event {} is of kind {}, which this version doesn't know", event.UID, event.ID));
    return isKnown;
}

// What the server may have deleted since this client last heard from it. The reply that told of it may have been lost, and
// nothing tells of a limit that was renewed while the player was away.
void ClearWhatCanShrink(LoginState& state)
{
    // Only lists that the login fills again may be emptied here. Artifacts, scene cards and
    // accessories are left out because later replies bring them, and those replies empty them
    // themselves.
    state.UserUnitInfo.clear();
    state.PostInfo.clear();
    state.Friends.clear();
    state.MissionInfo.clear();
    state.DicDimensionGacha.clear();
    state.DicRequest.clear();
    state.ActionEvent.clear();
    state._vecSceneCardManufactureEvent.clear();
    // The shop table is added by the fifth reply, not by the one being applied here.
    state.ShopInfo.clear();
}

void ApplyAccount(const BRLogInAck01& login)
{
    // Plain assignments, so nothing has to be emptied first. Some names change on the way:
    // RepresentProfile becomes ProfileID and TeamType becomes TutorialTeamType, so search for both
    // when changing either.
    auto& state = State();
    state.NickName = login.Nickname;
    state.AuthType = login.AuthType;
    state.Exp = login.Exp;
    state.PurchaseAgeLimit = login.PurchaseAgeLimit;
    state.LastLoginDate = login.LastLoginDate;
    state.RegDate = login.RegDate;
    state.IsJoin = login.IsJoin;
    state.ProfileID = login.RepresentProfile;
    state.WallPaperID = login.WallPaperID;
    state.TutorialTeamType = login.TeamType;
    state.brPlayState = login.brPlayState;
}

void ApplyProgress(const BRLogInAck01& login)
{
    // Missions, dimension gachas, requests, action events and scene card trades were emptied by
    // ClearWhatCanShrink, so they start afresh here. Tutorials, achievements and card slots were
    // not, and are added to what the store has.
    AddMission(login.vecMissionInfo);
    AddDimensionGacha(login.vecDimensionGacha);
    AddRequest(login.vecRequestInfo);
    AddTutorial(login.vecTutorialID);
    AddActionEvent(login.vecActionEvent);
    AddAchievementMission(login.vecAchievementComplete);
    AddSceneCardSlot(login.vecSceneCardSlotInfo);
    AddSceneCardManufactureEvent(login.vecSceneCardManufactureEvent);
}

void ApplyPurchases(const BRLogInAck01& login)
{
    AddShopGoods(login.vecShopGoods);
    // Keyed by subscription type, so the store has one sale for each type, and a later record of
    // the same type wins.
    for (const auto& subscription : login.vecSubScriptionSaleInfo)
        State().dicSubscriptionSaleInfo.Set(subscription->SubscriptionType, subscription);
    AddOrdealTowerShop(login.OrdealTowerShopInfo);
    State().FirstShopBuyTime = login.FirstShopBuyTime;
}

void ApplyDungeons(const BRLogInAck01& login)
{
    auto& state = State();
    // The reply must carry both the dimension gap and the alien record, as they are dereferenced
    // here. The heroes must already be in the store, because the dimension gap run reads them.
    state.dimensionInfo->SetInfo(*login.brDimensionGapInfo);
    state.alienInfo->SetInfo(*login.brAlienInfo);
    AddHeroDungeonClearInfo(login.vecHeroDungeonClearInfo);
    state.UserDungoenAutoPlayInfo = login.DungeonAutoPlayInfo;
    AddBossDungeonDailyReward(login.vecBossDungeonDailyReward);
    AddEventDungeonInfo(login.vecEventDungeonInfo);
    state.worldRaidClearInfo = login.vecWorldRaidClearInfo;
    AddWorldRaidDailyReward(login.vecWorldRaidDailyReward);
    state.dailyPlayCount = login.vecContentsDailyPlayCount;
    state.dimensionGapPlay = login.vecDimensionGapPlay;
    state.OrdealTowerPlayCount = login.vecOrdealTowerPlayCount;
}

void ApplyArenas(const BRLogInAck01& login)
{
    auto& state = State();
    state.userArenaInfo = login.brArenaInfo;
    // Only the player's own record is exchanged inside the tag arena and world arena objects.
    // Whatever else they hold survives a reconnection.
    state.tagArenaMatchUserInfo->userArenaInfo = login.TagArenaInfo;
    state.worldArenaInfo->userArenaInfo = login.worldArenaInfo;
    state.worldArenaInfo->matchHostName = login.matchHostName;
    state.worldArenaInfo->matchHostport = login.matchPort;
}

void ApplySummons(const BRLogInAck03& login)
{
    AddGachaRelayPoint(login.vecPickupGachaRelayPoint);
    AddGachaRelayPointGauge(login.vecGachaRelayPointGauge);
    AddGachaChoiceCubeInfo(login.vecGachaChoiceCubeInfo);
    AddGachaLimitInfo(login.vecGachaDaySummonsCount);
    State().gachaEvent = login.GachaEvent;
    // Emptied right before it is filled, so that rewards of an earlier gacha event don't mix with
    // those of the one just stored.
    ClearGachaEventReward();
    AddGachaEventReward(login.vecGachaEventReward);
    State().gachaSummonFreeEvent = login.GachaSummonFreeEvent;
    State().selectGachaList = login.vecSelectGacha;
}

} // namespace

// A reconnection applies its login to the store as it is, so lists that can shrink begin empty.
// Heroes come before what reads them: parties and the dimension gap run. The guild's invitations and shop counts are of no use.
void ApplyLogin(const BRLogInAck01& login)
{
    // Has to come first: run after any of the calls below, it would wipe records that this very
    // reply brought.
    ClearWhatCanShrink(State());
    ApplyAccount(login);
    for (const auto& unit : login.vecUnit)
        AddUnit(unit);
    AddParty(login.vecPartyInfo, /*update=*/true);
    AddCommander(login.vecCommanderInfo);
    AddPost(login.vecPostInfo);
    AddFriend(login.vecFriendInfo);
    SetGuildMemberInfo(login.brGuildMember);
    ApplyProgress(login);
    ApplyPurchases(login);
    ApplyDungeons(login);
    ApplyArenas(login);
}

void ApplyLogin(const BRLogInAck02& login)
{
    // Emptied here and not with the first reply, so that on a reconnection the old artifacts and
    // cards stay available until their replacements are at hand.
    State().UserArtifact.clear();
    State().SceneCard.clear();
    for (const auto& artifact : login.vecArtifactInfo)
        AddArtifact(artifact);
    for (const auto& card : login.vecSceneCardInfo)
        AddSceneCard(card);
    for (const auto& points : login.vecAccessoryComposeRelayPoint)
        AddAccessoryComposeRelayPoint(points);
}

void ApplyLogin(const BRLogInAck03& login)
{
    auto& state = State();
    // As with artifacts, the old accessories stay until the reply that replaces them is applied.
    state.UserAccessory.clear();
    for (const auto& accessory : login.vecAccessoryInfo)
        AddAccessory(accessory);
    state.lastAccessoryResult = login.brLastAccessoryResult;
    // The reply must carry EventInfo, which is dereferenced. No ForgetTradesOfFormerRuns is needed
    // before it, since the first reply empties the trades and brings the current ones.
    ApplyEventInfo(*login.EventInfo);
    ApplySummons(login);
    AddSellLimit(login.vecSellLimit);
    AddDungeonOpenEnable(login.vecDungeonOpenEnable);
    SetAwakenStat(login.vecAwakenStat);
    AddHeroPassInfo(login.HeroPassEvent);
    state.guildWarsUnit = login.vecGuildWarsUnit;
    state.guildWarsPlay = login.GuildWarsPlay;
    state.vecAdventureInfo = login.vecAdventureInfo;
    state.relayMissionEvent = login.RelayMissionEvent;
    AddAdvertisingReward(login.vceAdvertisingReward);
}

void ApplyLogin(const BRLogInAck05& login)
{
    // Shops and their goods arrive as two separate lists and are joined into one table before they
    // are stored.
    AddShopInfo(MakeShopTable(login.vecShopInfo, login.vecShopGoodsInfo));
    State().ShopCountPriceScriptInfo = login.vecCountPrice;
}

void ApplyLogin(const BRLogInAck06& login)
{
    AddResource(login.vecResource);
    AddCollection(login.vecCollectionInfo);
}

void ApplyEventInfo(const BRCheckEventInfo& events)
{
    // The whole list is replaced, so an event that the server no longer sends is gone after this,
    // while action events below are changed record by record.
    BMEvent::vecEventInfo() = Filtered(events.vecEventInfo, IsOfAKnownKind);
    // Added and changed records take the same path. Deletions come last, so a record that is
    // listed both as changed and as deleted ends up deleted.
    AddActionEvent(events.vecAddActionEvent);
    AddActionEvent(events.vecChangeActionEvent);
    DelActionEvent(events.vecDelActionEvent);
}

void ForgetTradesOfFormerRuns(const BRCheckEventInfo& next)
{
    for (const auto& event : next.vecEventInfo) {
        // A run is told by its UID together with its start. If event 7 is known with a start on
        // Monday, a new record of 7 that starts on Monday is the same run, but one that starts on
        // Friday is a new run.
        const auto isSameRun = [&](const auto& known) { return known->UID == event->UID && known->tmStart == event->tmStart; };
        // An event that the old list doesn't have at all also counts as a new run. With an empty
        // old list that holds for each trades event, so its trade records are erased.
        if (event->ID == ToInt(EventKind::Trades) && std::ranges::none_of(BMEvent::vecEventInfo(), isSameRun))
            std::erase_if(
                State()._vecSceneCardManufactureEvent,
                [trade = BMEvent::ArgumentToInt(event->Arg1)](const auto& record) { return record->EventCreateID == trade; });
    }
}

} // namespace BMUserInfo
