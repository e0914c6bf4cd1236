/*
 * Recolours a button and what is drawn on it together, using named colours, so that text and icon
 * keep matching the ground behind them.
 */
#include "widgets/buttons/amber_button.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"

void ShowReady(Link<Button> amberButton, bool isReady)
{
    amberButton->Target()->SetColor(Color::Named(isReady ? "amber" : "disabled"));
    for (const auto part : {"Icon", "Label"})
        amberButton->Object()->Find(part)->Get<Graphic>()->SetColor(Color::Named(isReady ? "onAmber" : "onDisabled"));
}

void ShowNext(Link<Button> button, bool isNext)
{
    button->Target()->SetColor(Color::Named(isNext ? "amber" : "slate"));
    // Labels at any depth take part; the tag OwnColor keeps a label out of it.
    for (const auto& label : button->Object()->GetAllBelow<Label>())
        if (label->Object()->tag != "OwnColor")
            label->SetColor(isNext ? Color::Named("onAmber") : Color::White());
}
