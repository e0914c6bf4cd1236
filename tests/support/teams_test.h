#pragma once

#include "base/enums/modes/party_type.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/parties.h"
#include "engine/ui/input/simulated_input.h"
#include "support/mode_test.h"

// The base of tests of modes for which a player lines up several teams.
class TeamsTest : public ModeTest {
protected:
    using ModeTest::ModeTest;

    static std::set<std::int64_t> HeroesOf(std::int32_t party)
    {
        std::set<std::int64_t> uids;
        for (const auto& hero : BMUserInfo::GetPartyUnitInfo(party))
            uids.insert(hero->UID);
        return uids;
    }
    static std::set<std::int64_t> HeroesOf(PartyType party) { return HeroesOf(ToInt(party)); }

    // Drags a team's row by its grip.
    void DragUp(std::string_view row, float distance)
    {
        const Vec2 grip = SimulatedInput::CenterOf(Scene::Root().FindBelow(row)->FindBelow("Grip"));
        SimulatedInput::Down(grip);
        for (float rise = 10; rise <= distance; rise += 10)
            SimulatedInput::Move(grip + Vec2{0, rise});
        SimulatedInput::Up(grip + Vec2{0, distance});
        Settle();
    }
};
