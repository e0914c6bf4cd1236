#include "data/rules/items/runes.h"

#include "content/rows/possessions/item_rows.h"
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

BMError CheckRuneGradeUp(const ItemInfo& rune)
{
    const auto price = GetRuneGradeUpInfo(rune.gradeUpTableID);
    if (!price)
        return BMError::Error_CheckRuneGradeUpNoneGradeUpInfo;
    if (!CanPay(price->gold, ResourceType::Gold))
        return BMError::Error_CheckRuneGradeUpResource1;
    if (!CanPay(price->runeUp_Material, ResourceType::RuneUpMet))
        return BMError::Error_CheckRuneGradeUpResource2;
    return BMError::None;
}

BMError CheckRuneFixGradeUp(const ItemInfo& rune)
{
    const auto price = GetRuneGradeUpInfo(rune.gradeUpTableID);
    if (!price)
        return BMError::Error_CheckRuneFixGradeUpNoneGradeUpInfo;
    if (!CanPay(price->fix_diamond, ResourceType::TotalCash))
        return BMError::Error_CheckRuneFixGradeUpResource1;
    return BMError::None;
}

BMError CheckRuneChange(const ItemInfo& rune)
{
    const auto price = GetRuneChangeInfo(rune.changeTableID);
    if (!price)
        return BMError::Error_CheckRuneChangeNoneChangeInfo;
    if (!CanPay(price->gold, ResourceType::Gold))
        return BMError::Error_CheckRuneChangeResource1;
    if (!CanPay(price->runeUp_Material, ResourceType::RuneUpMet))
        return BMError::Error_CheckRuneChangeResource2;
    return BMError::None;
}

} // namespace BMUnit
