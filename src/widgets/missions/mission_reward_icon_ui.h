#pragma once

#include "engine/core/color.h"
#include "engine/scene/component.h"

class BCTMPro;
class Button;
class ResourceReward;
struct MissionInfo;

// The first reward of a mission or an achievement, with its goal and its state. It only tells of a touch: the screen claims.
// All links are optional.
class MissionRewardIconUI : public Component {
public:
    Link<Button> receiveRewardBtn;
    Link<ResourceReward> rewardIcon;
    Link<BCTMPro> rewardNameText, valueText;
    Link<SceneObject> nonComplete, completeObj, clearObj;
    Color clearColor = Color::White();
    Color nonClearColor{0.5f, 0.5f, 0.5f};
    FIELDS_OF(Component, receiveRewardBtn, rewardIcon, rewardNameText, valueText, nonComplete, completeObj, clearObj, clearColor,
              nonClearColor)

    std::int32_t missionID = -1;
    bool clear = false;    // it can be claimed
    bool complete = false; // it has been

    // With `bDungeonName` the goal is a dungeon, and shown by its name.
    void Init(const MissionInfo& info, bool bDungeonName);
    void InitMission(std::int32_t id);

    // The mission's id, at a touch while it can be claimed, and before.
    Stream<std::int32_t> OnClickMissionClear() const { return missionClearSubject; }
    Stream<std::int32_t> OnClickMissionNotClear() const { return missionNotClearSubject; }

protected:
    void Start() override;

private:
    void ShowState();

    bool isAchievement = false;
    Subject<std::int32_t> missionClearSubject, missionNotClearSubject;
};
