#pragma once

#include "base/enums/auth_type.h"
#include "base/enums/e_resolution_type.h"
#include "base/enums/modes/guild_raid_difficulty_type.h"
#include "engine/core/fields.h"

// One way in which this device has signed in. The file keeps the id only of a guest and of a test account.
struct SaveAuth {
    AuthType authType = AuthType::None;
    std::string uuid;

    FIELDS(authType, uuid)
};

// A player whose chat lines are hidden.
struct ChatUserBlockInfo {
    std::int32_t nationID = 0;
    std::int32_t accountID = -1;
    std::string nickname;
    std::int64_t exp = -1;
    std::int32_t representProfile = -1;
    std::int32_t totalPower = 0;

    FIELDS(nationID, accountID, nickname, exp, representProfile, totalPower)
};

// All that auth.json holds. Nations and languages are language codes of the device; -1 until they are chosen.
struct SaveAuthList {
    std::int32_t Terms = 0; // 1 once they are agreed to
    std::int32_t MenuSelUnit = 0;
    bool FirebaseMessageAll = true;
    bool FirebaseMessageEvening = true;
    bool FirebaseMessageGachaOn = false;
    bool AlienPush = true; // tell of alien dungeons that friends have found
    bool LowMemoryMode = false;
    std::int32_t FpsValue = 60;
    bool CameraFixAction = false;   // keeps the battle's camera still during skills
    std::int32_t skipScenario = -1; // -1 not asked yet, 0 play the stories, 1 skip them
    AuthType currentAuthType = AuthType::None;
    std::vector<SaveAuth> authInfo; // at most one of each type
    float FloatingPositionX = 1230;
    float FloatingPositionY = 670;
    EResolutionType resolutionType = EResolutionType::FIX;
    GuildRaidDifficultyType guildRaidDifficultyType = GuildRaidDifficultyType::None;
    float worldRaidMiniChatUIPositionX = 66;
    float worldRaidMiniChatUIPositionY = 217;
    float worldRaidWindowChatUIPositionX = 278;
    float worldRaidWindowChatUIPositionY = 513;
    std::int32_t chatChannelID = 1;
    std::int32_t selectLanguage = -1;
    std::int32_t selectVoiceLanguage = -1;
    std::int32_t selectNationID = -1;
    std::int32_t selectServerGroup = -1;
    bool InGameChatUIOn = true;
    std::int32_t lastDungeonID = -1;
    std::int32_t lastNextDungeonID = -1;
    float unitDetailScale = 1;
    bool ExternalStorageUseQuestion = false;
    bool bNewUser = false;   // holds for one run only
    bool bAdultAuth = false; // the player has confirmed being of age, for purchases
    bool flotingMenuHide = false;
    bool backImageHide = false;
    std::vector<ChatUserBlockInfo> chatUserBlockList; // of all nations

    FIELDS(Terms, MenuSelUnit, FirebaseMessageAll, FirebaseMessageEvening, FirebaseMessageGachaOn, AlienPush, LowMemoryMode,
           FpsValue, CameraFixAction, skipScenario, currentAuthType, authInfo, FloatingPositionX, FloatingPositionY,
           resolutionType, guildRaidDifficultyType, worldRaidMiniChatUIPositionX, worldRaidMiniChatUIPositionY,
           worldRaidWindowChatUIPositionX, worldRaidWindowChatUIPositionY, chatChannelID, selectLanguage, selectVoiceLanguage,
           selectNationID, selectServerGroup, InGameChatUIOn, lastDungeonID, lastNextDungeonID, unitDetailScale,
           ExternalStorageUseQuestion, bNewUser, bAdultAuth, flotingMenuHide, backImageHide, chatUserBlockList)
};
