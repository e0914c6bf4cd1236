/*
 * Previews and starts the levelling of an artifact with other artifacts as material. Init takes
 * the target and the chosen materials, works out the artifact as it would be afterwards, and draws
 * experience, options and cost from the difference between the two. The buttons, wired once in
 * Start, act on whatever Init stored last. Nothing is changed here: the level-up goes to the
 * server as a request, and the upgrade of options moves to a popup of its own.
 */
#include "screens/artifacts/artifact_enhance_ui.h"

#include "base/colors.h"
#include "base/enums/heroes/e_unit_item_ability_type.h"
#include "base/record_lists.h"
#include "base/records/items/br_artifact_effect_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/uids_of.h"
#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/resource_columns.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "engine/core/share.h"
#include "framework/popup_args/artifacts.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/blacksmith.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/items/artifact_options_ui.h"
#include "widgets/items/discount_badge.h"

COMPONENT(ArtifactEnhanceUI)

namespace {

constexpr std::int32_t MaxLevelText = 12555;
// Asked when a material has gathered experience of its own, which would go with it.
constexpr std::int32_t GrownMaterialQuestion = 16508;

std::string White()
{
    return BromExtentions::ColorToHexString(BromExtentions::white);
}

std::string Yellow()
{
    return BromExtentions::ColorToHexString(BromExtentions::yellow_br);
}

// How far the artifact is on the way to its next level.
float ShareOfLevel(const BRArtifactInfo& artifact)
{
    const auto level = BMUnit::GetArtifactEnhanceInfo(artifact);
    // An artifact without a row for its level counts as full. With 30 of 120 gathered, the bar is
    // a quarter full.
    return level ? ShareOf(artifact.MaterialEXP, level->GradeUpEXP, /*ofNothing=*/1) : 1;
}

// From its value to the most that one level can make of it.
std::string RangeOfRise(const BRArtifactInfo& artifact, const BRArtifactEffectInfo& option)
{
    const auto item = BMUnit::GetItemInfo(artifact.ID);
    const auto rise = item ? BMUnit::GetArtifactRandomStatAdd(item->itemGrade, option.StatTypeID) : nullptr;
    // If the item or its row of rises is unknown, the most is 0 and the range stays at the present
    // value. The item is read only when a rise was found, and that needs an item. A value of 10
    // with a most of 3 gives the range from 10 to 13.
    const float most = !rise ? 0 : item->IsNew != 0 ? rise->New_Add_Max : rise->Add_Max;
    const float value = BMUnit::GetArtifactRandomStatValue(artifact.ID, option);
    return BMUnit::GetStatDef(static_cast<EUnitItemAbilityType>(option.StatTypeID), value, value + most).Value;
}

} // namespace

void ArtifactEnhanceUI::Start()
{
    enhanceBtn->OnPress().Subscribe(this, [this] { ConfirmLevelUp(); });
    randomStatUpgradeBtn->OnPress().Subscribe(this, [this] { UpgradeOptions(); });
}

void ArtifactEnhanceUI::Init(Ref<BRArtifactInfo> artifact, Artifacts materials)
{
    target = std::move(artifact);
    materialList = std::move(materials);

    const std::int64_t addedExp = BMUnit::GetArtifactMaterialExp(materialList);
    // Without materials the added experience comes from an empty list, and the same path draws the
    // artifact with nothing chosen yet.
    const auto next = BMUnit::GetNextArtifactInfo(*target, addedExp);
    ShowExperience(*next, addedExp);
    ShowOptions(*next);

    const bool canLevelUp = BMUnit::CheckArtifactEnhance(*target);
    cost->Object()->Show(canLevelUp);
    cost->Init(ResourceOf(ToInt(ResourceType::Gold), -1, BMUnit::GetArtifactMaterialGold(materialList)));
    saleObj->Mark(*cost, BMUnit::GetArtifactGoldSale());
    enhanceBtn->Object()->Show(canLevelUp);
    // While the artifact can still rise, the button stays visible but does not work until a
    // material is chosen.
    enhanceBtn->SetUsable(!materialList.empty());
    randomStatUpgradeBtn->Object()->Show(BMUnit::IsArtifactOptionUpgradeOffered(*target));
}

