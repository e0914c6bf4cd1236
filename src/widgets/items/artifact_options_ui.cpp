/*
 * Draws the panel of an artifact in blocks: head, base stat, random options, unique option and set
 * option. Init fills them in turn from the record; InitUnrolled runs Init and then puts a preview
 * in place of the random options. The three option blocks work alike: the old lines are destroyed,
 * FitBlock sizes or hides the block, and AddLine copies a template row for each line.
 * ArtifactMaterialStatInfoUI uses RolledOptions and AddLine too.
 */
#include "widgets/items/artifact_options_ui.h"

#include "base/colors.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_artifact_effect_info.h"
#include "base/records/items/br_artifact_info.h"
#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/possessions/item_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "data/rules/items/sets.h"
#include "data/rules/resources.h"
#include "engine/ui/graphics/label.h"
#include "framework/element_holders.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/items/artifact_profile.h"

COMPONENT(ArtifactOptionsUI)

namespace {

constexpr std::int32_t NewOptionText = 12493;
constexpr std::int32_t UpgradesUsedText = 35314;
constexpr float RowHeight = 20;
constexpr float RowGap = 9;

// A block is two rows high at least.
void FitBlock(Link<SceneObject> block, std::int32_t rows)
{
    // Three rows take 3 * 20 + 2 * 9 = 78. A single row gets the height of two, 2 * 20 + 9 = 49,
    // and with 0 rows the block is hidden.
    const auto counted = static_cast<float>(std::max(2, rows));
    block->transform.SetHeight(counted * RowHeight + (counted - 1) * RowGap);
    block->Show(rows > 0);
}

bool MeetsUniqueCondition(const BRArtifactInfo& artifact, const Ref<BRUnitInfo>& hero)
{
    const auto effect = BMUnit::GetArtifactUniqueEffectInfo(artifact.UniqueRandEffectID, artifact.EnchantLevel);
    // No wearer counts as not met, so the unique option of an artifact that nobody wears is drawn
    // in grey.
    return effect && hero &&
           BMUnit::CheckUseCondition(hero->ID, hero->Grade, effect->Unique_Type, effect->Unique_Value) == UseConditionResult::Met;
}

StatText TextOf(std::int32_t statType, float value)
{
    return BMUnit::GetFixStatDef(static_cast<EUnitItemAbilityType>(statType), value);
}

} // namespace

void ArtifactOptionsUI::Init(const Ref<BRArtifactInfo>& artifact, const Ref<BRUnitInfo>& wearer, const Ref<BRUnitInfo>& setHolder)
{
    ShowHead(artifact, wearer);
    ShowBaseStat(BMUnit::GetFixStatDef(*artifact));
    ShowRandomOptions(RolledOptions(*artifact));
    // The tint is a piece of text put before the words, not a colour value. It is empty when the
    // wearer meets the condition, so the texts then keep the colour of their row.
    const std::string tint =
        MeetsUniqueCondition(*artifact, wearer) ? "" : BromExtentions::ColorToHexString(BromExtentions::gray_br);
    ShowUniqueOption(*artifact, tint, tint, tint);
    ShowSetOption(*artifact, setHolder);
}

void ArtifactOptionsUI::InitUnrolled(const Ref<BRArtifactInfo>& artifact)
{
    // This also draws the options already rolled; ShowRandomOptions at the end destroys those
    // lines and draws the preview.
    Init(artifact, BMUserInfo::GetUnitInfo(artifact->EquipUnitUID), nullptr);

    std::vector<Line> lines;
    if (const auto item = BMUnit::GetItemInfo(artifact->ID)) {
        for (const auto& fixed : BMUnit::GetArtifactFixRandStatGroupList(item->FixRandStatGroup)) {
            // A fixed stat is previewed with its Base_Min as the value.
            const StatText stat = TextOf(fixed->StatType, fixed->Base_Min);
            lines.push_back({stat.Key, stat.Value, {}});
        }
        // This both pads and cuts. With a count of 4 and two fixed stats, two blank lines follow;
        // with a count of 1, only the first fixed stat stays. The max is needed because a negative
        // count would turn into a huge size.
        lines.resize(static_cast<std::size_t>(std::max(0, item->InitRandStatCount)), BlankOption());
    }
    // If the item has no table row, the list is empty and the block gets hidden.
    ShowRandomOptions(lines);
}

void ArtifactOptionsUI::ShowHead(const Ref<BRArtifactInfo>& artifact, const Ref<BRUnitInfo>& wearer)
{
    targetArtifact->Init(artifact, /*bDrawEquipedHero=*/false);
    nameText->SetText(BMResource::GetResourceName(ToInt(ResourceType::Artifact), artifact->ID, -1));
    equipUnitProfile->Object()->Show(bool(wearer));
    equipUnitProfile->Init(wearer);

    const EItemType kind = BMUnit::GetItemType(artifact->ID);
    const bool isMaterial = kind == EItemType::MaterialArtifact;
    // Whatever is neither a material nor a weapon is called armor.
    kindText->SetText(BMString::GetString(isMaterial                          ? "artifact.kindMaterial"_text
                                          : kind == EItemType::ArtifactWeapon ? "artifact.kindWeapon"_text
                                                                              : "artifact.kindArmor"_text));
    materialArtifactDesc->Show(isMaterial);
    // The title's parent is switched, not the label alone, so whatever stands below that parent
    // goes with it.
    baseStatTitle->Object()->Parent()->Show(!isMaterial);
}

