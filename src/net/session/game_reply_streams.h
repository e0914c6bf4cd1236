/*
 * Gathers the streams through which the outcome of a game server reply reaches whoever waits for
 * it, grouped by the area of the game. The handler of a reply and its subscribers share nothing
 * here but a field and its payload type, so neither has to know the other. That type is the whole
 * contract: many fields have the same one, and the compiler does not notice a subscription to the
 * wrong neighbour. The struct keeps no copy of the player's state. A subscriber that needs more
 * than the payload reads it from that state, which is already up to date when the stream
 * publishes.
 */
#pragma once

#include "base/records/fwd.h"
#include "base/type3_key.h"
#include "engine/core/ordered_map.h"
#include "net/session/reply_stream.h"
#include "net/transport/error_type.h"

// A declaration is enough for these, as the streams below name them only inside Ref. A file that
// reads their members has to include the definitions itself.
struct AdvertisingRewardResult;
struct AlienDungeonResult;
struct AreanResult;
struct WorldRaidInviteInfo;

// What the game session tells of the server's replies, each after it was applied to the player's state. A stream of
// int32 carries, as a rule, the reply's BMError. Most others, and some of those, publish only on success.
struct GameReplyStreams {
    // The session
    ReplyStream<std::int32_t> OnLogin; // 0 once all six login replies are applied
    // Carries a number, not the BRCheckServerInfo record. That record travels on
    // OnUnitDecomposition and on three streams of the dimension gap.
    ReplyStream<std::int32_t> OnCheckServerinfo;
    ReplyStream<std::int32_t> OnCheckEventinfo;
    ReplyStream<std::int32_t> OnCheckRefreshResourceAck;
    ReplyStream<std::int32_t> OnUserInfoChangeAck;
    ReplyStream<std::int32_t> OnAddUserDeviceAck;
    ReplyStream<std::int32_t> OnWithdrawUserDeviceAck;
    ReplyStream<Nothing> OnAccountSwitchDeclined; // the platform account has another player, and this one stays
    ReplyStream<std::int32_t> OnGetUserInfoAck;
    // An ErrorType belongs to the transport and is not a BMError, so the two must not be compared.
    // The match session has a stream of the same name that passes its ErrorType as a plain int32.
    ReplyStream<ErrorType> OnConnnectServer; // how each connect came out

    // Heroes
    ReplyStream<std::int32_t> OnUnitLevelUpAck;
    ReplyStream<std::int32_t> OnUnitTierUpAck;
    ReplyStream<std::int32_t> OnPieceDecomposition;
    ReplyStream<std::int32_t> OnCreatePremiumUnitAck;
    ReplyStream<std::int32_t> OnAwakenStatOpenAck;
    ReplyStream<std::int32_t> OnUnitRecallAck;
    // No code travels with a list of resources, so an empty list by itself does not tell of an
    // error.
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnConvertPieceToUnitAck;
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnUnitRecallRecvRewardListAck;
    // Follow this one to keep a hero on display current, and the streams below it to react to one
    // given action. They share the payload type, so only the choice of the field tells them apart.
    ReplyStream<Ref<BRUnitInfo>> OnUnitDetailUpdateObservable; // a hero whom any reply changed
    ReplyStream<Ref<BRUnitInfo>> OnUnitSpecialSkillGradeUp;
    ReplyStream<Ref<BRUnitInfo>> OnUnitSpecialSkillLearn;
    ReplyStream<Ref<BRUnitInfo>> OnUnitGradeUpAckDelegate;
    ReplyStream<Ref<BRUnitInfo>> OnUnitAwakenRewardAck;
    ReplyStream<Ref<BRUnitInfo>> OnUnitRarenessUpgradeAck;
    // Differs in payload from OnPieceDecomposition, which carries an int32, so one handler cannot
    // serve both.
    ReplyStream<Ref<BRCheckServerInfo>> OnUnitDecomposition;