void ArtifactEnhanceUI::ShowExperience(const BRArtifactInfo& next, std::int64_t addedExp)
{
    const std::int32_t gained = next.EnchantLevel - target->EnchantLevel;
    plusEnhanceExpText->SetText(addedExp);
    plusEnhanceLevelText->Object()->Show(gained > 0);
    plusEnhanceLevelText->SetText(gained);
    // Once a level is gained, the new bar measures the way through a later level, and the old
    // share would no longer compare with it. So the old bar shows only while the level stays the
    // same.
    expProgressBar->Object()->Show(gained <= 0);
    expProgressBar->SetFillAmount(ShareOfLevel(*target));
    addExpProgressBar->SetFillAmount(ShareOfLevel(next));

    // A missing row and a GradeUpEXP of -1 both mean that there is no further level, and the text
    // for the highest level takes the place of the numbers.
    if (const auto level = BMUnit::GetArtifactEnhanceInfo(next); level && level->GradeUpEXP != -1)
        ExpText->SetText(next.MaterialEXP, level->GradeUpEXP);
    else
        ExpText->ShowText(BMString::GetString(MaxLevelText));
}

// What stays as it is stands in white, what rises in yellow.
void ArtifactEnhanceUI::ShowOptions(const BRArtifactInfo& next)
{
    const std::string tint = next.EnchantLevel > target->EnchantLevel ? Yellow() : White();
    const StatText base = BMUnit::GetFixStatDef(next);
    // Init draws the target as it is; the calls after it put the previewed values in place, so
    // they have to follow it.
    optionsUI->Init(target, BMUserInfo::GetUnitInfo(target->EquipUnitUID), nullptr);
    optionsUI->ShowBaseStat({base.Key, tint + base.Value});
    optionsUI->ShowUniqueOption(next, White(), "", tint);
    ShowRandomOptions(next);
}

// Each level brings a new option while there is room for one, and else raises one.
void ArtifactEnhanceUI::ShowRandomOptions(const BRArtifactInfo& next)
{
    const auto options = BMUnit::GetFilledOptions(next);
    const std::int32_t gained = next.EnchantLevel - target->EnchantLevel;
    const std::int32_t room = std::max(0, BMUnit::MostArtifactOptions - CountOf(options));
    // With room for 1 and 3 levels gained, one level brings an option and the other two raise
    // some. With room for 3 and 2 gained, both bring new ones and nothing rises.
    const bool raisesOptions = room < gained;

    auto lines = ArtifactOptionsUI::RolledOptions(next);
    // Which option will rise is not known beforehand, so each existing line shows its possible
    // range. Lines and options are matched by index and must stand in the same order.
    for (std::size_t i = 0; raisesOptions && i < lines.size(); ++i)
        lines[i].value = Yellow() + RangeOfRise(next, *options[i]);
    // One blank line stands for each option still to come, never more than there is room for.
    lines.insert(lines.end(), std::min(room, gained), ArtifactOptionsUI::BlankOption());
    optionsUI->ShowRandomOptions(lines);
    warning->Show(raisesOptions);
}

void ArtifactEnhanceUI::ConfirmLevelUp()
{
    // The guard belongs to the popup around this component, so the component has to sit below one.
    RequestGuard& levelUp = PaymentOf(*Object()->GetAbove<PopupBoxBase>());
    if (materialList.empty() || levelUp.IsBusy())
        return;
    // Target and materials are copied now, because the question may be answered later, when Init
    // could have stored others. The guard is held by reference and has to outlive the answer.
    const auto send = [&levelUp, uid = target->UID, materials = UidsOf(materialList)] {
        levelUp.Send([&] { GameServer::ArtifactLvUpReq(uid, materials); });
    };
    if (AnyOf(materialList, [](const BRArtifactInfo& material) { return material.MaterialEXP >= 1; }))
        BMPopupBox::ShowQuestion(BMString::GetString(GrownMaterialQuestion), this, send);
    else
        send();
}

void ArtifactEnhanceUI::UpgradeOptions() const
{
    const auto upgrade = Ref<PBArtifactRandomStatUpgrade>::Make();
    upgrade->artifactUID = target->UID;
    // The list of artifacts is closed before the upgrade's popup opens, which gets the artifact by
    // its UID alone.
    BMPopupBox::ClosePopupBox("PopupboxArtifactList"_popup);
    BMPopupBox::ShowPopupBox(upgrade);
}
