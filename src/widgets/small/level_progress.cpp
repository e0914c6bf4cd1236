/*
 * Gives both numbers to the label and their share to the bar: 30 gained of 120 needed fill a
 * quarter.
 */
#include "widgets/small/level_progress.h"

#include "content/texts/bm_string.h"
#include "engine/core/share.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"

void ShowLevelProgress(BCTMPro& label, Image& bar, std::int64_t gained, std::int64_t needed)
{
    needed > 0 ? label.SetText(gained, needed) : label.ShowText(BMString::GetString("levelUp.topLevel"_text));
    bar.SetFillAmount(ShareOf(gained, needed, /*ofNothing=*/1));
}
