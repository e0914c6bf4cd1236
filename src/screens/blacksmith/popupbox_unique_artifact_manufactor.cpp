#include "base/enums/heroes/unit_detail_spine_ani_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_artifact_info.h"
#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/resource_columns.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/artifacts.h"
#include "data/rules/common_sprites.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "data/rules/resources.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/lists/empty_scroll_view_ui.h"
#include "framework/popup_args/blacksmith.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/blacksmith.h"
#include "net/protocol/game/blacksmith.h"
#include "widgets/buttons/amber_button.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/items/artifact_material_stat_info_ui.h"
#include "widgets/items/artifact_profile.h"
#include "widgets/items/item_scroll_views.h"

namespace {

// Those that nobody wears come first, and the higher levels among them.
std::vector<Ref<BRArtifactInfo>> ArtifactsOfGrade(std::int32_t grade)
{
    auto artifacts = Filtered(BMUserInfo::GetArtifactList(), [grade](const BRArtifactInfo& artifact) {
        const auto item = BMUnit::GetItemInfo(artifact.ID);
        return item && item->itemGrade == grade;
    });
    SortBy(artifacts, [](const auto& artifact) { return std::pair{artifact->EquipUnitUID, -artifact->EnchantLevel}; });
    return artifacts;
}

bool IsSpare(const BRArtifactInfo& artifact)
{
    return artifact.EquipUnitUID == -1 && artifact.LockEnable == 0;
}

} // namespace

// Two artifacts of a grade, with materials and gold, become a hero's own artifact.
class PopupboxUniqueArtifactManufactor : public PopupBoxBase {
public:
    Link<ArtifactProfile> costArtifact1, costArtifact2, resultArtifact;
    Link<ArtifactMaterialStatInfoUI> artifactMaterialStatTooltip1, artifactMaterialStatTooltip2;
    Link<SceneObject> hint; // stands in the place of the tooltips
    Link<Image> costArtifactGrade1, costArtifactGrade2;
    Link<ResourceReward> cost1, cost2, costGold;
    Link<Label> costNameText1, costNameText2, baseStatTitle, baseStatValue, resultArtifactText;
    Link<ArtifactScrollView> scrollView;
    Link<EmptyScrollViewUI> emptyUI;
    Link<UnitDetailSkeletonHelper> imgUnitDetail;
    Link<ParticleSystem> manufactorParticle;
    Link<Button> manufactorBtn, closeBtn;
    FIELDS_OF(PopupBoxBase, costArtifact1, costArtifact2, resultArtifact, artifactMaterialStatTooltip1,
              artifactMaterialStatTooltip2, hint, costArtifactGrade1, costArtifactGrade2, cost1, cost2, costGold, costNameText1,
              costNameText2, baseStatTitle, baseStatValue, resultArtifactText, scrollView, emptyUI, imgUnitDetail,
              manufactorParticle, manufactorBtn, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBUniqueArtifactManufactor>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        recipe = BMUnit::GetUniqueArtifactInfoByUnitID(arg->unitID);
        if (!recipe) {
            LogMissingRow("artifactUniqueCreate", arg->unitID);
            return CloseSelf();
        }

        cells = {Cell{costArtifact1, artifactMaterialStatTooltip1, {}}, Cell{costArtifact2, artifactMaterialStatTooltip2, {}}};
        for (Cell& cell : cells)
            cell.card->Object()->Get<Button>()->OnPress().Subscribe(this, [this, &cell] { Empty(cell); });
        scrollView->OnItemSelect().Subscribe(this, [this](Link<ArtifactProfile> card) { Pick(card); });
        manufactorBtn->OnPress().Subscribe(this, [this] { Manufacture(); });
        ShowRecipe();
        KeepDrawn(this, [this] { UpdateUI(); }, GameServer::OnCreateUniqueArtifactAck());
        GameServer::OnCreateUniqueArtifactAck().Subscribe(
            this, [] { BMSound::Instance()->PlayAudioClipEffectSound("sfx_smithyForge"); });
    }

private:
    struct Cell {
        Link<ArtifactProfile> card;
        Link<ArtifactMaterialStatInfoUI> tooltip;
        Ref<BRArtifactInfo> artifact; // none while it is empty
    };

