/*
 * Follows one block at a time from press to release and turns the gesture into calls on the
 * battle's board. Init waits for the blocks that the panel creates, and Listen routes their
 * pointer events to the handlers. heldChain is the pressed block and dragChain the one that really
 * moves; clickChain is cleared once the drag meets another block, so that the release no longer
 * counts as a tap. A gesture ends in LetGo, which resets the three links and has the bars laid out
 * again.
 */
#include "battle/scene/panel/chain_gestures.h"

#include "battle/core/battle.h"
#include "battle/scene/panel/play_chain2.h"
#include "battle/scene/panel/play_control_pannel2.h"
#include "battle/scene/panel/play_control_pannel_skill_tip.h"
#include "battle/units/base_play_unit.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "engine/ui/input/pointer_events.h"
#include "engine/ui/screen.h"
#include "framework/sound/bm_sound.h"

namespace {

constexpr Micros LongestTap = 200'000;
constexpr float BarLength = 1000;
constexpr float FarthestLift = 120;
constexpr float ChangeBarLift = 60;
constexpr float UnfusionDistance = 50;

// Ids of 1 and above are dropped, so a second finger can't disturb the gesture.
Stream<PointerEvent> OfFirstPointer(const Stream<PointerEvent>& events)
{
    return events.Where([](const PointerEvent& event) { return event.pointerId < 1; });
}

void PlaySound(std::string_view name)
{
    BMSound::Instance()->PlayAudioClipEffectSound(name);
}

} // namespace

void ChainGestures::Init(Link<Battle> played, Link<PlayControlPannel2> panel)
{
    battle = played;
    pannel = panel;
    pannel->OnCreateChain().Subscribe(this, [this](Link<PlayChain2> chain) {
        if (!battle->IsTagArena() && chain->block->currentTeam == battle->myTeam)
            Listen(chain);
    });

    // Auto play, a timer or the end of the battle may take a block out of the player's hand.
    EveryFrame().Subscribe(this, [this] {
        if (holding.Value() && !(heldChain && heldChain->IsShown() && MayTake(*heldChain)))
            LetGo();
    });
}

void ChainGestures::Listen(Link<PlayChain2> chain)
{
    const auto pointer = PointerEvents::Of(chain->Object());
    const auto whileHeld = [&](const Stream<PointerEvent>& events) {
        return OfFirstPointer(events).Where([this, chain] { return heldChain == chain; });
    };
    const auto whileDragged = [&](const Stream<PointerEvent>& events) {
        return OfFirstPointer(events).Where([this, chain] { return dragChain == chain; });
    };
    // The blocks go before the scene and its gestures do.
    OfFirstPointer(pointer->Downs()).Subscribe(chain.Get(), [this, chain] {
        // While one block is held, a press on another is ignored, as there is a single set of
        // links for the gesture.
        if (!holding.Value() && MayTake(*chain))
            OnPointerDown(chain);
    });
    whileHeld(pointer->Ups()).Subscribe(chain.Get(), [this](const PointerEvent& event) { OnPointerUp(event.heldFor); });
    whileHeld(pointer->DragBegins()).Subscribe(chain.Get(), [this, chain] { OnBeginDrag(chain); });
    whileDragged(pointer->Drags()).Subscribe(chain.Get(), [this](const PointerEvent& event) {
        OnDrag(Screen::ToCanvas(event.position - event.downPosition));
    });
    whileDragged(pointer->DragEnds()).Subscribe(chain.Get(), [this] { OnEndDrag(); });
}

bool ChainGestures::MayTake(const PlayChain2& chain) const
{
    return battle->isControlOpen && !battle->checkGameEnd && !chain.block->IsEmptySlot();
}

void ChainGestures::OnPointerDown(Link<PlayChain2> chain)
{
    heldChain = clickChain = chain;
    chain->SetTouchEffect(true);
    ShowTip(*chain);
    // Last, so that whoever listens to SetDrag finds the links already set.
    holding.Set(true);
}

void ChainGestures::OnPointerUp(Micros heldFor)
{
    // A short press is a tap even if a drag has begun, as long as the block met no other. LetGo
    // then clears dragChain, so a drag end that comes later is filtered out in Listen. A longer
    // drag is left for OnEndDrag to finish.
    if (clickChain && heldFor < LongestTap) {
        ChangeBar(clickChain);
        LetGo();
    } else if (!dragChain) {
        LetGo();
    }
}

