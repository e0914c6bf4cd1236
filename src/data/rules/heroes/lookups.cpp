/*
 * Answers questions about a hero or monster from its row in the hero table, which is keyed by unit
 * id. Nearly every lookup goes through GetUnitInfo and falls back to a fixed answer when the id
 * has no row, so callers need no null check of their own. BRResourceToInfo goes the other way and
 * builds a new hero record out of a reward or price.
 */
#include "data/rules/heroes/lookups.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/unit_info.h"
#include "content/tables/row_search.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/tables.h"
#include "engine/core/numbers.h"

namespace BMUnit {

namespace {

constexpr float DefaultHPBarHeight = 1.25f;

} // namespace

Ref<const UnitInfo> GetUnitInfo(std::int32_t unitID)
{
    return heroTables->unitInfo.Get(unitID);
}

Ref<const UnitInfo> ExpectedUnitInfo(std::int32_t unitID)
{
    return Expected(GetUnitInfo(unitID), "UnitList", unitID);
}

const OrderedMap<std::int32_t, Ref<const UnitInfo>>& UnitInfoList()
{
    // This is the table's own map, not a copy, so the reference is good only as long as the table
    // is.
    return heroTables->unitInfo;
}

std::vector<Ref<const UnitInfo>> GetUnitInfoList()
{
    return heroTables->unitInfo.Values();
}

bool CheckUnit(std::int32_t unitID)
{
    return heroTables->unitInfo.Contains(unitID);
}

bool CheckUnitHero(std::int32_t unitID)
{
    const auto row = GetUnitInfo(unitID);
    // An unknown id and a row with any IsHero other than 1 both count as no hero.
    return row && row->IsHero == 1;
}

std::int32_t GetUnitElement(std::int32_t unitID)
{
    const auto row = GetUnitInfo(unitID);
    return row ? row->ElementID : -1;
}

std::int32_t GetUnitGroup(std::int32_t unitID)
{
    const auto row = GetUnitInfo(unitID);
    return row ? row->GroupID : -1;
}

std::int32_t GetUnitNameStringID(std::int32_t unitID)
{
    const auto row = GetUnitInfo(unitID);
    return row ? row->NameID : -1;
}

ElementType GetElementType(std::int32_t unitID)
{
    const auto row = GetUnitInfo(unitID);
    // A missing row gives None here, but -1 from GetUnitElement, which returns the raw column.
    return row ? static_cast<ElementType>(row->ElementID) : ElementType::None;
}

EUnitRoleplayType GetUnitRoleType(std::int32_t unitID)
{
    const auto row = GetUnitInfo(unitID);
    // A missing row looks the same as a unit of RoleplayType0; ask CheckUnit first where the
    // difference matters.
    return row ? static_cast<EUnitRoleplayType>(row->RoleType) : EUnitRoleplayType::RoleplayType0;
}

EUnitClass GetUnitClass(std::int32_t unitID)
{
    const auto row = ExpectedUnitInfo(unitID);
    return row ? static_cast<EUnitClass>(row->Rareness) : EUnitClass::A;
}

float GetHPBarPosition(std::int32_t unitID)
{
    const auto row = GetUnitInfo(unitID);
    return row ? row->HPPosY : DefaultHPBarHeight;
}

Ref<BRUnitInfo> BRResourceToInfo(const BRResourceInfo& resource)
{
    auto hero = Ref<BRUnitInfo>::Make();
    hero->ID = resource.Type2;
    // The level is clamped to the 32-bit range instead of wrapping round when the amount is too
    // large.
    hero->Level = Saturate32(resource.Value1);
    hero->Tier = resource.Value2;
    hero->Grade = resource.Value3;
    // Only the rareness needs the table. For an unknown id the record is still returned, with the
    // rareness it was created with.
    if (const auto row = GetUnitInfo(hero->ID))
        hero->currentRareness = row->Rareness;
    return hero;
}

} // namespace BMUnit
