// The dungeons of the fiesta. Their monsters keep their wounds until all have fallen, or the event begins anew.
#include "base/enums/modes/party_type.h"
#include "base/records/dungeons/br_event_dungeon_info.h"
#include "base/records/dungeons/br_event_dungeon_mon_info.h"
#include "data/player/battles/dungeons.h"
#include "data/player/possessions/parties.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/event_lookups.h"
#include "sample/server/core/events.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/monsters.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/dungeons.h"

namespace Server {

namespace {

// They are to last for some attempts.
constexpr double HPFactor = 5;
constexpr std::int64_t DamagePerGold = 40;

// Builds a new record in which each monster has its full HP both as the current and as the highest
// value. The record carries the event's season, by which an outdated one is recognised later.
void RenewMonsters(const DungeonData& dungeon)
{
    const auto record = Ref<BREventDungeonInfo>::Of({EventSeason(), dungeon.DungeonID()});
    for (const auto& row : dungeon.MonsterList()) {
        const std::int64_t hp = Truncate64(MaxHPOf(*row) * HPFactor);
        record->vecMonInfo.push_back(Ref<BREventDungeonMonInfo>::Of({row->position, hp, hp}));
    }
    BMUserInfo::AddEventDungeonInfo(record);
}

void Settle(const DungeonData& dungeon, const std::vector<Ref<BRPairInt2>>& damages)
{
    std::int64_t dealt = 0;
    for (const auto& damage : damages) {
        // A negative number would heal the monster and reduce the gold.
        Require(damage->second >= 0);
        const auto monster = Require(BMUserInfo::GetEventDungeonMonsterInfo(dungeon.DungeonID(), damage->first));
        // Damage beyond the HP left doesn't count. A blow of 500 against 300 HP takes 300, which
        // is worth 7 gold at 40 damage each.
        const std::int64_t taken = std::min<std::int64_t>(damage->second, monster->HP);
        monster->HP -= taken;
        dealt += taken;
    }
    // The division is done once, on the sum. Two blows of 30 bring 1 gold together, though each
    // alone would bring none.
    Grant(ResourceType::Gold, -1, dealt / DamagePerGold);

    // The win is read from the stored HP, so it may come after several battles that each wore the
    // monsters down.
    const bool isWon = BMUserInfo::GetEventDungeonMonsterCurrentHPAll(dungeon.DungeonID()) == 0;
    if (isWon) {
        // Whether this is the first clear has to be asked before CountPlay counts the win.
        GrantClearRewards(dungeon, !BMContents::CheckDungeonClear(dungeon.DungeonID()));
        RenewMonsters(dungeon);
    }
    CountPlay(dungeon, isWon);
}

} // namespace

HANDLER(EventDungeonStart, std::int32_t dungeonID, PartySlots changed, std::int32_t startScene, std::int32_t partyType)
{
    Require(std::ranges::count(BMEvent::GetFiestaEventDungeonIDList(), dungeonID) > 0, BMError::Error_TimeOverDungeon);
    Require(partyType == ToInt(PartyType::EventDungeon));
    const auto dungeon = Require(BMContents::GetDungeonData(dungeonID));
    const auto party = MergePartyFor(dungeonID, partyType, changed);

    // New monsters are set up on the first visit or when the season has changed. In all other
    // cases the player meets them as he left them.
    if (const auto kept = State().EventDungeonInfo.Get(dungeonID); !kept || kept->Season != EventSeason())
        RenewMonsters(*dungeon);
    // The tickets are paid only if BeginBattle answers true.
    if (BeginBattle(dungeonID))
        Pay(ResourceType::EventDungeonTicket, -1, dungeon->UseTickCount);
    Reply(State().EventDungeonInfo.Get(dungeonID), Changes(), startScene, party);
}

HANDLER(EventDungeonEnd, std::int32_t dungeonID, std::vector<Ref<BRPairInt2>> damages)
{
    Require(State().EventDungeonInfo.Get(dungeonID));
    // If no battle is ended by this call, the reported damage is ignored and the reply shows the
    // record unchanged.
    if (EndsBattle(dungeonID))
        Settle(*BMContents::GetDungeonData(dungeonID), damages);
    Reply(State().EventDungeonInfo.Get(dungeonID), Changes());
}

WHEN(LogsIn)
{
    // Records of dungeons that the tables no longer know are passed over, since there are no rows
    // to rebuild them from.
    for (const auto& kept : State().EventDungeonInfo.Values())
        if (const auto dungeon = BMContents::GetDungeonData(kept->DungeonID); dungeon && kept->Season != EventSeason())
            RenewMonsters(*dungeon);
}

WHEN(MadeVeteran)
{
    SetTeam(ToInt(PartyType::EventDungeon), BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::Dungeon)));
}

} // namespace Server