void ArtifactOptionsUI::ShowBaseStat(const StatText& stat)
{
    baseStatTitle->SetText(stat.Key);
    baseStatValue->SetText(stat.Value);
}

void ArtifactOptionsUI::ShowRandomOptions(const std::vector<Line>& lines)
{
    descRandomParent->DestroyChildren();
    for (const Line& line : lines)
        AddLine(randOption, descRandomParent, line);
    FitBlock(layoutRandomParent, CountOf(lines));
}

void ArtifactOptionsUI::ShowUniqueOption(const BRArtifactInfo& artifact, std::string_view titleTint, std::string_view nameTint,
                                         std::string_view valueTint)
{
    // The lines are destroyed before the early return, so nothing of the last artifact is left
    // when this one has no unique option.
    descSpecialParent->DestroyChildren();
    const auto effect = BMUnit::GetArtifactUniqueEffectInfo(artifact.UniqueRandEffectID, artifact.EnchantLevel);
    // The block has two lines: the title with its condition, and the stat.
    FitBlock(layoutSpecialParent, effect ? 2 : 0);
    if (!effect)
        return;

    const auto tinted = [](std::string_view tint, const std::string& text) { return std::string(tint) + text; };
    const StatText stat = TextOf(effect->stat_Type, effect->stat_Effect);
    // nameTint goes to the left text of both lines, titleTint to the condition and valueTint to
    // the value of the stat. Init passes the same tint for all three.
    AddLine(specialOptionTitle, descSpecialParent,
            {tinted(nameTint, BMString::GetString("artifact.uniqueOption"_text)),
             tinted(titleTint, BMUnit::GetUseConditionDesc(effect->Unique_Type, effect->Unique_Value)),
             {}});
    AddLine(specialOption, descSpecialParent, {tinted(nameTint, stat.Key), tinted(valueTint, stat.Value), {}});
}

void ArtifactOptionsUI::ShowSetOption(const BRArtifactInfo& artifact, const Ref<BRUnitInfo>& setHolder)
{
    descSetsParent->DestroyChildren();
    // The set is worked out for setHolder, which may differ from the wearer that Init uses for the
    // unique option; InitUnrolled passes null.
    const auto set = BMUnit::GetSetOption(*artifact.ToBRResource(), setHolder);
    // One line for the name of the set and one for each tier: three tiers make 4 rows, so the
    // height is 4 * 20 + 3 * 9 = 107.
    FitBlock(layoutSetsParent, set ? CountOf(set->tiers) + 1 : 0);
    if (!set)
        return;

    AddLine(setTitle, descSetsParent, {set->name.Key, set->name.Value, {}});
    for (const SetEffectText& tier : set->tiers)
        AddLine(setOptionText, descSetsParent, {tier.name, tier.value, {}});
}

std::vector<ArtifactOptionsUI::Line> ArtifactOptionsUI::RolledOptions(const BRArtifactInfo& artifact)
{
    std::vector<Line> lines;
    for (const auto& option : BMUnit::GetFilledOptions(artifact)) {
        const StatText stat = TextOf(option->StatTypeID, BMUnit::GetArtifactRandomStatValue(artifact.ID, *option));
        const std::int32_t points = option->UseUpgradePoint;
        // An option without used upgrade points gets an empty note, and AddLine then hides the
        // third text.
        lines.push_back({stat.Key, stat.Value, points > 0 ? BMString::GetString(UpgradesUsedText, points) : ""});
    }
    return lines;
}

ArtifactOptionsUI::Line ArtifactOptionsUI::BlankOption()
{
    // The colour goes before the text in the same way as the tints of the unique option; value and
    // note stay empty.
    return {BromExtentions::ColorToHexString(BromExtentions::yellow_br) + BMString::GetString(NewOptionText), {}, {}};
}

void ArtifactOptionsUI::AddLine(Link<Pair3TextUI> row, Link<SceneObject> parent, const Line& line)
{
    // Only the copy is changed, so the template row can serve for any number of lines.
    const auto copy = row->Object()->Copy(parent)->Get<Pair3TextUI>();
    copy->text1->SetText(line.name);
    copy->text2->SetText(line.value);
    copy->text3->SetText(line.note);
    copy->text3->Object()->Show(!line.note.empty());
    // The copy is switched on by itself, so the template row can stay hidden.
    copy->Object()->Show(true);
}
