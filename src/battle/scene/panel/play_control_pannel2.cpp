/*
 * Keeps pictures of the blocks in both bars and brings them in line with the board when it reports
 * a change. UpdatePlayChainList works out the pitch and hands each bar to ShowBar, which reuses
 * pictures through Take, creates those that are lacking and destroys the rest. ActionChain moves a
 * block that acts out of activeChains into actingChain, where it holds the first place until the
 * next one acts or a layout finds the step over. InitPannel supplies the battle, and nothing is
 * laid out before it.
 */
#include "battle/scene/panel/play_control_pannel2.h"

#include "base/record_lists.h"
#include "battle/core/battle.h"
#include "battle/core/play_base_team.h"
#include "battle/scene/panel/play_chain2.h"
#include "battle/scene/panel/play_control_pannel_skill_tip.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"

COMPONENT(PlayControlPannel2)

namespace {

constexpr float ActiveBarWidth = 768;
// An int, so the pitch of the wait bar is a whole number: 1000 / 9 gives 111.
constexpr int WaitBarWidth = 1000;
constexpr int FewestPlaces = 8;
// New blocks slide in from here.
constexpr float EntryX = 2000;
constexpr float EntryPitch = 50;
constexpr float TargetReach = 30;

} // namespace

void PlayControlPannel2::InitPannel(Link<const Battle> shown)
{
    battle = shown;
    const ChainBoard& board = battle->board;
    board.OnChanged.Subscribe(this, [this] { UpdatePlayChainList(); });
    board.OnAction.Subscribe(this, [this](const Ref<ChainBlock>& block) { ActionChain(block); });
    PlayEffectOn(board.OnFused, &PlayChain2::BlockMix);
    PlayEffectOn(board.OnPlaced, &PlayChain2::ActiveEffectAction);
    PlayEffectOn(board.OnGivenBack, &PlayChain2::WaitEffectAction);
    UpdatePlayChainList();
}

void PlayControlPannel2::PlayEffectOn(const Stream<Ref<ChainBlock>>& blocks, void (PlayChain2::*effect)())
{
    blocks.Subscribe(this, [this, effect](const Ref<ChainBlock>& block) {
        if (const auto chain = ChainOf(block)) {
            // The picture is brought up to date here, so the effect doesn't depend on a layout
            // having run first.
            chain->SetChainCountView();
            (*chain.*effect)();
        }
    });
}

void PlayControlPannel2::ChangeState(EPlayStepType step)
{
    const bool isActing = step == EPlayStepType::UnitAction;
    waitBar->Show(!isActing);
    Tweens::MoveY(Object(), isActing ? SunkY : 0, SinkSeconds);
    chainBlind.Set(!isActing);
    if (!isActing)
        UpdatePlayChainList();
}

void PlayControlPannel2::UpdatePlayChainList()
{
    if (skipAction || !IsShown() || !battle)
        return;
    const ChainBoard& board = battle->board;
    if (!board.CheckCurrentStep(EPlayStepType::UnitAction))
        DropActingChain();

    // The acting block stands at place 0, so the others begin at 1. With it and 4 more there are 5
    // places: the pitch is 768 / 8 = 96 and the line is 96 * 4 = 384 wide. From 9 places on the
    // pitch shrinks.
    const int firstPlace = actingChain ? 1 : 0;
    const int places = firstPlace + int(board.PlayChainList().size());
    const float pitch = ActiveBarWidth / float(std::max(FewestPlaces, places));
    activeBar->Object()->transform.SetWidth(pitch * float(std::max(places - 1, 0)));
    ShowBar(activeChains, board.PlayChainList(), pitch, firstPlace);

    const ChainBar& mine = board.GetTeamControlChain(battle->myTeam);
    ShowBar(waitChains, mine, float(WaitBarWidth / std::max(FewestPlaces, int(mine.size()))), 0);
}

