/*
 * Draws one opponent of the offer and takes the player to battle against him. Start draws the card
 * and redraws it on each admission or new offer; UpdateUserInfo looks up the entry at playerIndex
 * again each time and keeps it in info, which ShowResult and Choose then read. Both attack buttons
 * lead to the same Choose.
 */
#include "screens/arena/opponent_card.h"

#include "base/record_lists.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "engine/core/numbers.h"
#include "engine/scene/scene_object.h"
#include "framework/actions/arena_doors.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"
#include "widgets/buttons/amber_button.h"

namespace {

// The values of iMatchResult.
constexpr std::int32_t NotFought = -1, Won = 1;
// The two lists share no value, so a card shows either the loss or the second attack button, never
// both.
constexpr std::array Lost{2, 101}, MayAttackAgain{0, 100};

constexpr std::int32_t NoWinPoints = -1;

} // namespace

void OpponentCard::Start()
{
    UpdateUserInfo();
    ArenaDoors::OnAdmitted(Here().kind).Merge(Here().onNewOpponents().AsSignal()).Subscribe(this, [this] { UpdateUserInfo(); });
    matchBtn->OnPress().Merge(reMatchBtn->OnPress()).Subscribe(this, [this] { Choose(); });
}

void OpponentCard::UpdateUserInfo()
{
    info = ArenaOffer::At(Here().opponents(), playerIndex);
    opponentObj->Show(bool(info));
    nobodyObj->Show(!info);
    // The texts keep their old content here, unseen, as opponentObj is already hidden.
    if (!info)
        return;

    ShowResult();
    PlayerView{tier, userRank, totalPower, userlevel, userName, userProfile}.Show(*info->brArenaInfo,
                                                                                  Truncate(Here().powerOf(*info)));
    tierName->SetText(Here().tierName(info->brArenaInfo->iGrade));
    const std::int32_t points = Here().winPoints(info->UserMatchGroup);
    winPoint->SetText(points);
    // The text may briefly hold -1, but the part is hidden in the same call.
    ShowPart(winPoint, points != NoWinPoints);
}

void OpponentCard::ShowResult()
{
    const std::int32_t result = info->iMatchResult;
    // A result of 101 shows the lost label alone, 100 the second attack button alone, and -1 the
    // first attack button alone.
    ShowPart(matchBtn, result == NotFought);
    ShowPart(win, result == Won);
    ShowPart(lose, std::ranges::count(Lost, result) > 0);
    ShowPart(reMatchBtn, std::ranges::count(MayAttackAgain, result) > 0);

    // The next step is the weakest who has not been fought.
    const auto fresh =
        Filtered(Here().opponents(), [](const BRArenaMatchUser& other) { return other.iMatchResult == NotFought; });
    // The list keeps the offer's order, so this marks the last unfought entry: of three opponents
    // with the third already fought, the second card is marked.
    ShowNext(matchBtn, !fresh.empty() && fresh.back() == info);
}

void OpponentCard::Choose()
{
    // The opponent is selected before the scene is loaded, so the choice is in place when that
    // scene starts. A press finds info set, because both buttons lie under opponentObj, which is
    // hidden without one.
    Here().select(info->brArenaInfo->iAccountID);
    BMScene::LoadScene(Here().readyScene);
    BMSound::Instance()->PlayAudioClipEffectSound("sfx_pvpMatch");
}
