/*
 * Looks up what a released hero or a decomposed piece gives back and sums it into one map. A
 * release draws on three tables, by grade, by level and by tier; grade and tier also need the
 * element from the hero's own row. The list versions call the single ones for each entry, and
 * Merge folds every partial result into the same map, so calls can be chained on one `result`.
 */
#include "data/rules/heroes/returns.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/resource_columns.h"
#include "content/tables/row_search.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/tables.h"
#include "engine/core/numbers.h"

namespace BMUnit {

namespace {

using Resources = std::vector<Ref<BRResourceInfo>>;

void Merge(const Resources& returns, ReturnMap& result)
{
    for (const auto& resource : returns) {
        // The lookup creates an empty entry for a key not seen before, so a null `sum` marks the
        // first amount of that resource. With 100 and then 50 for one key, the first is stored and
        // the second raises it to 150.
        Ref<BRResourceInfo>& sum = result[Type3Key::GetKey(*resource)];
        if (sum)
            sum->Value1 = SaturatingAdd(sum->Value1, resource->Value1);
        else
            sum = resource;
    }
}

} // namespace

Ref<const RemoveGradeReturnInfo> GetRemoveGradeReturnInfo(std::int32_t grade, std::int32_t elementID)
{
    return heroTables->RemoveGradeReturn.Get({grade, elementID});
}

Ref<const RemoveTierReturnInfo> GetRemoveTierReturnInfo(std::int32_t tier, std::int32_t elementID)
{
    return heroTables->RemoveTierReturn.Get({tier, elementID});
}

Ref<const RemoveLvUpReturnInfo> GetRemoveLvUpReturnInfo(std::int32_t level)
{
    return heroTables->RemoveLvUpReturn.Get(level);
}

Ref<const DecompPieceReturnInfo> GetDecompPieceReturnInfo(std::int32_t rareness)
{
    return heroTables->DecompPieceReturn.Get(rareness);
}

Ref<const UnitPieceSummonInfo> GetUnitPieceSummonInfo(std::int32_t unitID)
{
    return heroTables->dicUnitPieceSummon.Get(unitID);
}

Resources GetRemoveGradeReturn(std::int32_t grade, std::int32_t elementID)
{
    const auto row = Expected(GetRemoveGradeReturnInfo(grade, elementID), "RemoveGradeReturn", grade);
    // A missing row gives an empty list, so the hero's other returns still count.
    return row ? row->GetResult() : Resources{};
}

Resources GetRemoveTierReturn(std::int32_t tier, std::int32_t elementID)
{
    const auto row = Expected(GetRemoveTierReturnInfo(tier, elementID), "RemoveTierReturn", tier);
    return row ? row->GetResult() : Resources{};
}

Resources GetRemoveLvUpReturn(std::int32_t level)
{
    const auto row = Expected(GetRemoveLvUpReturnInfo(level), "RemoveLvUpReturn", level);
    return row ? FilledResources({ResourceOf(row->ResourceType1, -1, row->ResourceVal1)}) : Resources{};
}

bool GetUnitRemoveResult(const BRUnitInfo& hero, ReturnMap& result)
{
    // The hero's row comes first because its element is part of two keys. Without it nothing is
    // added to `result`.
    const auto row = ExpectedUnitInfo(hero.ID);
    if (!row)
        return false;
    Merge(GetRemoveGradeReturn(hero.Grade, row->ElementID), result);
    Merge(GetRemoveLvUpReturn(hero.Level), result);
    Merge(GetRemoveTierReturn(hero.Tier, row->ElementID), result);
    return true;
}

bool GetUnitRemoveResult(const std::vector<Ref<BRUnitInfo>>& heroes, ReturnMap& result)
{
    // The answer for each hero is ignored, so one without a row doesn't stop the rest.
    for (const auto& hero : heroes)
        GetUnitRemoveResult(*hero, result);
    return !result.empty();
}

bool GetDecompPieceReturn(std::int32_t rareness, std::int64_t count, ReturnMap& result)
{
    const auto row = GetDecompPieceReturnInfo(rareness);
    if (!row)
        return false;
    // ResourceVal1 is the amount for one piece: 30 pieces at 5 give 150.
    const std::int64_t amount = SaturatingMultiply(count, row->ResourceVal1);
    Merge(FilledResources({ResourceOf(row->ResourceType1, row->ResourceType2, amount)}), result);
    return true;
}

bool GetPieceDecompostionResult(const Resources& pieces, ReturnMap& result)
{
    // Type2 of a piece is the ID of its hero and Value1 the number of pieces. Pieces whose hero
    // has no row are skipped.
    for (const auto& piece : pieces)
        if (const auto row = GetUnitInfo(piece->Type2))
            GetDecompPieceReturn(row->Rareness, piece->Value1, result);
    return !result.empty();
}

} // namespace BMUnit
