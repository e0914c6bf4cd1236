/*
 * Lets the player pick one group from a list and sends that pick to the server. A press on an
 * entry goes through the scroll view to the popup, which stores the group's ID, moves the
 * highlight and makes OK ready. OK leads through Ask and its question to SendChoice, and the reply
 * closes the popup. The flag send ties these steps together: it holds back a second question, and
 * ClosePopup reads it to decide whether to leave the scene.
 */
#include "base/enums/bm_error.h"
#include "content/rows/dimension_gap_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/dimension_gap.h"
#include "data/player/br_local_data.h"
#include "data/player/user_rank.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/modes/special_modes.h"
#include "engine/core/sort.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/lists/base_scroll_view.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/dimension_gap.h"
#include "net/protocol/game/dimension_gap.h"
#include "screens/dimension_gap/gap_display.h"
#include "widgets/buttons/amber_button.h"

namespace {

constexpr std::int32_t ChooseGroupQuestionText = 16478;

} // namespace

// A group of the dimension gap, locked below its rank.
class DimensionGapGroupScrollViewItem : public Component {
public:
    Link<GradeText> grade;
    Link<BCTMPro> rankLimitText, lockRankText;
    Link<SceneObject> lockObj, selectObj;
    FIELDS_OF(Component, grade, rankLimitText, lockRankText, lockObj, selectObj)

    void Init(Ref<const DimensionGapInfoExcel> row)
    {
        info = std::move(row);
        ShowGroupGrade(*grade, GetGroupID());
        rankLimitText->SetText(info->MinLevel);
        lockRankText->SetText(info->MinLevel);

        // A rank equal to MinLevel is enough: with a MinLevel of 30, rank 30 opens the group and
        // rank 29 leaves it locked.
        const bool isOpen = BMUserInfo::GetUserRank() >= info->MinLevel;
        Object()->Get<Button>()->SetUsable(isOpen);
        Object()->Get<Image>()->SetMaterial(isOpen ? nullptr : BRLocalData::grayScale());
        rankLimitText->Object()->Show(isOpen);
        lockObj->Show(!isOpen);
        // A fresh entry starts without the highlight, in step with the popup, where no group is
        // chosen at first.
        SetSelect(false);
    }

    std::int32_t GetGroupID() const { return info->DimensionGapGroup; }
    void SetSelect(bool isSelected) { selectObj->Show(isSelected); }

private:
    Ref<const DimensionGapInfoExcel> info;
};
COMPONENT(DimensionGapGroupScrollViewItem)

class DimensionGapGroupScrollView : public BaseScrollView<DimensionGapGroupScrollViewItem, Ref<const DimensionGapInfoExcel>> {
public:
    using Entry = DimensionGapGroupScrollViewItem;

    Link<SceneObject> createObj; // the entry that is copied
    FIELDS_OF(BaseScrollView, createObj)

    void SetSelect(std::int32_t groupID)
    {
        // Each entry is set on every call, so the earlier highlight goes out without anyone having
        // to remember it.
        for (const auto& entry : item)
            entry->SetSelect(entry->GetGroupID() == groupID);
    }

protected:
    // The entry that serves as the pattern is an object of its own, and would otherwise stand in
    // the list as one without a row.
    void Created() override { createObj->Show(false); }
    const SceneObject& CreateItemAsset(const Ref<const DimensionGapInfoExcel>&) override { return *createObj; }
    void InitItem(Link<Entry> entry, const Ref<const DimensionGapInfoExcel>& row, std::int32_t) override { entry->Init(row); }

    void InitFirstItem(Link<SceneObject> view) override
    {
        // The entry is looked up at the press, so what is published is the component itself, and
        // the listener reads the group from it.
        view->Get<Button>()->OnPress().Subscribe(this, [this, view] { itemClickSubject.Publish(view->Get<Entry>()); });
    }
};
COMPONENT(DimensionGapGroupScrollView)

// The choice of how hard the dimension gap is. Whoever closes it without a choice leaves the gap.
class PopupboxDimensionGapGroupSelect : public PopupBoxBase {
public:
    Link<DimensionGapGroupScrollView> scrollView;
    Link<Button> closeBtn, okBtn;
    Link<GradeText> grade;
    FIELDS_OF(PopupBoxBase, scrollView, closeBtn, okBtn, grade)

    void ClosePopup() override
    {
        // With send set, the group is taken or on its way and the player stays; otherwise there is
        // no group to play, and the scene goes back.
        if (!send)
            BMScene::PreScene();
    }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        auto groups = BMContents::GetDimensionGapList();
        // The negated ID puts the highest group first: groups 1, 2 and 3 get the keys -1, -2 and
        // -3, and are listed as 3, 2, 1.
        SortBy(groups, [](const auto& row) { return -row->DimensionGapGroup; });
        scrollView->SetItemList(std::move(groups));
        scrollView->OnItemSelect().Subscribe(this, [this](Link<DimensionGapGroupScrollViewItem> entry) {
            selectGroup = entry->GetGroupID();
            scrollView->SetSelect(selectGroup);
            ShowGroupGrade(*grade, selectGroup);
            ShowReady(okBtn, true);
        });
        ShowReady(okBtn, false);
        okBtn->OnPress().Subscribe(this, [this] { Ask(); });
        // The choice may have been taken though its reply was lost.
        OnNewRecords().Subscribe(this, [this] {
            // An ID of -1 means that no group has been taken. The flag is set before CloseSelf,
            // because ClosePopup would otherwise leave the scene.
            send = BMUserInfo::GetCurrentDimensionGapGroupID() != -1;
            if (send)
                CloseSelf();
        });
    }

private:
    void Ask()
    {
        // OK has its handler from the start, so a press before any choice is caught here, before
        // -1 can reach GradeOfGroup.
        if (selectGroup == -1)
            return BMPopupBox::ShowClientError(BMError::Error_DimensionGapGroupNotSelect);
        // While a choice is under way, a further press must not raise the question again.
        if (send)
            return;
        BMPopupBox::ShowQuestion(BMString::GetString(ChooseGroupQuestionText, BMUnit::GetGradeName(GradeOfGroup(selectGroup))),
                                 this, [this] { SendChoice(); });
    }

    void SendChoice()
    {
        PaymentOf(*this).Send(
            this,
            [&] {
                // Raised before the request goes out, so that closing the popup while the reply is
                // pending does not leave the scene. The last callback lowers it again, which lets
                // Ask through for another try.
                send = true;
                GameServer::SelectDimensionGapGroupReq(selectGroup);
            },
            GameServer::OnSelectDimensionGapGroupAck(), [this] { CloseSelf(); }, [this] { send = false; });
    }

    std::int32_t selectGroup = -1;
    bool send = false; // the choice is on its way, or has been taken
};
COMPONENT(PopupboxDimensionGapGroupSelect)
