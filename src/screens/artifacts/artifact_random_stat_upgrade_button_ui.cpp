#include "screens/artifacts/artifact_random_stat_upgrade_button_ui.h"

#include "base/enums/heroes/e_unit_item_ability_type.h"
#include "base/records/items/br_artifact_effect_info.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "data/rules/items/artifacts.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tween_animation.h"

COMPONENT(ArtifactRandomStatUpgradeButtonUI)

namespace {

constexpr std::int32_t AddedValueText = 163;
constexpr std::int32_t UpgradesUsedText = 35314;

} // namespace

void ArtifactRandomStatUpgradeButtonUI::Init(std::int32_t itemID, Ref<BRArtifactEffectInfo> option)
{
    info = std::move(option);
    const auto type = static_cast<EUnitItemAbilityType>(info->StatTypeID);
    const StatText stat = BMUnit::GetFixStatDef(type, BMUnit::GetArtifactRandomStatValue(itemID, *info));
    const StatText step = BMUnit::GetFixStatDef(type, BMUnit::GetArtifactUpgradeStatOfRandomStat(itemID, info->StatTypeID));
    statNameText->SetText(stat.Key);
    statValueText->SetText(stat.Value);
    upgradeStatText->SetText(BMString::GetString(AddedValueText, step.Value));
    upgradeStatText->SetColor(colorHover);
    ShowChosen(false);
}

void ArtifactRandomStatUpgradeButtonUI::ShowChosen(bool isChosen)
{
    statUpgradeCountText->SetText(BMString::GetString(UpgradesUsedText, info->UseUpgradePoint + (isChosen ? 1 : 0)));
    statUpgradeCountText->SetColor(isChosen ? colorHover : colorDefault);
    upgradeStatText->Object()->Show(isChosen);
    if (isChosen && !selectImage->IsOn())
        accessoryAnimation->Restart();
    selectImage->Show(isChosen);
    upgradeBtn->SetOn(isChosen);
}

std::int32_t ArtifactRandomStatUpgradeButtonUI::SlotNum() const
{
    return info->SlotNum;
}
