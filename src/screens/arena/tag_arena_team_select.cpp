#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/selection.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "framework/actions/day_refresh.h"
#include "framework/menu/floating_objects.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/arenas.h"
#include "net/protocol/game/arenas.h"
#include "net/session/request_guard.h"
#include "screens/arena/tag_arena_join.h"
#include "screens/arena/venue.h"
#include "widgets/team/ordered_teams_scene.h"

// Edits the three teams of one side of the tag arena, and their order. Template: "scenes/pvp:TagTeamScreen".
class TagArenaTeamSelect : public OrderedTeamsScene {
public:
    Link<Button> StartPvPBtn;
    FIELDS_OF(OrderedTeamsScene, StartPvPBtn)

protected:
    // The teams of the content, as copies of those that begin with `source`.
    void LoadTeams(ContentsType content, PartyType source)
    {
        dungeonData = BMContents::RequireDungeonData(TagArenaTeams::DungeonID);
        BMUserInfo::SetContents(content, TagArenaTeams::DungeonID);
        teamScrollView->partyType = static_cast<PartyType>(content);
        for (std::int32_t round = 0; round < TagArenaTeams::Count; ++round)
            FillDungeonPartyInfo(BMUserInfo::GetPartyInfo(TagArenaTeams::OfRound(source, round)),
                                 TagArenaTeams::OfRound(teamScrollView->partyType, round), PositionsOf(ToInt(content)));
    }

    bool IsSending() const override { return request.IsBusy(); }

    AimedGuard request;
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
        KeepTicketsFilled(this);
        StartPvPBtn->OnPress().Subscribe(this, [this] { StartGame(/*isSkipped=*/false); });
        if (btnSkipStart)
            btnSkipStart->OnPress().Subscribe(this, [this] { StartGame(/*isSkipped=*/true); });
    }

    // Whoever left during a start would have lost the match that nobody opens.
    void GoBack() override
    {
        if (!request.IsBusy())
            BMScene::PreScene();
    }

private:
    void StartGame(bool isSkipped)
    {
        const auto changed = SlotsToSend(BMError::ErrorTagArenaEmptyParty);
        if (changed)
            request.Send(
                this,
                [&] {
                    FloatingObjects::SetMenuUIOnOff(false);
                    SendJoinTagArena(*changed, isSkipped);
                },
                GameServer::OnJoinTagArenaAck(), [] { OpenBattle(); }, [] { FloatingObjects::SetMenuUIOnOff(true); });
    }

    // The match ends in the lobby, not in the ready scene. A failed change has kept the whole way back.
    static void OpenBattle()
    {
        BMScene::LoadScene(SceneType::ETagArenaPlay, {.stack = false, .refresh = true});
        BMScene::RemovePreScene();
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

    bool IsSending() const override { return TagArenaTeamSelect::IsSending() || leaving.IsActive(); }

private:
    static bool HasDefence() { return !BMUserInfo::CheckEmptyParty(PartyType::TagArenaDefense1); }

    void StartGame()
    {
        if (const auto changed = SlotsToSend(BMError::ErrorTagArenaEmptyParty))
            request.Send(
                this, [&] { GameServer::ChangeTagArenaDefensePartyReq(*changed); },
                [this] { leaving = Venue::TagArena().LeaveWithOpponents(this); });
    }

    Slot leaving;
};
COMPONENT(TagArenaDefenseTeamSelectInit)
