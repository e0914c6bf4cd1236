#pragma once

#include "engine/core/color.h"
#include "framework/lists/row_scroll_view.h"
#include "net/session/request_guard.h"

class BCTMPro;
class MissionMoveSceneButton;
class ResourceReward;
struct BRMissionInfo;
struct MissionState;

// One mission: its goal, how far the player has come, its rewards, and a button that claims them or leads to the work.
class MissionScrollViewItem : public Component {
public:
    Link<BCTMPro> titleText, descText, progressText;
    Link<SceneObject> progressImage; // optional: shows the progress by its width
    Link<Image> progressBar;         // optional: and by its fill
    Link<SceneObject> rewardObj, rewardParentObj;
    Link<Button> receiveBtn;
    Link<SceneObject> clearObj, completeObj; // the marks of one that can be claimed, and of one that was
    Color clearColor = Color::White(), completeColor = Color::White();
    std::vector<Link<SceneObject>> normalObj, clearOrCompleteObj;
    Link<MissionMoveSceneButton> moveSceneBtn; // optional
    FIELDS_OF(Component, titleText, descText, progressText, progressImage, progressBar, rewardObj, rewardParentObj, receiveBtn,
              clearObj, completeObj, clearColor, completeColor, normalObj, clearOrCompleteObj, moveSceneBtn)

    Ref<BRMissionInfo> missionInfo;

    void Init(const Ref<BRMissionInfo>& record);

protected:
    void Created() override;
    void Start() override;

private:
    void ShowProgress(const MissionState& state);
    void ShowState(const MissionState& state);

    float fullWidth = 0;
    RequestGuard claim;
};

// Template: "common:MissionList".
class MissionScrollView : public RowScrollView<MissionScrollViewItem, Ref<BRMissionInfo>> {
public:
    Link<SceneObject> emptyObj; // optional: explains a sorted list that is empty
    FIELDS_OF(RowScrollView, emptyObj)

    // What is still to be claimed comes first, then by id.
    void SetSortedList(std::vector<Ref<BRMissionInfo>> missions);
};
