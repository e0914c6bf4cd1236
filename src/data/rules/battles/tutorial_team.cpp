/*
 * Builds a ready-made team from the tutorial table: hero records, the party that seats them, and
 * the combined records made from those heroes. Each function reads the table afresh, yet their
 * results fit together, because a UID comes from the row and not from a counter. UnitID therefore
 * has to be unique among the rows for a party entry to point to one hero.
 */
#include "data/rules/battles/tutorial_team.h"

#include "base/enums/battle/e_unit_position.h"
#include "base/records/heroes/br_awaken_info.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/content_tables.h"
#include "engine/core/enum.h"

namespace BMContents {

namespace {

// Rows of the table beyond these get no place in the party.
constexpr std::array Positions{EUnitPosition::EFront_1, EUnitPosition::EFront_2, EUnitPosition::EBack_1, EUnitPosition::EBack_2};

Ref<BRUnitInfo> MakeHero(const TutorialAITeamInfo& row)
{
    auto hero = Ref<BRUnitInfo>::Make();
    hero->UID = row.UnitID;
    hero->ID = row.UnitID;
    hero->Level = row.UnitLevel;
    hero->Grade = row.UnitGrade;
    hero->Tier = row.UnitTier;
    // The UID must be set before this line and the equipment below, which copy it to name their
    // hero.
    hero->vecAwakenInfo.push_back(Ref<BRAwakenInfo>::Of({.UnitUID = hero->UID, .AwakenID = row.SkillID, .State = 1}));

    // The slots stay empty: the tutorial is fought without items.
    for (const std::int32_t equipID : {row.EquipID_1, row.EquipID_2, row.EquipID_3, row.EquipID_4})
        if (equipID != -1)
            hero->vecEquipInfo.push_back(Ref<BRUnitEquipInfo>::Of({.UnitUID = hero->UID, .ItemType = 1}));
    return hero;
}

} // namespace

std::vector<Ref<BRUnitInfo>> GetTutorialDungeonFakeUnits()
{
    std::vector<Ref<BRUnitInfo>> heroes;
    for (const auto& row : Tables().tutorialAITeamInfo)
        heroes.push_back(MakeHero(*row));
    return heroes;
}

std::vector<Ref<BRPartyInfo>> GetTutorialDungeonFakeParties()
{
    const auto heroes = GetTutorialDungeonFakeUnits();
    std::vector<Ref<BRPartyInfo>> party;
    // Row order decides the seat: row 0 goes to EFront_1 and row 2 to EBack_1. Six rows give four
    // entries, two rows give two.
    for (std::size_t i = 0; i < std::min(heroes.size(), Positions.size()); ++i)
        party.push_back(
            Ref<BRPartyInfo>::Of({.SlotType = 0, .SlotIndex = ToInt(Positions[i]), .UnitUID = heroes[i]->UID, .SkillOnOff = 0}));
    return party;
}

std::vector<Ref<BRUnitInfoAndItem>> GetTutorialDungeonFakeUnitInfoAndItems()
{
    std::vector<Ref<BRUnitInfoAndItem>> heroes;
    for (const auto& hero : GetTutorialDungeonFakeUnits())
        heroes.push_back(BRUnitInfoAndItem::CreateUnitInfo(hero));
    return heroes;
}

} // namespace BMContents
