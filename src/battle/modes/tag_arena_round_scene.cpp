/*
 * Holds what a fought and a replayed round have in common: the round's number, the markers of the
 * wins, the step to the next round and the question about skipping. The number and the results
 * live in BMUserInfo, because each round loads the scene anew.
 */
#include "battle/modes/tag_arena_round_scene.h"

#include "content/texts/bm_string.h"
#include "data/player/battles/tag_arena_rounds.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"

namespace {

constexpr std::int32_t SkipQuestionText = 17139;

} // namespace

void TagArenaRoundScene::Start()
{
    // However the lobby was entered, that is what is fought.
    BMUserInfo::SetContents(ContentsType::TagArenaAttack, TagArenaTeams::DungeonID);
    BMUserInfo::State().SkipBattle = false;
    // The stored number starts at 0, so the round stored as 1 is shown as 2.
    stageIndexText->SetText(BMUserInfo::GetTagArenaRound() + 1, TagArenaTeams::Count);
    ShowWins(BMUserInfo::GetTagArenaRound());
    ArenaBattleScene::Start();
}

void TagArenaRoundScene::ShowWins(std::int32_t rounds)
{
    // With one win the first marker shows (0 < 1) and the second is hidden (1 < 1 fails).
    for (const auto& [markers, side] : {std::pair(&controlTeamWin, TeamType::Ally), std::pair(&NPCTeamWin, TeamType::Enermy)})
        for (std::int32_t number = 0; const auto& marker : *markers)
            marker->Show(number++ < BMUserInfo::GetTagArenaRoundResult(side, rounds));
}

void TagArenaRoundScene::LoadNextRound()
{
    // Raised before the load, since Start of the new scene reads it.
    BMUserInfo::AddTagArenaRound();
    BMScene::LoadScene(BMScene::CurrentScene(), {.stack = false, .refresh = true});
}

void TagArenaRoundScene::Puase()
{
    // Further presses do nothing while the wait or the question is still running.
    if (!asking.IsRunning())
        asking = RunWith(this, AskWhetherToSkip());
}

Ref<PBYesNo> TagArenaRoundScene::ShowSkipQuestion(std::function<void()> onYes)
{
    return BMPopupBox::ShowQuestion(BMString::GetString(SkipQuestionText), this, std::move(onYes));
}
