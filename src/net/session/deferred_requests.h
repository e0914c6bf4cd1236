#pragma once

#include <cstdint>
#include <string>

// Requests that anybody may ask the game session for by raising a flag. It sends one in each frame, in this order, while an
// account is signed in and the connection is up. On a new connection all others wait for the login.
struct DeferredRequests {
    void CheckServerInfoReq() { checkServerInfoReq = true; }
    void CheckEventInfoReq() { checkEventInfoReq = true; }

    bool checkServerInfoReq = false;
    bool logInReq = false;
    bool guildInfoReq = false; // a login tells of the player alone
    bool getScriptShopInfoReq = false;
    bool checkRefreshResourceReq = false;
    bool addUserDeviceReq = false;
    bool withdrawUserDeviceReq = false; // of the guest account
    bool changeTagArenaMatchUserReq = false;
    bool totalUnitPowerInfoReq = false;
    bool changeArenaMatchUserReq = false;
    bool checkEventInfoReq = false;
    bool newChangeChatChannelReq = false;

    // The platform account that addUserDeviceReq links.
    std::string deviceID;
    std::int32_t authType = -1;
};
