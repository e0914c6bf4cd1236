/*
 * Writes one line of the skin bonuses, with the effect's name and its value, and greys the line
 * while the bonus is not earned.
 */
#include "screens/hub/profile/unit_skin_effect_string.h"

#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/rules/heroes/looks/skins.h"
#include "framework/text/bctm_pro.h"

COMPONENT(UnitSkinEffectString)

namespace {

constexpr std::int32_t PercentBonusText = 26137;
constexpr std::int32_t PlainBonusText = 2289;
constexpr Color Unearned{0.545f, 0.545f, 0.545f};

} // namespace

void UnitSkinEffectString::Init(std::int32_t skinCollectionEffect, std::int32_t value)
{
    const auto [nameID, isPercent] =
        BMUnit::GetSkinCollectionEffectStringID(static_cast<SkinCollecitonEffect>(skinCollectionEffect));
    effectName->SetStringID(nameID);
    // Percentages arrive in tenths: 125 is shown as 12.5. Dividing by 10.0 rather than 10 keeps
    // the fraction.
    userPer->ShowText(isPercent ? BMString::GetString(PercentBonusText, value / 10.0)
                                : BMString::GetString(PlainBonusText, value));
    // Nothing here takes the grey away again, so Init expects a fresh copy of the line, as
    // MyInfoBox makes for each effect.
    if (value > 0)
        return;
    pointImage->SetMaterial(BRLocalData::grayScale());
    effectName->SetColor(Unearned);
    userPer->SetColor(Unearned);
}
