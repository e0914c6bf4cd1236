#include "screens/heart_heater/heart_heater_main_scene_init.h"

#include "base/records/dungeons/br_heart_heater_route.h"
#include "data/player/battles/heart_heater.h"
#include "data/player/selection.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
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
    buffBtn->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox(EPopupboxType::PopupBoxHeartHeaterBuffList); });
    HeartHeater::WatchSeasonEnd(this);
    FollowReplies();
    UpdateUI();
    if (IsClearHeartHeaterCurrentChapter())
        EndChapter();
}

void HeartHeaterMainSceneInit::FollowReplies()
{
    const auto& session = BRNetGameServer::Instance();
    session.OnHeartHeaterHealAllAck().AsSignal().Merge(session.OnHeartHeaterResurrectionAck().AsSignal()).Subscribe(this, [this] {
        map->Init();
        changeHeartHeaterUnit.Publish();
    });
    session.OnSelectHeartHeaterChapterGradeAck().Subscribe(this, [this] { UpdateUI(); });
    session.OnMoveHeartHeaterAck().Where([](std::int32_t error) { return error == 0; }).Subscribe(this, [this] { Moved(); });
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
    map->Init();
    map->MoveCharacter();
    const std::int32_t index = GetHeartHeaterCurrentIndex();
    const auto type = GetHeartHeaterMapType(index);
    if (BMHeartHeater::IsDungeonPoint(type))
        HeartHeater::OpenTeamScreen(GetHeartHeaterRouteInfo(index)->PointValue);
    else if (type == HeartHeaterMapType::Recurrection)
        BMPopupBox::ShowPopupBox(EPopupboxType::PopupBoxHeartHeaterResurrection);
}

// The popup of the chapter's reward leads on when it closes.
void HeartHeaterMainSceneInit::EndChapter()
{
    if (!IsReceivedHeartHeaterChapterReward())
        BRNetGameServer::Instance().proxy.CompleteHeartHeaterChapterGradeReq(RmiContext::Reliable);
    else if (visibleFinishPopup || !IsClearHeartHeaterAllChapter())
        HeartHeater::ShowWhatFollowsChapter();
}
