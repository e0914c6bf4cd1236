/*
 * Makes each warning as a copy of a hidden original. The box only creates and fills the copies;
 * once its text is set, a warning runs on its own timer until it is gone. Init has to come before
 * ChangeState, which moves the box only in a raid.
 */
#include "battle/scene/hud/in_game_alram_box.h"

#include "battle/core/battle.h"
#include "battle/scene/panel/play_control_pannel2.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/tweens.h"
#include "framework/text/bctm_pro.h"

COMPONENT(InGameAlram)
COMPONENT(InGameAlramBox)

void InGameAlram::SetAlramActiveSkill(std::int32_t stringID)
{
    alramText->SetStringID(stringID);
    Timer();
}

void InGameAlram::AddAlramWaitSkillTurn(std::int32_t stringID, std::int32_t turn)
{
    alramText->SetStringID(stringID);
    alramText->SetText(turn);
    Timer();
}

void InGameAlram::Timer()
{
    Object()->Show(true);
    // By default it rests for 3 seconds and fades for 2, so it is gone after 5.
    Tweens::Fade(Object()->GetOrAdd<CanvasGroup>(), 0, fadeTime).SetDelay(timerTime).OnComplete([this] { Object()->Destroy(); });
}

void InGameAlramBox::Created()
{
    original->Object()->Show(false);
}

void InGameAlramBox::Init(const Battle& battle)
{
    isInRaid = battle.IsWorldRaid();
    if (isInRaid)
        Object()->transform.SetAnchoredPosition(worldRaidPosition);
}

void InGameAlramBox::ChangeState(EPlayStepType step)
{
    using Panel = PlayControlPannel2;
    // Reckoned from the fixed raid position and not from the present one, so repeated steps don't
    // add up.
    if (isInRaid)
        Tweens::MoveY(Object(), worldRaidPosition.y + (step == EPlayStepType::UnitAction ? Panel::SunkY : 0), Panel::SinkSeconds);
}

Link<InGameAlram> InGameAlramBox::AddInGameAlram()
{
    Object()->MoveToLast();
    return original->Object()->Copy(Object())->Get<InGameAlram>();
}

void InGameAlramBox::AddAlramActiveSkill(std::int32_t stringID)
{
    AddInGameAlram()->SetAlramActiveSkill(stringID);
}

void InGameAlramBox::AddAlramWaitSkillTurn(std::int32_t stringID, std::int32_t turn)
{
    AddInGameAlram()->AddAlramWaitSkillTurn(stringID, turn);
}
