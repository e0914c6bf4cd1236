#include "engine/ui/controls/button.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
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
        KeepDrawn(
            this, [this] { selectCommander.SetAndNotify(selectCommander.Value()); }, session.OnCommanderLvUp(),
            session.OnCommanderTierUp(), session.OnCommanderPassiveSkillLvUP(), session.OnChangeCommanderBGMSkillSelectInfo(),
            session.OnCommanderBgmLearn(), session.OnCommanderBgmGradeUp());
    }
};
COMPONENT(CommanderSceneInit)
