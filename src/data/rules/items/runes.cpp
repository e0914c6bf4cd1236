/*
 * Looks up the price rows of rune upgrades and rune changes and checks whether they can be paid.
 * Both tables hold rows of the same type, so GetRuneCost serves either one. Each check finds the
 * price through an id on the rune's item row, turns it into a list of costs and hands that to
 * CheckCosts with its own error code.
 */
#include "data/rules/items/runes.h"

#include "base/enums/rewards/resource_type.h"
#include "content/rows/possessions/item_rows.h"
#include "content/rows/resource_columns.h"
#include "data/rules/costs.h"
#include "data/rules/items/tables.h"

namespace BMUnit {

Ref<const RuneGradeUpTable> GetRuneGradeUpInfo(std::int32_t gradeUpTableID)
{
    return itemTables->runeGradeUp.Get(gradeUpTableID);
}

Ref<const RuneGradeUpTable> GetRuneChangeInfo(std::int32_t changeTableID)
{
    return itemTables->runeChange.Get(changeTableID);
}

std::vector<Ref<BRResourceInfo>> GetRuneCost(const RuneGradeUpTable& price, bool isFix)
{
    using enum ResourceType;
    // A sure result replaces the usual price instead of adding to it: the list then holds the
    // diamonds alone.
    if (isFix)
        return {ResourceOf(ToInt(TotalCash), -1, price.fix_diamond)};
    return {ResourceOf(ToInt(Gold), -1, price.gold), ResourceOf(ToInt(RuneUpMet), -1, price.runeUp_Material)};
}

BMError CheckRuneGradeUp(const ItemInfo& rune)
{
    // A rune whose gradeUpTableID has no row gets its own error, and the costs are not looked at.
    const auto price = GetRuneGradeUpInfo(rune.gradeUpTableID);
    return price ? CheckCosts(GetRuneCost(*price), BMError::Error_CheckRuneGradeUpResource1)
                 : BMError::Error_CheckRuneGradeUpNoneGradeUpInfo;
}

BMError CheckRuneFixGradeUp(const ItemInfo& rune)
{
    const auto price = GetRuneGradeUpInfo(rune.gradeUpTableID);
    return price ? CheckCosts(GetRuneCost(*price, /*isFix=*/true), BMError::Error_CheckRuneFixGradeUpResource1)
                 : BMError::Error_CheckRuneFixGradeUpNoneGradeUpInfo;
}

BMError CheckRuneChange(const ItemInfo& rune)
{
    const auto price = GetRuneChangeInfo(rune.changeTableID);
    return price ? CheckCosts(GetRuneCost(*price), BMError::Error_CheckRuneChangeResource1)
                 : BMError::Error_CheckRuneChangeNoneChangeInfo;
}

} // namespace BMUnit
