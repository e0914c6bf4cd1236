/*
 * Keeps a wait bar for each team and one active bar for all, and moves blocks between them for the
 * player, auto play, the rules and packets. The player's moves first check IsPlayersBlock and
 * change nothing when they answer false. His fusion stays open: `fusedChain` has grown, while
 * `fusionChain` is hidden but still in the wait bar, until the fusion is undone or closed. Slots
 * of the active bar stay where they are; FillSlot copies a unit and its skill into one, and the
 * block then leaves the wait bar.
 */
#include "battle/core/chain_board.h"

#include "base/record_lists.h"
#include "battle/core/battle.h"
#include "battle/core/dealing.h"
#include "battle/core/play_base_team.h"
#include "battle/steps/team_records.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_skills.h"
#include "battle/units/unit_stats.h"
#include "data/player/player_state.h"

namespace {

bool Contains(const ChainBar& bar, const Ref<ChainBlock>& block)
{
    return std::ranges::count(bar, block) > 0;
}

// The stored index must match the place in the bar, so this follows whenever blocks are removed
// from the middle or trade places.
void Renumber(ChainBar& waitBar)
{
    std::int32_t index = 0;
    for (const auto& block : waitBar)
        block->waitBarChainIndex = index++;
}

void TradePlaces(ChainBar& waitBar, const Ref<ChainBlock>& one, const Ref<ChainBlock>& other)
{
    // Both blocks must be in this bar: for a missing one the search gives the end, which can't be
    // swapped.
    std::iter_swap(std::ranges::find(waitBar, one), std::ranges::find(waitBar, other));
    Renumber(waitBar);
}

// Whether auto play may use the block now, or once a fusion has made it longer.
bool MayAutoPlayUse(const ChainBlock& block)
{
    // The switch of a special block is looked at in AutoActiveChain itself.
    if (block.currentChainSkill == SkillSlot::ChainSkill)
        return true;
    constexpr std::array Levels{SkillSlot::Chain1, SkillSlot::Chain2, SkillSlot::Chain3};
    // A Chain2 block counts as usable if Chain2 or Chain3 is on; Chain1 no longer matters to it.
    // The block must have a unit.
    return std::ranges::any_of(
        Levels, [&](SkillSlot level) { return level >= block.currentChainSkill && !CheckSkillOff(*block.playUnit, level); });
}

// First slots before second ones; among them the faster unit, then the enemy, or between two players the stronger.
// Both of their clients must come to one order, whoever has placed his blocks first.
auto ActingOrder(const ChainBlock& slot, bool isWorldArena)
{
    const auto* unit = slot.playUnit.Get();
    const float speed = unit ? GetSpeed(*unit) : 0;
    const float tie = !unit ? 0 : isWorldArena ? -unit->totalPower : static_cast<float>(unit->IsAlly());
    // Smaller comes first: a filled slot before an empty one, and through the minus sign the
    // faster unit. In slot 0 a speed of 120 acts before 90, and a speed of 200 in slot 1 acts
    // after both. On a tie an enemy has 0 and an ally 1.
    return std::tuple(slot.activeBarChainIndex, !unit, -speed, tie, isWorldArena ? slot.currentTeam : UnitTeam::None);
}

} // namespace

const ChainBar& ChainBoard::GetTeamControlChain(UnitTeam team) const
{
    static const ChainBar none;
    // The cast only lets this share the search; the bar is handed out as const. It is the live bar
    // and not a copy, so whoever removes blocks while looping must copy it first.
    const auto* bar = const_cast<ChainBoard*>(this)->FindWaitBar(team);
    return bar ? *bar : none;
}

// The pointer is good only until InitPannel rebuilds the list.
ChainBar* ChainBoard::FindWaitBar(UnitTeam team)
{
    const auto found = std::ranges::find(teamControlChains, team, &TeamControlChains::team);
    return found == teamControlChains.end() ? nullptr : &found->teamControlChains;
}

// The player's moves

bool ChainBoard::IsPlayersBlock(const Ref<ChainBlock>& block) const
{
    // The hidden block of an open fusion still lies in the wait bar, so it is ruled out by name.
    // The search in the bar turns away a block kept from an earlier state.
    return battle.isControlOpen && !battle.IsTagArena() && block && block != fusionChain && block->currentTeam == battle.myTeam &&
           Contains(block->IsActive() ? playChainList : GetTeamControlChain(battle.myTeam), block);
}

