#pragma once

#include "battle/core/chain_block.h"
#include "battle/scene/panel/chain_gestures.h"

struct TutorialLesson;

// The player's gestures while the tutorial leads him: only the awaited one goes through, and it completes the step.
class TutorialGestures : public ChainGestures {
public:
    explicit TutorialGestures(TutorialLesson& lesson) : lesson(lesson) {}

protected:
    void OnPointerDown(Link<PlayChain2> chain) override;
    void OnPointerUp(Micros heldFor) override;
    void OnBeginDrag(Link<PlayChain2> chain) override;
    void OnFusionChain(Link<PlayChain2> target) override;
    void OnUnfusionChain() override;
    void OnEndDrag() override;

private:
    void HideSkillTip() const;
    void RestoreOrder();

    TutorialLesson& lesson;
    ChainBar teamControlChains; // the player's blocks as they stood when the drag began
};
