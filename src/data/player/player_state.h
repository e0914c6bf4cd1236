#pragma once

#include "base/enums/asset_unload_option.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/season_type.h"
#include "base/records/fwd.h"
#include "base/type3_int64.h"
#include "base/type3_int64_key.h"
#include "base/type3_key.h"
#include "engine/core/date_time.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"
#include "engine/flow/stream.h"

class SubtractiveRandom;
struct ArenaMatchUser;
struct BRClientChatInfo;
struct BRPostClientInfo;
struct BRSaveInfo;
struct BRScriptShopInfoEx;
struct DungeonRepeatFastPlay;
struct DungeonRepeatPlay;
struct GuildWarsInfo;
struct SaveTagArenaInfoTable;
struct SaveTagArenaInfoTableV2;
struct ScriptUserRankEXP;
struct TagArenaInfo;
struct UnitEquipSaveDataList;
struct UnitStateSaveData;
struct UserAlienInfo;
struct UserDimensionGapInfo;
struct WorldArenaInfo;
struct WorldRaidInfo;

// All that belongs to one sign-in. InitData replaces it as a whole, so nothing here can reach the next account.
struct LoginState {
    LoginState();

    // The account.
    std::string NickName;
    std::int32_t AuthType = -1;
    std::int64_t Exp = 0;
    DateTime PurchaseAgeLimit;
    DateTime LastLoginDate;
    bool IsJoin = false;
    std::int32_t ProfileID = -1;
    std::int32_t WallPaperID = -1;
    bool checkLogin = false;    // the hub has shown its popups that follow a login
    Ref<BRSaveInfo> brSaveInfo; // the local settings; none before the first sign-in

    // Possessions.
    OrderedMap<std::int64_t, Ref<BRUnitInfo>> UserUnitInfo;
    std::vector<std::int64_t> SortUnitInfo; // the order in which the hero screens browse
    OrderedMap<Type3Key, Ref<BRResourceInfo>> UserResourceInfo;
    OrderedMap<Type3Key, Ref<BRPartyInfo>> UserUnitPartyInfo; // by party type and position
    OrderedMap<std::int32_t, Ref<BRCommanderInfo>> Commanders;
    OrderedMap<std::int64_t, Ref<BRArtifactInfo>> UserArtifact;
    OrderedMap<std::int64_t, Ref<BRAccessoryInfo>> UserAccessory;
    OrderedMap<std::int32_t, Ref<BRAccessoryComposeRelayPoint>> AccessoryComposeRelayPoint; // by grade
    Ref<BRAccessoryInfo> lastAccessoryResult; // a stat re-roll that waits to be kept or dropped; ID -1 when none does
    OrderedMap<std::int64_t, Ref<BRSceneCard>> SceneCard;
    OrderedMap<std::int32_t, Ref<BRSceneCardSlot>> dicSceneCardSlot;
    std::vector<Ref<BRSceneCardManufactureEvent>> _vecSceneCardManufactureEvent;
    OrderedMap<std::int32_t, Ref<BRAwakenStat>> vecAwakenStat;

    // Progress.
    OrderedMap<Type3int64, Ref<BRCollectionInfo>> DataCollection;
    OrderedMap<SeasonType, Ref<BRSeasonValue>> SeasonValue;
    OrderedMap<std::int32_t, Ref<BRMissionInfo>> MissionInfo;
    std::vector<std::int32_t> vecTutorial;
    std::vector<std::int32_t> vecAchievementComplete;
    OrderedMap<std::int32_t, Ref<BRRequestInfo>> DicRequest; // by scene type

    // Mail, friends and chat.
    OrderedMap<std::int64_t, Ref<BRPostClientInfo>> PostInfo;
    OrderedMap<std::int32_t, Ref<BRFriendInfo>> Friends;
    std::vector<Ref<BRFriendInfo>> Findfriends;
    std::int32_t ChatChannel = -1;
    std::vector<Ref<BRClientChatInfo>> worldChatList;
    std::vector<Ref<BRClientChatInfo>> guildChatList;
    std::vector<Ref<BRClientChatInfo>> worldRaidChatList;

    // The guild.
    Ref<BRGuild> GuildInfo; // UID -1 while the player has none
    Ref<BRGuildMember> GuildMember;
    std::vector<Ref<BRGuildBase>> FindGuild;
    std::vector<Ref<BRGuildBase>> InviteGuild;
    std::vector<Ref<BRGuildShopGoods>> GuildShopGoodsInfo;
    std::vector<Ref<BRGuildShopGoodsScript>> guildShopGoodsScriptList;
    std::vector<Ref<BRGuildResourceSupportInfo>> guildSupportInfo;
    Ref<GuildWarsInfo> guildWars;
    std::vector<Ref<BRGuildWarsUnit>> guildWarsUnit;
    Ref<BRGuildWarsPlay> guildWarsPlay;