bool ChainBoard::BeginControl()
{
    if (!battle.isControlOpen || battle.IsTagArena())
        return false;
    currentStep.Set(EPlayStepType::Control);
    return true;
}

bool ChainBoard::CanFuse(const Ref<ChainBlock>& drag, const Ref<ChainBlock>& target) const
{
    // One fusion may be open at a time, and both blocks must still be in the wait bar.
    if (fusionChain || drag == target || !IsPlayersBlock(drag) || !IsPlayersBlock(target) || drag->IsActive() ||
        target->IsActive())
        return false;
    return target->CheckSumChain(*drag, battle.GetBaseTeam(battle.myTeam)->currentMana.Value(), /*isAuto=*/false);
}

bool ChainBoard::OnFusionChain(Ref<ChainBlock> drag, Ref<ChainBlock> target)
{
    if (!CanFuse(drag, target))
        return false;
    // The target is the one that hides, with its level unchanged, and the dragged block takes the
    // sum.
    fusionChain = target;
    fusedChain = drag;
    // Regroup answers the change of mana, so `useMana` goes down by 2 when a single block is fused
    // with a Chain2.
    battle.useMana += Regroup(*drag, drag->GetChainSumCount() + target->GetChainSumCount());
    OnFused.Publish(drag);
    OnChanged.Publish();
    return true;
}

bool ChainBoard::OnUnfusionChain(Ref<ChainBlock> drag)
{
    // Only the block that was dragged into the open fusion can be taken out again.
    if (!fusionChain || drag != fusedChain || !IsPlayersBlock(drag))
        return false;
    const auto hidden = std::exchange(fusionChain, nullptr);
    // The hidden block comes back at the place where the dragged one lay, and the other way round.
    TradePlaces(*FindWaitBar(battle.myTeam), drag, hidden);
    // The hidden block has kept its level, so the difference is the former level: 3 less 2 leaves
    // a single block, and 2 mana come back.
    battle.useMana += Regroup(*drag, drag->GetChainSumCount() - hidden->GetChainSumCount());
    OnChanged.Publish();
    return true;
}

void ChainBoard::DragFusionChainListClear()
{
    if (!fusionChain)
        return;
    // The hidden block goes for good, and the mana stays spent. `fusionChain` is emptied first, so
    // that it never names a removed block.
    RemoveControlChain(std::exchange(fusionChain, nullptr));
    OnChanged.Publish();
}

bool ChainBoard::Swap(Ref<ChainBlock> drag, Ref<ChainBlock> target)
{
    if (fusionChain || drag == target || !IsPlayersBlock(drag) || !IsPlayersBlock(target) ||
        drag->IsActive() != target->IsActive())
        return false;
    // Slots trade only their numbers, and the sorting in UpdatePlayChainList then moves them.
    // Blocks in the wait bar trade places directly.
    if (drag->IsActive())
        std::swap(drag->activeBarChainIndex, target->activeBarChainIndex);
    else
        TradePlaces(*FindWaitBar(battle.myTeam), drag, target);
    UpdatePlayChainList();
    return true;
}

bool ChainBoard::SetActiveChain(Ref<ChainBlock> block)
{
    // Place stands last because it already makes the move; without a free slot it answers false
    // and nothing has changed.
    if (!IsPlayersBlock(block) || block->IsActive() || !Place(block))
        return false;
    // Placing a block closes an open fusion, even if it is another block that was placed.
    DragFusionChainListClear();
    UpdatePlayChainList();
    return true;
}

bool ChainBoard::SetWaitChain(Ref<ChainBlock> slot)
{
    if (!IsPlayersBlock(slot) || !slot->IsActive() || slot->IsEmptySlot())
        return false;
    // Made from the slot before that is emptied, and added at the end of the wait bar. The slot
    // itself stays in the active bar for another block.
    CreateChain(*slot->playUnit, slot->currentChainSkill);
    slot->playUnit = nullptr;
    slot->currentChainSkill = SkillSlot::None;
    OnGivenBack.Publish(slot);
    UpdatePlayChainList();
    return true;
}

// Auto play

