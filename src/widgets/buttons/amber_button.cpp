#include "widgets/buttons/amber_button.h"

#include "engine/ui/controls/button.h"

void ShowReady(Link<Button> amberButton, bool isReady)
{
    amberButton->Target()->SetColor(Color::Named(isReady ? "amber" : "disabled"));
    for (const auto part : {"Icon", "Label"})
        amberButton->Object()->Find(part)->Get<Graphic>()->SetColor(Color::Named(isReady ? "onAmber" : "onDisabled"));
}
