#include "engine/platform/debug_console.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"

// The command line of a test build, which a small button folds out in every scene. Commands answer in the log.
class IngameDebugConsole : public Component {
public:
    Link<Button> foldBtn;
    Link<InputField> commandLine;
    FIELDS_OF(Component, foldBtn, commandLine)

protected:
    void Start() override
    {
        Object()->KeepAcrossScenes();
        foldBtn->OnPress().Subscribe(this, [this] { commandLine->Object()->Show(!commandLine->Object()->IsOn()); });
        commandLine->OnSubmit().Subscribe(this, [this](const std::string& line) {
            if (DebugConsole::Execute(line))
                commandLine->Clear();
        });
    }
};
COMPONENT(IngameDebugConsole)
