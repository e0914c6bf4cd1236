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

// What the push and the analytics service know one edition by. Never logged.
struct EditionServices {
    std::string pushApplicationId;
    std::int32_t adjustSecretId = 0;
    std::array<std::int32_t, 4> adjustSecret{};

    FIELDS(pushApplicationId, adjustSecretId, adjustSecret)
};

// The advertising service's units for rewarded videos.
struct AdUnits {
    std::string aosAdUnitID_Freemail;
    std::string aosAdUnitID_FreeGacha;
    std::string testAdUnitID; // for both, in a test build
    std::vector<std::string> testDevices;

    FIELDS(aosAdUnitID_Freemail, aosAdUnitID_FreeGacha, testAdUnitID, testDevices)
};

// On a desktop: how the stand-in of a service answers, both by the names of engine/platform/services.
struct StandInSetting {
    std::string service;
    std::string outcome;

    FIELDS(service, outcome)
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
    std::string officialWebPage;
    std::string tableKey; // 32 characters; never logged
    bool fullScreen = true;
    ResourceServerInfoData bromserverInfo;
    EditionServices koreanServices;
    EditionServices globalServices;
    AdUnits adUnits;
    std::vector<StandInSetting> standIns;

    FIELDS(identifier, version, platform, market, contentHost, geoIpHost, koreanStorePage, globalStorePage, officialWebPage,
           tableKey, fullScreen, bromserverInfo, koreanServices, globalServices, adUnits, standIns)

    bool IsKoreanEdition() const { return identifier == "com.bromworks.aldervane"; }
    const std::string& StorePage() const { return IsKoreanEdition() ? koreanStorePage : globalStorePage; }
    const EditionServices& Services() const { return IsKoreanEdition() ? koreanServices : globalServices; }

    // Read at first use. Only tests and tools change them.
    static Settings& Current();
};
