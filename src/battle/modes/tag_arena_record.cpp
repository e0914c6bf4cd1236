/*
 * Turns a tag arena match into compressed JSON and back, and writes a round down while it is
 * played. The recording route empties the round it is given, copies the heroes when the start step
 * is sent, and appends each step that it is told to save. On the way back every round is checked
 * before the match is handed out; the first fault throws, and FromText turns that into a log line
 * and a null result.
 */
#include "battle/modes/tag_arena_record.h"

#include "base/enums/heroes/e_unit_class.h"
#include "battle/core/battle.h"
#include "battle/steps/play_game_packet.h"
#include "battle/units/base_play_unit.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/records/save_tag_arena_info_v2.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/lookups.h"
#include "net/transport/zip_helper.h"
#include "widgets/team/party_map.h"

namespace {

constexpr std::int32_t SaveDataVersion = 2;
constexpr std::int32_t HighestLevel = 1000;
// What a message holds beside the other fields of a battle log.
constexpr std::size_t LongestText = 255 * 1024;

// Keeps what a replay needs to set the hero up again, with both looks as item IDs. The fraction of
// the health is dropped.
Ref<SaveUnitInfoV2> Saved(const BasePlayUnit& unit)
{
    const BRUnitInfoAndItem& hero = *unit.unitInfo;
    return Ref<SaveUnitInfoV2>::Of({.team = ToInt(unit.team),
                                    .position = ToInt(unit.position),
                                    .unitID = hero.ID,
                                    .unitLevel = hero.Level,
                                    .skinType = BMUnit::CheckSkinItemID(hero.ID, hero.itemList),
                                    .maxHP = Truncate(unit.GetMaxHP()),
                                    .currentRareness = hero.currentRareness,
                                    .skinID = hero.GetSkinItemID()});
}

void Demand(bool holds, const char* fault)
{
    if (!holds)
        throw std::runtime_error(fault);
}

// A null hero fails in the first check, before his fields are read by the others. The set holds
// pairs of team and position: a second hero of team 1 at position 3 isn't inserted, and so the
// round is refused.
void CheckUnits(const SaveTagArenaInfoV2& round)
{
    std::set<std::pair<std::int32_t, std::int32_t>> places;
    for (const auto& unit : round.saveUnit) {
        Demand(unit && BMUnit::GetUnitInfo(unit->unitID), "a hero is unknown");
        Demand(unit->unitLevel >= 1 && unit->unitLevel <= HighestLevel &&
                   std::ranges::count(EnumValues<EUnitClass>(), static_cast<EUnitClass>(unit->currentRareness)) > 0,
               "a hero is impossible");
        Demand((unit->team == ToInt(UnitTeam::Team1p) || unit->team == ToInt(UnitTeam::Team2p)) &&
                   std::ranges::count(PositionsOf(ToInt(PartyType::TagArenaAttack1)),
                                      static_cast<EUnitPosition>(unit->position)) > 0 &&
                   places.emplace(unit->team, unit->position).second,
               "a hero has no place of his own");
    }
    Demand(!places.empty(), "a round has no heroes");
}

// The start step must be the first, while the end step may stand at any place. The search for the
// end comes first for a reason: in a round without steps it finds none, and front() is never
// called on the empty list.
void CheckSteps(const SaveTagArenaInfoV2& round)
{
    std::vector<PlayPacketClassType> types;
    for (const auto& step : TagArenaRecord::StepsOf(round)) {
        const auto packet = PlayGamePacket::Checked(step);
        Demand(bool(packet), "a step is spoiled");
        types.push_back(packet->GetPacketClassType());
    }
    Demand(std::ranges::count(types, PlayPacketClassType::EEndGameSyncInfo) > 0 &&
               types.front() == PlayPacketClassType::EStartSyncAllInfo,
           "a round lacks its start or its end");
}

Ref<SaveTagArenaInfoTableV2> Read(std::string_view text)
{
    Demand(!text.empty(), "it is empty");
    const auto match = Ref<SaveTagArenaInfoTableV2>::Of(FromJson<SaveTagArenaInfoTableV2>(ZipHelper::UncompressToString(text)));
    Demand(!match->saveData.empty() && std::ssize(match->saveData) <= TagArenaTeams::Count, "the number of rounds is impossible");
    for (std::int32_t number = 0; const auto& round : match->saveData) {
        // Rounds must be numbered 0, 1, 2 and so on in the order of the list, because the replay
        // picks them by their index.
        Demand(round && round->tagRound == number++, "a round is missing");
        CheckUnits(*round);
        CheckSteps(*round);
    }
    return match;
}

} // namespace

std::string TagArenaRecord::ToText(const SaveTagArenaInfoTableV2& match)
{
    std::string text = ZipHelper::CompressToString(ToJson(match));
    // The limit is for the compressed text: 261120 bytes still pass, one more gives the empty
    // string.
    return text.size() <= LongestText ? text : std::string();
}

Ref<SaveTagArenaInfoTableV2> TagArenaRecord::FromText(std::string_view text)
{
    try {
        return Read(text);
    } catch (const std::exception& fault) {
        Log::Warning("the record of a tag arena match is refused: {}", fault.what());
        return nullptr;
    }
}

// Unpacks only the data of each step, in the recorded order. CheckSteps and the replay both use
// it, so what is checked is what is played.
std::vector<BRPlayGamePacket> TagArenaRecord::StepsOf(const SaveTagArenaInfoV2& round)
{
    std::vector<BRPlayGamePacket> steps;
    for (const auto& saved : round.gameData)
        steps.emplace_back().data = saved->gameData;
    return steps;
}

// The round is shared with the caller, who finds the new heroes and steps in it. Clearing it first
// keeps a repeated round from being added to its earlier record.
TagRecordingRoute::TagRecordingRoute(Ref<SaveTagArenaInfoV2> round) : round(round)
{
    round->saveUnit.clear();
    round->gameData.clear();
}

// Defined here, where the type of the record is complete; the header only declares it.
TagRecordingRoute::~TagRecordingRoute() = default;

void TagRecordingRoute::Send(Battle& battle, const Ref<PlayGamePacket>& packet)
{
    // The heroes are copied before the base class handles the step. The start step should come
    // once in a round: a second would append the same heroes, and CheckUnits refuses doubled
    // places.
    if (packet->GetPacketClassType() == PlayPacketClassType::EStartSyncAllInfo)
        for (const auto& unit : battle.unitScriptList)
            round->saveUnit.push_back(Saved(*unit));
    StepRoute::Send(battle, packet);
}

void TagRecordingRoute::SavePlayGamePacket(const PlayGamePacket& packet)
{
    round->gameData.push_back(Ref<SaveTagArenaGameData>::Of({SaveDataVersion, packet.data}));
}