    // Dungeons.
    OrderedMap<std::int32_t, Ref<BRHeroDungeonClearInfo>> HeroDungeonClearInfo;
    OrderedMap<std::int32_t, Ref<BRBossDungeonDailyReward>> BossDungeonDailyReward;
    OrderedMap<std::int32_t, Ref<BREventDungeonInfo>> EventDungeonInfo;
    OrderedMap<std::int32_t, Ref<BRDungeonOpenEnable>> dungeonOpenEnableList; // by content
    OrderedMap<std::int32_t, Ref<UnitStateSaveData>> unitLocalSaveData;       // training tower, by hero id
    std::vector<Ref<BRAdventureInfo>> vecAdventureInfo;
    Ref<BRDungeonAutoPlayFastReward> dungeonAutoPlayFastReward;
    std::vector<Ref<BRContentsDailyPlayCount>> dailyPlayCount;
    std::vector<Ref<BROrdealTowerPlayCount>> OrdealTowerPlayCount;
    Ref<UserDimensionGapInfo> dimensionInfo;
    std::vector<Ref<BRDimensionGapPlay>> dimensionGapPlay;
    Ref<UserAlienInfo> alienInfo;
    OrderedMap<Type3Int64Key, Ref<BRAlienDungeonInfo>> AlienDungeonInfo; // by uid and finder
    OrderedMap<Type3Int64Key, Ref<BRAlienDungeonPlayInfo>> AlienPlayDungeonInfo;
    Ref<BRHeartHeaterInfo> heartHeaterInfo;
    std::vector<std::int32_t> vecClearBonusPassiveType;
    bool skipBattleHeartHeater = false;
    Ref<WorldRaidInfo> worldRaidInfo;
    std::vector<Ref<BRPairInt2>> worldRaidClearInfo;
    OrderedMap<std::int32_t, Ref<BRWorldRaidDailyReward>> WorldRaidDailyReward;

    // Arenas.
    Ref<BRRankingInfo> userPVPRankInfo; // none until a reply brings it
    Ref<BRArenaInfo> userArenaInfo;     // none until a reply brings it
    std::vector<Ref<BRArenaMatchUser>> userArenaMatchUser;
    Ref<ArenaMatchUser> selectedPvPMatchPlayer;
    Ref<TagArenaInfo> tagArenaMatchUserInfo;
    Ref<WorldArenaInfo> worldArenaInfo;

    // Shops.
    OrderedMap<std::int32_t, Ref<BRScriptShopInfoEx>> ShopScriptInfo;
    OrderedMap<std::int32_t, Ref<BRScriptShopInfoEx>> ShopLimitScriptInfo;
    OrderedMap<std::int32_t, Ref<BRShopGoods>> ShopInfo; // the player's purchases
    OrderedMap<std::int32_t, Ref<BRSellLimit>> sellLimit;
    OrderedMap<std::int32_t, Ref<BRSubScriptionSaleInfo>> dicSubscriptionSaleInfo;
    OrderedMap<std::int32_t, Ref<BRAdvertisingReward>> dicAdvertisingReward;
    DateTime FirstShopBuyTime;
    Ref<BRPackman> packman;
    Ref<BROrdealTowerShop> ordealShopTowerInfo;
    OrderedMap<std::int32_t, Ref<BRHeroPassEvent>> heroPassInfoList; // by pass type

    // Summons.
    OrderedMap<std::int32_t, Ref<BRDimensionGacha>> DicDimensionGacha;
    OrderedMap<std::int32_t, Ref<BRPairInt2>> gachaRelayPoint;
    OrderedMap<std::int32_t, Ref<BRIntIntInt>> gachaRelayPointGauge;
    OrderedMap<std::int32_t, Ref<BRGachaDaySummonsCount>> gachaDaySummonsCount;
    std::vector<Ref<BRGachaChoiceCubeInfo>> gachaChoiceCubeInfo;
    std::vector<Ref<BRSelectGacha>> selectGachaList;
    Ref<BRGachaEvent> gachaEvent;
    OrderedMap<std::int32_t, Ref<BRGachaEventReward>> vecGachaEventReward;
    Ref<BRGachaSummonFreeEvent> gachaSummonFreeEvent;

