/*
 * Sets up a dungeon battle from a few numbers. Prepare writes the heroes, their party and the seed
 * into the player's data, which has to happen before Begin builds the Battle and loads it. After
 * that the battle moves on only as its queued steps are played, and PlayWithoutFrames plays them
 * until PlayQueuedSteps answers false.
 */
#include "sample/server/plain_battle.h"

#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/battle_setup.h"
#include "battle/steps/step_route.h"
#include "data/player/battles/battle_random.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/selection.h"
#include "data/rules/heroes/awakening.h"

namespace {

using enum EUnitPosition;
constexpr std::array Places{EFront_1, EFront_2, EBack_1, EBack_2, EBack_3};
// Beyond those of the sample's players.
constexpr std::int64_t FirstUID = 900'001;

} // namespace

void PlainBattle::Prepare() const
{
    BMUserInfo::SetContents(ContentsType::Dungeon, dungeonID);
    const auto party = ToInt(BMUserInfo::ConvertPartyInfo(ContentsType::Dungeon));
    // Each of the five places gets a slot, even without a hero: with four heroes, EBack_3 gets one
    // whose UnitUID is left as made.
    for (std::size_t place = 0; place < Places.size(); ++place) {
        const auto slot = Ref<BRPartyInfo>::Of({party, ToInt(Places[place])});
        if (place < heroes.size()) {
            const auto hero = Ref<BRUnitInfo>::Make();
            // The slot finds its hero by this UID: hero 3 gets 900004. The same id twice would
            // give two heroes one UID.
            slot->UnitUID = hero->UID = FirstUID + heroes[place];
            hero->ID = heroes[place];
            hero->Level = level;
            hero->Tier = tier;
            if (isAwakened)
                hero->vecAwakenInfo = BMUnit::GetUnitAwakenTestPartsInfo(hero->ID);
            BMUserInfo::AddUnit(hero);
        }
        BMUserInfo::AddParty(slot, /*update=*/false);
    }
    BMUserInfo::initPlayRand(seed);
}

std::unique_ptr<Battle> PlainBattle::Begin(std::unique_ptr<StepRoute> route, BattleView& view) const
{
    Prepare();
    auto battle =
        std::make_unique<Battle>(std::make_unique<BattleMode>(ContentsType::Dungeon, StoryManaPerTurn), std::move(route), view);
    InitScene(*battle);
    RM_PlayGameInfoLoading(*battle);
    return battle;
}

std::unique_ptr<Battle> PlainBattle::Begin() const
{
    return Begin(nullptr);
}

void PlayWithoutFrames(Battle& battle)
{
    while (PlayQueuedSteps(battle)) {
    }
}