void ChainGestures::OnBeginDrag(Link<PlayChain2> chain)
{
    // On a refusal dragChain stays empty, so the drag events that follow are filtered out, while
    // the press itself stays held.
    if (!battle->board.BeginControl())
        return;
    PlaySound("sfx_blockBeginDrag");
    dragChain = chain;
    dragStartX = chain->X();
    chain->Place(dragStartX, 0);
    // Keeps the panel's layout from sliding the block back to its place while the pointer has it.
    chain->chainActionState = PlayChainActionState::Drag;
    chain->Object()->MoveToLast();
}

void ChainGestures::OnDrag(Vec2 way)
{
    // A slot moves only downwards and a wait block only upwards, by 120 at most: for a wait block
    // a way.y of 200 gives 120, and -30 gives 0.
    const bool isSlot = dragChain->block->IsActive();
    dragChain->Place(std::clamp(dragStartX + way.x, 0.0f, BarLength),
                     isSlot ? std::clamp(way.y, -FarthestLift, 0.0f) : std::clamp(way.y, 0.0f, FarthestLift));
    if (!isSlot)
        DragWaitBlock();
    else if (const auto target = pannel->GetControlChain(dragChain))
        TradePlaces(target);
}

void ChainGestures::DragWaitBlock()
{
    // While a fusion is pending, `hidden` is the picture of the block that was fused away. It
    // keeps its x, so the fusion is taken back once the drag is more than 50 from there or lifted
    // above 60. Nothing else is tried until the next drag event.
    const auto hidden = pannel->ChainOf(battle->board.FusionChain());
    const bool isLifted = dragChain->Lift() > ChangeBarLift;
    if (hidden) {
        if (isLifted || std::abs(dragChain->X() - hidden->X()) > UnfusionDistance)
            OnUnfusionChain();
        return;
    }

    // A lifted block has no target, so on its way up to a slot it can pass over its neighbours
    // without trading places.
    const auto target = isLifted ? nullptr : pannel->GetControlChain(dragChain);
    if (!target)
        return;
    clickChain = nullptr;
    if (battle->board.CanFuse(dragChain->block, target->block))
        OnFusionChain(target);
    else
        TradePlaces(target);
}

void ChainGestures::TradePlaces(Link<PlayChain2> target)
{
    clickChain = nullptr;
    battle->board.Swap(dragChain->block, target->block);
}

void ChainGestures::OnFusionChain(Link<PlayChain2> target)
{
    if (battle->board.OnFusionChain(dragChain->block, target->block))
        ShowTip(*dragChain);
}

void ChainGestures::OnUnfusionChain()
{
    if (!battle->board.OnUnfusionChain(dragChain->block))
        return;
    ShowTip(*dragChain);
    PlaySound("sfx_blockFusionDrag");
}

void ChainGestures::OnEndDrag()
{
    // The two limits differ at the edge: a slot pulled to exactly -60 is given back, a wait block
    // lifted to exactly 60 is not placed.
    if (dragChain->block->IsActive() ? dragChain->Lift() <= -ChangeBarLift : dragChain->Lift() > ChangeBarLift)
        ChangeBar(dragChain);
    PlaySound("sfx_blockEndDrag");
    LetGo();
}

void ChainGestures::ChangeBar(Link<PlayChain2> chain)
{
    if (chain->block->IsActive())
        battle->board.SetWaitChain(chain->block);
    else
        battle->board.SetActiveChain(chain->block);
}

void ChainGestures::LetGo()
{
    if (heldChain)
        heldChain->SetTouchEffect(false);
    if (dragChain) {
        // Only the lift is dropped, x stays. The block must leave the Drag state before
        // UpdatePlayChainList, which otherwise would not slide it from here to its place.
        dragChain->Place(dragChain->X(), 0);
        dragChain->chainActionState = PlayChainActionState::TargetPush;
    }
    heldChain = clickChain = dragChain = nullptr;
    battle->board.DragFusionChainListClear();
    pannel->UpdatePlayChainList();
    pannel->skillTip->Object()->Show(false);
    holding.Set(false);
}

void ChainGestures::ShowTip(const PlayChain2& chain) const
{
    // The unit is read without a check, so the block must have one. If it has no skill at the
    // block's level, the tip is hidden.
    const BasePlayUnit& unit = *chain.block->playUnit;
    const auto skill = unit.skillList.Get(chain.block->currentChainSkill);
    if (skill)
        pannel->skillTip->setTip(*unit.unitInfo, chain.block->currentChainSkill, *skill);
    pannel->skillTip->Object()->Show(bool(skill));
}