    // Attendance and events.
    Ref<BRAttendanceInfo> Attendance;
    OrderedMap<std::int32_t, Ref<BRAttendanceEvent>> attendanceEventList; // by event type
    Ref<BRAttendanceEvent2> attendanceEvent2Info;
    Ref<BRAttendanceMissionEvent> AttendanceMissionEvent;
    OrderedMap<std::int32_t, Ref<BRActionEvent>> ActionEvent;
    Ref<BRRelayMissionEvent> relayMissionEvent;

    // What is selected until something else is. What only one screen is to show travels with the change of scene instead.
    std::int32_t SelectDungeon = 1;          // the stage of the screen on show; the story map opens there. See SetContents
    std::int64_t SelectUnitUID = 1;          // whom the hero screens show
    Ref<BRAlienDungeonInfo> selectAlienInfo; // the boss whose HP the battle takes over
};

// All that lasts as long as the program runs: choices of the player at this device, and what each login sets anew.
struct RunState {
    RunState();

    // Set by the sign-in and by the login's replies.
    std::int32_t AccountID = 0;
    DateTime RegDate;
    std::int32_t SkinItemID = -1;
    std::int32_t TutorialTeamType = 0;
    Ref<BRPlayState> brPlayState; // the interrupted battle, if any
    Ref<BRDungeonAutoPlayInfo> UserDungoenAutoPlayInfo;
    Ref<UnitEquipSaveDataList> saveEquipData;
    std::vector<Ref<BRScriptCountPrice>> ShopCountPriceScriptInfo;

    std::vector<Ref<const ScriptUserRankEXP>> RankInfo;
    std::optional<std::int64_t> syncTicks; // server time minus the device's UTC; none until a server has told its time

    // The battle being prepared or fought.
    Ref<SubtractiveRandom> playRandom;
    Ref<SubtractiveRandom> LocalRandom;
    std::int32_t randomSeed = 0;
    std::int32_t playRandCount = 0;
    std::vector<std::string> GetPlayRandLogList;
    std::int32_t uidPlayObject = 0; // numbers the buffs and passives of a battle
    bool SkipBattle = false;
    bool skipBattlePvp = false;
    bool skipBattleTagPvp = false;
    bool checkSaveGameData = false; // test builds: write the battle's snapshot file
    Ref<DungeonRepeatPlay> dungeonRepeatPlayInfo;
    Ref<DungeonRepeatFastPlay> dungeonRepeatFastPlayInfo;

    // The tag-arena match being fought.
    std::int32_t tagArenaRound = 0;
    std::vector<std::int32_t> tagArenaResult;
    std::int32_t tagArenalogCount = 0;
    bool tagArenaSkipAni = false;
    Ref<SaveTagArenaInfoTable> tagPlayData;
    Ref<SaveTagArenaInfoTableV2> tagPlayDataV2;
    Ref<BRArenaBattleLog> tagArenaBattleLog;

    // What is selected until something else is.
    ContentsType SelectContents = ContentsType::Dungeon; // of the selected dungeon
    std::int32_t selectPvPMatchPlayerUID = 0;            // the arena opponent's account

    // What a reply has brought for the screen that asked.
    Ref<ArenaMatchUser> selectPvPMatchFriendInfo; // the friend's defence
    std::vector<Ref<BRResourceInfo>> accessoryGachaEquipItemResult;
    std::vector<Ref<BRAccessoryInfo>> accessoryGachaAccessoryResult;

    // The interface.
    std::int64_t chatUid = 0; // numbers the lines of all chats
    std::int32_t ChatChannelState = 0;
    float _chatAlphaValue = 0.8f; // see SetChatAlphaValue
    bool ChatPreView = true;
    bool openFiestaEventPopupbox = false;
    bool ShowDownloadViewer = false;
    bool flotingMenuOpen = false;
    AssetUnloadOption assetUnloadOption = AssetUnloadOption::DEFAULT;

    Subject<Ref<BRPartyInfo>> _changeParty;
    Subject<bool> _flotingMenuOpen;
};

struct PlayerState : LoginState, RunState {};

namespace BMUserInfo {

// The one store of all that the client knows of its player. The other headers of this folder hold its operations by topic.
PlayerState& State();

// Forgets the former account. Runs when the sign-in screen opens.
void InitData();

// Carries a changed party slot, or none when the arena opponent has changed.
Stream<Ref<BRPartyInfo>> OnChangeParty();

// Carries false when the back key asks the floating menu to close.
Stream<bool> OnFlotingMenuOpen();

} // namespace BMUserInfo
