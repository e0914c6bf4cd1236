/*
 * Decides which hero dungeons can be played now and keeps the clear records that the server sends.
 * The checks build on each other: chapter or whole game, then hero, then single stage. A stage
 * needs its predecessor won once, no clear today and all its open rules met; a hero needs a ticket
 * and to be owned before the stages are looked at. Today's clear comes from HeroDungeonClearInfo,
 * while "ever won" comes from the collection's clear counter.
 */
#include "data/player/battles/hero_dungeons.h"

#include "base/enums/modes/season_type.h"
#include "base/enums/rewards/collection_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/record_lists.h"
#include "base/records/br_pair_int2.h"
#include "base/records/dungeons/br_hero_dungeon_clear_info.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/seasons.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/modes/special_mode_rows.h"
#include "data/rules/modes/special_modes.h"

namespace BMUserInfo {

namespace {

// Goes through every rule even after one has failed, so that the caller can show the state of
// each. A dungeon without rules stays open. When takesPart refuses a hero, his spec isn't checked
// and the rule counts as unmet.
template<class Test> HeroDungeonOpening CheckOpenRules(std::int32_t dungeonID, Test takesPart)
{
    HeroDungeonOpening opening;
    for (const Ref<const HerodungeonOpenSpec>& rule : BMContents::GetHeroDungeonOpenSpec(dungeonID)) {
        const bool met = takesPart(rule->value1) && CheckUnitSpec(rule->value1, rule->value2, rule->value3);
        opening.rules.push_back(Ref<BRPairInt2>::Make(rule->lockDescript, met ? 0 : -1));
        opening.open = opening.open && met;
    }
    return opening;
}

bool IsEntryPlayable(const HeroDungeonChapterData& entry)
{
    return IsEnablePlayHeroDungeonWithUnitID(entry.OpenUnitID);
}

} // namespace

void AddHeroDungeonClearInfo(const Ref<BRHeroDungeonClearInfo>& cleared)
{
    State().HeroDungeonClearInfo.Set(cleared->DungeonID, cleared);
}

void AddHeroDungeonClearInfo(const std::vector<Ref<BRHeroDungeonClearInfo>>& cleared)
{
    for (const auto& dungeon : cleared)
        AddHeroDungeonClearInfo(dungeon);
}

bool CheckClearHeroDungeonToday(std::int32_t dungeonID)
{
    const auto cleared = State().HeroDungeonClearInfo.Get(dungeonID);
    // A record from an earlier day remains in the map; comparing its daily season is what makes
    // the stage playable again.
    return cleared && CheckSeasonValue(SeasonType::Daily, cleared->ClearDailySeason);
}

bool IsHeroDungeonClearedOnce(std::int32_t dungeonID)
{
    return GetCollectionValue(CollectionType::HeroDungeonClearCount, dungeonID) > 0;
}

bool IsHeroDungeonReached(const DungeonData& stage)
{
    // A PreDungeonID of -1 marks the first stage of a line, which needs no earlier win.
    return stage.PreDungeonID() == -1 || IsHeroDungeonClearedOnce(stage.PreDungeonID());
}

HeroDungeonOpening CheckHerodungeonOpen(std::int32_t dungeonID)
{
    return CheckOpenRules(dungeonID, [](std::int32_t) { return true; });
}

HeroDungeonOpening CheckHerodungeonOpen(std::int32_t dungeonID, const std::vector<std::int32_t>& partyUnitIDs)
{
    // Here the rule's hero must be in the given party as well as meet the spec.
    return CheckOpenRules(dungeonID, [&](std::int32_t unitID) { return std::ranges::count(partyUnitIDs, unitID) > 0; });
}

bool IsHeroDungeonPlayable(const DungeonData& stage)
{
    return IsHeroDungeonReached(stage) && !CheckClearHeroDungeonToday(stage.DungeonID()) &&
           CheckHerodungeonOpen(stage.DungeonID()).open;
}

bool IsEnablePlayHeroDungeonWithUnitID(std::int32_t openUnitID)
{
    return CompareResourceValue(1, ResourceType::HeroDungeonTicket) && CheckUnitFromID(openUnitID) &&
           AnyOf(BMContents::GetHeroDungeonStageList(openUnitID), IsHeroDungeonPlayable);
}

bool IsEnablePlayHeroDungeonWithChapter(std::int32_t chapterID)
{
    return AnyOf(BMContents::GetChaptorHeroDungeonList(chapterID), IsEntryPlayable);
}

bool IsEnablePlayHeroDungeon()
{
    return AnyOf(BMContents::GetChaptorHeroDungeonList(), IsEntryPlayable);
}

} // namespace BMUserInfo
