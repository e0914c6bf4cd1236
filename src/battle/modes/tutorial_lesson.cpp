/*
 * Turns tutorial events into the move that the battle waits for, and answers whether a touch, a
 * drag, a fusion or the start button is allowed meanwhile. Await sets the step, the blocks it
 * concerns and the item to notify, and the May checks read them. CompleteTutorialItem ends the
 * step, after which nothing is held back until the next event.
 */
#include "battle/modes/tutorial_lesson.h"

#include "battle/core/chain_block.h"
#include "framework/story/tutorial_event.h"
#include "framework/story/tutorial_item.h"

using enum TutorialPlaySceneStep;

bool TutorialLesson::Await(const TutorialEvent& event)
{
    switch (event.tutorialEventType) {
    case TutorialEventType::WaitFusionSkillBlock:
        tutorialPlaySceneStep = FusionSkillBlock;
        selUnit = event.dragChainIndex;
        targetUnit = event.fusionChainIndex;
        break;
    case TutorialEventType::WaitActiveSkillBlock:
        tutorialPlaySceneStep = ActionSkillBlock;
        selUnit = event.touchChainIndex;
        break;
    case TutorialEventType::WaitStartActionBtn: tutorialPlaySceneStep = StartActionBtn; break;
    // The step stays as it was; only the item is taken over.
    case TutorialEventType::WaitDungeonClear: break;
    case TutorialEventType::WaitExSkillBlock: tutorialPlaySceneStep = ExSkillBlock; break;
    case TutorialEventType::WaitNextWave: tutorialPlaySceneStep = WaitExSkill; break;
    default: return false;
    }
    // Events of other types have returned by now, so they cannot replace the item that is being
    // waited for.
    currentTutorialItem = event.eventItem;
    return true;
}

void TutorialLesson::CompleteTutorialItem()
{
    tutorialPlaySceneStep = None;
    // The item is taken out before it is told. If Completed leads to a new event, the item that
    // Await stores then is not wiped, and a second call finds null and does nothing.
    if (const auto item = std::exchange(currentTutorialItem, nullptr))
        item->Completed();
}

bool TutorialLesson::IsMeant(const ChainBlock& block) const
{
    // With selUnit 2 only the inactive block at index 2 of the wait bar fits; with Any each
    // inactive block does.
    return !block.IsActive() && (selUnit == Any || selUnit == block.waitBarChainIndex);
}

bool TutorialLesson::MayTouch(const ChainBlock& block) const
{
    switch (tutorialPlaySceneStep) {
    case StartActionBtn: return false;
    case ExSkillBlock: return block.currentChainSkill == SkillSlot::ChainSkill;
    case FusionSkillBlock:
    case ActionSkillBlock: return IsMeant(block);
    default: return true;
    }
}

bool TutorialLesson::MayDrag(const ChainBlock& block) const
{
    // A block that is to be placed may be tapped but not dragged.
    return MayTouch(block) && !Is(ActionSkillBlock);
}

bool TutorialLesson::MayFuseWith(const ChainBlock& target) const
{
    // The target counts only in the fusion step, so one left over from an earlier event has no
    // effect in other steps.
    return !Is(FusionSkillBlock) || targetUnit == Any || targetUnit == target.waitBarChainIndex;
}

bool TutorialLesson::MayStart() const
{
    return !Is(FusionSkillBlock) && !Is(ActionSkillBlock);
}
