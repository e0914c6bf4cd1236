#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "base/enums/tutorial_event_type.h"
#include "engine/core/fields.h"
#include "engine/flow/stream.h"
#include "engine/scene/link.h"

class TutorialItem;

// What a step does or waits for. Each type reads only its own few of the numbers.
struct TutorialEvent {
    TutorialEventType tutorialEventType = TutorialEventType::MoveTutorialScene;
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

    FIELDS(tutorialEventType, nextSceneID, nextPlaySceneID, touchChainIndex, dragChainIndex, fusionChainIndex, selectDetailUnitID,
           nextGachaSceneID, gachaID, equipType, equipItemID, selectDungeonSeason, heroRoadMissionID, storySetID,
           exSkillUseUnitID)

    Link<TutorialItem> eventItem; // the step that has raised it
};

namespace BMTutorial {

// The events of the tutorial that runs. What concerns no single screen is done by then.
Stream<Ref<TutorialEvent>> OnDispatchEvent();
void SendEvent(const Ref<TutorialEvent>& event);

} // namespace BMTutorial

// The step that a screen holds until the player has done what it waits for.
class AwaitedStep {
public:
    void Await(const TutorialEvent& event);
    // Completes the step if it waits for that, and tells whether it did.
    bool Complete(TutorialEventType done);
    bool Awaits(TutorialEventType type) const;

private:
    Ref<const TutorialEvent> awaited;
};
