/*
 * Declares the mission cell of the first pass and the two lists that show such cells. Both lists
 * share one striped list type and differ in what UpdateUI needs: the day list takes nothing, while
 * the week list must be told which week to show.
 */
#pragma once

#include "engine/core/color.h"
#include "net/session/request_guard.h"
#include "widgets/missions/striped_mission_list.h"

class BCTMPro;
class Button;
class ResourceReward;
struct BRMissionInfo;

// A mission of the first pass: claimed when it is done, or bought off before. It follows the replies by itself.
class PopupboxHeroPassMissionScrollViewItem : public Component {
public:
    Link<Image> background, progressBar;
    Link<BCTMPro> titleText, descText, missionCountText, pointText;
    Link<SceneObject> progressObj, clearObj, completeObj, completeObj2;
    Color progressColor = Color::White(), clearColor = Color::White(), completeColor = Color::White();
    Link<Button> receiveBtn, itemReceiveBtn;
    Link<ResourceReward> ticketCompareReward;
    FIELDS_OF(Component, background, progressBar, titleText, descText, missionCountText, pointText, progressObj, clearObj,
              completeObj, completeObj2, progressColor, clearColor, completeColor, receiveBtn, itemReceiveBtn,
              ticketCompareReward)

    void Init(const Ref<BRMissionInfo>& record);

protected:
    void Start() override;

private:
    void ShowGoal();
    void ShowState();
    void Claim();
    void BuyOff();

    Ref<BRMissionInfo> missionInfo;
    RequestGuard request;
};

using PassMissionList = StripedMissionList<PopupboxHeroPassMissionScrollViewItem>;

class PopupboxHeroPassMissionDayScrollView : public PassMissionList {
public:
    void UpdateUI();
};

class PopupboxHeroPassMissionWeekScrollView : public PassMissionList {
public:
    // The caller passes the week of a tab that is open or, when the screen is set up, the newest
    // week capped at its maxWeek, so a locked week is not asked for.
    void UpdateUI(std::int32_t week);
};
