#pragma once

#include "content/rows/rows.h"
#include "engine/flow/load.h"
#include "engine/scene/link.h"

class Image;
class SceneObject;
struct Attendance;
struct AttendanceEventInfo;
struct BRResourceInfo;
struct EventCollection;
struct EventCollectionDefine;
struct EventCollectionReward;
struct EventList;
struct EventRandomGainInfo;
struct EventRandomGainReward;
struct EventRewardView;

// How events are presented, and what they give.
namespace BMResource {

Ref<const EventList> GetEventListInfo(std::int32_t eventFormID, std::int32_t eventListUid);
Ref<const EventList> GetEventListInfo(std::int32_t eventListUid);
Rows<EventRewardView> GetEventRewardView(std::int32_t eventListUid);
Stream<Link<SceneObject>> InstantiateEventFormObj(std::int32_t formID);
void SetEventIconSprite(std::int32_t imageNumber, Link<Image> image);

Ref<const EventCollection> GetEventCollection(std::int32_t eventUID);
Rows<EventCollectionReward> GetEventCollectionReward(std::int32_t eventUID);
Rows<EventCollectionDefine> GetEventCollectionDefine(std::int32_t eventUID);

// The days of an attendance set, ascending.
Rows<Attendance> GetAttendanceInfo(std::int32_t setID);
// The days of an attendance event in the player's nation.
Rows<AttendanceEventInfo> GetAttendaceEventInfo(std::int32_t eventType);
const Rows<AttendanceEventInfo>& GetAttendaceEvent2Info();

// The rules of the random-gain board.
const EventRandomGainInfo& eventRandomGainInfo();
// The rewards of grade SS, and of grade S, that its list shows.
Rows<EventRandomGainReward> GetEventRandomGainSSRewardList();
Rows<EventRandomGainReward> GetEventRandomGainsSRewardList();
std::int32_t GetEventRandomGainsBonusPoint(std::int32_t grade);
std::int32_t GetEventRandomGainScriptRewardCount();
// The grade of the slot that holds exactly this reward, or -1.
std::int32_t GetEventRandomGainRewardGrade(const BRResourceInfo& reward);

// The last group of a relay event, or -1.
std::int32_t GetMaxRelayGroup(std::int32_t eventID);

} // namespace BMResource
