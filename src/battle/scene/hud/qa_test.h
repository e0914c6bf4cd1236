#pragma once

#include "base/enums/battle/team_type.h"
#include "engine/scene/scene_object.h"

class BasePlayUnit;
class Battle;
class Button;
class Label;

// The testers' buttons, and the last lines of the battle's trace. Only test builds offer it. Template: "common:QATest".
class QATest : public Component {
public:
    Link<Button> onOff;
    Link<SceneObject> allyBtns, enermyBtns;
    Link<Button> btnAllyPhinix, btnAllyDie, btnWin, btnAllyHP50, btnAllyHP1, btnNoCri, btnDebuffTurnAdd, btnDebuffTurnMinus;
    Link<Button> btnEnermyPhinix, btnEnermyDie, btnEnermyHP50, btnEnermyHP1, btnEnermyDebuffTurnAdd, btnEnermyDebuffTurnMinus;
    Link<Button> btnSkilltest;
    Link<Label> textOriginal;
    std::int32_t maxCount = 20;
    bool activeTest = true;
    FIELDS_OF(Component, onOff, allyBtns, enermyBtns, btnAllyPhinix, btnAllyDie, btnWin, btnAllyHP50, btnAllyHP1, btnNoCri,
              btnDebuffTurnAdd, btnDebuffTurnMinus, btnEnermyPhinix, btnEnermyDie, btnEnermyHP50, btnEnermyHP1,
              btnEnermyDebuffTurnAdd, btnEnermyDebuffTurnMinus, btnSkilltest, textOriginal, maxCount, activeTest)

    std::vector<Link<SceneObject>> textList;
    std::string errorInfo = "safe"; // the button that was pressed last
    Subject<> OnWin;
    Subject<> OnUnitsChanged;

    void Init(Link<Battle> tested);
    void AddLog(std::string_view text);

private:
    void ShowOrHide();
    void Bind(Link<Button> button, std::function<void()> action);
    // The action is for each living unit of that side.
    void Bind(Link<Button> button, TeamType side, std::function<void(BasePlayUnit&)> action);

    Link<Battle> battle;
};
