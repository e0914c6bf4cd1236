/*
 * Draws one tab of the request panel, with its name, the count of requests, an alarm and a grey or
 * coloured look. Init has to come before UpdateState, as it sets the type and saves the colour
 * that UpdateState puts back.
 */
#include "widgets/requests/npc_request_tab_button.h"

#include "content/rows/content_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/npc_requests.h"
#include "data/player/possessions/resources.h"
#include "data/rules/requests/requests.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"

COMPONENT(NPCRequestTabButton)

namespace {

constexpr std::int32_t CountText = 56;

} // namespace

void NPCRequestTabButton::Init(RequestSimpleUI::ESceneType type)
{
    sceneType = type;
    // Must be read while the label still has its own colour, since UpdateState may turn it grey.
    textOriginalColor = textRemainCount->GetColor();
    // The alarm follows the records by itself and doesn't wait for UpdateState.
    Watch([type] { return BMUserInfo::CheckClearRequest(ToInt(type)); }).Subscribe(this, [this](bool isDone) {
        imgAlarm->Show(isDone);
    });
}

void NPCRequestTabButton::UpdateState(bool selected)
{
    const std::int32_t type = ToInt(sceneType);
    // Without a request the board isn't looked up, which drops the count from the text and keeps
    // even a selected tab grey.
    const auto board = BMUserInfo::GetRequest(type) ? BMContents::GetRequestInfo(type) : nullptr;
    std::string text = BMString::GetString(npcNameStringID);
    if (board)
        text +=
            " " + BMString::GetString(CountText, BMUserInfo::GetResourceValue(ResourceType::RequestCount, type), board->MaxCount);
    textRemainCount->SetText(text);

    const bool isGrey = !board || !selected;
    selectedMark->Show(!isGrey);
    btn->Target()->SetMaterial(isGrey ? BRLocalData::grayScale() : nullptr);
    textRemainCount->SetColor(isGrey ? Color::Named("mist") : textOriginalColor);
}
