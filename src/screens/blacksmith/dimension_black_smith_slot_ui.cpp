/*
 * Draws one crafting slot in the state that follows from its row, its record and the clock, and
 * sends the player's requests for it. Server replies cause a full redraw from the player's data,
 * while a check about once a second moves running work on to finished without any reply. Opening
 * and filling a slot go through popups that are told its number; finishing early and collecting
 * are sent from here, through a guard chosen by that number.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_scene_card_slot.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "content/rows/resource_columns.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/scene_cards.h"
#include "data/rules/items/items.h"
#include "data/rules/items/smithy.h"
#include "data/rules/summons/summon_lists.h"
#include "framework/extensions/times.h"
#include "framework/popup_args/blacksmith.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/purchases.h"
#include "net/game_server/scene_cards.h"
#include "net/protocol/game/scene_cards.h"
#include "net/session/request_guard.h"
#include "screens/blacksmith/smithy_slot_guard.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/timers/timer_ui.h"

namespace {

constexpr std::int32_t FinishNowQuestion = 11429;
// Grades from 4 upwards get the special mark: a result of grade 3 is shown as normal.
constexpr std::int32_t LeastSpecialGrade = 4;
constexpr double SecondsBetweenChecks = 1;

} // namespace

// One of the smithy's slots, from its opening to the collecting of what it has made.
class DimensionBlackSmithSlotUI : public Component {
public:
    // LOCK means the slot isn't allowed yet, UNOPEN that it is allowed but has no record, and
    // PREPARE that it has a record without a result. With a result it is PROGRESS until the end
    // time and END after it.
    enum class STATE { LOCK, UNOPEN, PREPARE, PROGRESS, END };

    std::int32_t slot = 0;
    Link<TimerUI> completeTimer;
    Link<BCTMPro> limitText;
    Link<ResourceReward> slotOpenCost, skipCost;
    Link<Button> openBtn, manufactorSceneCardBtn, manufactorArtifactBtn, skipBtn, completeBtn;
    Link<SceneObject> lockObj, openObj, prepareObj, progressObj, endObj;
    Link<SceneObject> workObj; // the veiled result, with the four marks below
    Link<SceneObject> progressSceneCardObj, progressArtifactObj, resultNormalObj, resultSpecialObj;
    FIELDS_OF(Component, slot, completeTimer, limitText, slotOpenCost, skipCost, openBtn, manufactorSceneCardBtn,
              manufactorArtifactBtn, skipBtn, completeBtn, lockObj, openObj, prepareObj, progressObj, endObj, workObj,
              progressSceneCardObj, progressArtifactObj, resultNormalObj, resultSpecialObj)

protected:
    void Start() override
    {
        OpenOnPress(openBtn, &PBBlackSmithSlotOpen::slot);
        OpenOnPress(manufactorSceneCardBtn, &PBBlackSmithMaterialSelect::slot);
        OpenOnPress(manufactorArtifactBtn, &PBBlackSmithArtifactManufactor::slotIndex);
        skipBtn->OnPress().Subscribe(this, [this] { AskToFinishNow(); });
        completeBtn->OnPress().Subscribe(this, [this] { Collect(); });

        KeepDrawn(
            this, [this] { UpdateUI(); }, GameServer::OnSceneCardSlotOpenAck(), GameServer::OnSceneCardManufactureAck(),
            GameServer::OnSceneCardSlotRewardAck(), GameServer::OnSceneCardSlotImmediateCommitAck(),
            GameServer::OnBuyShopGoodsAck());
        // Time runs out without a reply, so the state is checked on frames, thinned to one a
        // second.
        Object()->OnFrame().ThrottleFirst(SecondsBetweenChecks).Subscribe(this, [this] {
            // Only work in hand depends on the clock. Without this test a locked slot would be
            // redrawn as unopened or better, because StateOfRecord doesn't look at the lock.
            if (IsAtWork())
                ShowState(StateOfRecord());
        });
    }

private:
    // The popup arguments name their slot field differently, `slot` or `slotIndex`, so the caller
    // passes a pointer to the member that is to be filled.
    template<class Arg> void OpenOnPress(Link<Button> button, std::int32_t Arg::* slotField)
    {
        button->OnPress().Subscribe(this, [=, this] {
            // While a request for this slot is under way its state is about to change, so no popup
            // is opened on the old one.
            if (Request().IsBusy())
                return;
            const auto arg = Ref<Arg>::Make();
            (*arg).*slotField = slot;
            BMPopupBox::ShowPopupBox(arg);
        });
    }

    // Fetched by number instead of being a member, as the artifact popup sends through the guard
    // of the same slot.
    RequestGuard& Request() const { return SmithySlotGuard(slot); }

    void UpdateUI()
    {
        slotInfo = BMUserInfo::GetSceneCardSlotInfo(slot);
        const auto row = BMContents::GetSceneCardCreateSlotInfo(slot);
        // A slot number without a row in the content has nothing to show, so the whole object is
        // hidden.
        if (!row)
            return Object()->Show(false);

        // The lock outranks the record: a slot that isn't allowed is drawn locked whatever its
        // record says.
        ShowState(BMUnit::IsSmithySlotAllowed(*row) ? StateOfRecord() : STATE::LOCK);
        limitText->SetText(row->OpenVal);
        if (state == STATE::UNOPEN)
            slotOpenCost->Init(row->ToOpenCost());
        if (IsAtWork())
            ShowWork();
    }

    STATE StateOfRecord() const
    {
        if (!slotInfo)
            return STATE::UNOPEN;
        // A result of -1 means that nothing has been put to work yet.
        if (BMUnit::GetSmithySlotResult(*slotInfo) == -1)
            return STATE::PREPARE;
        return BromExtentions::IsTimeOver(slotInfo->tmEndTime) ? STATE::END : STATE::PROGRESS;
    }

    bool IsAtWork() const { return state == STATE::PROGRESS || state == STATE::END; }

    void ShowState(STATE next)
    {
        state = next;
        lockObj->Show(state == STATE::LOCK);
        openObj->Show(state == STATE::UNOPEN);
        prepareObj->Show(state == STATE::PREPARE);
        progressObj->Show(state == STATE::PROGRESS);
        endObj->Show(state == STATE::END);
        workObj->Show(IsAtWork());
        // PROGRESS comes only from StateOfRecord, which has found a record by then, so `slotInfo`
        // is set here. The price is worked out again at each check.
        if (state == STATE::PROGRESS)
            skipCost->Init(CostToFinishNow(*slotInfo));
    }

    // The result stays a secret, but for its kind and whether it is a fine one.
    void ShowWork()
    {
        completeTimer->SetTime(slotInfo->tmEndTime);
        const auto item = BMUnit::ExpectedItemInfo(BMUnit::GetSmithySlotResult(*slotInfo));
        // A result whose item isn't found counts as normal.
        const bool isSpecial = item && item->itemGrade >= LeastSpecialGrade;
        resultNormalObj->Show(!isSpecial);
        resultSpecialObj->Show(isSpecial);
        // Work in hand has a result, so when the scene card is -1 it must be an artifact.
        progressSceneCardObj->Show(slotInfo->ResultSceneCardID != -1);
        progressArtifactObj->Show(slotInfo->ResultSceneCardID == -1);
    }

    static Ref<BRResourceInfo> CostToFinishNow(const BRSceneCardSlot& work)
    {
        return ResourceOf(ToInt(ResourceType::SceneCardSlotImmediateCommit), -1, BMUnit::GetSmithyFinishNowCost(work));
    }

    void AskToFinishNow()
    {
        // Read again at the press, so that the price asked is that of the current record and not
        // of the last draw.
        const auto record = BMUserInfo::GetSceneCardSlotInfo(slot);
        if (!record || Request().IsBusy())
            return;
        const auto question = Ref<PBSceneCardSlotImmediateCommit>::Make();
        question->strTitle = BMString::GetString("smith.finishNow"_text);
        question->cost = CostToFinishNow(*record);
        // The cost must be set before this line, because its amount goes into the text of the
        // question.
        question->strDesc = BMString::GetString(FinishNowQuestion, question->cost->Value1);
        question->subjectYes.Subscribe(this,
                                       [this] { Request().Send([&] { GameServer::SceneCardSlotImmediateCommitReq(slot); }); });
        BMPopupBox::ShowPopupBox(question);
    }

    void Collect()
    {
        Request().Send([&] { GameServer::SceneCardSlotRewardReq(slot); });
    }

    Ref<BRSceneCardSlot> slotInfo;
    // Starts locked, so that the check on frames does nothing before the first draw.
    STATE state = STATE::LOCK;
};
COMPONENT(DimensionBlackSmithSlotUI)
