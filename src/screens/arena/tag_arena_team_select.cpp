#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/selection.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game_server_c2s_common.h"
#include "net/session/br_net_game_server.h"
#include "net/session/request_guard.h"
#include "screens/arena/tag_arena_join.h"
#include "widgets/team/multi_team_select_info_dependency.h"
#include "widgets/team/multi_team_select_unit_profile.h"
#include "widgets/team/tag_arena_team_scroll_view.h"

// Edits the three teams of one side of the tag arena, and their order. Template: "scenes/pvp:TagTeamScreen".
class TagArenaTeamSelect : public MultiTeamSelectInfoDependency {
public:
    Link<Button> BackSceneBtn, StartPvPBtn;
    Link<Toggle> team1SelectToggle, team2SelectToggle, team3SelectToggle; // the row that heroes join
    Link<TagArenaTeamScrollView> teamScrollView;
    FIELDS_OF(MultiTeamSelectInfoDependency, BackSceneBtn, StartPvPBtn, team1SelectToggle, team2SelectToggle, team3SelectToggle,
              teamScrollView)

protected:
    // The teams of the content, as copies of those that begin with `source`.
    void LoadTeams(ContentsType content, PartyType source)
    {
        dungeonData = BMContents::RequireDungeonData(BMUserInfo::State().SelectDungeon);
        BMUserInfo::SetContents(content, BMUserInfo::State().SelectDungeon);
        teamScrollView->partyType = static_cast<PartyType>(content);
        for (std::int32_t round = 0; round < TagArenaTeams::Count; ++round)
            FillDungeonPartyInfo(BMUserInfo::GetPartyInfo(TagArenaTeams::OfRound(source, round)),
                                 TagArenaTeams::OfRound(teamScrollView->partyType, round), PositionsOf(ToInt(content)));
    }

    void Start() override
    {
        BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        SetBackPressKey();
        InitTeamChoice();
        InitSetting();
        InitHeroList(BMUserInfo::State().SelectContents);
        const auto slots = Slots();
        if (const auto first = std::ranges::find_if(slots, [](const auto& slot) { return bool(HeroOf(*slot)); });
            first != slots.end())
            ShowDetailUnit(*HeroOf(**first));
    }

    // None, after telling the player, while the teams are not fit to fight.
    std::optional<PartySlots> SlotsToSend() const
    {
        const auto isEmpty = [](const PartyMap& team) {
            return std::all_of(team.begin(), team.end(),
                               [](const auto& place) { return place.second->Value()->UnitUID == NoHeroUID; });
        };
        if (std::ranges::none_of(multiPartyInfo, isEmpty))
            return teamScrollView->GetChangePartyInfo(Slots());
        BMPopupBox::ShowClientError(BMError::ErrorTagArenaEmptyParty);
        return std::nullopt;
    }

    RequestGuard request;

private:
    std::array<Link<Toggle>, TagArenaTeams::Count> Toggles() const
    {
        return {team1SelectToggle, team2SelectToggle, team3SelectToggle};
    }

    // The toggles name a row, and the edited team is the one that stands there. A tap on a position chooses its row too.
    void InitTeamChoice()
    {
        for (const auto& toggle : Toggles())
            toggle->OnSwitchedOn().Subscribe(this, [this] { UpdateTeamIndex(); });
        teamScrollView->OnChangeTeam().Subscribe(this, [this] { UpdateTeamIndex(); });
        selectChangeTeamIndex.Subscribe(this, [this](std::int32_t team) {
            if (const std::int32_t row = teamScrollView->GetTeamIndexByOriginIndex(team); row != -1)
                Toggles().at(row)->SetOn(true);
        });
        for (const auto& card : teamScrollView->Object()->GetAllBelow<MultiTeamSelectUnitProfile>())
            card->Object()->Get<Button>()->OnPress().Subscribe(this,
                                                               [this, card] { selectChangeTeamIndex.Set(card->teamIndex); });
    }

    void UpdateTeamIndex()
    {
        for (std::int32_t row = 0; row < TagArenaTeams::Count; ++row)
            if (Toggles()[row]->IsOn())
                return selectChangeTeamIndex.Set(teamScrollView->GetOriginIndexByTeamIndex(row));
    }
};

// The attack teams are stored by joining the match.
class TagArenaAttackTeamSelectSceneInit : public TagArenaTeamSelect {
public:
    Link<Button> btnSkipStart; // optional
    FIELDS_OF(TagArenaTeamSelect, btnSkipStart)

protected:
    void Created() override { LoadTeams(ContentsType::TagArenaAttack, TagArenaTeams::Attackers()); }

    void Start() override
    {
        BMUserInfo::State().skipBattleTagPvp = false;
        TagArenaTeamSelect::Start();
        StartPvPBtn->OnPress().Subscribe(this, [this] { StartGame(/*isSkipped=*/false); });
        if (btnSkipStart)
            btnSkipStart->OnPress().Subscribe(this, [this] { StartGame(/*isSkipped=*/true); });
    }

private:
    void StartGame(bool isSkipped)
    {
        const auto changed = SlotsToSend();
        if (changed && request.Await(this, BRNetGameServer::Instance().OnJoinTagArenaAck(), [] { OpenBattle(); }))
            SendJoinTagArena(*changed, isSkipped);
    }

    // The match ends in the lobby, not in the ready scene.
    static void OpenBattle()
    {
        BMScene::RemovePreScene();
        BMScene::LoadScene(SceneType::ETagArenaPlay, /*stack=*/false, /*refresh=*/true);
    }
};
COMPONENT(TagArenaAttackTeamSelectSceneInit)

// A player without defence teams leaves only by saving some.
class TagArenaDefenseTeamSelectInit : public TagArenaTeamSelect {
public:
    FIELDS_OF(TagArenaTeamSelect)

protected:
    void Created() override { LoadTeams(ContentsType::TagArenaDefense, PartyType::TagArenaDefense1); }

    void Start() override
    {
        TagArenaTeamSelect::Start();
        BackSceneBtn->Object()->Show(HasDefence());
        StartPvPBtn->OnPress().Subscribe(this, [this] { StartGame(); });
    }

    void GoBack() override
    {
        if (HasDefence())
            BMScene::PreScene();
    }

private:
    static bool HasDefence() { return !BMUserInfo::CheckEmptyParty(PartyType::TagArenaDefense1); }

    // A save that enters a new season is answered by the new offer of opponents. If only that fails, the teams are stored all the
    // same.
    void StartGame()
    {
        const auto changed = SlotsToSend();
        BRNetGameServer& session = BRNetGameServer::Instance();
        const auto saved = session.OnChangeTagArenaDefensePartyAck().Merge(session.OnChangeTagArenaMatchUserAck());
        if (!changed || !request.Await(this, saved, [] { BMScene::PreScene(); }))
            return;
        session.proxy.ChangeTagArenaDefensePartyReq(RmiContext::Reliable, *changed);
        offerFailure = session.OnRequestFailed().Subscribe(this, [](const FailedRequest& failed) {
            if (failed.requestID == GameServerC2S::Common::Rmi_ChangeTagArenaMatchUserReq)
                BMScene::PreScene();
        });
    }

    Slot offerFailure;
};
COMPONENT(TagArenaDefenseTeamSelectInit)
