#pragma once

#include "base/enums/market_type.h"
#include "engine/core/enum.h"
#include "engine/core/fields.h"

// The build record: live service or test build, and the servers of a test build.
struct ResourceServerInfoData {
    bool isReal = true;
    std::string testServer;
    std::string testServer2;
    std::string testServer3;
    std::string testCdn;
    std::int32_t testPort = 0;
    std::int32_t testPort2 = 0;
    std::int32_t testPort3 = 0;

    FIELDS(isReal, testServer, testServer2, testServer3, testCdn, testPort, testPort2, testPort3)
};

// What an operator sets without touching code: res/settings.json, and on top of it the settings.json that is shipped beside
// the built-in pack. Addresses are whole, with their scheme.
struct Settings {
    std::string identifier; // of the application; it decides the edition
    std::string version;
    std::string platform; // "Android" or "iOS": whose packs are fetched
    MarketType market = MarketType::AOS;
    std::string contentHost;
    std::string geoIpHost; // empty: the country is not asked for
    std::string koreanStorePage;
    std::string globalStorePage;
    std::string tableKey; // 32 characters; never logged
    bool fullScreen = true;
    ResourceServerInfoData bromserverInfo;

    FIELDS(identifier, version, platform, market, contentHost, geoIpHost, koreanStorePage, globalStorePage, tableKey, fullScreen,
           bromserverInfo)

    bool IsKoreanEdition() const { return identifier == "com.bromworks.aldervane"; }
    const std::string& StorePage() const { return IsKoreanEdition() ? koreanStorePage : globalStorePage; }

    // Read at first use. Only tests and tools change them.
    static Settings& Current();
};
