/*
 * Sends the chosen amounts of hero pieces to be taken apart, and previews the returns from the
 * same amounts. The base panel keeps the selection; ShowYield redraws the returns, and a reply to
 * the request clears the selection and refreshes the panel.
 */
#include "data/rules/heroes/returns.h"
#include "net/game_server/heroes.h"
#include "net/protocol/game/heroes.h"
#include "screens/inventory/inventory_side_panel.h"
#include "widgets/cells/resource_icon_helper.h"

// Takes the chosen pieces of heroes apart, and shows beforehand what they give back.
class InventorySideHeroPieceDecompositionUI : public InventorySideAmountPanel {
public:
    Link<Button> decompositionBtn;
    Link<SceneObject> costParent;   // holds the returns
    Link<ResourceReward> dummyItem; // is copied for each
    FIELDS_OF(InventorySideAmountPanel, decompositionBtn, costParent, dummyItem)

protected:
    void Start() override
    {
        InventorySideAmountPanel::Start();
        decompositionBtn->OnPress().Subscribe(this, [this] { Decompose(); });
    }

    InventorySide Side() const override { return InventorySide::Decomposition; }

    void Choose(const InventoryCell& touched) override
    {
        // Touches are ignored while a request is under way, so the selection stays as it was sent
        // until the reply clears it.
        if (!request.IsBusy())
            InventorySideAmountPanel::Choose(touched);
    }

    void Mark(const InventoryCell& cell) const override
    {
        InventorySideAmountPanel::Mark(cell);
        cell.object->Get<ResourceReward>()->iconHelper->UpdateSellImg(true);
    }

    void ShowYield() override
    {
        BMUnit::ReturnMap returns;
        BMUnit::GetPieceDecompostionResult(Amounts(), returns);
        // The old preview goes first, or the new returns would be added to it.
        costParent->DestroyChildren();
        for (const auto& amount : returns.Values())
            dummyItem->CopyTo(costParent, amount);
        // With nothing chosen there is nothing to send.
        decompositionBtn->SetUsable(!items.empty());
    }

private:
    void Decompose()
    {
        const auto finish = [this] {
            // Emptied before UpdateUI, so that the panel is drawn without the pieces just spent.
            items.clear();
            UpdateUI();
        };
        request.Send(this, [&] { GameServer::UnitPiecesDecompReq(Amounts()); }, GameServer::OnPieceDecomposition(), finish);
    }

    AimedGuard request;
};
COMPONENT(InventorySideHeroPieceDecompositionUI)
