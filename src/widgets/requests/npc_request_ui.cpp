/*
 * Runs a panel that shows one character's request at a time, from choosing heroes through waiting
 * to collecting the pay. UpdateUI reads the request for SceneType, sets the state the other
 * methods share, and rebuilds slots and rewards. Refresh answers changed records and spares the
 * slots while the same request is being prepared. Presses lead through checks or questions to the
 * server, one at a time under a common guard, and replies come back through Refresh or FetchNext.
 * A regular tick calls FollowClock, which updates the skip price and notices when a running
 * request ends.
 */
#include "widgets/requests/npc_request_ui.h"

#include "base/enums/bm_error.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/content_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/npc_requests.h"
#include "data/player/possessions/units.h"
#include "data/player/server_time.h"
#include "data/rules/requests/request_rows.h"
#include "data/rules/requests/requests.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popup_args/heroes.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/npc_requests.h"
#include "net/protocol/game/npc_requests.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/requests/npc_request_tab_button.h"
#include "widgets/requests/request_board.h"
#include "widgets/requests/request_unit_select.h"
#include "widgets/small/grade_text.h"
#include "widgets/timers/timer_ui.h"

COMPONENT(NPCRequestUI)

namespace {

using enum NPCRequestUI::STATE;

constexpr std::int32_t PickHeroText = 1287;
constexpr std::int32_t SwapQuestionText = 8946;
constexpr std::int32_t SkipQuestionText = 8947;
constexpr std::int32_t NoRequestText = 34836;
constexpr float SlotScale = 0.85f;

// The answer for one and the same record can change as time passes, which FollowClock relies on.
NPCRequestUI::STATE StateOf(const BRRequestInfo& request)
{
    switch (request.GetRequestState()) {
    case BRRequestInfo::STATE::PREPARE: return PREPARE;
    case BRRequestInfo::STATE::INPROGRESS: return ING;
    case BRRequestInfo::STATE::COMPLETE: return END;
    default: return NONE;
    }
}

} // namespace

void NPCRequestUI::ChangeSceneType(ESceneType type)
{
    // Choosing the present type again must not redraw, as UpdateUI would throw away the heroes
    // chosen so far.
    if (type == SceneType)
        return;
    SceneType = type;
    for (const auto& [figure, own] : {std::pair(zudorSpineHelper, ESceneType::DIMENSION_GACHA),
                                      {viradSpineHelper, ESceneType::SHOP},
                                      {frogImg, ESceneType::PACKMAN_SHOP}})
        ShowPart(figure, own == type);
    // The panel is redrawn before the change is published, so subscribers find it already on the
    // new type.
    UpdateUI();
    subjectSceneTypeChange.Publish(type);
}

void NPCRequestUI::Start()
{
    AddTab(tabZudor, ESceneType::DIMENSION_GACHA);
    AddTab(tabVirad, ESceneType::SHOP);
    AddTab(tabFrog, ESceneType::PACKMAN_SHOP);
    WireButtons();
    Interval(1).Subscribe(this, [this] { FollowClock(); });

    // What a fetch did not bring is not asked for again.
    KeepDrawn(
        this, [this] { Refresh(); }, GameServer::OnGetRequest(), GameServer::OnRenewRequest(), GameServer::OnRequestStart());
    // The reply to a claim may have been lost, and with it the fetch of the next request. A new day brings new ones.
    const auto lacksRequests = [this] { return IsShown() && !RequestBoard::MissingRequests().empty(); };
    OnNewRecords().Merge(OnNewDay()).Where(lacksRequests).Subscribe(this, [this] { FetchNext(); });
}

void NPCRequestUI::Shown()
{
    UpdateUI();
}

void NPCRequestUI::AddTab(Link<NPCRequestTabButton> tab, ESceneType type)
{
    tabs.push_back(tab);
    tab->Init(type);
    // The request is looked up at the press, so a tab whose request arrives later works without
    // being wired again. A tab without one leaves the panel where it is.
    AimedPresses(*tab->btn).Subscribe(this, [this, type] {
        if (BMUserInfo::GetRequest(ToInt(type)))
            ChangeSceneType(type);
        else
            BMPopupBox::ShowMessage(BMString::GetString(NoRequestText));
    });
}

void NPCRequestUI::WireButtons()
{
    OnPress(changeRequestBtn, [this] { AskToSwap(); });
    OnPress(acceptReuqestBtn, [this] { SendHeroes(); });
    OnPress(skipRequestBtn, [this] { AskToSkip(); });
    OnPress(completeRequestBtn, [this] { Collect(); });
    // The second tap of two on a hero, whose popup the first one has closed, doesn't close the panel too.
    for (const auto& button : {waitRequestBtn, waitRequestBtn2})
        if (button)
            AimedPresses(*button).Subscribe(this, [this] { subjectClose.Publish(0); });
}

