/*
 * Starts the cells' entrance; the popup may be closed before it ends.
 */
#include "widgets/rewards/reward_list_popup.h"

#include "widgets/rewards/reward_cells.h"

void RewardListPopup::Start()
{
    Run(RewardCells::HandOver(materialLayout, rewards));
    CloseOnDeliberatePress();
}
