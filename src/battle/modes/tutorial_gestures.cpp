/*
 * Narrows touches, drags and fusions of the chain blocks to what the lesson's current step allows,
 * and leaves the handling itself to ChainGestures. The gesture that fulfils the awaited step also
 * completes it. A drag begins by keeping the order of the blocks, so that one which ends without
 * the awaited fusion can be undone.
 */
#include "battle/modes/tutorial_gestures.h"

#include "battle/core/battle.h"
#include "battle/modes/tutorial_lesson.h"
#include "battle/scene/panel/play_chain2.h"
#include "battle/scene/panel/play_control_pannel2.h"
#include "battle/scene/panel/play_control_pannel_skill_tip.h"
#include "framework/sound/bm_sound.h"

using enum TutorialPlaySceneStep;

void TutorialGestures::OnPointerDown(Link<PlayChain2> chain)
{
    if (!lesson.MayTouch(*chain->block))
        return;
    ChainGestures::OnPointerDown(chain);
    HideSkillTip();
    // Where a fusion is awaited, a tap is none.
    if (lesson.Is(FusionSkillBlock))
        clickChain = nullptr;
    else if (lesson.Is(ExSkillBlock))
        lesson.CompleteTutorialItem();
}

// However long the awaited block was held, it is placed.
void TutorialGestures::OnPointerUp(Micros heldFor)
{
    if (!lesson.Is(ActionSkillBlock) || !clickChain)
        return ChainGestures::OnPointerUp(heldFor);
    ChangeBar(clickChain);
    LetGo();
    lesson.CompleteTutorialItem();
}

void TutorialGestures::OnBeginDrag(Link<PlayChain2> chain)
{
    if (!lesson.MayDrag(*chain->block))
        return;
    // A copy, since blocks may trade places during the drag and RestoreOrder needs the order from
    // before it.
    teamControlChains = battle->board.GetTeamControlChain(battle->myTeam);
    ChainGestures::OnBeginDrag(chain);
}

// What the tutorial has fused does not count as mana that the player has spent.
void TutorialGestures::OnFusionChain(Link<PlayChain2> target)
{
    // The wrong partner is not refused outright: the two blocks just trade places.
    if (!lesson.MayFuseWith(*target->block))
        return TradePlaces(target);
    const std::int32_t spent = battle->useMana;
    ChainGestures::OnFusionChain(target);
    battle->useMana = spent;
    if (!lesson.Is(FusionSkillBlock) || !battle->board.FusionChain())
        return;
    // The step has to be cleared before OnEndDrag, which would otherwise still see the fusion step
    // and put the blocks back instead of ending the drag in the usual way.
    lesson.tutorialPlaySceneStep = None;
    OnEndDrag();
    lesson.CompleteTutorialItem();
}

void TutorialGestures::OnUnfusionChain()
{
    const std::int32_t spent = battle->useMana;
    ChainGestures::OnUnfusionChain();
    battle->useMana = spent;
}

void TutorialGestures::OnEndDrag()
{
    if (!lesson.Is(FusionSkillBlock))
        return ChainGestures::OnEndDrag();
    RestoreOrder();
    BMSound::Instance()->PlayAudioClipEffectSound("sfx_blockEndDrag");
    LetGo();
}

void TutorialGestures::HideSkillTip() const
{
    pannel->skillTip->Object()->Show(false);
}

void TutorialGestures::RestoreOrder()
{
    // Puts the kept block into each place from the left, without disturbing the places before it:
    // B C A becomes A C B and then A B C. If the number of blocks has changed, the lists no longer
    // match place by place and nothing is moved.
    const ChainBar& bar = battle->board.GetTeamControlChain(battle->myTeam);
    for (std::size_t i = 0; i < bar.size() && bar.size() == teamControlChains.size(); ++i)
        if (bar[i] != teamControlChains[i])
            battle->board.Swap(teamControlChains[i], bar[i]);
}
