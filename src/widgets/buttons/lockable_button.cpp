/*
 * Applies the locked or usable look that a subclass has decided on, and can be called again
 * whenever that decision changes.
 */
#include "widgets/buttons/lockable_button.h"

#include "data/player/br_local_data.h"
#include "engine/ui/controls/button.h"

void LockableButton::ShowUsable(bool usable)
{
    // The button is optional: an object without one still gets its covers and grey images.
    if (const auto button = Object()->Get<Button>())
        button->SetUsable(usable);
    for (const auto& cover : coverImages)
        cover->Show(!usable);
    // What was never greyed keeps the template's look.
    if (std::exchange(isGrey, !usable) || !usable)
        for (const auto& image : grayScaleImages)
            image->SetMaterial(usable ? nullptr : BRLocalData::grayScale());
}

void LockableButton::ShowReason(std::string_view reason)
{
    if (limitText)
        limitText->ShowText(reason);
}