// Until a request is answered, the panel shows what was before it, so nothing more is asked for.
void NPCRequestUI::OnPress(Link<Button> button, std::function<void()> act)
{
    // The guard is asked at each press, and a press while it is busy is dropped, not kept for
    // later. The tabs and the leaving buttons don't go through here, so they still work during a
    // request.
    button->OnPress().Where([this] { return !sending.IsBusy(); }).Subscribe(this, std::move(act));
}

// What it shows

void NPCRequestUI::UpdateUI()
{
    // Shown and ChangeSceneType may call this before Start has added the tabs, and then there is
    // nothing to draw yet.
    if (tabs.empty())
        return;
    for (const auto& tab : tabs)
        tab->UpdateState(tab->sceneType == SceneType);

    // Each lookup depends on the one before, and a gap in the chain ends in NONE. In any other
    // state board, requestInfo and requestGroupInfoSc are all set, so the code below and the other
    // methods use them unchecked.
    const auto board = BMContents::GetRequestInfo(ToInt(SceneType));
    requestInfo = board ? BMUserInfo::GetRequest(ToInt(SceneType)) : nullptr;
    requestGroupInfoSc = requestInfo ? BMContents::GetRequestGroupInfo(requestInfo->RequestID) : nullptr;
    state = requestGroupInfoSc ? StateOf(*requestInfo) : NONE;

    ShowState();
    // The list is emptied together with the objects it links to, or SendHeroes would count slots
    // that are gone.
    selectUnit.clear();
    heroSelect->DestroyChildren();
    rewardParent->DestroyChildren();
    if (state == NONE)
        return desc->SetStringID(NoRequestText);

    desc->SetStringID(RequestBoard::Words(*board, requestInfo->GetRequestState()));
    changeRequestCost->Init(board->GetRefreshCost());
    gradeText->grade = static_cast<EGrade>(requestGroupInfoSc->RequestGrade);
    gradeText->UpdateUI();
    // RequestTime is in minutes: 150 is shown as 2, 30 and 0.
    remainTime->SetText(requestGroupInfoSc->RequestTime / 60, requestGroupInfoSc->RequestTime % 60, 0);
    // A request in preparation hasn't been started, so it has no end to count down to.
    if (state != PREPARE)
        timer->SetTime(EndTime());
    ShowSlots();
    ShowRewards();
    // Sets the skip price at once instead of at the next tick.
    FollowClock();
}

// Heroes who have been chosen for a request stay chosen as long as it is the same.
void NPCRequestUI::Refresh()
{
    const auto request = BMUserInfo::GetRequest(ToInt(SceneType));
    // Testing the state first guards requestInfo, which may be null in NONE. A different
    // RequestID, as after a swap, or a request that has started leads to a full redraw.
    const bool isBeingPrepared =
        state == PREPARE && request && request->RequestID == requestInfo->RequestID && StateOf(*request) == PREPARE;
    if (!isBeingPrepared)
        return UpdateUI();
    // The new record replaces the old one even though the slots stay, so that later steps read
    // current data.
    requestInfo = request;
    for (const auto& tab : tabs)
        tab->UpdateState(tab->sceneType == SceneType);
}

void NPCRequestUI::ShowState()
{
    // Each part is switched both on and off here, so no state depends on which one came before.
    // The optional waitRequestBtn2 isn't touched and stays as it is in all states.
    allRequestCompleted->Show(state == NONE);
    gradeText->Object()->Show(state != NONE);
    for (const auto& part :
         {changeRequestBtn->Object(), waitRequestBtn->Object(), acceptReuqestBtn->Object(), remainTime->Object()})
        part->Show(state == PREPARE);
    timer->Object()->Show(state == ING || state == END);
    skipRequestBtn->Object()->Show(state == ING);
    completeRequestBtn->Object()->Show(state == END);
    completeRequestText->Show(state == END);
}

void NPCRequestUI::ShowSlots()
{
    for (const auto& row : BMContents::GetRequestUnitSlotInfoList(requestGroupInfoSc->RequestUnitGroup)) {
        const auto object = slotDummy->Copy(heroSelect);
        object->Show(true);
        object->transform.SetLocalScale(SlotScale);
        const auto slot = object->Get<RequestUnitSelect>();
        slot->Init(row);

        const auto button = object->Get<Button>();
        // Heroes can only be changed before the request starts.
        button->SetUsable(state == PREPARE);
        OnPress(button, [this, slot] { PickHero(slot); });
        // The slot is added to selectUnit only at the end of the loop, so until then the size is
        // its own index: the third slot sees 2 and takes vecUnitUID[2]. Slots beyond the list of
        // heroes stay empty.
        if (state != PREPARE && selectUnit.size() < requestInfo->vecUnitUID.size())
            slot->Select(BMUserInfo::GetUnitInfo(requestInfo->vecUnitUID[selectUnit.size()]));
        selectUnit.push_back(slot);
    }
}

