#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/selection.h"
#include "data/rules/guild/guild_wars.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/numbers.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/heroes.h"
#include "net/protocol/game/guild_wars.h"
#include "net/session/request_guard.h"
#include "widgets/team/ordered_teams_scene.h"

namespace {

constexpr std::array DefenceTeams{PartyType::GuildWarsDefense1, PartyType::GuildWarsDefense2};
constexpr std::int32_t SavedText = 33178;

bool HasDefence()
{
    return std::ranges::none_of(DefenceTeams, [](PartyType team) { return BMUserInfo::CheckEmptyParty(team); });
}

// A hero who is owned twice can still stand only once.
bool CanFillTeams()
{
    std::set<std::int32_t> heroes;
    for (const auto& hero : BMUserInfo::GetUnitList())
        heroes.insert(hero->ID);
    return heroes.size() >= DefenceTeams.size();
}

} // namespace

// The two teams that the members of the other guild attack. A player without them leaves only by saving some, unless he can't.
class GuildWarsDefenseTeamSelectSceneInit : public OrderedTeamsScene {
public:
    Link<Button> ConfirmBtn;
    Link<BCTMPro> team1TotalPower, team2TotalPower; // of the team that each row has at first, wherever the row stands
    FIELDS_OF(OrderedTeamsScene, ConfirmBtn, team1TotalPower, team2TotalPower)

protected:
    // No other battle's limits hold here.
    void Created() override
    {
        BMUserInfo::SetContents(ContentsType::GuildWarsPvp, BMContents::GetGuildWarsPvpDungeonID());
        teamScrollView->partyType = DefenceTeams.front();
        for (const PartyType team : DefenceTeams)
            FillDungeonPartyInfo(BMUserInfo::GetPartyInfo(team), team, PositionsOf(ToInt(team)));
    }

    void Start() override
    {
        mayLeave = HasDefence() || !CanFillTeams();
        OrderedTeamsScene::Start();
        GameServer::OnUnitDetailUpdateObservable().Subscribe(this, [this] { UpdatePartyUI(); });
        BackSceneBtn->Object()->Show(mayLeave);
        ConfirmBtn->OnPress().Subscribe(this, [this] { StartGame(); });
    }

    void GoBack() override
    {
        if (mayLeave)
            BMScene::PreScene();
    }

    bool IsSending() const override { return request.IsBusy(); }

    void UpdatePartyUI() override
    {
        OrderedTeamsScene::UpdatePartyUI();
        team1TotalPower->SetText(PowerOf(multiPartyInfo.front()));
        team2TotalPower->SetText(PowerOf(multiPartyInfo.back()));
    }

private:
    static std::int32_t PowerOf(const PartyMap& team)
    {
        std::vector<Ref<BRUnitInfo>> heroes;
        for (const auto& [position, cell] : team)
            if (const auto hero = HeroOf(*cell->Value()))
                heroes.push_back(hero);
        return Truncate(BMUnit::GetTotalPower(heroes));
    }

    void StartGame()
    {
        const auto changed = SlotsToSend(BMError::Error_GuildWarsTeamEmptySet);
        if (changed)
            request.Send(
                this, [&] { GameServer::GuildWarsDefensePartyChangeReq(*changed); }, [this] { TellAndLeave(); },
                [this] { Refused(); });
    }

    void TellAndLeave()
    {
        BMPopupBox::ShowMessage(BMString::GetString(SavedText))->subjectConfirm.Subscribe(this, [] { BMScene::PreScene(); });
    }

    // As when the days of application are over: the teams can't be saved, so the player must get out without them.
    void Refused()
    {
        mayLeave = true;
        BackSceneBtn->Object()->Show(true);
    }

    bool mayLeave = true;
    RequestGuard request;
};
COMPONENT(GuildWarsDefenseTeamSelectSceneInit)