    // Items
    ReplyStream<std::int32_t> OnItemRefreshList;
    // OnItemUpGrade has no room for a code in its payload. A number about an upgrade therefore
    // needs a stream of its own.
    ReplyStream<std::int32_t> OnItemUpGradeError;
    ReplyStream<std::int32_t> OnCubeRewardAck;
    ReplyStream<std::int32_t> OnDecomItemRandomBoxAck;
    ReplyStream<std::int32_t> OnGetSelectBoxRewardAck;
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnItemSell;
    ReplyStream<Ref<BRUnitInfo>> OnEquipExclusiveLookItemGradeUpAck;
    // The payload is itself a stream. A subscriber first tests the optional and only then
    // subscribes to what is inside, since dereferencing an empty optional is undefined behaviour.
    ReplyStream<std::optional<Stream<std::int32_t>>> OnItemUpGrade; // carries OnItemRefreshList, or none
    // A bool converts to int32 without a warning, so it must not share a handler with the codes.
    // There false would arrive as 0, which on OnLogin stands for success, and true as 1.
    ReplyStream<bool> OnExclusiveLookItemGradeUpAck;

    // Artifacts and scene cards
    ReplyStream<std::int32_t> OnSceneCardSlotOpenAck;
    ReplyStream<std::int32_t> OnSceneCardManufactureAck;
    ReplyStream<std::int32_t> OnSceneCardSlotRewardAck;
    ReplyStream<std::int32_t> OnSceneCardSlotImmediateCommitAck;
    ReplyStream<std::int32_t> OnSceneCardSellAck;
    ReplyStream<std::int32_t> OnSceneCardManufactureEventAck;
    ReplyStream<std::int32_t> OnArtifactSellAck;
    ReplyStream<std::int32_t> OnCreateUniqueArtifactAck;
    ReplyStream<std::int32_t> OnArtifactOptionEnhanceAck;
    // The lock streams of artifacts, scene cards and accessories carry 64 bits. A handler that
    // takes an int32 would cut the value: 4294967297 would arrive as 1.
    ReplyStream<std::int64_t> OnArtifactChangeLockAck;
    ReplyStream<std::int64_t> OnSceneCardChangeLockAck;
    // With Nothing as its payload, the arrival is the whole message. What has changed must be read
    // from the player's state.
    ReplyStream<Nothing> OnBossArtifactManufactureAck;
    ReplyStream<Ref<BRArtifactInfo>> OnArtifactLvUp;

    // Accessories
    ReplyStream<std::int32_t> OnAccessoryStatChangeFixAck;
    ReplyStream<std::int32_t> OnAccessoryGachaAck;
    ReplyStream<std::int32_t> OnAccessorySellAck;
    ReplyStream<std::int64_t> OnAccessoryChangeLockAck;
    // The record itself, while OnAccessoryStatChangeFixAck, one word longer in name, carries a
    // number.
    ReplyStream<Ref<BRAccessoryInfo>> OnAccessoryStatChangeAck;
    ReplyStream<Ref<BRAccessoryInfo>> OnAccessoryComposeAck;

    // Commanders
    ReplyStream<Ref<BRCommanderInfo>> OnCommanderLvUp;
    ReplyStream<Ref<BRCommanderInfo>> OnCommanderTierUp;
    ReplyStream<Ref<BRCommanderInfo>> OnCommanderPassiveSkillLvUP;
    ReplyStream<Ref<BRCommanderInfo>> OnChangeCommanderBGMSkillSelectInfo;
    ReplyStream<Ref<BRCommanderInfo>> OnCommanderBgmLearn;
    ReplyStream<Ref<BRCommanderInfo>> OnCommanderBgmGradeUp;
    ReplyStream<std::int32_t> OnCheatGetResourceAck;

    // Dungeons, towers and parties
    ReplyStream<std::int32_t> OnDungeonStart; // for every mode that is played against monsters
    ReplyStream<std::int32_t> OnGetTrainingTowerCheckPointReward;
    ReplyStream<std::int32_t> OnChangePartyAck;
    ReplyStream<std::int32_t> OnGetOrdealTowerWaitRewardAck;
    ReplyStream<std::int32_t> OnGetOrdealTowerClearRewardAck;
    ReplyStream<std::int32_t> OnEndOrdealTowerAck;
    ReplyStream<std::int32_t> OnEventDungeonStartAck;
    ReplyStream<std::int32_t> OnGetDungeonStarRewardAck;
    ReplyStream<std::int32_t> OnDungeonAdventureCalcAck;
    ReplyStream<std::int32_t> OnDungeonAdventureSendAck;
    ReplyStream<std::int32_t> OnDungeonAdventureRewardAck;
    ReplyStream<std::int32_t> OnGetDungeonAutoPlayFastRewardAck;
    // The event dungeon, heart heater, guild raid and world raid also end with a list of
    // resources, each on a stream of its own, so one result handler fits them all. The alien
    // dungeon does not fit, for it ends with an AlienDungeonResult.
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnDungeonEnd;
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnEventDungeonEndAck;
    ReplyStream<Ref<BRDungeonAutoPlayInfo>> OnDungeonSceneJoinAsObservable;
    // Keyed by Type3Key, unlike the plain lists of the other rewards, so a handler written for a
    // vector does not fit here.
    ReplyStream<OrderedMap<Type3Key, Ref<BRResourceInfo>>> OnDungeonAutoPlayRewardMainAsObservable;