    void ShowRecipe()
    {
        for (const auto& image : {costArtifactGrade1, costArtifactGrade2})
            LoadCommonSprite(fmt::format("artfact_rand_{}", recipe->Cost_Atrifact_Grade), image);

        const auto result = Ref<BRArtifactInfo>::Of({.ID = recipe->artifactID});
        resultArtifact->Init(result, /*bDrawEquipedHero=*/false);
        resultArtifactText->SetText(BMResource::GetResourceName(ToInt(ResourceType::Artifact), result->ID, -1));
        const StatText stat = BMUnit::GetFixStatDef(*result);
        baseStatTitle->SetText(stat.Key);
        baseStatValue->SetText(stat.Value);
        imgUnitDetail->SetUnitAnimation(arg->unitID, UnitDetailSpineAniType::Wait, /*shadow=*/false);
    }

    void UpdateUI()
    {
        const auto candidates = ArtifactsOfGrade(recipe->Cost_Atrifact_Grade);
        emptyUI->Object()->Show(candidates.empty());
        scrollView->SetItemList(candidates);
        scrollView->ArtifactEquipGrayScale();
        ChooseAgain();

        ShowCost(cost1, costNameText1,
                 ResourceOf(recipe->Cost_1_ResourceType1, recipe->Cost_1_ResourceType2, recipe->Cost_1_ResourceVal1));
        ShowCost(cost2, costNameText2,
                 ResourceOf(recipe->Cost_2_ResourceType1, recipe->Cost_2_ResourceType2, recipe->Cost_2_ResourceVal1));
        costGold->Init(ResourceOf(ToInt(ResourceType::Gold), -1, recipe->Gold));
    }

    // After a filling: what can still be spent stays chosen.
    void ChooseAgain()
    {
        const std::array before{cells[0].artifact, cells[1].artifact};
        for (Cell& cell : cells)
            Empty(cell);
        for (const auto& artifact : before)
            if (const auto card = scrollView->GetItem(artifact); card && IsSpare(*card->GetInfo()))
                Pick(card);
    }

    static void ShowCost(Link<ResourceReward> cell, Link<Label> name, const Ref<BRResourceInfo>& cost)
    {
        cell->Init(cost);
        name->SetText(BMResource::GetResourceName(cost));
    }

    void Pick(Link<ArtifactProfile> card)
    {
        const auto artifact = card->GetInfo();
        if (artifact->EquipUnitUID != -1)
            return BMPopupBox::ShowClientError(BMError::Error_MaterialArtifactVaildEquipUnitUID);
        for (Cell& cell : cells)
            if (cell.artifact && cell.artifact->UID == artifact->UID)
                return Empty(cell);
        if (artifact->LockEnable == 1) {
            BMPopupBox::ShowToast(BMString::GetString("smith.lockedMaterial"_text));
            return;
        }

        const auto free = std::ranges::find_if(cells, [](const Cell& cell) { return !cell.artifact; });
        if (free == cells.end())
            return;
        card->SelectItem();
        free->artifact = artifact;
        ShowReady(manufactorBtn, IsComplete());
        free->card->Object()->Show(true);
        free->card->Init(artifact, /*bDrawEquipedHero=*/false);
        free->tooltip->Init(artifact);
        for (const Cell& cell : cells)
            cell.tooltip->Object()->Show(&cell == &*free);
        hint->Show(false);
    }

    void Empty(Cell& cell)
    {
        if (const auto card = scrollView->GetItem(std::exchange(cell.artifact, nullptr)))
            card->DeselectItem();
        ShowReady(manufactorBtn, IsComplete());
        cell.card->Object()->Show(false);
        cell.tooltip->Object()->Show(false);
        hint->Show(std::ranges::none_of(cells, [](const Cell& each) { return each.tooltip->Object()->IsOn(); }));
    }

    bool IsComplete() const { return cells[0].artifact && cells[1].artifact; }

    void Manufacture()
    {
        if (!IsComplete())
            return BMPopupBox::ShowClientError(BMError::Error_SelectMaterialArtifact);
        PaymentOf(*this).Send([&] {
            manufactorParticle->Play();
            GameServer::CreateUniqueArtifactReq(recipe->artifactID, {cells[0].artifact->UID, cells[1].artifact->UID});
        });
    }

    Ref<PBUniqueArtifactManufactor> arg;
    Ref<const ArtifactUniqueCreateInfo> recipe;
    std::array<Cell, 2> cells;
};
COMPONENT(PopupboxUniqueArtifactManufactor)
