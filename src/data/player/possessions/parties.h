#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/party_type.h"
#include "engine/core/ref.h"

struct BRPartyInfo;
struct BRUnitInfo;
struct BRUnitInfoAndItem;

// The saved teams. Where a content is given in place of a party type, ConvertPartyInfo decides.
namespace BMUserInfo {

// Stores a slot; with update it is published on OnChangeParty.
void AddParty(const Ref<BRPartyInfo>& slot, bool update);
void AddParty(const std::vector<Ref<BRPartyInfo>>& slots, bool update);

// The party that a content uses. Where it has several, the selected dungeon, tower group or round decides.
PartyType ConvertPartyInfo(ContentsType type);

// Copies of a party's slots.
std::vector<Ref<BRPartyInfo>> GetPartyInfo(std::int32_t partyType);
std::vector<Ref<BRPartyInfo>> GetPartyInfo(PartyType type);
std::vector<Ref<BRPartyInfo>> GetPartyInfo(ContentsType type);
std::vector<Ref<BRPartyInfo>> GetDungeonPartyInfo();

// The hero in one slot.
Ref<BRUnitInfo> GetPartyUnitInfo(std::int32_t partyType, std::int32_t position);
Ref<BRUnitInfo> GetPartyUnitInfo(ContentsType type, EUnitPosition position);

// One entry for each filled slot. The entry is none where the player does not own the slot's hero.
std::vector<Ref<BRUnitInfo>> GetPartyUnitInfo(std::int32_t partyType);
std::vector<Ref<BRUnitInfo>> GetPartyUnitInfo(ContentsType type);

// Whether the slot differs from the stored one, and whether only its skill switches do.
bool CheckPartyChange(const BRPartyInfo& slot);
bool CheckGameEndPartyChange(const BRPartyInfo& slot);

// Whether the party has exactly four slots beside the commander's, all filled.
bool CheckFullParty(ContentsType type);

// Whether no slot of the party is stored.
bool CheckEmptyParty(PartyType type);

} // namespace BMUserInfo
