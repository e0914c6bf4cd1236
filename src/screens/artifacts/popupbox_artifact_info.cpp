#include "base/records/items/br_artifact_info.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/artifacts.h"
#include "framework/popup_args/artifacts.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/blacksmith.h"
#include "net/protocol/game/blacksmith.h"
#include "widgets/items/artifact_options_ui.h"
#include "widgets/items/piece_info_popup.h"

// One artifact in full, and what can be done with it.
class PopupboxArtifactInfo : public PieceInfoPopup<PBArtifactInfo, BRArtifactInfo, &PBArtifactInfo::artifact> {
public:
    Link<ArtifactOptionsUI> optionsUI;
    Link<Button> randomStatUpgradeBtn;
    Link<BCTMPro> upgradeMessageText;
    FIELDS_OF(PieceInfoPopup, optionsUI, randomStatUpgradeBtn, upgradeMessageText)

protected:
    void Start() override
    {
        Open(GameServer::OnArtifactChangeLockAck(), BMUserInfo::GetArtifactInfo);
        OnAction(randomStatUpgradeBtn, [this] { UpgradeOptions(); });
        OnLockAction([this](std::int32_t lock) { GameServer::ArtifactChangeLockReq(Piece()->UID, lock); });
    }

    void ShowPiece() override
    {
        const BRArtifactInfo& artifact = *Piece();
        optionsUI->Init(Piece(), arg->bViewMode ? nullptr : BMUserInfo::GetUnitInfo(artifact.EquipUnitUID), arg->unitInfo);

        const bool canUpgrade = !arg->bViewMode && BMUnit::IsArtifactOptionUpgradeOffered(artifact);
        Offer(enhanceBtn, BMUnit::CheckArtifactEnhance(artifact));
        Offer(randomStatUpgradeBtn, canUpgrade);
        // Where it can be put on, that is the next step.
        if (equipBtn->Object()->IsOn())
            StepBack(randomStatUpgradeBtn);
        upgradeMessageText->Object()->Show(canUpgrade);
        upgradeMessageText->SetText(BMUnit::GetArtifactRandomStatUpgradeMaxCount(artifact.ID));
        OfferComparison({.artifactInfo = Piece()});
    }

    BMError CheckEquip() const override { return BMUnit::CheckArtifactEquip(ServedSlot(), *arg->unitInfo, *Piece()); }

    void LeadToList(const Ref<BRArtifactInfo>& target) override
    {
        const auto list = Ref<PBArtifactList>::Make();
        list->unitInfo = arg->unitInfo;
        list->itemType = arg->itemType;
        list->artifactInfo = target;
        LeadTo(list);
    }

private:
    static void StepBack(Link<Button> button)
    {
        button->Target()->SetColor(Color::Named("slate"));
        button->Object()->GetBelow<Label>()->SetColor(Color::White());
    }

    void UpgradeOptions()
    {
        const auto upgrade = Ref<PBArtifactRandomStatUpgrade>::Make();
        upgrade->artifactUID = Piece()->UID;
        LeadTo(upgrade);
    }
};
COMPONENT(PopupboxArtifactInfo)
