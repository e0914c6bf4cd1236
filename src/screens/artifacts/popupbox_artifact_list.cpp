#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_artifact_info.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "data/rules/items/slots.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/popup_args/artifacts.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/blacksmith.h"
#include "screens/artifacts/artifact_enhance_ui.h"
#include "widgets/items/artifact_material_stat_info_ui.h"
#include "widgets/items/item_scroll_views.h"
#include "widgets/items/level_up_list_popup.h"

namespace {

std::int32_t DuplicateGroupOf(const BRArtifactInfo& artifact)
{
    const auto item = BMUnit::GetItemInfo(artifact.ID);
    return item ? item->DuplicateEquipGroup : -1;
}

// A hero wears no two artifacts of one item or of one group. The one that would be replaced doesn't count.
std::vector<Ref<BRArtifactInfo>> WearableIn(const BRUnitInfo& hero, EItemType slot)
{
    const auto replaced = FindBy(hero.vecArtifactInfo, &BRArtifactInfo::UID, BMUnit::GetWornKey(hero, slot));
    const auto kept =
        Filtered(hero.vecArtifactInfo, [&](const BRArtifactInfo& worn) { return !replaced || worn.ID != replaced->ID; });
    return Filtered(BMUserInfo::GetArtifactList(), [&](const BRArtifactInfo& artifact) {
        const std::int32_t group = DuplicateGroupOf(artifact);
        const bool isMaterial = BMUnit::GetItemType(artifact.ID) == EItemType::MaterialArtifact;
        return artifact.EquipUnitUID == -1 && !isMaterial && !AnyOf(kept, [&](const BRArtifactInfo& worn) {
                   return worn.ID == artifact.ID || (group != -1 && DuplicateGroupOf(worn) == group);
               });
    });
}

} // namespace

// The artifacts for a hero's slot, or the materials for an artifact's level-up.
class PopupboxArtifactList : public LevelUpListPopup<ArtifactScrollView, BRArtifactInfo> {
public:
    Link<ArtifactEnhanceUI> enhanceUI;
    Link<ArtifactMaterialStatInfoUI> artifactMaterialStatTooltip;
    Link<ParticleSystem> enhanceParticle;
    FIELDS_OF(LevelUpListPopup, enhanceUI, artifactMaterialStatTooltip, enhanceParticle)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBArtifactList>(boxArg); }

protected:
    void Start() override
    {
        Open(arg->artifactInfo);
        GameServer::OnArtifactLvUp().Subscribe(this, [this] {
            enhanceParticle->Play();
            BMSound::Instance()->PlayAudioClipEffectSound("sfx_smithyForge");
        });
    }

    void GearChanged() override
    {
        if (state == ESTATE::NONE)
            CloseSelf();
    }

    Ref<BRUnitInfo>& ServedHero() override { return arg->unitInfo; }

    Records Candidates() const override
    {
        if (state == ESTATE::NONE)
            return arg->unitInfo ? WearableIn(*arg->unitInfo, static_cast<EItemType>(std::max(arg->itemType, 0))) : Records{};

        Records spare = SpareOf(BMUserInfo::GetArtifactList());
        SortByDescending(spare, [](const auto& artifact) {
            return std::tuple{BMUnit::GetItemType(artifact->ID) != EItemType::MaterialArtifact, artifact->GetUpgradePoint(),
                              artifact->EnchantLevel, artifact->ID};
        });
        return spare;
    }

    Ref<BRArtifactInfo> Current(std::int64_t uid) const override { return BMUserInfo::GetArtifactInfo(uid); }

    void Touched(const Ref<BRArtifactInfo>& artifact) override
    {
        if (state == ESTATE::NONE)
            return ShowInfo(artifact);
        if (IsChosen(*artifact))
            return Unchoose(artifact);
        if (const BMError error = CheckMaterial(*artifact); error != BMError::None)
            return BMPopupBox::ShowClientError(error);

        Choose(artifact);
        artifactMaterialStatTooltip->Init(artifact);
        artifactMaterialStatTooltip->Object()->Show(true);
    }

    void ShowPreview() override
    {
        artifactMaterialStatTooltip->Object()->Show(false);
        enhanceUI->Init(enhanceCard, materialList);
    }

private:
    BMError CheckMaterial(const BRArtifactInfo& artifact) const
    {
        if (artifact.EquipUnitUID != -1)
            return BMError::Error_MaterialArtifactVaildEquipUnitUID;
        if (IsFull())
            return BMError::Error_ArtifactEnhanceFull10Material;
        return BMUnit::CheckArtifactEnhance(*enhanceCard, materialList, artifact);
    }

    void ShowInfo(const Ref<BRArtifactInfo>& artifact)
    {
        const auto info = Ref<PBArtifactInfo>::Make();
        info->itemType = arg->itemType;
        info->unitInfo = arg->unitInfo;
        info->artifact = artifact;
        info->enhanceCallBack.Subscribe(this, [this](const Ref<BRArtifactInfo>& target) { EnterLevelUp(target); });
        BMPopupBox::ShowPopupBox(info);
    }

    Ref<PBArtifactList> arg;
};
COMPONENT(PopupboxArtifactList)
