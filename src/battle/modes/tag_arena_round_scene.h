#pragma once

#include "battle/modes/arena_battle_scene.h"
#include "framework/text/bctm_pro.h"

struct PBYesNo;

// One round of a tag arena match, fought or replayed. Each round is one load of its scene. Template: "scenes/pvp:TagRound".
class TagArenaRoundScene : public ArenaBattleScene {
public:
    std::vector<Link<SceneObject>> controlTeamWin, NPCTeamWin; // a marker for each round that a side has won
    Link<BCTMPro> stageIndexText;
    Link<SceneObject> roundWon, roundLost; // the word on a round that has ended
    FIELDS_OF(ArenaBattleScene, controlTeamWin, NPCTeamWin, stageIndexText, roundWon, roundLost)

protected:
    // Waits a moment and asks, if the round may still be skipped then.
    virtual Sequence AskWhetherToSkip() = 0;
    Ref<PBYesNo> ShowSkipQuestion(std::function<void()> onYes);
    // The markers of the first rounds.
    void ShowWins(std::int32_t rounds);
    static void LoadNextRound();

    void Start() override;
    void Puase() final;

    static constexpr double SecondsToQuestion = 0.3;

private:
    RunSlot asking;
};
