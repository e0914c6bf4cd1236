#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/selection.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game_server_c2s_common.h"
#include "net/session/br_net_game_server.h"
#include "net/session/request_guard.h"
#include "screens/arena/tag_arena_join.h"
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
        dungeonData = BMContents::RequireDungeonData(BMUserInfo::State().SelectDungeon);
        BMUserInfo::SetContents(content, BMUserInfo::State().SelectDungeon);
        teamScrollView->partyType = static_cast<PartyType>(content);
        for (std::int32_t round = 0; round < TagArenaTeams::Count; ++round)
            FillDungeonPartyInfo(BMUserInfo::GetPartyInfo(TagArenaTeams::OfRound(source, round)),
                                 TagArenaTeams::OfRound(teamScrollView->partyType, round), PositionsOf(ToInt(content)));
    }

    RequestGuard request;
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
        const auto changed = SlotsToSend(BMError::ErrorTagArenaEmptyParty);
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
        const auto changed = SlotsToSend(BMError::ErrorTagArenaEmptyParty);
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
