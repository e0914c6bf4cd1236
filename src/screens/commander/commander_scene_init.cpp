#include "engine/ui/controls/button.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/commanders.h"
#include "screens/commander/commander_info_dependency.h"

// The screen on which the player looks through the commanders, and grows one of them.
class CommanderSceneInit : public CommanderInfoDependency {
public:
    Link<Button> BackSceneBtn;
    FIELDS_OF(CommanderInfoDependency, BackSceneBtn)

protected:
    void Start() override
    {
        BackSceneBtn->OnPress().Subscribe(this, BMScene::PreScene);
        SetBackPressKey();

        KeepDrawn(
            this, [this] { selectCommander.SetAndNotify(selectCommander.Value()); }, GameServer::OnCommanderLvUp(),
            GameServer::OnCommanderTierUp(), GameServer::OnCommanderPassiveSkillLvUP(),
            GameServer::OnChangeCommanderBGMSkillSelectInfo(), GameServer::OnCommanderBgmLearn(),
            GameServer::OnCommanderBgmGradeUp());
    }
};
COMPONENT(CommanderSceneInit)
