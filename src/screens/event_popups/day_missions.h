#pragma once

#include "base/enums/rewards/mission_open_type.h"
#include "base/enums/rewards/mission_type.h"
#include "engine/core/color.h"
#include "engine/ui/controls/toggle.h"
#include "net/session/request_guard.h"
#include "widgets/missions/striped_mission_list.h"

class BCTMPro;
class Button;
struct MissionState;

// A mission of an event that opens day by day, or group by group. It follows the claims by itself.
class DayMissionRow : public Component {
public:
    Link<Image> background;
    Link<BCTMPro> titleText, descText, missionCountText;
    Link<SceneObject> rewardObj, rewardParentObj;
    Link<SceneObject> progressObj, clearObj, completeObj; // one of them is shown
    Link<Image> progressBar;
    Color progressColor = Color::White(), clearColor = Color::White(), completeColor = Color::White();
    Link<Button> receiveBtn;
    FIELDS_OF(Component, background, titleText, descText, missionCountText, rewardObj, rewardParentObj, progressObj, clearObj,
              completeObj, progressBar, progressColor, clearColor, completeColor, receiveBtn)

    void Init(const Ref<BRMissionInfo>& record);

protected:
    void Created() override;
    void Start() override;
    virtual bool IsClaimable() const;
    virtual void ShowState(const MissionState& state);
    void ClaimOnPress(Link<Button> button);

    Ref<BRMissionInfo> missionInfo;

private:
    RequestGuard claim;
};

// Stands above such a list, for one day or group.
class DayMissionTab : public Component {
public:
    std::int32_t openType = 0; // the day or group
    Link<Toggle> btn;
    Link<SceneObject> alarm;
    Link<BCTMPro> dayText;
    Color activeColor = Color::White(), deactiveColor = Color::White();
    FIELDS_OF(Component, openType, btn, alarm, dayText, activeColor, deactiveColor)

    void InitAlarm();

protected:
    void Start() override;
    virtual bool IsOpen() const = 0;
    virtual bool HasClaimable() const = 0;
};

namespace DayMissions {

// The rules of that event's missions which open with the day or group, by their ids.
std::vector<std::int32_t> OpeningWith(MissionType type, MissionOpenType openType, std::int32_t openValue);

void MarkTab(const auto& tabs, std::int32_t openType)
{
    for (const auto& tab : tabs)
        tab->btn->SetOn(tab->openType == openType);
}

} // namespace DayMissions
