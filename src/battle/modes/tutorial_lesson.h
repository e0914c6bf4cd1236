#pragma once

#include "base/enums/tutorial_event_type.h"
#include "engine/core/enum.h"
#include "engine/scene/link.h"

class TutorialItem;
struct ChainBlock;
struct TutorialEvent;

// The move that the tutorial waits for.
ENUM(TutorialPlaySceneStep, None = 0, FusionSkillBlock = 1, ActionSkillBlock = 2, StartActionBtn = 3, WaitExSkill = 4, ExSkillBlock = 5)

// What the tutorial asks of the player in its battle. Until he has done it, other moves rest.
struct TutorialLesson {
    static constexpr std::int32_t Any = -1;

    TutorialPlaySceneStep tutorialPlaySceneStep = TutorialPlaySceneStep::None;
    std::int32_t selUnit = Any;    // the place in the wait bar of the block to touch or to drag
    std::int32_t targetUnit = Any; // and of the one to fuse it with
    Link<TutorialItem> currentTutorialItem;

    // True for an event that the battle awaits.
    bool Await(const TutorialEvent& event);
    void CompleteTutorialItem();

    bool Is(TutorialPlaySceneStep step) const { return tutorialPlaySceneStep == step; }
    // The player arranges his blocks as he likes.
    bool IsFree() const { return Is(TutorialPlaySceneStep::None) || Is(TutorialPlaySceneStep::WaitExSkill); }
    bool IsMeant(const ChainBlock& block) const;
    bool MayTouch(const ChainBlock& block) const;
    bool MayDrag(const ChainBlock& block) const;
    bool MayFuseWith(const ChainBlock& target) const;
    bool MayStart() const;
};