    // Dimension gap
    ReplyStream<std::int32_t> OnDimensionGapStart;
    ReplyStream<std::int32_t> OnSelectDimensionGapGroupAck;
    // These three bring a BRCheckServerInfo, where the two streams above bring a number.
    ReplyStream<Ref<BRCheckServerInfo>> OnDimensionGapStageInit;
    ReplyStream<Ref<BRCheckServerInfo>> OnChangeDimensionGapPartyFlag;
    ReplyStream<Ref<BRCheckServerInfo>> OnGetDimensionGapScoreReward;

    // Alien dungeons
    ReplyStream<std::int32_t> OnCheckDetectMonsterAck;
    ReplyStream<std::int32_t> OnAlienDungeonRewardAck;
    // An int64 between streams of int32. A handler copied from a neighbour would narrow it.
    ReplyStream<std::int64_t> OnAlienDungeonTotalInfoAck;
    // The dungeon and its ranks come as one payload, so a subscriber never has to match two events
    // with each other. The dungeon is first, the ranks are second.
    ReplyStream<std::pair<Ref<BRAlienDungeonInfo>, std::vector<Ref<BRAlienDungeonPlayRank>>>> OnAlienDungeonOneInfoAck;
    ReplyStream<Ref<BRAlienDungeonInfo>> OnAlienDungeonAttackAck;
    ReplyStream<Ref<AlienDungeonResult>> OnAlienDungeonEndAck;

    // Heart heater
    ReplyStream<std::int32_t> OnJoinaHeartHeaterAck;
    ReplyStream<std::int32_t> OnSelectHeartHeaterAck;
    ReplyStream<std::int32_t> OnMoveHeartHeaterAck;
    ReplyStream<std::int32_t> OnHeartHeaterDungeonStartAck;
    ReplyStream<std::int32_t> OnHeartHeaterHealAllAck;
    ReplyStream<std::int32_t> OnSelectHeartHeaterChapterGradeAck;
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnHeartHeaterDungeonEndAck;
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnCompleteHeartHeaterChapterGradeAck;
    // The only int64 of this group, so it needs a handler with a 64-bit parameter.
    ReplyStream<std::int64_t> OnHeartHeaterResurrectionAck;

    // Requests that heroes are sent on
    ReplyStream<std::int32_t> OnGetRequest;
    // The counterpart of OnGetRequestReward, whose list leaves no place for a code. A caller that
    // waits for a reward and must also notice a failure listens to both.
    ReplyStream<std::int32_t> OnGetRequestRewardErrorCallback;
    ReplyStream<std::int32_t> OnRenewRequest;
    ReplyStream<std::int32_t> OnRequestStart;
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnGetRequestReward;
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnRequestInstantComplete;

