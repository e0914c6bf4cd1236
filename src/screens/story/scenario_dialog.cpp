/*
 * Presents one spoken line. Cast finds the speakers, ActionInit hides everything and sees to the
 * arrow, and Steps places the name, moves the speakers, reveals the text and lets it stand. The
 * arrow is also the line's state: while it is hidden the line counts as being typed, and
 * ScenarioPlayer::Touch relies on that.
 */
#include "screens/story/scenario_dialog.h"

#include "account/auth.h"
#include "content/assets/asset.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"
#include "framework/text/bctm_pro.h"
#include "screens/story/story_script.h"

COMPONENT(ScenarioDialog)

namespace {

constexpr float LineScale = 0.95f;
constexpr float NameWidth = 300;
constexpr float NameHeight = 80;
constexpr float JumpHeight = 100;

} // namespace

void ScenarioDialog::Created()
{
    strDialog->Object()->transform.SetLocalScale({LineScale, LineScale, 1});
    if (const auto nameBox = strName->Object()->Parent())
        nameBox->transform.SetWidth(NameWidth);
}

bool ScenarioDialog::IsTyping() const
{
    // With no arrow yet, the line doesn't count as typing, so a touch isn't held back.
    return arrowEnd && !arrowEnd->IsOn();
}

void ScenarioDialog::Cast(const DataScenario& entry, Link<ScenarioUnitSetting> unit)
{
    actor = unit ? unit->Named(entry.actor) : ScenarioFigures();
}

void ScenarioDialog::ActionInit(Link<SceneObject>)
{
    if (BMAuth::CheckEnglishBuild())
        strName->Object()->Show(false);
    Object()->Show(false);

    // The template's own arrow is preferred; only without one is the common arrow fetched, and it
    // may arrive later.
    if (arrowEnd)
        return arrowEnd->Show(false);
    BMAsset::InstantiateScenarioWebtoonAsObservable("common", "scenario_arrow")
        .NotNone()
        .Subscribe(this, [this](Link<SceneObject> arrow) {
            arrowEnd = arrow;
            arrowEnd->SetParent(strDialog->Object());
            arrowEnd->Show(false);
        });
}

void ScenarioDialog::PlaceName()
{
    // Only the first speaker found matters. If he stands at x = -360, the name box goes to (-360,
    // 80).
    if (dialogType == DialogType::Auto && !actor.empty())
        strName->Object()->Parent()->transform.SetAnchoredPosition(
            {actor.front()->Object()->transform.AnchoredPosition().x, NameHeight});
}

// Answers how long it takes.
double ScenarioDialog::MoveActors()
{
    // Zero tells Steps that there is nothing to wait for.
    if (actionType == ActorAction::None || actor.empty())
        return 0;
    for (const auto& speaker : actor) {
        const auto object = speaker->Object();
        if (actionType == ActorAction::Shake)
            Tweens::ShakePosition(object, {{strength.x, strength.y, 0}, vibrato, randomness}, actionTime);
        else
            Tweens::Jump(object, object->transform.AnchoredPosition3D(), JumpHeight, 1, actionTime);
    }
    // The speakers move at the same time, so one actionTime covers them all.
    return actionTime;
}

Sequence ScenarioDialog::Steps(Link<ScenarioUnitSetting> unit)
{
    PlaceName();
    Object()->Show(true);
    const auto line = strDialog->text();
    // Emptied before the speakers move, or the whole line could be read during their movement.
    line->SetVisibleCharacters(0);
    if (unit)
        unit->SetOtherActorDark(actor, aniNameChange, voice);
    if (const double seconds = MoveActors(); seconds > 0)
        co_await Seconds(seconds);

    const int stringCount = line->CharacterCount();
    // The time grows with the length, so each line is typed at the same pace: 40 characters at
    // 0.03 take 1.2 seconds. An empty line skips this.
    if (stringCount > 0)
        co_await Tweens::Reveal(line, stringCount, dialogWordTimes1 * stringCount).SetEase(Ease::Linear);
    // From here on IsTyping is false, and a touch leads on.
    ShowPart(arrowEnd, true);
    co_await Seconds(dialogWordTimes2);
}
