/*
 * Declares a list row for one raid fought alone, which switches between a folded and an unfolded
 * layout through a reactive state. The row is handed its dungeon by Init, and its accessors read
 * from that record. Others change the state through SetState and follow it through OnChangeState,
 * so the row and its owner work from one value.
 */
#pragma once

#include "engine/core/enum.h"
#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class BCTMPro;
class Button;
class ContentsRankLimitUI;
class Image;
class ResourceReward;
struct BRResourceInfo;
struct DungeonData;

// A raid to fight alone: folded to its name, or open with its rewards and the way in.
class WorldRaidSinglePlayRoomScrollViewItem : public Component {
public:
    enum class State { None, Simple, Detail };

    std::int32_t worldRaidDailyRewardGroupID = 2001;
    Link<SceneObject> simpleObj, detailObj;
    Link<BCTMPro> titleText, titleText2;
    Link<Button> titleBtn, titleBtn2; // fold and unfold
    std::vector<Link<Image>> bossFaces;
    Link<SceneObject> simpleLock, rewardLayout;
    Link<ResourceReward> rewardObj; // the cell that is copied
    Link<Button> playBtn;
    Link<Image> playButtonImage, lockImage;
    Link<BCTMPro> playText, lockText;
    Link<ContentsRankLimitUI> rankLimitUI;
    Link<BCTMPro> recommandConditionText;
    FIELDS_OF(Component, worldRaidDailyRewardGroupID, simpleObj, detailObj, titleText, titleText2, titleBtn, titleBtn2, bossFaces,
              simpleLock, rewardLayout, rewardObj, playBtn, playButtonImage, lockImage, playText, lockText, rankLimitUI,
              recommandConditionText)

    void Init(const Ref<const DungeonData>& dungeon);
    // dungeonInfo starts out unset, so this must not be called before the row has been given its
    // dungeon.
    const DungeonData& DungeonInfo() const { return *dungeonInfo; }
    std::int32_t GetGroupID() const;
    bool IsOpen() const { return isOpen; }

    // Tells it also when nothing changes.
    void SetState(State value) { state.SetAndNotify(value); }
    // Hands out a view only, so that from outside the state can be changed through SetState alone.
    ReactiveView<State> OnChangeState() const { return state; }

protected:
    void Start() override;

private:
    void ShowLock();
    void ShowRewards();
    void CreateReward(const Ref<BRResourceInfo>& reward, bool isDaily);
    void Fold(bool isFolded);
    void Play();

    Ref<const DungeonData> dungeonInfo;
    bool isOpen = false;
    // Starts as Simple, not None, so a row that has been told nothing yet counts as folded.
    Reactive<State> state{State::Simple};
    std::vector<Link<ResourceReward>> rewardList;
};
