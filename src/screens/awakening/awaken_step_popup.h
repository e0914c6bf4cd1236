#pragma once

#include "base/enums/bm_error.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"
#include "screens/awakening/awaken_result_popup.h"
#include "widgets/resources/cost_row.h"

struct BRResourceInfo;
struct BRUnitInfo;

// Offers one paid step of a hero: a grade, a node, or another choice among nodes. It shows the action while the step is allowed;
// else why not, with the offer of lacking pieces or the close button. Its templates begin with "popupbox:AwakenStepPopup".
class AwakenStepPopup : public AwakenResultPopup {
public:
    Link<Image> portrait;
    Link<BCTMPro> famePointText;
    Link<SceneObject> costParent;
    Link<CostRow> costRow;
    Link<Label> obstacleText;
    Link<Button> actionBtn, buyBtn;
    FIELDS_OF(AwakenResultPopup, portrait, famePointText, costParent, costRow, obstacleText, actionBtn, buyBtn)

protected:
    using Costs = std::vector<Ref<BRResourceInfo>>;

    void Start() override;

    virtual void DrawGain() = 0;
    virtual std::int32_t FamePoint() const = 0;
    virtual Costs GetCosts() const = 0;
    virtual BMError Check() const = 0;
    // Tells the player why the check has failed.
    virtual std::string Obstacle(BMError error) const;
    virtual void Send() const = 0;
    // Whether the hero has what the step gives.
    virtual bool IsTaken() const = 0;
    virtual void Succeed() = 0;

    Ref<BRUnitInfo> unitInfo; // from the argument; kept up to date

private:
    void RereadHero();
    void UpdateUI();
    void Attempt();
    void Conclude();

    Ref<BRResourceInfo> pieceMaterial; // the last cost in pieces that the player can't pay
    bool isConcluded = false;
};
