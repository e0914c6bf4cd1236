#pragma once

#include "screens/commander/commander_info_dependency.h"

class UnitDetailSkeletonHelper;

// The base of the screen's two panels, each of which is shown in one state and has a commander's painting.
class CommanderPanel : public Component {
public:
    Link<CommanderInfoDependency> dependencyScript;
    Link<UnitDetailSkeletonHelper> commanderImage, commanderShadowImage;
    FIELDS_OF(Component, dependencyScript, commanderImage, commanderShadowImage)

protected:
    void ShowOnlyIn(CommanderSceneState own);
    void ShowPainting(std::int32_t commanderID);
};
