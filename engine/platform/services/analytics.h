#pragma once

#include "engine/flow/load.h"
#include "engine/platform/services/service_answer.h"

#include <array>
#include <string>
#include <vector>

// Reports milestones and revenue to the service that tells which advertisement brought a player.
namespace Analytics {

struct Settings {
    std::string applicationToken;
    bool isProduction = false; // otherwise the service's sandbox
    std::int32_t secretId = 0;
    std::array<std::int32_t, 4> secret{};
};

struct Revenue {
    float amount = 0;
    std::string currencyCode;
    std::string transactionId;
};

struct Event {
    std::string token;
    std::vector<std::pair<std::string, std::string>> parameters;
    std::optional<Revenue> revenue;
};

void Start(Settings settings);
Load<ServiceAnswer> Track(Event event);
void SetPushToken(std::string token);
// The link that led to the installation, which the service opens itself.
Stream<std::string> OnDeferredLink();

} // namespace Analytics
