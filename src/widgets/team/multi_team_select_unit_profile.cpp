/*
 * Binds a position card to one team's cell in the screen and passes a tap, with the shown hero's
 * UID, to the screen's editing rules. The cell's change then redraws the card.
 */
#include "widgets/team/multi_team_select_unit_profile.h"

#include "base/records/heroes/br_unit_info.h"
#include "engine/ui/controls/button.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/team/multi_team_select_info_dependency.h"

COMPONENT(MultiTeamSelectUnitProfile)

void MultiTeamSelectUnitProfile::Start()
{
    // The search upwards must come before the lines below, which use the link.
    if (!partyInfoDefendencyScript)
        partyInfoDefendencyScript = Object()->GetAbove<MultiTeamSelectInfoDependency>();
    if (const auto button = Object()->GetBelow<Button>())
        button->OnPress().Subscribe(this, [this] { partyInfoDefendencyScript->ClickTeamchange(UnitUID()); });
    Follow(partyInfoDefendencyScript->PartyInfoAsObservable(teamIndex, position));
}

void MultiTeamSelectUnitProfile::Draw(const Ref<BRUnitInfo>& hero)
{
    profile->Init(hero);
    profile->Object()->Show(bool(hero));
}
