#include "engine/ui/controls/button.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_game_server.h"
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

        auto& session = BRNetGameServer::Instance();
        for (const auto& replies :
             {session.OnCommanderLvUp(), session.OnCommanderTierUp(), session.OnCommanderPassiveSkillLvUP(),
              session.OnChangeCommanderBGMSkillSelectInfo(), session.OnCommanderBgmLearn(), session.OnCommanderBgmGradeUp()})
            replies.Subscribe(this, [this] { selectCommander.SetAndNotify(selectCommander.Value()); });
    }
};
COMPONENT(CommanderSceneInit)
