#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_artifact_info.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/artifacts.h"
#include "framework/popup_args/equipment.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/text/bctm_pro.h"
#include "net/session/br_net_game_server.h"
#include "widgets/heroes/unit_detail_stat_diff_ui.h"
#include "widgets/items/artifact_options_ui.h"
#include "widgets/items/item_info_popup.h"

namespace {

constexpr double LockRestSeconds = 0.1;

} // namespace

// One artifact in full, and what can be done with it.
class PopupboxArtifactInfo : public ItemInfoPopup {
public:
    Link<ArtifactOptionsUI> optionsUI;
    Link<Button> randomStatUpgradeBtn;
    Link<BCTMPro> upgradeMessageText;
    Link<UnitDetailStatDiffUI> diffUI; // optional
    FIELDS_OF(ItemInfoPopup, optionsUI, randomStatUpgradeBtn, upgradeMessageText, diffUI)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBArtifactInfo>(boxArg); }

protected:
    void Start() override
    {
        auto& session = BRNetGameServer::Instance();
        Serve(arg->unitInfo, ServedSlot(), arg->bViewMode);
        OnAction(equipBtn, [this] { Equip(); });
        OnAction(changeBtn, [this] { LeadToList(nullptr); });
        OnAction(enhanceBtn, [this] { LevelUp(); });
        OnAction(randomStatUpgradeBtn, [this] { UpgradeOptions(); });
        OnLockAction([this, &session](std::int32_t lock) { session.proxy.ArtifactChangeLockReq(RmiContext::Reliable, arg->artifact->UID, lock); });
        session.OnArtifactChangeLockAck().Debounce(LockRestSeconds).Subscribe(this, [this] {
            if (const auto current = BMUserInfo::GetArtifactInfo(arg->artifact->UID); current && !arg->bViewMode)
                arg->artifact = current;
            UpdateUI();
        });
        UpdateUI();
    }

private:
    EItemType ServedSlot() const { return static_cast<EItemType>(std::max(arg->itemType, 0)); }

    void UpdateUI()
    {
        const BRArtifactInfo& artifact = *arg->artifact;
        optionsUI->Init(arg->artifact, arg->bViewMode ? nullptr : BMUserInfo::GetUnitInfo(artifact.EquipUnitUID), arg->unitInfo);

        const bool canBePutOn = arg->unitInfo && artifact.EquipUnitUID == -1;
        const bool canUpgrade = !arg->bViewMode && BMUnit::IsArtifactOptionUpgradeOffered(artifact);
        Offer(releaseBtn, WornKey() != -1 && WornKey() == artifact.UID);
        Offer(equipBtn, canBePutOn);
        Offer(changeBtn, arg->unitInfo && !arg->enhanceCallBack.HasSubscribers());
        Offer(enhanceBtn, BMUnit::CheckArtifactEnhance(artifact));
        Offer(randomStatUpgradeBtn, canUpgrade);
        OfferLock(artifact.LockEnable);
        upgradeMessageText->Object()->Show(canUpgrade);
        upgradeMessageText->SetText(BMUnit::GetArtifactRandomStatUpgradeMaxCount(artifact.ID));

        if (diffUI && !arg->bViewMode && canBePutOn && WornKey() != -1) {
            diffUI->Init({.unitUID = arg->unitInfo->UID, .itemType = arg->itemType, .artifactInfo = arg->artifact});
            diffUI->Object()->Show(true);
        }
    }

    void Equip()
    {
        if (const BMError error = BMUnit::CheckArtifactEquip(ServedSlot(), *arg->unitInfo, *arg->artifact); error != BMError::None)
            return BMPopupBox::ShowClientError(error);
        PutInSlot(arg->artifact->UID);
    }

    void LevelUp()
    {
        if (!arg->enhanceCallBack.HasSubscribers())
            return LeadToList(arg->artifact);
        CloseSelf();
        arg->enhanceCallBack.Publish(arg->artifact);
    }

    void LeadToList(const Ref<BRArtifactInfo>& target)
    {
        const auto list = Ref<PBArtifactList>::Make();
        list->unitInfo = arg->unitInfo;
        list->itemType = arg->itemType;
        list->artifactInfo = target;
        LeadTo(EPopupboxType::PopupboxArtifactList, list);
    }

    void UpgradeOptions()
    {
        const auto upgrade = Ref<PBArtifactRandomStatUpgrade>::Make();
        upgrade->artifactUID = arg->artifact->UID;
        LeadTo(EPopupboxType::PopupBoxArtifactRandomStatUpgrade, upgrade);
    }

    Ref<PBArtifactInfo> arg;
};
COMPONENT(PopupboxArtifactInfo)
