/*
 * Runs the map screen of a run: Start draws it, ties the server's replies to redraws, and then
 * deals with a chapter that may be cleared already. The state of the run lives in BMUserInfo and
 * is read afresh by the handlers, so a reply leads to a redraw and not to a change of data kept
 * here. When a reply is lost or a choice of grade is refused, isRunInDoubt is raised, Update asks
 * for the run again, and the reply to that goes through CatchUp.
 */
#include "screens/heart_heater/heart_heater_main_scene_init.h"

#include "base/records/dungeons/br_heart_heater_route.h"
#include "data/player/battles/heart_heater.h"
#include "data/player/selection.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/heart_heater.h"
#include "net/protocol/game/heart_heater.h"
#include "net/session/br_net_game_server.h"
#include "screens/heart_heater/heart_heater_chapter_grade_ui.h"
#include "screens/heart_heater/heart_heater_map.h"
#include "screens/heart_heater/run_steps.h"
#include "widgets/timers/timer_ui.h"

using namespace BMUserInfo;

// The number and the grade of the run's chapter.
class HeartHeaterCurrentChapterUI : public Component {
public:
    Link<HeartHeaterChapterGradeUI> gradeText;
    Link<BCTMPro> chapterText;
    FIELDS_OF(Component, gradeText, chapterText)

    void Init()
    {
        gradeText->Init(HeartHeater::GradeOfRun(), GetHeartHeaterCurrentChapterGrade());
        chapterText->SetText(BMHeartHeater::GetDisplayChapterName(GetHeartHeaterCurrentChapter()));
    }
};
COMPONENT(HeartHeaterCurrentChapterUI)
COMPONENT(HeartHeaterChapterGradeUI)
COMPONENT(HeartHeaterMainSceneInit)

void HeartHeaterMainSceneInit::Start()
{
    SetContents(ContentsType::HeartHeaterDungeon, 0);
    backSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
    SetBackPressKey();
    buffBtn->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox("PopupBoxHeartHeaterBuffList"_popup); });
    HeartHeater::WatchSeasonEnd(this);
    // The replies are followed before EndChapter runs, since that may send the request for the
    // chapter's reward.
    FollowReplies();
    UpdateUI();
    EndChapter();
}

void HeartHeaterMainSceneInit::Update()
{
    // Tested every frame, because the connection may be down when the doubt arises. AskForRun
    // leaves the flag up until it can send.
    if (isRunInDoubt)
        AskForRun();
}

void HeartHeaterMainSceneInit::FollowReplies()
{
    const auto& session = BRNetGameServer::Instance();
    GameServer::OnHeartHeaterHealAllAck()
        .AsSignal()
        .Merge(GameServer::OnHeartHeaterResurrectionAck().AsSignal())
        .Subscribe(this, [this] {
            map->Init();
            changeHeartHeaterUnit.Publish();
        });
    // A refused choice has closed its popup, and is to be offered again.
    GameServer::OnSelectHeartHeaterChapterGradeAck().Subscribe(this, [this](std::int32_t error) {
        // The |= keeps an earlier doubt: a reply with error 0 must not clear what a lost reply has
        // raised.
        isRunInDoubt |= error != 0;
        UpdateUI();
    });
    GameServer::OnMoveHeartHeaterAck().Where([](std::int32_t error) { return error == 0; }).Subscribe(this, [this] { Moved(); });
    // The running sequence is kept so that CatchUp can see it and doesn't lead on a second time.
    GameServer::OnCompleteHeartHeaterChapterGradeAck().Subscribe(this, [this] { leadingOn = Run(LeadOnWithoutRewardList()); });
    // A failure without an error code doesn't tell whether the server carried out the request, so
    // the run is in doubt. With an error code the result is known.
    session.OnRequestFailed().Subscribe(this, [this](const FailedRequest& failed) { isRunInDoubt |= !failed.error; });
    GameServer::OnJoinaHeartHeaterAck().Where([](std::int32_t error) { return error == 0; }).Subscribe(this, [this] {
        CatchUp();
    });
}

// As soon as the server listens again.
void HeartHeaterMainSceneInit::AskForRun()
{
    auto& session = BRNetGameServer::Instance();
    if (session.GetConnectedState() != IsConnectedState::OK || session.reconnectServer)
        return;
    // Lowered before the request is sent, so that a failure of this very request can raise it
    // again and Update tries once more.
    isRunInDoubt = false;
    GameServer::JoinaHeartHeaterReq();
}

// A run that has ended with its season is left to the season's watch, and a chapter whose reward is on show leads on by itself.
void HeartHeaterMainSceneInit::CatchUp()
{
    if (GetHeartHeaterStoryGroup() == -1)
        return;
    UpdateUI();
    changeHeartHeaterUnit.Publish();
    // Both tests are needed. The sequence covers the wait while a new hero is shown, but it ends
    // as soon as it finds the reward list, and from then on the open popup is the sign that the
    // chapter is being led on.
    if (!leadingOn.IsRunning() &&
        std::ranges::none_of(std::array{"PopupboxGetRewardHeartHeater"_popup, "PopupBoxHeartHeaterChapterSelect"_popup},
                             [](EPopupboxType popup) { return BMPopupBox::CheckContainPopupbox(popup); }))
        EndChapter();
}

void HeartHeaterMainSceneInit::UpdateUI()
{
    timer->SetTime(GetHeartHeaterSeasonEndTime());
    chapterUI->Init();
    map->Init();
    map->MoveScroll();
    map->MoveCharacter();
}

void HeartHeaterMainSceneInit::Moved()
{
    // Init comes first, because it settles which node is current and MoveCharacter then looks that
    // node up. Unlike UpdateUI, a move leaves the scroll position alone.
    map->Init();
    map->MoveCharacter();
    if (BMScene::isMoveScene())
        return;
    const std::int32_t index = GetHeartHeaterCurrentIndex();
    const auto type = GetHeartHeaterMapType(index);
    if (BMHeartHeater::IsDungeonPoint(type))
        HeartHeater::OpenTeamScreen(GetHeartHeaterRouteInfo(index)->PointValue);
    else if (type == HeartHeaterMapType::Recurrection)
        BMPopupBox::ShowPopupBox("PopupBoxHeartHeaterResurrection"_popup);
}

// The list of a chapter's rewards leads on when it closes. A new hero takes its place, and what went to the mail box has none.
Sequence HeartHeaterMainSceneInit::LeadOnWithoutRewardList()
{
    // Gives popups that open in the frame of the reply the time to be found by the checks below.
    co_await NextFrame();
    if (BMPopupBox::CheckPopupBox("PopupboxGetRewardHeartHeater"_popup))
        co_return;
    while (BMPopupBox::CheckPopupBox("PopupboxGetRewardUnit"_popup))
        co_await NextFrame();
    HeartHeater::ShowWhatFollowsChapter();
}

void HeartHeaterMainSceneInit::EndChapter()
{
    if (!IsClearHeartHeaterCurrentChapter())
        return;
    // An uncollected reward is requested first, and its reply starts LeadOnWithoutRewardList. With
    // the reward collected, the run leads on at once while chapters remain; after the last one it
    // does so only if visibleFinishPopup is set.
    if (!IsReceivedHeartHeaterChapterReward())
        GameServer::CompleteHeartHeaterChapterGradeReq();
    else if (visibleFinishPopup || !IsClearHeartHeaterAllChapter())
        HeartHeater::ShowWhatFollowsChapter();
}
