/*
 * Wires test buttons to direct changes of the battle's units and keeps a short log on screen. Init
 * must come first, since it stores the battle that the handlers read later. A press goes through
 * Bind, which notes the button's name and runs the action; the overload with a side runs it on
 * that side's living units and then publishes OnUnitsChanged. One flag, activeTest, decides
 * whether the buttons and the log lines are seen.
 */
#include "battle/scene/hud/qa_test.h"

#include "battle/core/battle.h"
#include "battle/steps/apply_deltas.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/unit_buff.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"

COMPONENT(QATest)

namespace {

void ToggleImmortality(BasePlayUnit& unit)
{
    unit.isTestUnit = !unit.isTestUnit;
}

void ToggleCriticals(BasePlayUnit& unit)
{
    unit.isNoCritical = !unit.isNoCritical;
}

void Kill(BasePlayUnit& unit)
{
    unit.currentHP = unit.calcHP = 0;
    unit.isRealDie = unit.isCalcDie = true;
    unit.dieCount += unit.dieCountPoint;
}

void HalveHP(BasePlayUnit& unit)
{
    // Half of the maximum, not of the current HP: a unit at 10 of 100 goes up to 50, and a second
    // press changes nothing.
    unit.currentHP = unit.calcHP = unit.GetMaxHP() * 0.5;
}

void LeaveOneHP(BasePlayUnit& unit)
{
    unit.currentHP = unit.calcHP = 1;
}

// None is shortened below one turn.
template<std::int32_t Turns> void LengthenDebuffs(BasePlayUnit& unit)
{
    // With Turns at -1 a debuff with 2 turns left goes to 1, and one with 1 stays there, since 1 -
    // 1 fails the test.
    for (const auto& buff : unit.currentBuff)
        if ((buff->State() == BuffStateType::Debuff || buff->State() == BuffStateType::DotDamage) && buff->Turn + Turns >= 1)
            buff->Turn += Turns;
}

} // namespace

void QATest::Init(Link<Battle> tested)
{
    battle = tested;
    battle->OnQATestLog.Subscribe(this, [this](const std::string& line) { AddLog(line); });
    onOff->OnPress().Subscribe(this, [this] {
        activeTest = !activeTest;
        ShowOrHide();
    });
    ShowOrHide();

    Bind(btnWin, [this] { OnWin.Publish(); });
    Bind(btnSkilltest, [this] { battle->skilltestLog = true; });
    Bind(btnNoCri, TeamType::Ally, ToggleCriticals);
    Bind(btnAllyPhinix, TeamType::Ally, ToggleImmortality);
    Bind(btnAllyDie, TeamType::Ally, Kill);
    Bind(btnAllyHP50, TeamType::Ally, HalveHP);
    Bind(btnAllyHP1, TeamType::Ally, LeaveOneHP);
    Bind(btnDebuffTurnAdd, TeamType::Ally, LengthenDebuffs<1>);
    Bind(btnDebuffTurnMinus, TeamType::Ally, LengthenDebuffs<-1>);
    Bind(btnEnermyPhinix, TeamType::Enermy, ToggleImmortality);
    Bind(btnEnermyDie, TeamType::Enermy, Kill);
    Bind(btnEnermyHP50, TeamType::Enermy, HalveHP);
    Bind(btnEnermyHP1, TeamType::Enermy, LeaveOneHP);
    Bind(btnEnermyDebuffTurnAdd, TeamType::Enermy, LengthenDebuffs<1>);
    Bind(btnEnermyDebuffTurnMinus, TeamType::Enermy, LengthenDebuffs<-1>);
}

void QATest::Bind(Link<Button> button, std::function<void()> action)
{
    button->OnPress().Subscribe(this, [this, name = button->Object()->name, action] {
        // Set before the action runs, so that the name is already there if the action fails.
        errorInfo = name;
        action();
    });
}

void QATest::Bind(Link<Button> button, TeamType side, std::function<void(BasePlayUnit&)> action)
{
    Bind(button, [this, side, action] {
        for (const auto& unit : battle->GetLiveUnit(side)) {
            action(*unit);
            AddHPView(*battle, *unit);
        }
        OnUnitsChanged.Publish();
    });
}

void QATest::ShowOrHide()
{
    allyBtns->Show(activeTest);
    enermyBtns->Show(activeTest);
    for (const auto& line : textList)
        line->Show(activeTest);
}

void QATest::AddLog(std::string_view text)
{
    // At the default of 20 the oldest line goes before the 21st is added. The test for an empty
    // list keeps front() valid when maxCount is 0.
    if (!textList.empty() && std::ssize(textList) >= maxCount) {
        textList.front()->Destroy();
        textList.erase(textList.begin());
    }
    const auto line = textList.emplace_back(textOriginal->Object()->Copy(textOriginal->Object()->Parent()));
    line->Get<Label>()->SetText(text);
    // A line that arrives while the log is hidden has to start hidden, as ShowOrHide reaches it
    // only at the next switch.
    line->Show(activeTest);
}
