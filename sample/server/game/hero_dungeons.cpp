/*
 * Starts, ends and skips the stages that belong to single heroes, each of which can be won once a
 * day for a ticket. A start checks the stage and the party but takes nothing. The ticket is paid
 * by Settle, which battles and skips share, so a lost battle costs none. The day of the last win
 * is kept in the stage's clear record, and that is what closes the stage until the next day.
 */
#include "data/player/battles/hero_dungeons.h"
#include "base/enums/battle/dungeon_clear.h"

#include "base/enums/modes/party_type.h"
#include "base/records/dungeons/br_hero_dungeon_clear_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/locks.h"
#include "data/rules/modes/special_mode_rows.h"
#include "data/rules/modes/special_modes.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/players.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/dungeons.h"

namespace Server {

namespace {

// Tested before EndsBattle, because a skip has no battle that could be ended.
constexpr std::int32_t Skipped = 3; // beside the ends of DungeonClear
constexpr std::array VeteransStages{10011, 10021, 10141, 10142, 10591, 10592};
constexpr std::int32_t VeteransStageOfToday = 10141;

// Refuses an id that is unknown or belongs to another mode, so the rest can rely on a hero stage.
Ref<const DungeonData> StageOf(std::int32_t dungeonID)
{
    const auto stage = Require(BMContents::GetDungeonData(dungeonID));
    Require(stage->ModeType() == ContentsType::Hero);
    return stage;
}

// Shared by the start of a battle and by a skip. The ticket is only looked for here.
void RequirePlayable(const DungeonData& stage)
{
    const auto chapter = Require(BMContents::GetHeroDungeonChapterDataWithUnitID(stage.UnitID));
    Require(!BMUserInfo::CheckClearHeroDungeonToday(stage.DungeonID()), BMError::Error_ClearedDungeon);
    Require(BMUserInfo::CheckUnitFromID(chapter->OpenUnitID) && BMUserInfo::IsHeroDungeonPlayable(stage) &&
                !BMEvent::CheckHeroDungeonLockEvent(chapter->GroupID, chapter->UnitID),
            BMError::Error_NotOpenDungeon);
    Require(BMUserInfo::CompareResourceValue(1, ResourceType::HeroDungeonTicket), BMError::NotEnoughHeroDungeonJoinCost);
}

void MarkCleared(std::int32_t dungeonID, std::int32_t day)
{
    BMUserInfo::AddHeroDungeonClearInfo(Ref<BRHeroDungeonClearInfo>::Of({dungeonID, day}));
}

// False without a record, and also if the last win was on another day.
bool IsClearedOn(std::int32_t dungeonID, std::int32_t day)
{
    const auto cleared = State().HeroDungeonClearInfo.Get(dungeonID);
    return cleared && cleared->ClearDailySeason == day;
}

// Only a win takes the ticket and that day's play.
void Settle(const DungeonData& stage, bool isWon, std::int32_t day)
{
    // Read before anything is counted, so that this very win can't make the stage look cleared
    // before.
    const bool isFirst = !BMContents::CheckDungeonClear(stage.DungeonID());
    CountPlay(stage, isWon);
    if (!isWon)
        return;
    Pay(ResourceType::HeroDungeonTicket, -1, 1);
    GrantClearRewards(stage, isFirst);
    Count(CollectionType::HeroDungeonClearCount, stage.DungeonID());
    // Marks the day that was passed in, which for a battle is its own day and not necessarily
    // today.
    MarkCleared(stage.DungeonID(), day);
}

} // namespace

HANDLER(HeroDungeonStart, std::int32_t dungeonID, PartySlots changed)
{
    const auto stage = StageOf(dungeonID);
    RequirePlayable(*stage);
    const std::int32_t partyType = BMContents::GetChaptorHeroDungeonPartyType(stage->UnitID);
    MergePartyFor(dungeonID, partyType, changed);

    std::vector<std::int32_t> party;
    // Empty slots come as null and are left out, so the check below sees only the IDs of heroes
    // who are there.
    for (const auto& hero : BMUserInfo::GetPartyUnitInfo(partyType))
        if (hero)
            party.push_back(hero->ID);
    // Judges the party as merged. If it doesn't fit the stage, no battle begins.
    Require(BMUserInfo::CheckHerodungeonOpen(dungeonID, party).open, BMError::Error_EnoughHeroDungeonJoinUnit);
    BeginBattle(dungeonID);
    Reply(changed, Changes());
}

HANDLER(HeroDungeonEnd, std::int32_t dungeonID, std::int32_t clearType, bool, std::string)
{
    const auto stage = StageOf(dungeonID);
    if (clearType == Skipped) {
        RequirePlayable(*stage);
        Require(BMUserInfo::IsHeroDungeonClearedOnce(dungeonID), BMError::Error_HeroDungeonNotYetClear);
        Settle(*stage, /*isWon=*/true, Season());
    } else if (EndsBattle(dungeonID)) {
        const std::int32_t day = DayOfBattle();
        // A battle may end on a later day than its own. If it belongs to day 100 and ends on day
        // 101, a win already marked for either day makes this one count as not won, so it neither
        // pays nor takes a second ticket.
        Settle(*stage, clearType == DungeonClear::Won && !IsClearedOn(dungeonID, day) && !IsClearedOn(dungeonID, Season()), day);
    }
    // The client stores this record, so a stage without a win gets one too.
    if (!State().HeroDungeonClearInfo.Contains(dungeonID))
        BMUserInfo::AddHeroDungeonClearInfo(Ref<BRHeroDungeonClearInfo>::Of({dungeonID}));
    // Read only after the step above, so there is a record to send in each case.
    Reply(Changes(), State().HeroDungeonClearInfo.Get(dungeonID));
}

// He is part of the way through four tales, with his story team.
WHEN(MadeVeteran)
{
    for (const std::int32_t id : VeteransStages) {
        Count(CollectionType::DungeonClearCount, id);
        Count(CollectionType::HeroDungeonClearCount, id);
    }
    // Only this stage has used up today's play. The others are counted as cleared but get no day.
    MarkCleared(VeteransStageOfToday, Season());
    for (const auto& chapter : BMContents::GetChaptorHeroDungeonList())
        SetTeam(chapter->partyType, BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::Dungeon)));
}

} // namespace Server
