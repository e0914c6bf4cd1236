#include "screens/awakening/awaken_step_popup.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/units.h"
#include "data/rules/costs.h"
#include "data/rules/heroes/looks/sprites.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_payment.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/heroes.h"
#include "net/game_server/purchases.h"

void AwakenStepPopup::Start()
{
    CloseOnPress(closeBtn);
    actionBtn->OnPress().Subscribe(this, [this] { Attempt(); });
    buyBtn->OnPress().Subscribe(this, [this] {
        if (pieceMaterial && !BMPopupBox::ShowDirectBuyGoods(*pieceMaterial, {.reaffirm = false, .countControllAble = true}))
            BMPopupBox::ShowClientError(Check());
    });

    BMUnit::SetUnitProfileLong(*unitInfo, portrait);
    KeepDrawn(
        this, [this] { UpdateUI(); }, GameServer::OnUnitDetailUpdateObservable(), GameServer::OnOnBuyShopGoodsErrorCallback());
}

void AwakenStepPopup::RereadHero()
{
    if (const auto current = BMUserInfo::GetUnitInfo(unitInfo->UID))
        unitInfo = current;
}

void AwakenStepPopup::UpdateUI()
{
    RereadHero();
    if (isConcluded || PaymentOf(*this).IsBusy())
        return;
    DrawGain();
    famePointText->SetText(FamePoint());
    famePointText->Object()->Show(FamePoint() >= 0);

    const Costs costs = IsTaken() ? Costs{} : GetCosts();
    costRow->Show(costs);
    costParent->Show(!costs.empty());
    pieceMaterial = LackingPieces(costs);

    const BMError error = Check();
    const bool isAllowed = error == BMError::None;
    actionBtn->Object()->Show(isAllowed);
    buyBtn->Object()->Show(!isAllowed && pieceMaterial);
    closeBtn->Object()->Show(!isAllowed && !pieceMaterial);
    obstacleText->Object()->Show(!isAllowed);
    obstacleText->SetColor(Color::Named(IsTaken() ? "moss" : "fireText"));
    if (!isAllowed)
        obstacleText->SetText(Obstacle(error));
}

std::string AwakenStepPopup::Obstacle(BMError error) const
{
    return BMString::GetErrorString(ToInt(error));
}

void AwakenStepPopup::Attempt()
{
    RereadHero();
    if (const BMError error = Check(); error != BMError::None)
        return BMPopupBox::ShowClientError(error);

    // Other replies change heroes too: only the one that brings the step counts.
    const auto taken = GameServer::OnUnitDetailUpdateObservable().Where([this] { return IsTaken(); });
    PaymentOf(*this).Send(this, [&] { Send(); }, taken, [this] { Conclude(); }, [this] { UpdateUI(); });
}

void AwakenStepPopup::Conclude()
{
    isConcluded = true;
    costParent->Show(false);
    actionBtn->Object()->Show(false);
    Succeed();
}
