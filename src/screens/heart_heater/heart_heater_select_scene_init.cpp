/*
 * Shows one of two views at the entry: a chooser that leafs through grades, or the group of the
 * run under way. The story group in BMUserInfo decides between them, with -1 for no choice yet. In
 * the chooser the buttons merely change a Reactive grade, and its subscription does the drawing.
 * Select sends the request but doesn't switch the view; that waits for the server's reply, which
 * makes ShowView read the story group again.
 */
#include "base/enums/bm_error.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/heart_heater.h"
#include "data/player/user_rank.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/heart_heater.h"
#include "net/protocol/game/heart_heater.h"
#include "net/session/request_guard.h"
#include "screens/heart_heater/run_steps.h"
#include "widgets/small/grade_text.h"

// What both views of the entry screen show: a story group's grade, and the door of the shop.
class HeartHeaterStoryGroupUI : public Component {
public:
    Link<Button> shopBtn;
    Link<GradeText> gradeText;
    FIELDS_OF(Component, shopBtn, gradeText)

protected:
    // The views derived from this one override Start, so each has to call it, or its shop button
    // stays dead.
    void Start() override
    {
        shopBtn->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox("PopupboxHeartHeaterShop"_popup); });
    }

    void ShowGrade(EGrade shown)
    {
        // The grade is stored first, because UpdateUI takes no argument and draws from the field.
        gradeText->grade = shown;
        gradeText->UpdateUI();
    }
};

// Leafs through the story groups, and begins a run on one.
class HeartHeaterSelectStoryGroupUI : public HeartHeaterStoryGroupUI {
public:
    Link<Button> previousStoryGroupBtn, nextStoryGroupBtn, selectStoryGroupBtn;
    Link<BCTMPro> recommandUserRankText, recommandUserDiffText;
    FIELDS_OF(HeartHeaterStoryGroupUI, previousStoryGroupBtn, nextStoryGroupBtn, selectStoryGroupBtn, recommandUserRankText,
              recommandUserDiffText)

protected:
    void Start() override
    {
        HeartHeaterStoryGroupUI::Start();
        // At the first grade this gives max(FirstGrade - 1, FirstGrade), which is FirstGrade
        // again, so the value can't leave the range. The next button is held at LastGrade in the
        // same way.
        previousStoryGroupBtn->OnPress().Subscribe(this, [this] { grade.Set(std::max(grade.Value() - 1, FirstGrade)); });
        nextStoryGroupBtn->OnPress().Subscribe(this, [this] { grade.Set(std::min(grade.Value() + 1, LastGrade)); });
        selectStoryGroupBtn->OnPress().Subscribe(this, [this] { Select(); });
        // The subscription delivers the present value at once, which draws the first grade before
        // a button is pressed.
        grade.Subscribe(this, [this](std::int32_t shown) { Draw(shown); });
    }

private:
    // Grades are stepped by 1 as integers and cast back to EGrade, so the values from Grade_1 to
    // Grade_6 have to follow each other without a gap.
    static constexpr std::int32_t FirstGrade = ToInt(EGrade::Grade_1), LastGrade = ToInt(EGrade::Grade_6);

    // Reaching the rank is enough: with 30 asked for, a player of rank 29 lacks it and one of rank
    // 30 doesn't. It reads the stored grade, so Draw relies on the Reactive holding its new value
    // before it tells its subscribers.
    bool LacksRank() const { return BMUserInfo::GetUserRank() < BMHeartHeater::GetStoryGroupRecommandUserRank(grade.Value()); }

    void Draw(std::int32_t shown)
    {
        ShowGrade(static_cast<EGrade>(shown));
        previousStoryGroupBtn->Object()->Show(shown > FirstGrade);
        nextStoryGroupBtn->Object()->Show(shown < LastGrade);
        recommandUserRankText->SetText(BMHeartHeater::GetStoryGroupRecommandUserRank(shown));
        recommandUserRankText->SetColor(Color::Named(LacksRank() ? "shortage" : "white"));
        const std::int32_t difficulty = BMHeartHeater::GetStoryGroupDiffcultStringID(shown);
        // A grade without a difficulty text (-1) gets an empty string, so that the text of the
        // grade shown before doesn't stay.
        recommandUserDiffText->SetText(difficulty != -1 ? BMString::GetString(difficulty) : std::string());
    }

    void Select()
    {
        // The rank is called recommended but acts as a condition here: below it an error is shown
        // and no request is sent.
        if (LacksRank())
            return BMPopupBox::ShowClientError(BMError::Error_HeartHeaterUserRankNotEnough);
        // The request takes a story group and not a grade, so the grade on show is translated
        // first.
        selection.Send([&] { GameServer::SelectHeartHeaterReq(BMHeartHeater::GetStoryGroupByGrade(grade.Value())); });
    }

    Reactive<std::int32_t> grade{FirstGrade};
    AimedGuard selection;
};
COMPONENT(HeartHeaterSelectStoryGroupUI)

// The story group of the run that is under way.
class HeartHeaterSelectedStoryGroupUI : public HeartHeaterStoryGroupUI {
public:
    Link<Button> joinBtn;
    FIELDS_OF(HeartHeaterStoryGroupUI, joinBtn)

protected:
    void Start() override
    {
        HeartHeaterStoryGroupUI::Start();
        joinBtn->OnPress().Subscribe(this, [] { BMScene::LoadScene(SceneType::EHeartHeaterMain); });
        ShowGrade(HeartHeater::GradeOfRun());
    }
};
COMPONENT(HeartHeaterSelectedStoryGroupUI)

// The entry of the heart heater: the choice of a story group, and once that is made the way to the map.
class HeartHeaterSelectSceneInit : public BaseScene {
public:
    Link<Button> backSceneBtn;
    Link<HeartHeaterSelectStoryGroupUI> selectingStoryGroupUI;
    Link<HeartHeaterSelectedStoryGroupUI> selectedStoryGroupUI;
    FIELDS_OF(BaseScene, backSceneBtn, selectingStoryGroupUI, selectedStoryGroupUI)

protected:
    void Start() override
    {
        SetBackPressKey();
        backSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        // Both replies can change whether a group is chosen: one answers the choice itself, the
        // other the question about the run that is sent below.
        KeepDrawn(this, [this] { ShowView(); }, GameServer::OnSelectHeartHeaterAck(), GameServer::OnJoinaHeartHeaterAck());
        // A login doesn't bring the run, and the reply to the choice may have been lost.
        OnNewRecords().Subscribe(this, [] { GameServer::JoinaHeartHeaterReq(); });
    }

private:
    void ShowView()
    {
        const bool isSelected = BMUserInfo::GetHeartHeaterStoryGroup() != -1;
        // Both views are set on every call, so one replaces the other, and the chooser returns if
        // the run is gone.
        selectingStoryGroupUI->Object()->Show(!isSelected);
        selectedStoryGroupUI->Object()->Show(isSelected);
    }
};
COMPONENT(HeartHeaterSelectSceneInit)
