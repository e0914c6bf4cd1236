#include "base/enums/modes/boss_dungeon_artifact_boss_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_artifact_info.h"
#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/resource_columns.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/resources.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/resources.h"
#include "engine/ui/controls/toggle.h"
#include "framework/extensions/numbers.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/collection.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/blacksmith.h"
#include "net/game_server/purchases.h"
#include "net/protocol/game/blacksmith.h"
#include "widgets/cells/resource_reward.h"

namespace {

constexpr std::int32_t ManufactureQuestion = 18318;

} // namespace

// One recipe: what it makes, what it takes, and its button.
class BossArtifactManufactorScrollViewItem : public Component {
public:
    Link<ResourceReward> costOrigin; // the cell that is copied
    Link<SceneObject> costParent;
    Link<ResourceReward> goldCost, reward;
    Link<Image> buttonImage;
    Link<BCTMPro> title;
    Link<Button> buyBtn, rewardBtn;
    FIELDS_OF(Component, costOrigin, costParent, goldCost, reward, buttonImage, title, buyBtn, rewardBtn)

    void Init(const Ref<const ArtifactBossCreate>& recipe)
    {
        info = recipe;
        costParent->DestroyChildren();
        for (const auto& cost : info->GetCost())
            costOrigin->CopyTo(costParent, cost);
        buttonImage->SetMaterial(FirstLacking() ? BRLocalData::grayScale() : nullptr);
        goldCost->Init(ResourceOf(ToInt(ResourceType::Gold), -1, info->Gold));
        reward->Init(ResourceOf(ToInt(ResourceType::Artifact), info->ResultID, 0));
        title->SetText(BMString::GetString(info->ArtifactName));
    }

protected:
    void Start() override
    {
        buyBtn->OnPress().Subscribe(this, [this] { AskToManufacture(); });
        rewardBtn->OnPress().Subscribe(this, [this] { ShowResultDetail(); });
        GameServer::OnBossArtifactManufactureAck()
            .Merge(GameServer::OnBuyShopGoodsAck().AsSignal())
            .Merge(OnNewRecords())
            .Subscribe(this, [this] { Init(info); });
    }

private:
    Ref<BRResourceInfo> FirstLacking() const
    {
        return FindFirst(info->GetCost(), [](const BRResourceInfo& cost) { return !BMUserInfo::CompareResourceValue(cost); });
    }

    void AskToManufacture()
    {
        RequestGuard& order = PaymentOf(*Object()->GetAbove<PopupBoxBase>());
        if (order.IsBusy())
            return;
        if (const auto lacking = FirstLacking())
            return ReportShortage(*lacking);
        const auto question = Ref<PBCostYesNo>::Make();
        question->strTitle = BMString::GetString(info->ArtifactName);
        question->strDesc = BMString::GetString(ManufactureQuestion, Materials());
        question->icon = reward->brResourceInfo;
        question->cost = goldCost->brResourceInfo;
        question->subjectYes.Subscribe(
            this, [&order, group = info->CreateGroup] { order.Send([&] { GameServer::BossArtifactManufactureReq(group); }); });
        BMPopupBox::ShowPopupBox(question);
    }

    // A line for each, with what the player has and what is needed.
    std::string Materials() const
    {
        std::vector<std::string> lines;
        for (const auto& cost : info->GetCost())
            lines.push_back(fmt::format("{} {}/{}", BMResource::GetResourceName(cost),
                                        BromExtentions::ValueToString(BMUserInfo::GetResourceIntValue(*cost)),
                                        BromExtentions::ValueToString(cost->Value1)));
        return fmt::format("{}", fmt::join(lines, "\n"));
    }

    static void ReportShortage(const BRResourceInfo& lacking)
    {
        const bool isOffered =
            lacking.Type1 == ToInt(ResourceType::ArtifactMaterial) && BMPopupBox::ShowDirectBuyGoods(lacking.Type1, -1, -1);
        if (!isOffered)
            BMPopupBox::ShowClientError(BMError::Error_BossArtifactNotEnoughtCost);
    }

    void ShowResultDetail() const
    {
        const auto detail = Ref<PBCollectionArtifactInfo>::Make();
        detail->artifact = Ref<BRArtifactInfo>::Of({.ID = info->ResultID});
        BMPopupBox::ShowPopupBox(detail);
    }

    Ref<const ArtifactBossCreate> info;
};
COMPONENT(BossArtifactManufactorScrollViewItem)

class BossArtifactManufactorScrollView
    : public RowScrollView<BossArtifactManufactorScrollViewItem, Ref<const ArtifactBossCreate>> {};
COMPONENT(BossArtifactManufactorScrollView)

// What the smith makes of each boss's spoils.
class PopupboxBossArtifactManufactorList : public PopupBoxBase {
public:
    Link<Toggle> phoenixBtn, salamenderBtn, natacBtn;
    Link<Button> closeBtn;
    Link<BossArtifactManufactorScrollView> scrollView;
    FIELDS_OF(PopupBoxBase, phoenixBtn, salamenderBtn, natacBtn, closeBtn, scrollView)

protected:
    void Start() override
    {
        using enum BossDungeonArtifactBossType;
        CloseOnPress(closeBtn);
        for (const auto& [tab, boss] : {std::pair{phoenixBtn, Phoenix}, {salamenderBtn, Salamender}, {natacBtn, Colossus}})
            tab->OnSwitchedOn().Subscribe(this,
                                          [this, boss] { scrollView->SetItemList(BMUnit::GetBossArtifactCreateList(boss)); });
    }
};
COMPONENT(PopupboxBossArtifactManufactorList)
