/*
 * Turns a stat's type and number into the name and value text that screens print. The overloads
 * for stats, artifacts and items each find their type and number, then end in the overload that
 * takes both, which fetches the definition row. Describe takes the name from that row, and
 * ValueText lets the row's ValueType decide how the number is written. Unit abilities use a
 * definition table of their own but share Describe.
 */
#include "data/rules/heroes/looks/stat_texts.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_artifact_effect_info.h"
#include "base/records/items/br_artifact_info.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/possessions/item_info.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/tables.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "data/rules/items/tables.h"
#include "engine/core/format.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"

namespace BMUnit {

namespace {

std::string ValueText(const StatDefInfo& definition, float value)
{
    switch (static_cast<ValueForm>(definition.ValueType)) {
    case ValueForm::Whole: return std::to_string(Truncate(value));
    case ValueForm::OneDecimal: return Format("{0:N1}", value);
    case ValueForm::WholePercent: return std::to_string(ToPercent(value)) + PercentSign();
    // The format pattern scales by 100 itself, so 0.125 becomes 12.5 without ToPercent. It writes
    // a plain "%", which is then swapped for the sign of the player's language.
    case ValueForm::OneDecimalPercent: return Replace(Format("{0:#,##0.0%}", value), "%", PercentSign());
    }
    // A ValueType outside the enum gives an empty value, while Describe still fills in the name.
    return {};
}

StatText Describe(const Ref<const StatDefInfo>& definition, float value)
{
    if (!definition)
        return {};
    return {BMString::GetString(definition->StrID), ValueText(*definition, value)};
}

} // namespace

std::string PercentSign()
{
    return BMString::GetString("percent"_text, "");
}

Ref<const StatDefInfo> GetStatDefInfo(EUnitItemAbilityType type)
{
    return itemTables->statDefInfos.Get(type);
}

Ref<const StatDefInfo> GetUnitStatDefInfo(EUnitAbilityType type)
{
    return heroTables->unitStatDefInfos.Get(type);
}

StatText GetFixStatDef(EUnitItemAbilityType type, float value)
{
    // A missing definition is reported here through Expected; GetUnitStatDef does without that and
    // just returns empty texts.
    return Describe(Expected(GetStatDefInfo(type), "statDef", ToInt(type)), value);
}

StatText GetFixStatDef(const StatEffect& stat)
{
    return GetFixStatDef(stat.stat_Type, stat.stat_Effect);
}

StatText GetFixStatDef(const BRArtifactInfo& artifact)
{
    const auto item = GetItemInfo(artifact.ID);
    // The check for an empty list must come before front(), which is undefined on an empty vector.
    if (!item || item->statEffect.empty())
        return {};
    const StatEffect& main = item->statEffect.front();
    // The level's bonus is added to the number before it is formatted: a main stat of 100 with a
    // bonus of 20 prints as 120, not as two parts.
    const float added = GetArtifactLevelBaseStatAdd(item->itemGrade, artifact.EnchantLevel, main.stat_Type);
    return GetFixStatDef(main.stat_Type, main.stat_Effect + added);
}

std::vector<StatText> GetFixStatDef(const BRResourceInfo& item)
{
    std::vector<StatText> lines;
    // Type2 holds the item's id. An id without a row gives an empty list.
    if (const auto row = GetItemInfo(item.Type2))
        for (const StatEffect& stat : row->statEffect)
            lines.push_back(GetFixStatDef(stat));
    return lines;
}

StatText GetUnitStatDef(EUnitAbilityType type, float value)
{
    return Describe(GetUnitStatDefInfo(type), value);
}

StatText GetStatDef(EUnitItemAbilityType type, float min, float max)
{
    StatText range = GetFixStatDef(type, min);
    // The name is the same for both ends, so only the value of the maximum is appended. Without a
    // text for the minimum the separator is left out too, and the result stays empty.
    if (!range.Value.empty())
        range.Value += " ~ " + GetFixStatDef(type, max).Value;
    return range;
}

} // namespace BMUnit
