/*
 * Writes a made-up player straight into the static store of BMUserInfo, as records and with no
 * server reply. AddPlayer sets the name and starts the battle random numbers, then calls four
 * helpers that each add one kind of record. The helpers share only that store and the two counts
 * above them. The amounts are constants, and only the week is worked out from the store's clock.
 */
#include "support/sample_player.h"

#include "base/records/account/br_collection_info.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/account/br_season_value.h"
#include "base/records/account/br_user_info.h"
#include "base/records/dungeons/br_dungeon_auto_play_fast_reward.h"
#include "base/records/dungeons/br_dungeon_auto_play_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/account.h"
#include "data/player/battles/battle_random.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"

namespace SampleWorld {

namespace {

constexpr std::int32_t HeroCount = 8;
constexpr std::int32_t ClearedStages = 5;

void AddHeroes()
{
    for (std::int32_t id = 1; id <= HeroCount; ++id) {
        const auto hero = Ref<BRUnitInfo>::Make();
        hero->UID = 100 + id;
        hero->ID = id;
        // UIDs run from 101 to 108, so one can't pass for an ID of 1 to 8. Levels fall as IDs
        // rise, from 10 for hero 1 to 3 for hero 8.
        hero->Level = 11 - id;
        BMUserInfo::AddUnit(hero);
    }
}

void AddResources()
{
    using enum ResourceType;
    // The first pair is spelled out because the list's type is deduced from it; the braced ones
    // then follow.
    for (const auto& [type, amount] : {std::pair(Gold, 1'250'000), {LvUpMet, 8'400}, {TierUpMet, 320}, {Cash, 1'500}})
        BMUserInfo::AddResource(Ref<BRResourceInfo>::Make(type, -1, -1, amount));
}

void AddProgress()
{
    for (std::int32_t stage = 1; stage <= ClearedStages; ++stage)
        BMUserInfo::AddCollection(Ref<BRCollectionInfo>::Of({ToInt(CollectionType::DungeonClearCount), stage, -1, 1}));
    // Auto play stands at the last stage that the loop has marked as cleared, so both go by
    // ClearedStages.
    BMUserInfo::State().UserDungoenAutoPlayInfo = Ref<BRDungeonAutoPlayInfo>::Of({.DungeonID = ClearedStages});
    BMUserInfo::State().dungeonAutoPlayFastReward = Ref<BRDungeonAutoPlayFastReward>::Of({.FastRewardRecvCount = 1});
}

void AddWeek()
{
    const DateTime today = BMUserInfo::GetTime().Date();
    // Going back by the weekday's number lands on day 0: from a Wednesday, number 3, that is three
    // days. The week then always holds today.
    const DateTime sunday = today.AddDays(-today.DayOfWeek());
    BMUserInfo::AddSeasonValue(Ref<BRSeasonValue>::Of({ToInt(SeasonType::Weekly), 1, sunday, sunday.AddDays(7)}));
}

} // namespace

void AddPlayer()
{
    BMUserInfo::SetUserInfo({.NickName = "Wanderer", .RepresentProfile = 1});
    BMUserInfo::initPlayRand();
    AddHeroes();
    AddResources();
    AddProgress();
    AddWeek();
}

} // namespace SampleWorld
