#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "base/enums/tutorial_event_type.h"
#include "engine/core/fields.h"
#include "engine/flow/stream.h"
#include "engine/scene/component.h"

// A step of a tutorial, as the screens know it that wait for the player on its behalf.
class TutorialItem : public Component {
public:
    // The player has done what the step waits for. Only the first call counts.
    virtual void Completed() = 0;
};

// What a step does or waits for. Each type reads only its own few of the numbers.
struct TutorialEvent {
    TutorialEventType tutorialEventType = TutorialEventType::MoveTutorialScene;
    Link<TutorialItem> eventItem; // the step that has raised it
    std::int32_t nextSceneID = 0;
    std::int32_t nextPlaySceneID = 0;
    std::int32_t touchChainIndex = 0;
    std::int32_t dragChainIndex = 0;
    std::int32_t fusionChainIndex = 0;
    std::int32_t selectDetailUnitID = 0;
    std::int32_t nextGachaSceneID = 0;
    std::int32_t gachaID = 0;
    EItemType equipType{};
    std::int32_t equipItemID = -1; // any
    std::int32_t selectDungeonSeason = 0;
    std::int32_t heroRoadMissionID = -1;
    std::int32_t storySetID = -1;
    std::int32_t exSkillUseUnitID = -1;

    FIELDS(tutorialEventType, eventItem, nextSceneID, nextPlaySceneID, touchChainIndex, dragChainIndex, fusionChainIndex,
           selectDetailUnitID, nextGachaSceneID, gachaID, equipType, equipItemID, selectDungeonSeason, heroRoadMissionID,
           storySetID, exSkillUseUnitID)
};

namespace BMTutorial {

// The events of the tutorial that runs.
Stream<Ref<TutorialEvent>> OnDispatchEvent();

} // namespace BMTutorial
