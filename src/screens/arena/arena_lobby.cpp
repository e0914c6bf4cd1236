/*
 * Runs the lobby that the arenas share: whatever differs between them comes from the Venue that
 * Here() returns. Start wires the buttons, arms the refresh timer, subscribes to admissions, new
 * opponents and logins, draws the standing and then greets the player. A press for new opponents
 * goes through ChangeMatchUser, which settles whether it is free, paid or refused, and then
 * through the refresh guard. The opponents that arrive come back through the subscription in
 * Start, which arms the timer and draws the standing again.
 */
#include "screens/arena/arena_lobby.h"

#include "base/records/arenas/br_arena_info.h"
#include "content/rows/arena_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/parties.h"
#include "data/player/selection.h"
#include "data/player/server_time.h"
#include "data/rules/arenas/arena_tiers.h"
#include "engine/ui/controls/aimed_presses.h"
#include "framework/actions/arena_doors.h"
#include "framework/popup_args/arenas.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/login.h"

namespace {

constexpr std::int32_t PurchaseText = 79;
constexpr std::int32_t NewSeasonText = 1289;
constexpr std::int32_t NoDefenceText = 4983;
constexpr std::int32_t PaidRefreshText = 5391;

constexpr std::int32_t AdvisedDefenders = 2;
constexpr std::int32_t NoSeason = -1;
constexpr std::int32_t SecondsPerMinute = 60;

} // namespace

void ArenaLobby::Start()
{
    BMUserInfo::SetContents(Here().content, Here().dungeonID);
    WireButtons();
    SetBackPressKey();
    ArmRefreshTimer();
    // Either stream can bring a new standing or offer, so both lead to the same redraw.
    ArenaDoors::OnAdmitted(Here().kind).Merge(Here().onNewOpponents().AsSignal()).Subscribe(this, [this] {
        ArmRefreshTimer();
        ShowStanding();
    });
    // The server may have drawn opponents whose list was lost with the link.
    GameServer::OnLogin().Subscribe(this, [this](std::int32_t error) {
        // A failed login brings no session to ask in, so it is passed over.
        if (error == 0)
            ArenaDoors::Ask(Here().kind);
    });
    ShowStanding();
    Greet();
}

EPopupboxType ArenaLobby::TierRewardPopup() const
{
    return RulesOf(Here().kind).tierReward;
}

void ArenaLobby::WireButtons()
{
    btnDeffenceTeamSetting->OnPress().Subscribe(this, [this] { BMScene::LoadScene(Here().defenceScene); });
    btnHistory->OnPress().Subscribe(this, [this] { lists.Send(Here().askForLog); });
    btnViewTop100->OnPress().Subscribe(this, [this] { lists.Send(Here().askForRanking); });
    AimedPresses(*btnResetMatchList).Subscribe(this, [this] { ChangeMatchUser(); });
    btnViewTierReward->OnPress().Subscribe(this, [this] { BMPopupBox::ShowPopupBox(TierRewardPopup()); });
    btnBack->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
}

void ArenaLobby::ShowStanding()
{
    const auto standing = Here().standing();
    // The fields are filled by position, in the order PlayerView declares them. Points, power and
    // level share one type, so swapping them would still compile and show the wrong numbers.
    PlayerView{tier, matchPoint, totalPower, userlevel, userName, userProfile, myProfile, myProfileShadow}.ShowOwn(
        *standing, Here().DefencePower());
    // GroupID counts from zero: group 0 is shown as league 1.
    tierLeagueText->SetText(Here().tierName(standing->iGrade), standing->GroupID + 1);
}

void ArenaLobby::ArmRefreshTimer()
{
    const auto rule = BMContents::GetRefreshInfo(Here().content);
    if (!rule)
        return;
    const auto& opponents = Here().opponents();
    const DateTime offered = ArenaOffer::TimeOf(opponents);
    // With a RefreshTime of 10, an offer made at 12:00 is free to change from 12:10 on, or at once
    // when any of its opponents has been fought. The timer takes seconds, so the 10 minutes are
    // passed as 600.
    const bool isFree = ArenaOffer::AnyFought(opponents) || offered.AddMinutes(rule->RefreshTime) <= BMUserInfo::GetTime();
    resetMatchTime->SetResetTime(rule->RefreshTime * SecondsPerMinute, offered, isFree);
}

void ArenaLobby::ChangeMatchUser()
{
    const auto rule = BMContents::GetRefreshInfo(Here().content);
    // Without a rule for this content a press does nothing, and neither does one made while an
    // earlier request is still out.
    if (!rule || refresh.IsBusy())
        return;
    // Kept as a function since it is asked twice, now and when the question is answered. The
    // minutes are captured by value because the answer comes after this method has returned and
    // its locals are gone.
    const auto isFree = [this, minutes = rule->RefreshTime] {
        return Here().standing()->MatchUpdateEnable != 0 ||
               ArenaOffer::TimeOf(Here().opponents()).AddMinutes(minutes) <= BMUserInfo::GetTime();
    };
    if (isFree())
        return AskForOpponents(ArenaMatchUserResetType::FreeChange);
    // The limit itself is refused too: with a notUseTier of 20, grade 19 is asked to pay and grade
    // 20 gets the error. A free change was sent off above, so it is open to every grade.
    if (Here().standing()->iGrade >= rule->notUseTier)
        return BMPopupBox::ShowClientError(Here().noRefresh);

    const auto question = Ref<PBCostYesNo>::Make();
    question->strTitle = BMString::GetString(PurchaseText);
    question->strDesc = BMString::GetString(PaidRefreshText);
    question->cost = rule->GetCost();
    // The wait may run out while the question is open, so the test is repeated on Yes and the
    // change is then asked for as a free one.
    question->subjectYes.Subscribe(this, [this, isFree] {
        AskForOpponents(isFree() ? ArenaMatchUserResetType::FreeChange : ArenaMatchUserResetType::UseCostChange);
    });
    BMPopupBox::ShowPopupBox(question);
}

void ArenaLobby::AskForOpponents(ArenaMatchUserResetType type)
{
    refresh.Send([&] { Here().askForOpponents(type); });
}

// The first case that applies wins. A player with an empty defence is thus not asked about the
// season, and a tier is announced only when the defence is set and the season entered.
void ArenaLobby::Greet()
{
    const auto toDefence = [this] { BMScene::LoadScene(Here().defenceScene); };
    if (BMUserInfo::CheckEmptyParty(Here().defence)) {
        BMPopupBox::ShowMessage(BMString::GetString(NoDefenceText, AdvisedDefenders))->subjectConfirm.Subscribe(this, toDefence);
    } else if (Here().standing()->iSeasonID == NoSeason) {
        const auto question = BMPopupBox::ShowQuestion(BMString::GetString(NewSeasonText), this, toDefence);
        question->subjectNo.Subscribe(this, [this] { Here().enterSeason(); });
    } else if (!UnclaimedTierAchievements(Here().kind).empty()) {
        AnnounceTier();
    }
}

void ArenaLobby::AnnounceTier()
{
    const EPopupboxType popup = RulesOf(Here().kind).tierUp;
    const auto tierUp = Ref<PBPvpTierUp>::Make(popup);
    tierUp->grade = Here().standing()->iGrade;
    // The step shown is always a single tier: at grade 5 the popup goes from 4 to 5.
    tierUp->prevTier = tierUp->grade - 1;
    // The popup's kind is captured by value, since the stream fires long after this local is gone.
    tierUp->completeSubject.Subscribe(this, [popup] { BMPopupBox::ClosePopupBox(popup); });
    BMPopupBox::ShowPopupBox(tierUp);
}