void PlayControlPannel2::ShowBar(Chains& chains, const ChainBar& bar, float pitch, std::int32_t firstPlace)
{
    // The list is emptied and refilled in the bar's order. What no block claims stays in
    // `leftovers` and is destroyed at the end.
    Chains leftovers = std::exchange(chains, {});
    for (const Ref<ChainBlock>& block : bar) {
        const std::int32_t index = CountOf(chains);
        const auto known = Take(leftovers, block);
        const auto chain = chains.emplace_back(known ? known : CreateChain2(block, index));
        chain->SetChainCountView();

        // A block hidden by a fusion keeps its picture and its x, because ChainGestures measures
        // the drag against that x to undo the fusion.
        const bool isFusedAway = block == battle->board.FusionChain();
        chain->Object()->Show(!isFusedAway);
        if (isFusedAway)
            chain->chainActionState = PlayChainActionState::TargetSum;
        else if (chain->chainActionState != PlayChainActionState::Drag)
            chain->SlideTo(pitch * float(firstPlace + index));
    }
    for (const auto& chain : leftovers)
        chain->Object()->Destroy();
}

Link<PlayChain2> PlayControlPannel2::Take(Chains& chains, const Ref<ChainBlock>& block) const
{
    // Every unit's step brings the active bar anew: then a slot is known by its team and number.
    const bool isActing = block->IsActive() && battle->board.CheckCurrentStep(EPlayStepType::UnitAction);
    // Matching by team and number lets a picture live on when a new block takes over its slot. It
    // is then tied to the new block, so the caller has to refresh it with SetChainCountView.
    const auto found = std::ranges::find_if(chains, [&](const Link<PlayChain2>& chain) {
        const ChainBlock& own = *chain->block;
        return chain->block == block ||
               (isActing && own.currentTeam == block->currentTeam && own.activeBarChainIndex == block->activeBarChainIndex);
    });
    if (found == chains.end())
        return nullptr;
    // Copied out first, as erase invalidates `found`.
    const auto chain = *found;
    chains.erase(found);
    chain->block = block;
    return chain;
}

Link<PlayChain2> PlayControlPannel2::CreateChain2(const Ref<ChainBlock>& block, std::int32_t index)
{
    // A block whose team isn't found is made from the enemy's template.
    const auto team = battle->GetBaseTeam(block->currentTeam);
    const bool isAlly = team && team->teamType == TeamType::Ally;
    const auto& prefab = isAlly ? playAllyChainPrefab : playEnermyChainPrefab;
    const auto chain = prefab->Instantiate(block->IsActive() ? activeBar->Object() : waitBar)->Get<PlayChain2>();
    // The player's blocks lie on top.
    if (block->currentTeam != battle->myTeam)
        chain->Object()->MoveToFirst();
    // Must be set before `created` is published, as ChainGestures reads the block's team in its
    // handler.
    chain->block = block;
    chain->Init(block->IsActive(), isAlly);
    // Staggered, so that new blocks come in one behind the other: index 3 starts at 2000 + 50 * 3
    // = 2150.
    chain->Place(EntryX + EntryPitch * float(index), 0);
    created.Publish(chain);
    return chain;
}

void PlayControlPannel2::ActionChain(const Ref<ChainBlock>& block)
{
    if (skipAction || !IsShown())
        return;
    DropActingChain();
    // Taken out of activeChains, so that the next layout does not destroy it as a leftover. If it
    // has no picture there, a new one slides in from the entry point.
    actingChain = Take(activeChains, block);
    if (!actingChain)
        actingChain = CreateChain2(block, 0);
    actingChain->SetChainCountView();
    actingChain->Object()->MoveToLast();
    actingChain->SlideTo(0);
    actingChain->BlockAction();
}

void PlayControlPannel2::DropActingChain()
{
    if (actingChain)
        actingChain->Object()->Destroy();
}

Link<PlayChain2> PlayControlPannel2::GetControlChain(Link<PlayChain2> drag) const
{
    // A block that is still sliding to a new place after a trade doesn't count, so the drag can't
    // hit it again on the way.
    for (const auto& chain : drag->block->IsActive() ? activeChains : waitChains)
        if (chain != drag && chain->block->currentTeam == drag->block->currentTeam &&
            chain->chainActionState == PlayChainActionState::Wait && std::abs(chain->X() - drag->X()) < TargetReach)
            return chain;
    return nullptr;
}

// The acting block is in neither list, so it is not found here.
Link<PlayChain2> PlayControlPannel2::ChainOf(const Ref<ChainBlock>& block) const
{
    for (const Chains* chains : {&activeChains, &waitChains})
        for (const auto& chain : *chains)
            if (chain->block == block)
                return chain;
    return nullptr;
}
