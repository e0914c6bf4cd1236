/*
 * Shows what one artifact holds: its base stat, or the experience it gives if it is a mere
 * material, and its rolled options. The option lines come from ArtifactOptionsUI, but the note on
 * used upgrades is left out.
 */
#include "widgets/items/artifact_material_stat_info_ui.h"

#include "base/records/items/br_artifact_info.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "framework/element_holders.h"
#include "framework/extensions/numbers.h"
#include "widgets/items/artifact_options_ui.h"

COMPONENT(ArtifactMaterialStatInfoUI)

void ArtifactMaterialStatInfoUI::Init(const Ref<BRArtifactInfo>& artifact)
{
    if (!artifact)
        return;
    // A mere material has no stat to lose, and tells what it gives instead.
    const StatText base = BMUnit::GetItemType(artifact->ID) == EItemType::MaterialArtifact
                              ? StatText{BMString::GetString("artifact.experience"_text),
                                         BromExtentions::ValueToString(BMUnit::GetArtifactMaterialExp({artifact}))}
                              : BMUnit::GetFixStatDef(*artifact);
    baseStatTitle->SetText(base.Key);
    baseStatValue->SetText(base.Value);

    // AddLine only appends copies, so without this a second Init would add its lines below the old
    // ones.
    descRandomParent->DestroyChildren();
    const auto options = ArtifactOptionsUI::RolledOptions(*artifact);
    for (const auto& option : options)
        ArtifactOptionsUI::AddLine(randOption, descRandomParent, {option.name, option.value, {}});
    // The list and its arrow go together: with no rolled option both are hidden.
    descRandomParent->Show(!options.empty());
    randomArrowObj->Show(!options.empty());
}