    // Arena, tag arena and rankings
    ReplyStream<std::int32_t> OnFriendPvpStartAck;
    // Four streams of this group have Error in their name, and each stands beside one without it.
    // For the two arena checks that other one carries a BRArenaInfo, for the rank info a list of
    // rankers. For the party change it carries an int32 as well, so those two are easily confused.
    ReplyStream<std::int32_t> OnCheckArenaInfoErrorAck;
    ReplyStream<std::int32_t> OnChangeArenaPartyInfoAck;
    ReplyStream<std::int32_t> OnChangeArenaPartyInfoErrorAck;
    ReplyStream<std::int32_t> OnJoinArenaAck;
    ReplyStream<std::int32_t> OnAreanRewardAck;
    ReplyStream<std::int32_t> OnChangeArenaMatchUserAck;
    ReplyStream<std::int32_t> OnTagAreanRewardAck;
    ReplyStream<std::int32_t> OnJoinTagArenaAck;
    ReplyStream<std::int32_t> OnChangeTagArenaMatchUserAck;
    ReplyStream<std::int32_t> OnChangeTagArenaDefensePartyAck;
    ReplyStream<std::int32_t> OnCheckTagArenaInfoErrorAck;
    ReplyStream<std::int32_t> OnGetRankInfoErrorAck;
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnAreanTierRewardAck;
    // The tag arena and both ends of the world arena carry an AreanResult too. A change to that
    // type reaches four streams.
    ReplyStream<Ref<AreanResult>> OnPlayAreanRewardAck;
    ReplyStream<Ref<AreanResult>> OnPlayTagArenaRewardAck;
    ReplyStream<Ref<BRArenaInfo>> OnCheckArenaInfoAck;
    ReplyStream<Ref<BRArenaInfo>> OnCheckTagArenaInfoAck;
    ReplyStream<std::vector<Ref<BRContentsRanker>>> OnGetRankInfoAck;

    // World arena
    ReplyStream<std::int32_t> OnCheckJoinWorldArenaAck;
    ReplyStream<std::int32_t> OnStartMatchWorldArenaAck;
    ReplyStream<std::int32_t> OnCancelWorldArenaAck;
    ReplyStream<std::int32_t> OnEndWorldArenaTeamSelectAck;
    ReplyStream<std::int32_t> OnGameStartWorldArenaAck;
    ReplyStream<std::int32_t> OnStartAIMatchWorldArenaNot;
    ReplyStream<std::int32_t> OnWorldArenaLoadCompleteAck;
    // The notice of a match start is 64 bits wide, while its Ack and the notice of an AI match
    // have 32.
    ReplyStream<std::int64_t> OnStartMatchWorldArenaNot;
    // The match session has streams named OnEndWorldArenaAck and OnEndWorldArenaNot as well, but
    // those carry an int32. The struct matters here as much as the name does.
    ReplyStream<Ref<AreanResult>> OnEndWorldArenaAck;
    ReplyStream<Ref<AreanResult>> OnEndWorldArenaNot;
    ReplyStream<Ref<BRArenaInfo>> OnJoinWorldArenaAck;

    // World raid
    ReplyStream<std::int32_t> OnWorldRaidGameStartAck;
    ReplyStream<std::int32_t> OnInviteFriendWorldRaidAck;
    ReplyStream<std::int32_t> OnInviteGuildMemberWorldRaidAck;
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnWorldRaidDungeonEnd;
    // An invitation has a number on its Ack and this record on its Not. Friends and guild members
    // use the same type, so one handler can take both kinds of notice.
    ReplyStream<Ref<WorldRaidInviteInfo>> OnInviteFriendWorldRaidNot;
    ReplyStream<Ref<WorldRaidInviteInfo>> OnInviteGuildMemberWorldRaidNot;

    // Guild
    ReplyStream<std::int32_t> OnCreateGuildAck;
    ReplyStream<std::int32_t> OnGetGuildInfoAck;
    // Has the payload type of OnGetGuildInfoAck, so a mix-up of the two compiles.
    ReplyStream<std::int32_t> OnGetGuildInfoAckError;
    ReplyStream<std::int32_t> OnRecomGuildAck;
    ReplyStream<std::int32_t> OnFindGuildInfoAck;
    ReplyStream<std::int32_t> OnGuildInfoUpdateNot;
    ReplyStream<std::int32_t> OnChangeGuildMemberStateAck;
    ReplyStream<std::int32_t> OnGuildDonationAck;
    ReplyStream<std::int32_t> OnChangeGuildInfoAck;
    ReplyStream<std::int32_t> OnInviteGuildMemberAck;
    ReplyStream<std::int32_t> OnRejectGuildInviteAck;
    ReplyStream<std::int32_t> OnGetInviteGuildInfoAck;
    ReplyStream<std::int32_t> OnChangeGuildMemberCommentAck;
    ReplyStream<std::int32_t> OnChangeGuildCommentAck;
    // The three shop streams only signal. Their subscribers find the shop's contents in the
    // player's state.
    ReplyStream<Nothing> OnBuyGuildShopGoodsAck;
    ReplyStream<Nothing> OnLevelUpGuildShopAck;
    ReplyStream<Nothing> OnGetGuildShopInfoAck;
    // A join by this way brings a member, while both direct joins below bring the BRGuild. A
    // screen that opens after any of them needs a handler for each type.
    ReplyStream<Ref<BRGuildMember>> OnJoinGuildAck;
    ReplyStream<Ref<BRGuildMember>> OnChooseJoinGuildMemberAck;
    ReplyStream<Ref<BRGuildMember>> OnRejectJoinGuildMemberAck;
    ReplyStream<Ref<BRGuild>> OnDirectJoinGuildAck;
    ReplyStream<Ref<BRGuild>> OnDirectJoinInviteGuildAck;
    ReplyStream<Ref<BRGuildResourceRequestInfo>> OnRequestGuildResourceAck;
    ReplyStream<Ref<BRGuildResourceRequestInfo>> OnSupportGuildResourceAck;
    // Requests are first and supports are second. The element types differ, so swapping the two
    // lists does not compile.
    ReplyStream<std::pair<std::vector<Ref<BRGuildResourceRequestInfo>>, std::vector<Ref<BRGuildResourceSupportInfo>>>>
        OnGetGuildResourceRequestListAck;

