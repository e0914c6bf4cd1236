/*
 * Fills the panel with the words its owner set beforehand, and turns a press of either button into
 * a single answer.
 */
#include "screens/story/popupbox_check_skip_scenario.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"

COMPONENT(PopupboxCheckSkipScenario)

void PopupboxCheckSkipScenario::Start()
{
    textTitle->SetText(strTitle);
    textDesc->SetText(strDesc);
    OkBtn->OnPress().Subscribe(this, [this] { Answer(subjectYes); });
    CancelBtn->OnPress().Subscribe(this, [this] { Answer(subjectNo); });
}

void PopupboxCheckSkipScenario::Answer(const Subject<std::int32_t>& answer)
{
    // Hidden first, so that a subscriber who shows the panel again isn't undone.
    Object()->Show(false);
    answer.Publish(0);
}
