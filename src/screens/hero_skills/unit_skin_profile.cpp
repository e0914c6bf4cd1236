/*
 * Draws one card from a skin, or from none for the base look, and marks it as worn, not owned or
 * chosen; Init must run before Mark, which compares the index that Init stores.
 */
#include "screens/hero_skills/unit_skin_profile.h"

#include "content/rows/possessions/hero_rows.h"
#include "data/player/possessions/resources.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"

COMPONENT(UnitSkinProfile)

namespace {

constexpr float ChosenScale = 1.2f;
constexpr double GrowSeconds = 0.3;
constexpr double ShrinkSeconds = 0.1;

} // namespace

void UnitSkinProfile::Init(std::int32_t unitID, Ref<const UnitSkinInfo> skin)
{
    skinInfo = skin;
    skinIndex = skin ? skin->unitSkinIndex : BaseLook;
    if (profile)
        BMUnit::SetUnitProfile(unitID, profile, skinIndex);
}

void UnitSkinProfile::Mark(std::int32_t wornIndex, std::int32_t chosenIndex)
{
    check->Show(skinIndex == wornIndex);
    // The base look has no skin and so never counts as missing.
    notGet->Show(skinInfo && BMUserInfo::GetResourceValue(ResourceType::HeroSkin, skinInfo->skinItemID) < 1);

    const bool isChosen = skinIndex == chosenIndex;
    chosen->Show(isChosen);
    // Stops a growth that is still running when the choice moves on, so it can't work against the
    // shrinking.
    Tween::KillAllOn(Object().Get());
    Tweens::Scale(Object(), isChosen ? ChosenScale : 1, isChosen ? GrowSeconds : ShrinkSeconds);
}
