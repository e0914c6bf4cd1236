#pragma once

#include "base/enums/rewards/hero_pass2_reward_type.h"
#include "content/rows/pass_rows.h"
#include "framework/lists/row_scroll_view.h"
#include "net/session/request_guard.h"

class BCTMPro;
class Button;
class Image;
class ResourceReward;

// The points that a level asks for, and whether the player has them. It follows the pass by itself.
class HeroPassPointScrollViewItem : public Component {
public:
    Link<SceneObject> onPointObj, offPointObj;
    Link<BCTMPro> onPointText, offPointText;
    FIELDS_OF(Component, onPointObj, offPointObj, onPointText, offPointText)

    void Init(Ref<const HeroPassMissionList> level, std::int32_t position);

protected:
    void Start() override;
    virtual void Draw();

    Ref<const HeroPassMissionList> missionInfo;
    std::int32_t itemIndex = 0;
};

// A level of either pass with its free reward and two premium ones. Each cell has a Pair3SceneObjectUI: the mark of a reward
// that can be claimed, which holds its button, the mark of a received one, and the highlight.
class PassLevel : public HeroPassPointScrollViewItem {
public:
    Link<ResourceReward> rewardNormalObj, rewardSpecialObj1, rewardSpecialObj2;
    Link<Button> receiveNormalBtn, receiveSpecialBtn1, receiveSpecialBtn2;
    Link<Image> imageNormal, imageSpecial1, imageSpecial2;
    float rewardAlpha = 0.078431f; // of the lit squares of the checkerboard
    FIELDS_OF(HeroPassPointScrollViewItem, rewardNormalObj, rewardSpecialObj1, rewardSpecialObj2, receiveNormalBtn,
              receiveSpecialBtn1, receiveSpecialBtn2, imageNormal, imageSpecial1, imageSpecial2, rewardAlpha)

protected:
    void Start() override;

    // The free reward may be none.
    void ShowRewards(const Ref<BRResourceInfo>& normal, const std::vector<Ref<BRResourceInfo>>& special, bool isHighlighted);
    void ShowCheckerboard(bool isNormalLit);

private:
    void InitRewardObj(Link<ResourceReward> cell, const Ref<BRResourceInfo>& reward, HeroPass2RewardType line,
                       bool isHighlighted);
    void Claim(HeroPass2RewardType line);

    RequestGuard claim;
};

// The levels of a pass from left to right.
class PassTrack : public RowScrollView<HeroPassPointScrollViewItem, Ref<const HeroPassMissionList>> {
public:
    float originWidth = 110;
    FIELDS_OF(RowScrollView, originWidth)

    void ShowLevels(std::int32_t passType);

protected:
    // Moves so many levels out of sight, as far as the track's ends allow.
    void ScrollPast(std::int32_t levels, double seconds);
};

// The tracks of the first pass.
class HeroPassScrollView : public PassTrack {
public:
    FIELDS_OF(PassTrack)

    // Glides to the level after this one, with two before it still in sight.
    void ScrollBehind(std::int32_t index);
};

class HeroPassPointScrollView : public HeroPassScrollView {};

class HeroPass2ScrollView : public PassTrack {
public:
    FIELDS_OF(PassTrack)

    // To the first level that has something unclaimed.
    void Scrolling(std::int32_t passType, double duration);
};

// Claims all that is due, or tells that nothing is.
void ClaimAllOnPress(Link<Button> button, Owner* owner, RequestGuard& claim, std::int32_t passType);
