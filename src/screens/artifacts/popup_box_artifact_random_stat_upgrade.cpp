#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_artifact_effect_info.h"
#include "base/records/items/br_artifact_info.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/artifacts.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/popup_args/artifacts.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/blacksmith.h"
#include "net/protocol/game/blacksmith.h"
#include "screens/artifacts/artifact_random_stat_upgrade_button_ui.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/items/artifact_options_ui.h"
#include "widgets/items/discount_badge.h"
#include "widgets/items/item_info_popup.h"

namespace {

constexpr std::int32_t NoSlot = -1;
constexpr double SecondsBetweenUpgrades = 1;
constexpr double LockRestSeconds = 0.1;

} // namespace

// An artifact at its top level has its options raised, one step at a time.
class PopupBoxArtifactRandomStatUpgrade : public ItemInfoPopup {
public:
    using OptionRow = ArtifactRandomStatUpgradeButtonUI;

    Link<ArtifactOptionsUI> optionsUI;
    Link<OptionRow> randStatUI; // the row that is copied
    Link<SceneObject> rowParent;
    Link<Button> upgradeBtn;
    Link<SceneObject> activeUpgradeButtonImage, deactiveUpgradeButtonImage;
    Link<ResourceReward> cost1UI, cost2UI;
    Link<BCTMPro> upgradeMessageText;
    Link<SceneObject> finishedText; // nothing can be raised any more
    FIELDS_OF(ItemInfoPopup, optionsUI, randStatUI, rowParent, upgradeBtn, activeUpgradeButtonImage, deactiveUpgradeButtonImage,
              cost1UI, cost2UI, upgradeMessageText, finishedText)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBArtifactRandomStatUpgrade>(boxArg); }

protected:
    void Start() override
    {
        Serve(nullptr, EItemType::None, /*viewMode=*/false);
        AimedPresses(*upgradeBtn).ThrottleFirst(SecondsBetweenUpgrades).Subscribe(this, [this] { Upgrade(); });
        OnLockAction([this](std::int32_t lock) { GameServer::ArtifactChangeLockReq(arg->artifactUID, lock); });
        KeepDrawn(this, [this] { UpdateUI(); }, GameServer::OnArtifactChangeLockAck().Debounce(LockRestSeconds));
    }

private:
    void UpdateUI()
    {
        artifact = BMUserInfo::GetArtifactInfo(arg->artifactUID);
        if (!artifact)
            return CloseSelf();
        const auto wearer = BMUserInfo::GetUnitInfo(artifact->EquipUnitUID);
        optionsUI->Init(artifact, wearer, wearer);
        OfferLock(artifact->LockEnable);

        const bool canUpgrade = BMUnit::CheckArtifactRandomStatUpgrade(*artifact);
        upgradeBtn->Object()->Show(canUpgrade);
        upgradeMessageText->Object()->Show(canUpgrade);
        upgradeMessageText->SetText(BMUnit::GetArtifactRandomStatUpgradeMaxCount(artifact->ID));
        finishedText->Show(!canUpgrade && BMUnit::IsArtifactEnhanceMaxLevel(*artifact));

        rowParent->DestroyChildren();
        upgradeUIs.clear();
        for (const auto& option : BMUnit::GetFilledOptions(*artifact))
            AddRow(option);
        Select(canUpgrade ? selectSlotNum : NoSlot);
    }

    void AddRow(const Ref<BRArtifactEffectInfo>& option)
    {
        const auto row = randStatUI->Object()->Copy(rowParent)->Get<OptionRow>();
        row->Object()->Show(true);
        row->Init(artifact->ID, option);
        row->upgradeBtn->Object()->Show(BMUnit::CheckArtifactRandomStatUpgrade(*artifact, option->SlotNum) == BMError::None);
        row->upgradeBtn->OnPress().Subscribe(this, [this, slot = option->SlotNum](bool isOn) { Select(isOn ? slot : NoSlot); });
        upgradeUIs.push_back(row);
    }

    void Select(std::int32_t slotNum)
    {
        selectSlotNum = slotNum;
        for (const auto& row : upgradeUIs)
            row->ShowChosen(row->SlotNum() == slotNum);
        activeUpgradeButtonImage->Show(slotNum != NoSlot);
        deactiveUpgradeButtonImage->Show(slotNum == NoSlot);

        const auto price = BMUnit::GetArtifactOptionUpgradePrice(*artifact, slotNum);
        ShowCost(cost1UI, price.size() > 0 ? price[0] : nullptr);
        ShowCost(cost2UI, price.size() > 1 ? price[1] : nullptr);
    }

    static void ShowCost(Link<ResourceReward> cell, const Ref<BRResourceInfo>& cost)
    {
        cell->Object()->Show(bool(cost));
        if (!cost)
            return;
        cell->Init(cost);
        const bool isGold = cost->Type1 == ToInt(ResourceType::Gold);
        cell->Object()->GetBelow<DiscountBadge>()->Mark(*cell, isGold ? BMUnit::GetArtifactGoldSale() : 0);
    }

    BMError CheckUpgrade() const
    {
        if (selectSlotNum == NoSlot)
            return BMError::Error_ArtifactRandomStatUpgradeNotSelectStat;
        if (const BMError error = BMUnit::CheckArtifactRandomStatUpgrade(*artifact, selectSlotNum); error != BMError::None)
            return error;
        const bool lacks = AnyOf(BMUnit::GetArtifactOptionUpgradePrice(*artifact, selectSlotNum),
                                 [](const BRResourceInfo& cost) { return !BMUserInfo::CompareResourceValue(cost); });
        return lacks ? BMError::Error_ArtifactRandomStatUpgradeNotEnoughCost : BMError::None;
    }

    void Upgrade()
    {
        if (const BMError error = CheckUpgrade(); error != BMError::None)
            return BMPopupBox::ShowClientError(error);
        PaymentOf(*this).Send(
            this, [&] { GameServer::ArtifactOptionEnhanceReq(artifact->UID, selectSlotNum); },
            GameServer::OnArtifactOptionEnhanceAck(), [this, slot = selectSlotNum] { Celebrate(slot); });
    }

    void Celebrate(std::int32_t slotNum)
    {
        selectSlotNum = NoSlot;
        UpdateUI();
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_smithyForge");
        for (const auto& row : upgradeUIs)
            if (row->SlotNum() == slotNum)
                row->particle->Play();
    }

    Ref<PBArtifactRandomStatUpgrade> arg;
    Ref<BRArtifactInfo> artifact;
    std::int32_t selectSlotNum = NoSlot;
    std::vector<Link<OptionRow>> upgradeUIs;
};
COMPONENT(PopupBoxArtifactRandomStatUpgrade)
