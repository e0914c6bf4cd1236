#include "base/settings.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "framework/text/bctm_pro.h"

// Fills the text of the label on its object with the application's version.
class VersionLabel : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override { Object()->Get<BCTMPro>()->SetText(Settings::Current().version); }
};
COMPONENT(VersionLabel)
