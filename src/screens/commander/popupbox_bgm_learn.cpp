#include "content/rows/possessions/commander_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/commanders.h"
#include "data/rules/commanders/bgm.h"
#include "data/rules/commanders/sprites.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/commander.h"
#include "net/protocol/game/commanders.h"
#include "screens/commander/commander_step_popup.h"
#include "widgets/resources/cost_row.h"

// Teaches a commander a piece of music.
class PopupboxBgmLearn : public CommanderStepPopup {
public:
    Link<Image> icon;
    Link<Label> text, learnDesc, equipDesc;
    FIELDS_OF(CommanderStepPopup, icon, text, learnDesc, equipDesc)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBgmLearn>(boxArg); }

protected:
    void ShowStep() override
    {
        BMCommander::SetBgmIconSprite(arg->bgmID, icon);
        const auto music = BMCommander::GetBGMInfo(arg->bgmID);
        if (!music)
            return;
        text->SetText(BMString::GetString(music->BgmName));
        learnDesc->SetText(BMCommander::GetBgmLearnEffectDesc(*music));
        equipDesc->SetText(BMCommander::GetBgmPassiveSkillDesc(*music));
    }

    void ShowCosts() override
    {
        if (const auto price = BMCommander::GetBgmLearnInfo(BMCommander::GetBGMInfo(arg->bgmID)))
            costParent->Show(price->GetCost());
    }

    CommanderCheck Check(BMCommander::PurchaseOffer offer) const override
    {
        return BMCommander::CheckLearnBgm(*BMUserInfo::GetCommander(arg->commanderID), arg->bgmID, offer);
    }

    void Send() override { GameServer::CommanderBgmLearnReq(arg->commanderID, arg->bgmID); }

private:
    Ref<PBBgmLearn> arg;
};
COMPONENT(PopupboxBgmLearn)
