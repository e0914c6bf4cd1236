/*
 * Draws the player and the selected opponent side by side and lets the player step through the
 * opponents on offer. Whatever differs between the arenas comes from Here(), while a derived class
 * supplies the start buttons and IsStarting. The selection lives in the venue, not in this class:
 * the arrow buttons change it there, and ShowSelection reads it back and redraws.
 */
#include "screens/arena/ready_scene.h"

#include "base/record_lists.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "data/player/selection.h"
#include "data/rules/arenas/arena_tiers.h"
#include "engine/core/numbers.h"
#include "engine/scene/scene_object.h"
#include "framework/actions/day_refresh.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/freeze_while.h"
#include "framework/scenes/kept_drawn.h"

void ReadyScene::Start()
{
    // Whoever has followed a raid's invitation from here comes back with that dungeon selected.
    BMUserInfo::SetContents(Here().content, Here().dungeonID);
    KeepTicketsFilled(this);

    FreezeWhile(*this, [this] { return IsStarting(); });
    btnBack->OnPress().Subscribe(this, [this] { GoBack(); });
    SetBackPressKey();
    btnTeamSetting->OnPress().Subscribe(this, [this] { BMScene::LoadScene(Here().attackScene); });
    btnHistory->OnPress().Subscribe(this, [this] { log.Send(Here().askForLog); });
    // `left` is captured by value, so each button keeps its own direction after the loop has
    // ended.
    for (const bool left : {true, false})
        (left ? btnLeft : btnRight)->OnPress().Subscribe(this, [this, left] {
            Here().selectNeighbour(left);
            ShowSelection();
        });

    KeepDrawn(this, [this] { ShowPlayer(); });
    ShowOffer();
    // Those that were asked for in the lobby may come late.
    Here().onNewOpponents().Subscribe(this, [this] { ShowOffer(); });
}

// Whoever left during a start would have lost the battle that nobody opens.
void ReadyScene::GoBack()
{
    if (!IsStarting())
        BMScene::PreScene();
}

void ReadyScene::ShowPlayer()
{
    const auto standing = Here().standing();
    PlayerView{userTier, userMatchPoint, userTotalPower, userlevel, userName, userProfile, myProfile, myProfileShadow}.ShowOwn(
        *standing, Here().AttackPower());
    userTierName->SetText(BMContents::GetArenaTierString(standing->iGrade));
}

void ReadyScene::ShowOffer()
{
    // Counts the same matchable opponents among which ShowSelection looks up the current page, so
    // that count and index fit together.
    navigationUI->Init(CountOf(ArenaOffer::Matchable(Here().opponents())));
    ShowSelection();
}

// An opponent who is no longer offered leads back to the lobby.
void ReadyScene::ShowSelection()
{
    const auto& opponents = Here().opponents();
    const std::int32_t accountID = Here().selectedID();
    const auto opponent = ArenaOffer::Selected(opponents, accountID);
    if (!opponent) {
        // The selection can turn out to be gone while this scene is still being entered. Going
        // back therefore waits, frame by frame, until the scene change under way is over.
        Run([]() -> Sequence {
            while (BMScene::isMoveScene())
                co_await NextFrame();
            BMScene::PreScene();
        });
        // Nothing below may run without an opponent; what was drawn before stays until the scene
        // is left.
        return;
    }

    ShowOpponent(*opponent);
    // At either end of the offer there is no neighbour on that side, and the arrow is hidden.
    ShowPart(btnLeft, bool(ArenaOffer::Neighbour(opponents, accountID, /*left=*/true)));
    ShowPart(btnRight, bool(ArenaOffer::Neighbour(opponents, accountID, /*left=*/false)));
    const auto matchable = ArenaOffer::Matchable(opponents);
    // The page is the zero-based place among the matchable opponents: the third of five gives 2.
    // An opponent missing from that list would give its size, one past the last page.
    navigationUI->UpdateUI(Saturate32(std::ranges::find(matchable, opponent) - matchable.begin()));
}

void ReadyScene::ShowOpponent(const BRArenaMatchUser& opponent)
{
    const PlayerView view{matchUserTier, matchUserMatchPoint, matchUserTotalPower, matchUserlevel,
                          matchUserName, matchProfile,        enermyProfile,       enermyProfileShadow};
    // The venue works out the power with a fraction, while the view takes a whole number.
    view.Show(*opponent.brArenaInfo, Truncate(Here().powerOf(opponent)));
    matchUserTierName->SetText(BMContents::GetArenaTierString(opponent.brArenaInfo->iGrade));
}
