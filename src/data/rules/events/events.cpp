/*
 * Looks up how events are presented and what they give, mostly by filtering the loaded tables on
 * an id. Single rows come back as a Ref and groups as new lists, apart from two getters that
 * return references into the tables themselves. The random-gain getters share one filter by grade
 * and differ in whether they also ask for visible rows. Two functions load assets whose names are
 * built from a number.
 */
#include "data/rules/events/events.h"

#include "account/auth.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "content/assets/asset.h"
#include "content/tables/table_store.h"
#include "engine/core/sort.h"

namespace BMResource {

namespace {

constexpr std::int32_t RandomGainGradeS = 1;
constexpr std::int32_t RandomGainGradeSS = 2;

Rows<EventRandomGainReward> RandomGainRewardsOfGrade(std::int32_t grade)
{
    return AllWith(tables->eventRandomGainReward.Values(), &EventRandomGainReward::rewardGrade, grade);
}

} // namespace

Ref<const EventList> GetEventListInfo(std::int32_t eventFormID, std::int32_t eventListUid)
{
    // The list id narrows the rows before the form id chooses one, so the same form may appear
    // under several list ids.
    return FindBy(AllWith(tables->eventListInfo, &EventList::eventListUID, eventListUid), &EventList::eventFormID, eventFormID);
}

Ref<const EventList> GetEventListInfo(std::int32_t eventListUid)
{
    return FindBy(tables->eventListInfo, &EventList::eventListUID, eventListUid);
}

Rows<EventRewardView> GetEventRewardView(std::int32_t eventListUid)
{
    return AllWith(tables->eventRewardView, &EventRewardView::eventListUID, eventListUid);
}

Stream<Link<SceneObject>> InstantiateEventFormObj(std::int32_t formID)
{
    // Form 12 loads "EventForm_12" from the "common" bundle, so an asset must exist under exactly
    // that name.
    return BMAsset::InstantiateAsObservable("common", fmt::format("EventForm_{}", formID));
}

void SetEventIconSprite(std::int32_t imageNumber, Link<Image> image)
{
    BMAsset::LoadSprite("spritepacker/common", "commonPacker", fmt::format("btn_mainevent_{}", imageNumber), image);
}

Ref<const EventCollection> GetEventCollection(std::int32_t eventUID)
{
    return FindBy(tables->eventCollection, &EventCollection::eventUID, eventUID);
}

Rows<EventCollectionReward> GetEventCollectionReward(std::int32_t eventUID)
{
    return AllWith(tables->eventCollectionReward, &EventCollectionReward::eventUID, eventUID);
}

Rows<EventCollectionDefine> GetEventCollectionDefine(std::int32_t eventUID)
{
    return AllWith(tables->eventCollectionDefine, &EventCollectionDefine::eventUID, eventUID);
}

Rows<Attendance> GetAttendanceInfo(std::int32_t setID)
{
    auto days = AllWith(tables->attendanceInfo, &Attendance::SetID, setID);
    // Table order is not relied on; callers get the days ascending.
    SortBy(days, [](const auto& day) { return day->Day; });
    return days;
}

Rows<AttendanceEventInfo> GetAttendaceEventInfo(std::int32_t eventType)
{
    // Rows are kept per nation, so the nation chosen at login must be set before this is called.
    // Without this filter the days of other nations would be mixed in, and HasUnclaimedDay could
    // take its last day from them.
    const auto ofNation = AllWith(tables->attendanceEventInfo, &AttendanceEventInfo::NationID, BMAuth::State().selectNationID);
    return AllWith(ofNation, &AttendanceEventInfo::EventType, eventType);
}

const Rows<AttendanceEventInfo>& GetAttendaceEvent2Info()
{
    // Unlike the list above, this one is not narrowed by nation or event type, and it is the table
    // itself and not a copy.
    return tables->attendanceEvent2Info;
}

const EventRandomGainInfo& eventRandomGainInfo()
{
    return tables->eventRandomGainInfo;
}

Rows<EventRandomGainReward> GetEventRandomGainSSRewardList()
{
    // Only rows with view 1 are listed; the others still count for bonus points and for the total.
    return AllWith(RandomGainRewardsOfGrade(RandomGainGradeSS), &EventRandomGainReward::view, 1);
}

Rows<EventRandomGainReward> GetEventRandomGainsSRewardList()
{
    return AllWith(RandomGainRewardsOfGrade(RandomGainGradeS), &EventRandomGainReward::view, 1);
}

std::int32_t GetEventRandomGainsBonusPoint(std::int32_t grade)
{
    const auto rewards = RandomGainRewardsOfGrade(grade);
    // The first row speaks for the whole grade, so rows of one grade are expected to agree on
    // their points. A grade without rows gives 0.
    return rewards.empty() ? 0 : rewards.front()->getPoint;
}

std::int32_t GetEventRandomGainScriptRewardCount()
{
    // Counts the slots of all grades, shown or not.
    return CountOf(tables->eventRandomGainReward);
}

std::int32_t GetEventRandomGainRewardGrade(const BRResourceInfo& reward)
{
    // A slot matches when both resource types and the value agree: the same item in another amount
    // is no match. If two slots hold the same reward, the first one met gives the grade.
    for (const auto& [index, slot] : tables->eventRandomGainReward)
        if (Type3Key::GetKey(reward) == Type3Key{slot->resourceType1, slot->resourceType2} &&
            reward.Value1 == slot->resourceValue)
            return slot->rewardGrade;
    return -1;
}

std::int32_t GetMaxRelayGroup(std::int32_t eventID)
{
    // Groups 1, 2 and 3 give 3; an event without rows gives -1.
    return LargestOf(tables->relayMissionEvent.Get(eventID), &RelayMissionEvent::GroupID).value_or(-1);
}

} // namespace BMResource
