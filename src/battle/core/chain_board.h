#pragma once

#include "base/enums/battle/e_play_step_type.h"
#include "battle/core/chain_block.h"
#include "engine/flow/stream.h"

// The blocks of a battle: a wait bar for each team, and the active bar of all, whose order is the order of acting.
// Blocks keep their identity while they stay in a bar. Placing a wait block fills a slot with its unit and level, and ends it.
class ChainBoard {
public:
    explicit ChainBoard(Battle& battle) : battle(battle) {}

    // In the order in which they are shown. A team without a bar has an empty one.
    const ChainBar& GetTeamControlChain(UnitTeam team) const;
    const ChainBar& PlayChainList() const { return playChainList; }
    // The wait block that a fusion hides while it can still be undone.
    const Ref<ChainBlock>& FusionChain() const { return fusionChain; }
    bool CheckCurrentStep(EPlayStepType step) const { return currentStep.Value() == step; }

    // The player's moves. Each answers false, and changes nothing, when it is not allowed now.
    bool BeginControl();
    bool CanFuse(const Ref<ChainBlock>& drag, const Ref<ChainBlock>& target) const;
    bool OnFusionChain(Ref<ChainBlock> drag, Ref<ChainBlock> target);
    bool OnUnfusionChain(Ref<ChainBlock> drag);
    // Makes the fusion final, as at the end of a drag.
    void DragFusionChainListClear();
    // Two wait blocks, or two slots, trade places.
    bool Swap(Ref<ChainBlock> drag, Ref<ChainBlock> target);
    // A wait block goes into the first empty slot of its team.
    bool SetActiveChain(Ref<ChainBlock> block);
    // What a slot holds goes back to the end of the wait bar.
    bool SetWaitChain(Ref<ChainBlock> slot);

    // Auto play: fuses all that it can pay for, from the left; fills the team's slots with its first usable blocks, and drops
    // those of heroes whose chain skills are all switched off.
    void autoModeSumChain(UnitTeam team);
    void AutoActiveChain(PlayBaseTeam& team);

    // The moves of the rules.
    void InitPannel();
    Ref<ChainBlock> CreateChain(BasePlayUnit& unit, SkillSlot skill);
    void RemoveDieUnitChain();
    void RemoveCountOverUnitChain(UnitTeam team, std::int32_t most);
    // Empty slots for a new turn.
    void NextTurnCreatePlayChainList();
    // Takes the first block off the active bar; none when that is empty.
    Ref<ChainBlock> ActionChain();
    // Sorts the active bar, unless it is acting, and tells of the changes.
    void UpdatePlayChainList();
    void UpdateSortActiveChain();

    // The bars as a packet has them.
    void SyncChain(UnitTeam team, const std::vector<MultiPlayChainInfo>& waitBar);
    void CreateActiveChains(UnitTeam team, const std::vector<MultiPlayChainInfo>& placed);
    void InitActiveChains(const std::vector<MultiPlayChainInfo>& activeBar);

    Reactive<EPlayStepType> currentStep{EPlayStepType::WaitCount};
    // The bars are to be shown anew. The others come before it, for the effects.
    Subject<> OnChanged;
    Subject<Ref<ChainBlock>> OnFused;     // the block that has grown
    Subject<Ref<ChainBlock>> OnPlaced;    // the slot that was filled
    Subject<Ref<ChainBlock>> OnGivenBack; // the slot that was emptied
    Subject<Ref<ChainBlock>> OnAction;    // the slot that leaves the bar to act

private:
    struct TeamControlChains {
        UnitTeam team;
        ChainBar teamControlChains;
    };

    ChainBar* FindWaitBar(UnitTeam team);
    bool IsPlayersBlock(const Ref<ChainBlock>& block) const;
    std::int32_t Regroup(ChainBlock& block, std::int32_t sum);
    bool Place(const Ref<ChainBlock>& block);
    bool FillSlot(UnitTeam team, Link<BasePlayUnit> unit, SkillSlot skill);
    void RemoveControlChain(const Ref<ChainBlock>& block);

    Battle& battle;
    std::vector<TeamControlChains> teamControlChains;
    ChainBar playChainList;
    Ref<ChainBlock> fusionChain;
    Ref<ChainBlock> fusedChain; // the block that hides it
};
