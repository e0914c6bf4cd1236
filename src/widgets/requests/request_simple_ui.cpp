/*
 * Draws the way in to a character's request and, on a press, asks for its details to be opened.
 * Start ties the events that can alter the view to UpdateUI, which reads everything anew by
 * sceneType, so calling it again at any time is enough to bring the view up to date.
 */
#include "widgets/requests/request_simple_ui.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/content_rows.h"
#include "data/player/offers/npc_requests.h"
#include "data/player/possessions/resources.h"
#include "data/rules/requests/requests.h"
#include "engine/ui/controls/button.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/npc_requests.h"
#include "net/protocol/game/npc_requests.h"
#include "widgets/requests/npc_request_ui.h"
#include "widgets/requests/request_board.h"

COMPONENT(RequestSimpleUI)

namespace {

// By scene type, from 1.
constexpr std::array CharacterNames{1100, 1372, 5272};

} // namespace

void RequestSimpleUI::Start()
{
    visible.Subscribe(this, [this](bool isVisible) {
        if (isVisible)
            UpdateUI();
    });
    requestUI->subjectSceneTypeChange.Subscribe(this, [this](ESceneType type) {
        sceneType = type;
        UpdateUI();
    });

    // The flag is looked at on each press, so it may change after Start. Requests that are still
    // missing are fetched first, and the details are asked for only once they are there.
    AcceptBtn->OnPress().Where([this] { return !isTutorialUI; }).Subscribe(this, [this] {
        const auto missing = RequestBoard::MissingRequests();
        if (missing.empty())
            subjectDetailRequestInfo.Publish(0);
        else
            fetch.Send(this, [&] { GameServer::GetRequestReq(missing); }, [this] { subjectDetailRequestInfo.Publish(0); });
    });
    // A request that runs ends by the clock.
    const auto ends = Watch([this] { return BMUserInfo::CheckClearRequest(ToInt(sceneType)); }).Skip(1);
    KeepDrawn(
        this, [this] { UpdateUI(); }, ends, GameServer::OnGetRequest(), GameServer::OnRequestStart(),
        GameServer::OnRequestInstantComplete(), GameServer::OnGetRequestReward());
}

void RequestSimpleUI::UpdateUI()
{
    using enum BRRequestInfo::STATE;
    const std::int32_t type = ToInt(sceneType);
    // Set ahead of the return below, so the alarm is right even for a type without request info,
    // when the rest stays as it was.
    completeAlarm->Show(BMUserInfo::CheckClearRequest(type));
    const auto board = BMContents::GetRequestInfo(type);
    if (!board)
        return;

    const auto left = BMUserInfo::GetResourceInfo(ResourceType::RequestCount, type);
    countText->SetText(left->RegDate == DateTime() ? board->MaxCount : left->Value1, board->MaxCount);

    const auto request = BMUserInfo::GetRequest(type);
    const auto state = request ? request->GetRequestState() : PREPARE;
    // Types count from 1 and the array from 0: SHOP is 2 and takes index 1, which is 1372. A type
    // outside 1 to 3 makes at() throw.
    npcNameText->SetStringID(CharacterNames.at(type - 1));
    descText->SetStringID(RequestBoard::Words(*board, state));
    Object()->Show(request ? state != UNKNOWN : left->Value1 > 0);
}
