/*
 * Offers the grades open to the next chapter of a run and sends the one the player picks. Start
 * fills one card per grade; switching a card on stores its grade in selectChapterGrade and readies
 * the confirm button, and Confirm sends it through the guard named choice. The stored grade must
 * stay as sent until the answer, because the toast afterwards is built from it.
 */
#include "base/enums/bm_error.h"
#include "content/rows/heart_heater_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/heart_heater.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/heart_heater.h"
#include "net/protocol/game/heart_heater.h"
#include "net/session/request_guard.h"
#include "screens/heart_heater/heart_heater_chapter_grade_ui.h"
#include "screens/heart_heater/run_steps.h"
#include "widgets/buttons/amber_button.h"
#include "widgets/cells/resource_reward_scroll_view.h"

// A grade on offer for the next chapter: how strong its monsters are, and what it brings.
class HeartHeaterChapterSummaryUI : public Component {
public:
    Link<HeartHeaterChapterGradeUI> gradeUI;
    Link<BCTMPro> monsterLevel;
    Link<ResourceRewardScrollView> scrollView;
    Link<Toggle> selectBtn;
    Link<SceneObject> offObj;
    FIELDS_OF(Component, gradeUI, monsterLevel, scrollView, selectBtn, offObj)

    void Init(const HHChapterViewInfo& info)
    {
        gradeUI->Init(BMHeartHeater::GetGradeByStoryGroup(info.StoryGroup),
                      static_cast<HeartHeaterChapterGrade>(info.chapterGrade));
        monsterLevel->SetText(info.monLevelMin, info.monLevelMax);
        scrollView->SetItemList(BMHeartHeater::GetChapterDisplayRewards(info.StoryGroup, info.chapterGrade));
    }

    Stream<bool> OnChangeState() const { return selectBtn->OnValue(); }

protected:
    void Start() override
    {
        OnChangeState().Subscribe(this, [this](bool isOn) { offObj->Show(!isOn); });
    }
};
COMPONENT(HeartHeaterChapterSummaryUI)

// The choice of the next chapter's grade.
class PopupBoxHeartHeaterChapterSelect : public PopupBoxBase {
public:
    Link<BCTMPro> titleText;
    Link<Button> confirmBtn;
    std::vector<Link<HeartHeaterChapterSummaryUI>> chapters;
    std::int32_t chapterSelectResultStringID = -1; // of the toast after the choice; -1 for none
    FIELDS_OF(PopupBoxBase, titleText, confirmBtn, chapters, chapterSelectResultStringID)

protected:
    void Start() override
    {
        confirmBtn->OnPress().Subscribe(this, [this] { Confirm(); });
        // Nothing is chosen yet. Confirm also tests for NoGrade, so a press before a choice brings
        // an error and sends nothing.
        ShowReady(confirmBtn, false);
        const std::int32_t storyGroup = BMUserInfo::GetHeartHeaterStoryGroup();
        const std::int32_t chapter = BMUserInfo::GetHeartHeaterCurrentChapter();
        titleText->SetText(BMHeartHeater::GetDisplayChapterName(BMHeartHeater::GetNextChapter(storyGroup, chapter)));

        // The offer depends on the grade of the current chapter as well as on the chapter itself.
        const auto grades =
            BMHeartHeater::GetNextChapterGradeList(storyGroup, chapter, ToInt(BMUserInfo::GetHeartHeaterCurrentChapterGrade()));
        // The cards are fixed in number and the grades are not: with three cards and two grades,
        // the third card is hidden. Grades past the last card are not shown.
        for (std::size_t i = 0; i < chapters.size(); ++i) {
            chapters[i]->Object()->Show(i < grades.size());
            if (i < grades.size())
                Offer(*chapters[i], *BMHeartHeater::GetChapterViewInfo(storyGroup, grades[i]));
        }
        // Without a choice the map behind it leads nowhere.
        isNotClose = !grades.empty();
    }

private:
    static constexpr std::int32_t NoGrade = -1;

    void Offer(HeartHeaterChapterSummaryUI& summary, const HHChapterViewInfo& info)
    {
        summary.Init(info);
        // NotNone lets through the switching on alone, so the card being switched off does not
        // overwrite the new choice. The grade is copied into the handler, since info is just a
        // reference.
        summary.OnChangeState().NotNone().Subscribe(this, [this, grade = info.chapterGrade] {
            if (choice.IsBusy())
                return;
            // A change during a request has been turned away above, so Chosen names the grade that
            // was sent.
            selectChapterGrade = grade;
            ShowReady(confirmBtn, true);
        });
    }

    void Confirm()
    {
        if (selectChapterGrade == NoGrade)
            return BMPopupBox::ShowClientError(BMError::Error_HeartHeaterSelectNextChapter);
        // Both outcomes close the box: Chosen does so and may add a toast, the last handler just
        // closes.
        choice.Send(
            this, [&] { GameServer::SelectHeartHeaterChapterGradeReq(selectChapterGrade); },
            GameServer::OnSelectHeartHeaterChapterGradeAck(), [this] { Chosen(); }, [this] { CloseSelf(); });
    }

    void Chosen()
    {
        CloseSelf();
        if (chapterSelectResultStringID == -1)
            return;
        // The name is made from the grade of the run together with that of the chosen chapter, and
        // is passed into the toast text.
        const auto grade = BMHeartHeater::GetChapterGradeString(ToInt(HeartHeater::GradeOfRun()), selectChapterGrade);
        BMPopupBox::ShowToast(BMString::GetString(chapterSelectResultStringID, grade));
    }

    std::int32_t selectChapterGrade = NoGrade;
    AimedGuard choice;
};
COMPONENT(PopupBoxHeartHeaterChapterSelect)
