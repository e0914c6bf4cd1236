#include "framework/scenes/bm_scene.h"
#include "net/game_server/world_arena.h"
#include "screens/world_arena/world_arena_match_team_select_ui_base.h"
#include "widgets/team/team_select_info_dependency.h"

// The scene of the ban and pick. It starts the kind that suits the opponent, and holds the slots of the final line-up.
class WorldArenaMatchTeamSelectSceneInit : public TeamSelectInfoDependency {
public:
    Link<WorldArenaMatchTeamSelectUIBase> userUI, aiUI;
    ContentsType partyType = ContentsType::WorldArena;
    FIELDS_OF(TeamSelectInfoDependency, userUI, aiUI, partyType)

protected:
    // The back key closes messages, but leaves no match.
    void GoBack() override {}

    void Start() override
    {
        SetBackPressKey();
        GameServer::OnJoinWorldArenaAck().Subscribe(this, [] { BMScene::PreScene(); });

        const auto steps = MatchState().playMode == WorldArenaInfo::WorldArenaPlayMode::EUser ? userUI : aiUI;
        userUI->Object()->Show(steps == userUI);
        aiUI->Object()->Show(steps == aiUI);
        steps->OnOrganizeParty().Subscribe(this, [this](const PartySlots& party) { FillDungeonPartyInfo(party, partyType); });
        steps->Init();
    }
};
COMPONENT(WorldArenaMatchTeamSelectSceneInit)
