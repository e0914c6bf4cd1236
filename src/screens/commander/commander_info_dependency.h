#pragma once

#include "engine/core/enum.h"
#include "engine/flow/stream.h"
#include "framework/scenes/base_scene.h"

ENUM(CommanderSceneState, COMMANDER_SELECT = 0, COMMANDER_MANAGE = 1)

// What the panels of the commander screen follow: which of them is shown, and whom the player manages.
class CommanderInfoDependency : public BaseScene {
public:
    FIELDS_OF(BaseScene)

    ReactiveView<CommanderSceneState> OnSceneState() const { return state; }
    // Tells the same id again when that commander has changed.
    ReactiveView<std::int32_t> OnSelectCommander() const { return selectCommander; }

    void SelectCommanderDetail(std::int32_t commanderID)
    {
        selectCommander.Set(commanderID);
        state.Set(CommanderSceneState::COMMANDER_MANAGE);
    }

protected:
    Reactive<CommanderSceneState> state{CommanderSceneState::COMMANDER_SELECT};
    Reactive<std::int32_t> selectCommander;
};
