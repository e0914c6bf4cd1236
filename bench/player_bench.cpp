/*
 * Measures the player's store without any screen: filling it at login, applying a small set of
 * changes, and asking for the hub's alarms. LargeAccount makes the records once, and its LogIn
 * puts them into the state that BMUserInfo shares across the program. Each benchmark therefore
 * holds one LargeAccount for its whole run, and the account's destructor resets the managers
 * before the next begins.
 */
#include "base/enums/heroes/e_item_type.h"
#include "base/enums/rewards/mission_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/all.h"
#include "data/player/alarms.h"
#include "data/player/battles/dungeons.h"
#include "data/player/battles/hero_dungeons.h"
#include "data/player/br_local_data.h"
#include "data/player/change_map.h"
#include "data/player/change_set.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/possessions/units.h"
#include "data/player/social/friends.h"
#include "data/player/social/mail.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "engine/core/coding/cipher.h"
#include "engine/core/files.h"
#include "engine/core/managed.h"
#include "engine/core/ref.h"
#include "sample/server/sample_world.h"

#include <benchmark/benchmark.h>
#include <filesystem>

using namespace BMUserInfo;

namespace {

// Each hero also brings two artifacts, two scene cards and two accessories, so the store holds
// 2000 of each.
constexpr int Heroes = 1000;
constexpr int Resources = 6000;

// Naming the type once here lets callers pass just the braces with the fields.
template<class Record> Ref<Record> New(Record record)
{
    return Ref<Record>::Of(std::move(record));
}

// The records of a large account as a login brings them, and the sample world's tables for as long as it lives.
struct LargeAccount {
    // The new GUID gives each account a folder of its own, so two runs at once don't share data,
    // and the destructor can delete it whole.
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("aldervane-bench-" + NewGuid());
    BRCheckServerInfo records;

    LargeAccount()
    {
        // The tables are loaded before the records are made, because the mission loop below takes
        // its rows from BMMission::GetMissionList.
        Files::SetDataFolder(folder);
        SampleWorld::InstallPacks();
        SampleWorld::LoadTables();
        for (int uid = 0; uid < Heroes; ++uid)
            AddEquippedHero(uid);
        for (int id = 0; id < Resources; ++id)
            records.vecAddResourceInfo.push_back(Ref<BRResourceInfo>::Make(ResourceType::Item, id, -1, 10));
        // Every mission is held and none can be claimed, so that no alarm stops early.
        for (int type = 0; type < ToInt(MissionType::Achievements); ++type)
            for (const auto& row : BMMission::GetMissionList(static_cast<MissionType>(type)))
                records.vecAddMissionInfo.push_back(
                    New<BRMissionInfo>({.ID = row->missionID, .Type = type, .StartCollectionValue = 0}));
    }

    ~LargeAccount()
    {
        // The managers are reset while their data folder still exists; it is deleted last.
        ResetManagers();
        Files::Delete(folder);
    }

    void AddEquippedHero(std::int64_t uid)
    {
        const auto hero = Ref<BRUnitInfo>::Make();
        hero->UID = uid;
        // The IDs go round from 1 to 16: UID 15 gets 16 and UID 16 gets 1 again. Many heroes
        // therefore share an ID, and only the UID tells them apart.
        hero->ID = 1 + uid % 16;
        // One piece for each slot from Weapon to Boots, both included. The item's ID follows the
        // slot, so slot 2 gets 10201.
        for (int slot = ToInt(EItemType::Weapon); slot <= ToInt(EItemType::Boots); ++slot)
            hero->vecEquipInfo.push_back(New<BRUnitEquipInfo>({uid, slot, 10001 + 100 * slot}));
        // Hero 3 gets the pieces 6 and 7, and no other hero gets the same. The three kinds use the
        // same numbers, each in its own list.
        for (const auto piece : {2 * uid, 2 * uid + 1}) {
            records.vecAddArtifactInfo.push_back(New<BRArtifactInfo>({.UID = piece, .ID = 30103, .EquipUnitUID = uid}));
            records.vecAddSceneCard.push_back(New<BRSceneCard>({.UID = piece, .ID = 50001, .EquipUnitUID = uid}));
            records.vecAddAccessoryInfo.push_back(New<BRAccessoryInfo>({.UID = piece, .ID = 40101, .EquipUnitUID = uid}));
        }
        records.vecAddUnitInfo.push_back(hero);
    }