void NPCRequestUI::ShowRewards()
{
    for (const auto& row : BMContents::GetRewardGroup(requestGroupInfoSc->RewardGroup))
        rewardDummy->Get<ResourceReward>()->CopyTo(rewardParent, row->GetReward());
}

// A running request gets cheaper to skip, and ends.
void NPCRequestUI::FollowClock()
{
    if (state != ING)
        return;
    // The stored state is the one last drawn, while StateOf reads the record now. Once they
    // differ, UpdateUI stores the new state, and the check above ends the ticking work.
    if (StateOf(*requestInfo) != ING)
        return UpdateUI();
    // The cast drops the fraction, so 12.7 minutes are priced as 12.
    const auto minutesLeft = static_cast<std::int32_t>((EndTime() - BMUserInfo::GetTime()).TotalMinutes());
    skipRequestCost->Init(
        Ref<BRResourceInfo>::Make(ToInt(ResourceType::TotalCash), -1, -1, BRRequestInfo::InstanceCompleteCostValue(minutesLeft)));
}

DateTime NPCRequestUI::EndTime() const
{
    // Needs both records, so it may not be called in NONE. A start at 10:00 with a RequestTime of
    // 90 ends at 11:30.
    return requestInfo->tmStart.AddMinutes(requestGroupInfoSc->RequestTime);
}

// What the player does

void NPCRequestUI::PickHero(Link<RequestUnitSelect> slot)
{
    const auto choice = Ref<PBUnitSelect>::Make();
    choice->descID = PickHeroText;
    choice->unitList = BMUserInfo::GetUnitListRequestSlot(*slot->slotInfo);
    // Heroes picked in this panel are not in any record until they are sent, so they are added by
    // hand. The pressed slot's own hero is among them.
    choice->filterUnit = BMUserInfo::GetRequestUseUnit();
    for (const auto& other : selectUnit)
        if (other->selectUnit)
            choice->filterUnit.push_back(other->selectUnit);
    // The subscription belongs to the slot, not to the panel, because UpdateUI may destroy the
    // slots while the popup is open.
    choice->OnSelectUnit.Subscribe(slot.Get(), [slot](const Ref<BRUnitInfo>& hero) { slot->Select(hero); });
    BMPopupBox::ShowPopupBox(choice);
}

void NPCRequestUI::AskToPay(std::int32_t text, const Ref<BRResourceInfo>& price, std::function<void()> onYes)
{
    const auto question = Ref<PBCostYesNo>::Make();
    question->strDesc = BMString::GetString(text);
    question->cost = price;
    question->subjectYes.Subscribe(this, std::move(onYes));
    BMPopupBox::ShowPopupBox(question);
}

void NPCRequestUI::AskToSwap()
{
    // The fee is taken from the cost on display, so the player is asked for the price he has seen.
    const auto fee = changeRequestCost->brResourceInfo;
    // The question comes up only if the fee is at hand. It keeps the type it was asked for, so a
    // change of tab before the answer doesn't swap another character's request.
    if (BMPopupBox::HasOrOffer(*fee, BMError::NotEnoughNPCRequestRenew))
        AskToPay(SwapQuestionText, fee,
                 [this, type = SceneType] { sending.Send([&] { GameServer::RenewRequestReq(ToInt(type)); }); });
}

void NPCRequestUI::SendHeroes()
{
    std::vector<std::int64_t> heroes;
    for (const auto& slot : selectUnit)
        if (slot->selectUnit)
            heroes.push_back(slot->selectUnit->UID);
    // All slots must be filled: two heroes for three slots bring up the error, and nothing is
    // sent.
    if (heroes.size() != selectUnit.size())
        BMPopupBox::ShowClientError(BMError::ErrorRequestEnoughtUnitCount);
    else
        sending.Send([&] { GameServer::RequestStartReq(requestInfo->RequestID, heroes); });
}

void NPCRequestUI::AskToSkip()
{
    // As with a swap, the type is fixed when the question is asked. After the reply FetchNext
    // moves the panel on.
    AskToPay(SkipQuestionText, skipRequestCost->brResourceInfo, [this, type = SceneType] {
        sending.Send(
            this, [&] { GameServer::RequestInstantCompleteReq(ToInt(type)); }, GameServer::OnRequestInstantComplete(),
            [this] { FetchNext(); });
    });
}

void NPCRequestUI::Collect()
{
    sending.Send(
        this, [&] { GameServer::GetRequestRewardReq(ToInt(SceneType)); }, GameServer::OnGetRequestReward(),
        [this] { FetchNext(); });
}

void NPCRequestUI::FetchNext()
{
    // With nothing to fetch no reply will come, so the panel is redrawn here. Otherwise the reply
    // reaches Refresh through the events named in Start, and only a failure needs a redraw of its
    // own.
    const auto missing = RequestBoard::MissingRequests();
    if (missing.empty())
        UpdateUI();
    else
        sending.Send(this, [&] { GameServer::GetRequestReq(missing); }, nullptr, /*failed=*/[this] { UpdateUI(); });
}
