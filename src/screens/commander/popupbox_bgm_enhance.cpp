#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_commander_info.h"
#include "content/rows/possessions/commander_rows.h"
#include "data/rules/commanders/bgm.h"
#include "data/rules/commanders/sprites.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/commander.h"
#include "framework/sound/bm_sound.h"
#include "net/protocol/game/commanders.h"
#include "screens/commander/commander_step_popup.h"
#include "widgets/resources/cost_row.h"

// Raises a piece of music to its next grade.
class PopupboxBgmEnhance : public CommanderStepPopup {
public:
    Link<Image> prevIcon, nextIcon;
    Link<Label> descStr;
    Link<CostRow> goldCostStr;
    FIELDS_OF(CommanderStepPopup, prevIcon, nextIcon, descStr, goldCostStr)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBgmEnhance>(boxArg); }

protected:
    void ShowStep() override
    {
        BMCommander::SetBgmIconSprite(arg->bgmInfo->BgmID, prevIcon);
        const auto step = BMCommander::GetBgmGradeUpInfo(arg->bgmInfo->GradeUpTable);
        const auto next = step ? BMCommander::GetBGMInfo(step->ResultBgmID) : nullptr;
        if (!next)
            return;
        BMCommander::SetBgmIconSprite(next->BgmID, nextIcon);
        descStr->SetText(BMCommander::GetBgmPassiveSkillDesc(*next));
    }

    void ShowCosts() override
    {
        CostRow::Costs gold, materials;
        for (const auto& cost : Check(BMCommander::OfferNothing).cost)
            (cost->Type1 == ToInt(ResourceType::Gold) ? gold : materials).push_back(cost);
        costParent->Show(materials);
        goldCostStr->Show(gold);
    }

    CommanderCheck Check(BMCommander::PurchaseOffer offer) const override
    {
        return BMCommander::CheckGradeUpBgm(*arg->commanderInfo, arg->bgmInfo, offer);
    }

    void Send() override { GameServer::CommanderBgmGradeUpReq(arg->commanderInfo->ID, arg->bgmInfo->BgmID); }

    void Taken() override { BMSound::Instance()->PlayAudioClipEffectSound("sfx_unitTierUp"); }

private:
    Ref<PBBgmEnhance> arg;
};
COMPONENT(PopupboxBgmEnhance)
