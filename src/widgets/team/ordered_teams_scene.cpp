/*
 * Connects the row toggles, the order of the rows and the team being edited. Toggles count rows,
 * while selectChangeTeamIndex counts teams in their original order, and teamScrollView translates
 * between the two. Start sets up the choice of team before the settings and the hero list.
 */
#include "widgets/team/ordered_teams_scene.h"

#include "base/record_lists.h"
#include "data/player/player_state.h"
#include "framework/popups/error_popups.h"
#include "widgets/team/multi_team_select_unit_profile.h"

void OrderedTeamsScene::Start()
{
    BackSceneBtn->OnPress().Subscribe(this, [this] { GoBack(); });
    SetBackPressKey();
    InitTeamChoice();
    InitSetting();
    InitHeroList(BMUserInfo::State().SelectContents);
    const auto slots = Slots();
    if (const auto first = std::ranges::find_if(slots, [](const auto& slot) { return bool(HeroOf(*slot)); });
        first != slots.end())
        ShowDetailUnit(*HeroOf(**first));
}

std::optional<PartySlots> OrderedTeamsScene::SlotsToSend(BMError whenEmpty) const
{
    const auto isEmpty = [](const PartyMap& team) {
        // One empty team is enough to refuse. A place held by the dungeon's own hero counts as
        // filled, since only NoHeroUID is empty.
        return std::all_of(team.begin(), team.end(),
                           [](const auto& place) { return place.second->Value()->UnitUID == NoHeroUID; });
    };
    if (std::ranges::none_of(multiPartyInfo, isEmpty))
        return teamScrollView->GetChangePartyInfo(Slots());
    BMPopupBox::ShowClientError(whenEmpty);
    return std::nullopt;
}

std::vector<Link<Toggle>> OrderedTeamsScene::Toggles() const
{
    std::vector<Link<Toggle>> toggles{team1SelectToggle, team2SelectToggle};
    if (team3SelectToggle)
        toggles.push_back(team3SelectToggle);
    return toggles;
}

// The toggles name a row, and the edited team is the one that stands there. A tap on a position chooses its row too.
void OrderedTeamsScene::InitTeamChoice()
{
    for (const auto& toggle : Toggles())
        toggle->OnSwitchedOn().Subscribe(this, [this] { UpdateTeamIndex(); });
    // After a reordering the same toggle stands for another team, so the index is worked out
    // again.
    teamScrollView->OnChangeTeam().Subscribe(this, [this] { UpdateTeamIndex(); });
    selectChangeTeamIndex.Subscribe(this, [this](std::int32_t team) {
        // A team without a row gives -1, and the toggles then stay as they are.
        if (const std::int32_t row = teamScrollView->GetTeamIndexByOriginIndex(team); row != -1)
            Toggles().at(static_cast<std::size_t>(row))->SetOn(true);
    });
    for (const auto& card : teamScrollView->Object()->GetAllBelow<MultiTeamSelectUnitProfile>())
        card->Object()->Get<Button>()->OnPress().Subscribe(this, [this, card] { selectChangeTeamIndex.Set(card->teamIndex); });
}

void OrderedTeamsScene::UpdateTeamIndex()
{
    const auto toggles = Toggles();
    // With team 2 moved to row 0, the first toggle chooses team 2. If no toggle is on, the index
    // is left alone.
    for (std::int32_t row = 0; row < CountOf(toggles); ++row)
        if (toggles[static_cast<std::size_t>(row)]->IsOn())
            return selectChangeTeamIndex.Set(teamScrollView->GetOriginIndexByTeamIndex(row));
}