void ChainBoard::autoModeSumChain(UnitTeam team)
{
    const auto state = battle.GetBaseTeam(team);
    const ChainBar& bar = GetTeamControlChain(team);
    // Both loops run over copies, since a fusion removes the partner from the live bar. A block
    // that an earlier target has swallowed is still in this copy, and the check below passes over
    // it.
    for (const auto& target : ChainBar(bar)) {
        if (!Contains(bar, target))
            continue;
        for (const auto& partner : ChainBar(bar)) {
            // Mana and sum are read anew for each partner, so one target may grow twice: three
            // single blocks become a Chain2 for 1 mana and then a Chain3 for 2.
            if (partner == target || !target->CheckSumChain(*partner, state->currentMana.Value(), /*isAuto=*/true))
                continue;
            Regroup(*target, target->GetChainSumCount() + partner->GetChainSumCount());
            RemoveControlChain(partner);
            OnFused.Publish(target);
        }
    }
}

void ChainBoard::AutoActiveChain(PlayBaseTeam& team)
{
    team.controlPacket = true;
    // When a block finds no free slot, no further one is tried, but the loop goes on to remove the
    // blocks that can't be used.
    bool hasRoom = true;
    for (const auto& block : ChainBar(GetTeamControlChain(team.team))) {
        // A block that is off but may still grow into a level that is on is neither placed nor
        // removed; it waits for a fusion.
        const bool isOff = CheckSkillOff(*block->playUnit, block->currentChainSkill);
        // Another room manager doesn't know what is switched off here, and deals special blocks all the same.
        const bool isUnwanted = isOff && block->currentChainSkill == SkillSlot::ChainSkill && !battle.IsRoomManager();
        // What it may never use would fill the bar in a few turns, and then nobody could act.
        if (isUnwanted || !MayAutoPlayUse(*block))
            RemoveControlChain(block);
        else if (hasRoom && !isOff)
            hasRoom = Place(block);
    }
}

// The moves of the rules

void ChainBoard::InitPannel()
{
    // Needs the teams to be made already. All blocks of the former bars are dropped.
    teamControlChains.clear();
    for (const auto& team : battle.teamInfo)
        teamControlChains.push_back({team->team});
}

Ref<ChainBlock> ChainBoard::CreateChain(BasePlayUnit& unit, SkillSlot skill)
{
    auto* bar = FindWaitBar(unit.team);
    if (!bar)
        return nullptr;
    // The count is taken before the block is added, so it is the index of the new last place.
    return bar->emplace_back(Ref<ChainBlock>::Of({&unit, skill, unit.team, CountOf(*bar)}));
}

void ChainBoard::RemoveDieUnitChain()
{
    for (auto& [team, bar] : teamControlChains) {
        std::erase_if(bar, [](const auto& block) { return !block->playUnit || block->playUnit->IsDie(); });
        Renumber(bar);
    }
}

void ChainBoard::RemoveCountOverUnitChain(UnitTeam team, std::int32_t most)
{
    // Cuts from the end, so the blocks that stay keep their numbers. `most` must not be negative,
    // as the cast would make a huge size of it.
    if (auto* bar = FindWaitBar(team); bar && std::ssize(*bar) > most)
        bar->resize(static_cast<std::size_t>(most));
}

void ChainBoard::NextTurnCreatePlayChainList()
{
    // Starts the bar anew with empty slots, numbered within each team: with ChainUseCount 3 and 2
    // these are 0, 1, 2 and 0, 1.
    playChainList.clear();
    for (const auto& team : battle.teamInfo)
        for (std::int32_t slot = 0; slot < team->ChainUseCount; ++slot)
            playChainList.push_back(Ref<ChainBlock>::Of({.currentTeam = team->team, .activeBarChainIndex = slot}));
}

Ref<ChainBlock> ChainBoard::ActionChain()
{
    if (playChainList.empty())
        return nullptr;
    // The front is the next to act because the bar is kept sorted. The slot may be empty, so
    // whoever takes it must check for a unit.
    const auto first = playChainList.front();
    playChainList.erase(playChainList.begin());
    OnAction.Publish(first);
    OnChanged.Publish();
    return first;
}

void ChainBoard::UpdatePlayChainList()
{
    // While units act the order stays as it is, and the listeners are only told of the change.
    if (!CheckCurrentStep(EPlayStepType::UnitAction))
        return UpdateSortActiveChain();
    OnChanged.Publish();
}

