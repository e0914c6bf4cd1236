#pragma once

#include "engine/ui/controls/toggle.h"
#include "widgets/team/multi_team_select_info_dependency.h"
#include "widgets/team/tag_arena_team_scroll_view.h"

// The base of the screens that edit several teams, each a row, and the order of the rows.
class OrderedTeamsScene : public MultiTeamSelectInfoDependency {
public:
    Link<Button> BackSceneBtn;
    Link<Toggle> team1SelectToggle, team2SelectToggle, team3SelectToggle; // the row that heroes join; the third is optional
    Link<TagArenaTeamScrollView> teamScrollView;
    FIELDS_OF(MultiTeamSelectInfoDependency, BackSceneBtn, team1SelectToggle, team2SelectToggle, team3SelectToggle,
              teamScrollView)

protected:
    void Start() override;

    // None, after telling the player, while a team is empty or a hero stands twice.
    std::optional<PartySlots> SlotsToSend(BMError whenEmpty) const;

private:
    std::vector<Link<Toggle>> Toggles() const;
    void InitTeamChoice();
    void UpdateTeamIndex();
};
