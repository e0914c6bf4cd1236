/*
 * Turns the tiers of a set effect into display texts, one entry per tier in the order of
 * setEffect. A passive tier shows its description alone, while a stat tier shows name, value and
 * the number of pieces it needs.
 */
#include "base/colors.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/item_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "data/rules/heroes/passives.h"
#include "engine/core/numbers.h"

namespace {

constexpr std::int32_t PiecesText = 1291;

SetEffectText PassiveText(const StatSetEffect& effect, const std::string& tint)
{
    // For a passive tier stat_Effect carries the passive's id, not an amount, hence the cut to an
    // integer. An unknown id leaves an entry of empty texts.
    const auto passive = BMUnit::GetPassiveInfo(Truncate(effect.stat_Effect));
    return {passive ? tint + BMString::GetString(passive->DescID) : "", "", ""};
}

SetEffectText StatBonusText(const StatSetEffect& effect, const std::string& tint)
{
    const StatText stat = BMUnit::GetFixStatDef(static_cast<EUnitItemAbilityType>(effect.stat_Type), effect.stat_Effect);
    return {tint + stat.Key, tint + stat.Value, BMString::GetString(PiecesText, effect.req_Count)};
}

} // namespace

std::vector<SetEffectText> SetEffectInfo::GetStatStringList(std::int32_t reqCnt) const
{
    std::vector<SetEffectText> texts;
    for (const auto& effect : setEffect) {
        // With 2 pieces worn, a tier for 2 keeps its normal colour and a tier for 4 turns gray.
        const std::string tint = reqCnt < effect->req_Count ? BromExtentions::ColorToHexString(BromExtentions::gray_br) : "";
        const bool isPassive = effect->stat_Type == ToInt(EUnitItemAbilityType::PassiveSkill);
        texts.push_back(isPassive ? PassiveText(*effect, tint) : StatBonusText(*effect, tint));
    }
    return texts;
}