    // Guild raid
    ReplyStream<std::int32_t> OnOpenGuildRaidAck;
    ReplyStream<std::int32_t> OnReopenGuildRaidAck;
    ReplyStream<std::int32_t> OnCheckGuildRaidInfoAck;
    ReplyStream<std::int32_t> OnGetGuildRaidRewardAck;
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnGuildRaidEndAck;
    ReplyStream<Ref<BRGuildRaid>> OnGuildRaidSyncInfoAck;

    // Guild wars
    ReplyStream<std::int32_t> OnGuildWarsApplicationAck;
    ReplyStream<std::int32_t> OnGuildWarsDefensePartyChangeAck;
    ReplyStream<std::int32_t> OnCheckGuildWarsInfoAck;
    ReplyStream<std::int32_t> OnJoinGuildWarsPvpAck;
    ReplyStream<std::int32_t> OnPlayGuildWarsPvpRewardAck;
    ReplyStream<std::int32_t> OnJoinGuildWarsPveAck;
    ReplyStream<std::int32_t> OnPlayGuildWarsPveRewardAck;
    ReplyStream<std::int32_t> OnGetGuildWarsRankInfoAck;
    ReplyStream<std::int32_t> OnGuildWarsCancelAck;
    ReplyStream<std::int32_t> OnChangeGuildWarsBuffAck;
    // The one stream of the guild wars that hands over a record. The others of the group carry an
    // int32.
    ReplyStream<Ref<BRGuildWarsPvpIndex>> OnGetGuildWarsPvpIndexAck;

    // Summons
    ReplyStream<std::int32_t> OnDimensionGachaInstantSummonAck;
    ReplyStream<std::int32_t> OnJoinDimensionGachaAck;
    ReplyStream<std::int32_t> OnGachaEventActionAck;
    ReplyStream<std::int32_t> OnGachaEventAddPointTicketChangeAck;
    ReplyStream<std::int32_t> OnGachaEventFreeTicketRecvAck;
    ReplyStream<std::int32_t> OnGachaEventInitAck;
    ReplyStream<std::int32_t> OnSelectGachaInstantSummonAck;
    ReplyStream<std::int32_t> OnSelectGachaRewardAck;
    // Plain numbers and not BRUnitInfo records, so a subscriber has to look up whatever it wants
    // to show of a hero.
    ReplyStream<std::vector<std::int32_t>> OnGachaRelayPointTypeSelectListAck; // the heroes to choose from
    ReplyStream<std::int32_t> OnGachaRelayPointTypeChoiceUnitAck;
    ReplyStream<std::int32_t> OnSelectGachaChoiceCubeSummonHeroAck;
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnBuyDimensionGachaAck;
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnDimensionGachaReduceMinuteAck;

