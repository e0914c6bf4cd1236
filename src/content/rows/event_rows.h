#pragma once

#include "engine/core/fields.h"

struct BRResourceInfo;

// How an event is presented: form, pictures and texts.
struct EventList {
    std::int32_t eventListUID = -1;
    std::int32_t eventFormID = -1;
    std::int32_t bannerID = -1;
    std::int32_t baseImage = -1;
    std::int32_t eventIcon = -1;
    std::int32_t eventTabName = -1;
    std::int32_t eventTitle = -1;
    std::int32_t eventDesc1 = -1;
    std::int32_t eventDesc2 = -1;
    std::int32_t eventDesc3 = -1;
    std::int32_t buttonStr = -1;
    std::int32_t buttonActionType = -1;
    std::int32_t buttonActionValue = -1;
    std::int32_t eventComment = -1;
    std::int32_t hideViewEventTime = 0;
    std::int32_t tabIndex = 0;
    std::int32_t mainContainerIcon = -1;
    std::int32_t aniID = -1;
    std::int32_t aniPosY = -1;

    FIELDS(eventListUID, eventFormID, bannerID, baseImage, eventIcon, eventTabName, eventTitle, eventDesc1, eventDesc2,
           eventDesc3, buttonStr, buttonActionType, buttonActionValue, eventComment, hideViewEventTime, tabIndex,
           mainContainerIcon, aniID, aniPosY)
};

// A kind of reward that an event's preview shows.
struct EventRewardView {
    std::int32_t eventListUID = -1;
    std::int32_t resourceType1 = -1;
    std::int32_t resourceType2 = -1;
    std::int32_t resourceType3 = -1;

    FIELDS(eventListUID, resourceType1, resourceType2, resourceType3)

    Ref<BRResourceInfo> GetReward() const;
};

// An event in which points are collected.
struct EventCollection {
    std::int32_t eventUID = 0;
    std::int32_t periodStart = 0;
    std::int32_t periodEnd = 0;
    std::int32_t dayPoint = 0;
    std::int32_t totalPoint = 0;

    FIELDS(eventUID, periodStart, periodEnd, dayPoint, totalPoint)
};

// An action that earns points in such an event.
struct EventCollectionDefine {
    std::int32_t eventUID = 0;
    std::int32_t actionCategory = 0;
    std::int32_t actionType = 0;
    std::int32_t getPointValue = 0;
    std::int32_t btnDescID = 0;
    std::int32_t contentType = 0;

    FIELDS(eventUID, actionCategory, actionType, getPointValue, btnDescID, contentType)
};

// A step of such an event's daily or total track.
struct EventCollectionReward {
    std::int32_t eventUID = 0;
    std::int32_t pointType = 0;
    std::int32_t pointValue = 0;
    std::int32_t rewardType1 = 0;
    std::int32_t rewardType2 = 0;
    std::int32_t rewardType3 = 0;
    std::int32_t rewardValue1 = 0;
    std::int32_t rewardValue2 = 0;
    std::int32_t rewardValue3 = 0;

    FIELDS(eventUID, pointType, pointValue, rewardType1, rewardType2, rewardType3, rewardValue1, rewardValue2, rewardValue3)

    Ref<BRResourceInfo> ToBRResource() const;
};

// The reward of one day of an attendance set.
struct Attendance {
    std::int32_t SetID = 0;
    std::int32_t Day = 0;
    std::int32_t ResourceType_1 = 0;
    std::int32_t ResourceType_2 = 0;
    std::int32_t ResourceType_3 = 0;
    std::int32_t Val_1 = 0;
    std::int32_t Val_2 = 0;
    std::int32_t Val_3 = 0;

    FIELDS(SetID, Day, ResourceType_1, ResourceType_2, ResourceType_3, Val_1, Val_2, Val_3)

    Ref<BRResourceInfo> ToBRResource() const;
};

// The reward of one day of an attendance event.
struct AttendanceEventInfo {
    std::int32_t NationID = 0;
    std::int32_t EventType = 0;
    std::int32_t Day = 0;
    std::int32_t ResourceType_1 = 0;
    std::int32_t ResourceType_2 = 0;
    std::int32_t ResourceType_3 = 0;
    std::int32_t Val_1 = 0;
    std::int32_t Val_2 = 0;
    std::int32_t Val_3 = 0;

    FIELDS(NationID, EventType, Day, ResourceType_1, ResourceType_2, ResourceType_3, Val_1, Val_2, Val_3)

    Ref<BRResourceInfo> ToBRResource() const;
};

// The rules of the random-gain board.
struct EventRandomGainInfo {
    std::int32_t dailyTicketCount = 0;
    std::int32_t ticketCoolTime = 0;
    std::int32_t ticketPointMax = 0;
    std::int32_t resetCount = 0;
    std::int32_t resetResourceType1 = 0;
    std::int32_t resetResourceType2 = 0;
    std::int32_t resetResourceValue = 0;

    FIELDS(dailyTicketCount, ticketCoolTime, ticketPointMax, resetCount, resetResourceType1, resetResourceType2,
           resetResourceValue)

    // The cost of a reset.
    Ref<BRResourceInfo> GetCost() const;
};

// A slot of the random-gain board.
struct EventRandomGainReward {
    std::int32_t rewardIndex = 0;
    std::int32_t resourceType1 = 0;
    std::int32_t resourceType2 = 0;
    std::int32_t resourceValue = 0;
    std::int32_t rewardGrade = 0;
    std::int32_t frequency = 0;
    std::int32_t view = 0;
    std::int32_t getPoint = 0;

    FIELDS(rewardIndex, resourceType1, resourceType2, resourceValue, rewardGrade, frequency, view, getPoint)

    Ref<BRResourceInfo> GetReward() const;
};

// A mission of a relay event, and its group.
struct RelayMissionEvent {
    std::int32_t EventID = 0;
    std::int32_t GroupID = 0;
    std::int32_t MissionID = 0;

    FIELDS(EventID, GroupID, MissionID)
};
