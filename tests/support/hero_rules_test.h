#pragma once

#include "base/enums/bm_error.h"
#include "base/records/account/br_resource_info.h"
#include "data/player/possessions/resources.h"
#include "support/running_events.h"
#include "support/sample_heroes.h"
#include "support/world_test.h"

// An amount of a resource, in a form that tests can write and compare.
struct Amount {
    ResourceType type;
    std::int32_t id;
    std::int64_t value;

    bool operator==(const Amount&) const = default;
    friend void PrintTo(const Amount& amount, std::ostream* out)
    {
        *out << EnumName(amount.type) << ' ' << amount.id << " x" << amount.value;
    }
};

// The sample world, with a player whose holdings and running events a test sets.
class HeroRulesTest : public WorldTest {
protected:
    // What the start-up has logged is not the test's.
    HeroRulesTest() { TakeWarnings(); }

    static void Hold(const Amount& amount)
    {
        BMUserInfo::AddResource(Ref<BRResourceInfo>::Make(amount.type, amount.id, -1, amount.value));
    }

    static std::vector<Amount> AmountsOf(const std::vector<Ref<BRResourceInfo>>& resources)
    {
        std::vector<Amount> amounts;
        for (const auto& resource : resources)
            amounts.push_back({static_cast<ResourceType>(resource->Type1), resource->Type2, resource->Value1});
        return amounts;
    }

    // The check asks for these costs in this order and at exactly these amounts, and refuses each with its code.
    // Afterwards the player holds them all.
    static void ExpectCosts(const std::function<BMError()>& check, const std::vector<std::pair<Amount, BMError>>& costs)
    {
        for (const auto& [cost, refusal] : costs)
            Hold({cost.type, cost.id, cost.value - 1});
        for (const auto& [cost, refusal] : costs) {
            EXPECT_EQ(check(), refusal) << testing::PrintToString(cost);
            Hold(cost);
        }
    }
};