void ChainBoard::UpdateSortActiveChain()
{
    const bool isWorldArena = battle.content == ContentsType::WorldArena;
    SortBy(playChainList, [isWorldArena](const auto& slot) { return ActingOrder(*slot, isWorldArena); });
    OnChanged.Publish();
}

// The bars as a packet has them

void ChainBoard::SyncChain(UnitTeam team, const std::vector<MultiPlayChainInfo>& waitBar)
{
    auto* bar = FindWaitBar(team);
    if (!bar)
        return;
    // The bar is about to be replaced, so the hidden block of an open fusion would no longer be in
    // it.
    if (team == battle.myTeam)
        fusionChain = nullptr;
    bar->clear();
    // Records without a skill or without a known unit are left out, and CreateChain numbers the
    // rest without gaps.
    for (const auto& record : waitBar)
        if (const auto unit = battle.GetUnit(team, record.unitPosition); unit && record.currentChainSkill != SkillSlot::None)
            CreateChain(*unit, record.currentChainSkill);
}

void ChainBoard::CreateActiveChains(UnitTeam team, const std::vector<MultiPlayChainInfo>& placed)
{
    // A snapshot may have brought them already.
    for (const auto& slot : playChainList)
        if (slot->currentTeam == team) {
            // Emptied first, because FillSlot takes only empty slots and would otherwise put the
            // same blocks in a second time.
            slot->playUnit = nullptr;
            slot->currentChainSkill = SkillSlot::None;
        }
    // Sorted while the team's slots are all empty, so they lie in the order of their numbers and
    // the first record goes into slot 0. Records beyond the last free slot are dropped.
    UpdateSortActiveChain();
    for (const auto& record : placed)
        if (const auto unit = battle.GetUnit(team, record.unitPosition))
            FillSlot(team, unit, record.currentChainSkill);
}

void ChainBoard::InitActiveChains(const std::vector<MultiPlayChainInfo>& activeBar)
{
    // Growing the bar adds null entries, which is why the comparison below checks for them first.
    playChainList.resize(activeBar.size());
    for (std::size_t i = 0; i < activeBar.size(); ++i) {
        const auto& record = activeBar[i];
        const auto unit =
            record.currentChainSkill != SkillSlot::None ? battle.GetUnit(record.currentTeam, record.unitPosition) : nullptr;
        // A slot number below zero would mark a block of the wait bar, so it is raised to 0.
        const ChainBlock wanted{unit, record.currentChainSkill, record.currentTeam, -1, std::max(record.activeBarChainIndex, 0)};
        // A slot that is already as wanted keeps its object, so those who hold a reference to it
        // still have the right one.
        if (!playChainList[i] || *playChainList[i] != wanted)
            playChainList[i] = Ref<ChainBlock>::Of(wanted);
    }
}

// What all of these are made of

// Gives a block a new level, and books what that costs or gives back.
std::int32_t ChainBoard::Regroup(ChainBlock& block, std::int32_t sum)
{
    const auto mana = block.SetChainSkillBySum(sum);
    ChangeMana(battle, block.currentTeam, mana);
    return mana;
}

bool ChainBoard::Place(const Ref<ChainBlock>& block)
{
    // The slot is another object than the block, which is why the block must leave the wait bar
    // afterwards. If the bar is full, it stays where it is.
    if (!FillSlot(block->currentTeam, block->playUnit, block->currentChainSkill))
        return false;
    RemoveControlChain(block);
    return true;
}

bool ChainBoard::FillSlot(UnitTeam team, Link<BasePlayUnit> unit, SkillSlot skill)
{
    // Takes the first empty slot of the team in the bar's present order, so that order decides
    // which number is filled.
    const auto slot = std::ranges::find_if(playChainList,
                                           [team](const auto& each) { return each->currentTeam == team && each->IsEmptySlot(); });
    if (slot == playChainList.end())
        return false;
    (*slot)->playUnit = unit;
    (*slot)->currentChainSkill = skill;
    OnPlaced.Publish(*slot);
    return true;
}

void ChainBoard::RemoveControlChain(const Ref<ChainBlock>& block)
{
    // The block's team must have a wait bar. `block` must not be an element of that bar itself,
    // since erasing moves the elements; the callers pass copies.
    ChainBar& bar = *FindWaitBar(block->currentTeam);
    std::erase(bar, block);
    Renumber(bar);
}
