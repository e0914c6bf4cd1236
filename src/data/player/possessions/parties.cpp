/*
 * Keeps the slots of the saved teams in State().UserUnitPartyInfo, keyed by party type and
 * position, and answers questions about them. A caller with a content instead of a party type goes
 * through ConvertPartyInfo, which reads the selected dungeon or the tag arena round, so the same
 * call can mean another party once the selection changes. A slot names its hero by uid, and the
 * hero's record is fetched from the unit store.
 */
#include "data/player/possessions/parties.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/type3_key.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/modes/special_modes.h"
#include "engine/core/numbers.h"

namespace BMUserInfo {

namespace {

constexpr std::int32_t HeroesInFullParty = 4;

PartyType Numbered(PartyType first, std::int32_t number)
{
    // Number 0 gives the first party itself, and 2 the second one after it. Adding in 64 bits and
    // then stopping at the limits of 32 keeps an extreme number from overflowing.
    return static_cast<PartyType>(Saturate32(std::int64_t{ToInt(first)} + number));
}

// None for a content whose party does not hang on the dungeon.
std::optional<PartyType> PartyOfDungeon(ContentsType type, const DungeonData& dungeon)
{
    switch (type) {
    case ContentsType::Hero: return static_cast<PartyType>(BMContents::GetChaptorHeroDungeonPartyType(dungeon.UnitID));
    case ContentsType::TrainingTower: return Numbered(PartyType::TrainingTower1, dungeon.TrainingTowerGroup);
    case ContentsType::AlienNomalDungeon: return static_cast<PartyType>(dungeon.alienPartyID);
    case ContentsType::OrdealTower:
        // Without the check for -1, Numbered would give the party just before OrdealTower1.
        if (!dungeon.ordealInfo || dungeon.ordealInfo->groupID == -1)
            return std::nullopt;
        return Numbered(PartyType::OrdealTower1, dungeon.ordealInfo->groupID);
    case ContentsType::BossDungeon:
        if (!dungeon.personalBossInfo)
            return std::nullopt;
        return Numbered(PartyType::BossDungeon1, dungeon.personalBossInfo->groupID);
    default: return std::nullopt;
    }
}

std::vector<Ref<BRPartyInfo>> StoredSlots(std::int32_t partyType)
{
    std::vector<Ref<BRPartyInfo>> slots;
    // The party type is only one part of the key, so all slots are gone through. The result holds
    // the stored records themselves; GetPartyInfo clones them before handing them out.
    for (const auto& [key, slot] : State().UserUnitPartyInfo)
        if (key.Type1 == partyType)
            slots.push_back(slot);
    return slots;
}

} // namespace

void AddParty(const Ref<BRPartyInfo>& slot, bool update)
{
    // Stored before it is published, so a listener that reads the store already finds the new
    // slot.
    State().UserUnitPartyInfo.Set(Type3Key::GetKey(*slot), slot);
    if (update)
        State()._changeParty.Publish(slot);
}

void AddParty(const std::vector<Ref<BRPartyInfo>>& slots, bool update)
{
    // With update, listeners are called once for each slot, while later slots of the list are not
    // stored yet.
    for (const auto& slot : slots)
        AddParty(slot, update);
}

PartyType ConvertPartyInfo(ContentsType type)
{
    // The tag arena's parties follow the round and not the dungeon, so they are settled before any
    // dungeon is looked up. Round 0 means the first party.
    if (type == ContentsType::TagArenaDefense)
        return Numbered(PartyType::TagArenaDefense1, State().tagArenaRound);
    if (type == ContentsType::TagArenaAttack)
        return Numbered(PartyType::TagArenaAttack1, State().tagArenaRound);
    const auto dungeon = BMContents::GetDungeonData(State().SelectDungeon);
    const auto party = dungeon ? PartyOfDungeon(type, *dungeon) : std::nullopt;
    // The fallback takes the content's number as the party's number. It also serves when no
    // dungeon data is found or the dungeon lacks its group, so a new content needs a party of
    // equal number or a case in PartyOfDungeon.
    return party.value_or(static_cast<PartyType>(type));
}

std::vector<Ref<BRPartyInfo>> GetPartyInfo(std::int32_t partyType)
{
    auto slots = StoredSlots(partyType);
    // A caller can edit the clones and then hand them to CheckPartyChange, which still finds the
    // old values in the store.
    for (auto& slot : slots)
        slot = slot.Clone();
    return slots;
}

std::vector<Ref<BRPartyInfo>> GetPartyInfo(PartyType type)
{
    return GetPartyInfo(ToInt(type));
}

std::vector<Ref<BRPartyInfo>> GetPartyInfo(ContentsType type)
{
    return GetPartyInfo(ConvertPartyInfo(type));
}

std::vector<Ref<BRPartyInfo>> GetDungeonPartyInfo()
{
    return GetPartyInfo(PartyType::Dungeon);
}

Ref<BRUnitInfo> GetPartyUnitInfo(std::int32_t partyType, std::int32_t position)
{
    const auto slot = State().UserUnitPartyInfo.Get(Type3Key::GetKey(partyType, position));
    // An empty slot gets no special treatment: its -1 is looked up like a uid.
    return slot ? GetUnitInfo(slot->UnitUID) : nullptr;
}

Ref<BRUnitInfo> GetPartyUnitInfo(ContentsType type, EUnitPosition position)
{
    return GetPartyUnitInfo(ToInt(ConvertPartyInfo(type)), ToInt(position));
}

std::vector<Ref<BRUnitInfo>> GetPartyUnitInfo(std::int32_t partyType)
{
    std::vector<Ref<BRUnitInfo>> units;
    // Empty slots are skipped, so an index in the result is not a position: slots with 5, -1 and 8
    // give two entries, and hero 8 is the second.
    for (const auto& slot : StoredSlots(partyType))
        if (slot->UnitUID != -1)
            units.push_back(GetUnitInfo(slot->UnitUID));
    return units;
}

std::vector<Ref<BRUnitInfo>> GetPartyUnitInfo(ContentsType type)
{
    return GetPartyUnitInfo(ToInt(ConvertPartyInfo(type)));
}

bool CheckPartyChange(const BRPartyInfo& slot)
{
    const auto stored = State().UserUnitPartyInfo.Get(Type3Key::GetKey(slot));
    // A slot that was never stored counts as changed, even when it is empty.
    if (!stored || stored->UnitUID != slot.UnitUID)
        return true;
    // The hero is the same here, so only the skill switches can differ, and on an empty slot they
    // do not count.
    return slot.UnitUID != -1 && stored->SkillOnOff != slot.SkillOnOff;
}

bool CheckGameEndPartyChange(const BRPartyInfo& slot)
{
    const auto stored = State().UserUnitPartyInfo.Get(Type3Key::GetKey(slot));
    // Unlike in CheckPartyChange, a slot that is not stored or that holds another hero answers no.
    return stored && stored->UnitUID == slot.UnitUID && stored->SkillOnOff != slot.SkillOnOff;
}

bool CheckFullParty(ContentsType type)
{
    const auto forHero = [](const BRPartyInfo& slot) { return slot.SlotIndex != ToInt(EUnitPosition::ECommander); };
    const auto slots = Filtered(StoredSlots(ToInt(ConvertPartyInfo(type))), forHero);
    // Both halves are needed: three filled slots fail the count, and four slots with one at -1
    // fail the search.
    return CountOf(slots) == HeroesInFullParty && !FindBy(slots, &BRPartyInfo::UnitUID, -1);
}

bool CheckEmptyParty(PartyType type)
{
    // Looks for slots, not heroes: a party whose stored slots all hold -1 is not empty here.
    return StoredSlots(ToInt(type)).empty();
}

} // namespace BMUserInfo
