/*
 * Replaces the painting on the player's object midway through a two-second action, while the
 * action's own object is shown. ActionInit has to come first, as it hands over the object to paint
 * on.
 */
#include "engine/ui/graphics/image.h"
#include "screens/story/scenario_base_action.h"

// Another painting behind the scene. What the action's object shows meanwhile can hide the change.
class ScenarioBackGroundChange : public ScenarioBaseAction {
public:
    Ref<Sprite> background;
    FIELDS_OF(ScenarioBaseAction, background)

    void ActionInit(Link<SceneObject> rootBox) override
    {
        root = rootBox;
        Object()->Show(false);
    }

protected:
    Sequence Steps(Link<ScenarioUnitSetting>) override
    {
        Object()->Show(true);
        co_await Seconds(1);
        const auto painting = root->GetOrAdd<Image>();
        // Clears an offset such as the script's anchorPos, which PopupboxScenario sets on this
        // same object.
        root->transform.SetAnchoredPosition({});
        painting->SetSprite(background);
        painting->SetNativeSize();
        painting->SetColor(Color{1, 1, 1, 1});
        co_await Seconds(1);
    }

private:
    Link<SceneObject> root;
};
COMPONENT(ScenarioBackGroundChange)