    // Through the list forms, which also note every piece in a change map: the dearest way to fill the store.
    void LogIn() const
    {
        // Shared by the four list calls and dropped at the end; it is here for the cost of filling
        // it.
        ChangeMap unseen;
        AddResource(records.vecAddResourceInfo);
        // Heroes go in before the pieces, whose EquipUnitUID names them.
        AddUnit(records.vecAddUnitInfo, unseen);
        AddArtifact(records.vecAddArtifactInfo, unseen);
        AddSceneCard(records.vecAddSceneCard, unseen);
        AddAccessory(records.vecAddAccessoryInfo, unseen);
        AddMission(records.vecAddMissionInfo);
    }
};

void FillPlayerState(benchmark::State& state)
{
    const LargeAccount account;
    for (auto _ : state) {
        // Each round adds records with the same UIDs, so the state is set up anew first, and that
        // counts in the time.
        InitData();
        account.LogIn();
    }
    state.SetLabel("5 ms");
}
BENCHMARK(FillPlayerState)->Unit(benchmark::kMillisecond);

// Deletes the oldest hero, artifact and card, adds them anew, and changes four amounts.
void ApplyChangeSetOfTen(benchmark::State& state)
{
    const LargeAccount account;
    account.LogIn();
    const auto& all = account.records;
    BRCheckServerInfo set;
    // Four amounts, three deletions and three additions make the ten changes. The amounts stay the
    // same in all rounds.
    set.vecAddResourceInfo.assign(all.vecAddResourceInfo.begin(), all.vecAddResourceInfo.begin() + 4);
    std::size_t next = 0;
    for (auto _ : state) {
        // The same record is deleted and added, so the store keeps its size however many rounds
        // run. The index wraps at each list's own length: round 1000 takes hero 0 again, but
        // artifact 1000 of 2000.
        set.vecAddUnitInfo = set.vecDelUnitInfo = {all.vecAddUnitInfo[next % all.vecAddUnitInfo.size()]};
        set.vecAddArtifactInfo = set.vecDelArtifactInfo = {all.vecAddArtifactInfo[next % all.vecAddArtifactInfo.size()]};
        set.vecAddSceneCard = set.vecDelSceneCard = {all.vecAddSceneCard[next % all.vecAddSceneCard.size()]};
        ++next;
        CheckServerInfo(set);
    }
    state.SetLabel("200 us");
}
BENCHMARK(ApplyChangeSetOfTen)->Unit(benchmark::kMicrosecond);

void CheckHubAlarms(benchmark::State& state)
{
    const LargeAccount account;
    account.LogIn();
    // Set once, after LogIn and before the loop, so that the time holds nothing but the checks.
    State().AttendanceMissionEvent->AttendanceCount = 7;
    State().GuildMember->MemberState = ToInt(BRGuildMember::EMEMBER_STATE::GUILD_MEMBER);
    BRLocalData::Instance().relayMissionOpenType = 1;
    AddHeroPassInfo(New<BRHeroPassEvent>({.Season = 1}));
    AddResource(Ref<BRResourceInfo>::Make(ResourceType::HeroDungeonTicket, -1, -1, 1));
    for (auto _ : state) {
        // An array calls all the checks, where a chain of || would stop at the first alarm that is
        // on.
        std::array badges{IsAlarmFiestaEvent(),
                          IsAlarmHeroPassAllWeekEvent(),
                          IsAlarmHeroPassDayEvent(),
                          IsAlarmRelayMission(),
                          IsAlarmStoryRush(0),
                          IsVisibleGuildAlarm(),
                          CheckNewPost(),
                          CheckApplicationFriend(),
                          IsEnablePlayHeroDungeon(),
                          IsBossAdventureEnd(),
                          HasHeroPass2WillReceiveReward(-1)};
        // Nothing else uses the answers, so without this the compiler could drop work whose result
        // is never read.
        benchmark::DoNotOptimize(badges);
    }
    state.SetLabel("200 us");
}
BENCHMARK(CheckHubAlarms)->Unit(benchmark::kMicrosecond);

} // namespace
