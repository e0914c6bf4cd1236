/*
 * Declares the request panel, its template parts and the state its methods share. UpdateUI sets
 * requestInfo, requestGroupInfoSc and state together, and the drawing methods and the player's
 * actions read them afterwards. Code outside steers the panel with ChangeSceneType and listens to
 * the two subjects.
 */
#pragma once

#include "widgets/requests/request_simple_ui.h"

class GradeText;
class NPCRequestTabButton;
class RequestUnitSelect;
class ResourceReward;
class TimerUI;
struct BRRequestInfo;
struct BRResourceInfo;
struct RequestGroupInfo;

// The panel in which heroes are sent on a character's request, and its pay is collected. Template: "common:NPCRequestUI".
class NPCRequestUI : public Component {
public:
    using ESceneType = RequestSimpleUI::ESceneType;
    // NONE also covers a request whose board or group row can't be found.
    ENUM_IN_CLASS(STATE, NONE = 0, PREPARE = 1, ING = 2, END = 3)

    ESceneType SceneType = ESceneType::DIMENSION_GACHA;
    Link<SceneObject> viradSpineHelper, zudorSpineHelper, frogImg; // the three figures, each optional
    Link<NPCRequestTabButton> tabVirad, tabZudor, tabFrog;
    // remainTime gives the whole length of a request in preparation; once it has started, timer
    // takes its place.
    Link<BCTMPro> desc, remainTime;
    Link<GradeText> gradeText;
    // The dummies are copied into heroSelect and rewardParent, whose children are destroyed at
    // each full redraw, so the dummies must stand outside them.
    Link<SceneObject> heroSelect, slotDummy, rewardParent, rewardDummy;
    Link<TimerUI> timer;
    Link<Button> changeRequestBtn, acceptReuqestBtn, skipRequestBtn, completeRequestBtn;
    Link<Button> waitRequestBtn, waitRequestBtn2; // both leave; the second is optional
    Link<ResourceReward> changeRequestCost, skipRequestCost;
    Link<SceneObject> completeRequestText, allRequestCompleted;
    FIELDS_OF(Component, SceneType, viradSpineHelper, zudorSpineHelper, frogImg, tabVirad, tabZudor, tabFrog, desc, remainTime,
              gradeText, heroSelect, slotDummy, rewardParent, rewardDummy, timer, changeRequestBtn, acceptReuqestBtn,
              skipRequestBtn, completeRequestBtn, waitRequestBtn, waitRequestBtn2, changeRequestCost, skipRequestCost,
              completeRequestText, allRequestCompleted)

    Subject<std::int32_t> subjectClose;
    Subject<ESceneType> subjectSceneTypeChange;

    void ChangeSceneType(ESceneType type);

protected:
    void Start() override;
    void Shown() override;

private:
    void AddTab(Link<NPCRequestTabButton> tab, ESceneType type);
    void WireButtons();
    void OnPress(Link<Button> button, std::function<void()> act);

    void UpdateUI();
    void Refresh();
    void ShowState();
    void ShowSlots();
    void ShowRewards();
    void FollowClock();
    DateTime EndTime() const;

    void PickHero(Link<RequestUnitSelect> slot);
    void AskToPay(std::int32_t text, const Ref<BRResourceInfo>& price, std::function<void()> onYes);
    void AskToSwap();
    void SendHeroes();
    void AskToSkip();
    void Collect();
    void FetchNext();

    std::vector<Link<NPCRequestTabButton>> tabs; // empty until it has started
    // Null if the board or the request is missing.
    Ref<BRRequestInfo> requestInfo;
    Ref<const RequestGroupInfo> requestGroupInfoSc;
    // The state last drawn, which may lag behind requestInfo until the next tick.
    STATE state = STATE::NONE;
    // In the order of the slots, which is also the order in which vecUnitUID is read.
    std::vector<Link<RequestUnitSelect>> selectUnit;
    // Shared by all that the panel sends, so that one open request holds back the others' buttons.
    RequestGuard sending;
};
