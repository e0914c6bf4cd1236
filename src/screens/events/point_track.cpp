/*
 * Draws one track of a point event and lets the player claim its steps. Draw reads the player's
 * record, keeps the rows of its own point type, scales the track to the highest of them and
 * rebuilds the steps. DrawStep places a copy of the template and wires its claim. A claim only
 * sends the request, so the new state shows when Draw is called again.
 */
#include "screens/events/point_track.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_action_event.h"
#include "base/records/events/br_action_event_reward_state.h"
#include "content/rows/event_rows.h"
#include "data/player/offers/events.h"
#include "data/rules/events/events.h"
#include "engine/ui/controls/button.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/events.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(PointTrackStep)
COMPONENT(PointTrack)

namespace {

// A step is known by event, point type and points together, so two rows alike in these count as
// received together.
bool IsReceived(const BRActionEvent& event, const EventCollectionReward& step)
{
    return std::ranges::any_of(event.vecRewardState, [&](const auto& state) {
        return state->EventUID == event.EventUID && state->PointType == step.pointType && state->PointValue == step.pointValue &&
               state->RecvReward == 1;
    });
}

} // namespace

void PointTrack::Draw(std::int32_t eventUID)
{
    eventInfo = BMUserInfo::GetActionEvent(eventUID);
    reached = !eventInfo ? 0 : pointType == PointType::Daily ? eventInfo->DailyPoint : eventInfo->TotalPoint;

    Rows<EventCollectionReward> rows = BMResource::GetEventCollectionReward(eventUID);
    std::erase_if(rows, [this](const auto& row) { return row->pointType != ToInt(pointType); });
    std::int32_t top = 0;
    for (const auto& row : rows)
        top = std::max(top, row->pointValue);

    missionCount->SetText(reached, top);
    const float length = rewardParent->transform.Width();
    // With 150 of 300 points on a track 600 wide, the line is 300 wide. The cap keeps it on the
    // track once the last step is passed, and a top of 0 must not be divided by.
    actionLine->transform.SetWidth(top > 0 ? length * std::min(1.0f, float(reached) / float(top)) : 0);

    // The copies of the previous draw go first, or a redraw would pile new steps on them.
    for (const auto& step : std::exchange(steps, {}))
        step->Object()->Destroy();
    rewardDummy->Object()->Show(false);
    for (const auto& row : rows)
        if (top > 0)
            DrawStep(*row, length * float(row->pointValue) / float(top));
}

void PointTrack::DrawStep(const EventCollectionReward& row, float place)
{
    const auto step = rewardDummy->Object()->Copy(rewardParent)->Get<PointTrackStep>();
    steps.push_back(step);
    step->Object()->transform.SetAnchoredPosition({place, 0});
    step->Object()->Show(true);

    const bool isReceived = eventInfo && IsReceived(*eventInfo, row);
    // Without a record reached is 0, which alone would let a step of 0 points pass as reached.
    const bool isReached = eventInfo && reached >= row.pointValue;
    step->reward->Init(row.ToBRResource());
    step->points->SetText(row.pointValue);
    step->glow->Show(isReached && !isReceived);
    step->received->Show(isReceived);
    step->btn->SetUsable(!isReceived);
    if (!isReached)
        return;
    // Type and points are copied, as the row need not outlive this call.
    step->btn->OnPress().Subscribe(this, [this, type = row.pointType, points = row.pointValue] {
        request.Send([&] { GameServer::GetActionEventRewardReq(eventInfo->EventUID, type, points); });
    });
}