    // Shops and the travelling merchant
    ReplyStream<std::int32_t> OnResetPackmanAck;
    ReplyStream<std::int32_t> OnLevelUpPackmanAck;
    ReplyStream<std::int32_t> OnGetPackmanInfoAck;
    ReplyStream<std::int32_t> OnBuyShopGoodsAck;
    // A shop purchase is spread over three streams: OnBuyShopGoodsAck and this one carry a number,
    // and OnOnBuyShopGoodsRewardCallback a list of resources. The doubled On is part of both
    // names.
    ReplyStream<std::int32_t> OnOnBuyShopGoodsErrorCallback;
    ReplyStream<std::int32_t> OnGetPackmanNowInfoAck;
    ReplyStream<std::int32_t> OnGetLimitedShopInfoAck;
    ReplyStream<std::int32_t> OnBuyOrdealTowerShopGoodsAck;
    ReplyStream<std::int32_t> OnGetOrdealTowerShopInfoAck;
    ReplyStream<std::int32_t> OnOpenEventGoodsAck;
    ReplyStream<std::vector<Ref<BRResourceInfo>>> OnOnBuyShopGoodsRewardCallback;
    ReplyStream<Ref<BRPackmanGoods>> OnBuyPackmanGoodsAck;

    // Missions, events and other rewards
    ReplyStream<std::int32_t> OnUpdateMissions;
    ReplyStream<std::int32_t> OnAttendanceRewardAck;
    ReplyStream<std::int32_t> OnGetMissionRewardAck;
    ReplyStream<std::int32_t> OnGetActionEventRewardAck;
    ReplyStream<std::int32_t> OnGetAchievementRewardAck;
    ReplyStream<std::int32_t> OnCouponRewardAck;
    ReplyStream<std::int32_t> OnGetAttendanceEventRewardAck;
    ReplyStream<std::int32_t> OnAttendanceEvent2RewardAck;
    ReplyStream<std::int32_t> OnHeroPassEventPointRewardAck;
    ReplyStream<std::int32_t> OnHeroPassEventCompleteMissionUseTicketAck;
    ReplyStream<std::int32_t> OnAdvertisingCheck;
    ReplyStream<Ref<AdvertisingRewardResult>> OnGetAdvertisingReward;

    // Friends and mail
    ReplyStream<std::int32_t> OnUpdateFriends;
    ReplyStream<std::int32_t> OnDelPostAck;
    ReplyStream<std::int32_t> OnDelFriendNot;
    ReplyStream<std::int32_t> OnDelFriendAck;
    // One mail here, but a list of them on OnGetPostRewardTypeAck, even if that list holds a
    // single mail.
    ReplyStream<Ref<BRPostInfo>> OnGetPostRewardAck;
    ReplyStream<std::vector<Ref<BRPostInfo>>> OnGetPostRewardTypeAck;

    // Chat
    ReplyStream<std::int32_t> OnChatAck;
    ReplyStream<std::int32_t> OnJoinChatChannelAck;
    ReplyStream<std::int32_t> OnLeaveChatChannelAck;
    ReplyStream<std::int32_t> OnLeaveChatChannelUserNot;
    ReplyStream<std::int32_t> OnChangeChatChannelAck;
    ReplyStream<std::int32_t> OnUpdateChatChannelPosAck;
    // The streams with New in their name repeat the payload types of those without it. A
    // subscription to the wrong set compiles and then misses the messages of the other.
    ReplyStream<std::int32_t> OnNewChatAck;
    ReplyStream<std::int32_t> OnNewChangeChatChannelAck;
    ReplyStream<Ref<BRChatInfo>> OnChatNot;
    ReplyStream<Ref<BRChatInfo>> OnNewChatNot;
    // Coming and going are not symmetric: whoever joins is described by a BRUserInfo, while
    // OnLeaveChatChannelUserNot has only an int32.
    ReplyStream<Ref<BRUserInfo>> OnJoinChatChannelUserNot;
    ReplyStream<Ref<BRChatChannelPos>> OnUpdateChatChannelPosNot;

    // Tutorial
    ReplyStream<std::int32_t> OnTutorialRoguelikeSettingAck;
    ReplyStream<std::int32_t> OnTutorialSaveAck;
    // Carries a number, unlike OnDungeonEnd with its list of resources, so the tutorial's end
    // cannot share that handler.
    ReplyStream<std::int32_t> OnTutorialDungeonEndAck;
    ReplyStream<std::int32_t> OnTutorialDungeonStartAck;
    ReplyStream<std::int32_t> OnTutorialSkipAck;
};
