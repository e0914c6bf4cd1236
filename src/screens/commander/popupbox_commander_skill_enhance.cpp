#include "base/records/heroes/br_commander_info.h"
#include "base/records/heroes/br_commander_skill_info.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/commander_rows.h"
#include "data/rules/commanders/commanders.h"
#include "data/rules/heroes/passives.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/commander.h"
#include "net/protocol/game/commanders.h"
#include "screens/commander/commander_skill_desc.h"
#include "screens/commander/commander_step_popup.h"
#include "widgets/resources/cost_row.h"

// Raises a passive skill of a commander by a level.
class PopupboxCommanderSkillEnhance : public CommanderStepPopup {
public:
    Link<CommanderSkillDesc> nextSkill;
    FIELDS_OF(CommanderStepPopup, nextSkill)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBCommanderSkillEnhance>(boxArg); }

protected:
    void ShowStep() override
    {
        const auto passive = BMUnit::GetPassiveInfo(arg->skill->ID);
        const bool hasNextLevel = passive && BMCommander::GetCommanderPassiveLvUpInfo(passive->LvUpType, arg->skill->Level + 1);
        ShowPart(nextSkill, hasNextLevel);
        if (hasNextLevel)
            nextSkill->UpdateUI(ECOMMANDER_SKILL_INDEX::PASSIVE_SKILL1,
                                {.ID = arg->skill->ID, .NameID = passive->NameID, .DescID = passive->DescID}, arg->skill);
    }

    void ShowCosts() override { costParent->Show(Check(BMCommander::OfferNothing).cost); }

    CommanderCheck Check(BMCommander::PurchaseOffer offer) const override
    {
        return BMCommander::CheckSkillLevelUp(*arg->commanderInfo, *arg->skill, offer);
    }

    void Send() override { GameServer::CommanderPassiveSkillLvUpReq(arg->commanderInfo->ID, arg->skill->ID); }

    void Refused() override { CloseSelf(); }

private:
    Ref<PBCommanderSkillEnhance> arg;
};
COMPONENT(PopupboxCommanderSkillEnhance)
