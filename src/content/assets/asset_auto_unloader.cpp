#include "content/assets/asset.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

// Keeps the number of open packs of scenario characters down, for the whole run.
class AssetAutoUnloader : public Component {
public:
    bool isUse = true;
    float throttleTime = 1; // seconds
    FIELDS_OF(Component, isUse, throttleTime)

protected:
    void Created() override { Object()->KeepAcrossScenes(); }

    void Start() override
    {
        if (isUse)
            Object()->OnFrame().ThrottleFirst(throttleTime).Subscribe(this, [] { BMAsset::UnloadScenarioCharacters(); });
    }
};
COMPONENT(AssetAutoUnloader)
