#pragma once

#include "engine/scene/scene_object.h"

class BCTMPro;
class Button;
class Image;
class ResourceRewardPreview;
struct DungeonData;

// The world raid's count of kills, with the rewards along its bar and the boss's level. Template: "common:DieCountInfo".
class DieCountInfo : public Component {
public:
    enum class EnumEffect { levelUp, drain };

    Link<Image> totalHPBar, totalHPBar2; // the kills, and an optional trail
    Link<BCTMPro> textCount, textLiveCount, textLevel, textLevelShadow;
    Link<SceneObject> rewardParent; // as wide as the bar
    Link<ResourceRewardPreview> rewardOrigin;
    Link<Button> bossInfo; // optional; without it the boss's level isn't shown
    Link<SceneObject> bossMark;
    Link<Image> bossMarkImage; // over the last step of the bar
    Link<Image> bossImage;
    Link<Image> liveCountGage;                                        // optional
    Link<SceneObject> bossLevelMark1, bossLevelMark2, bossLevelMark3; // optional
    Link<SceneObject> berserkdrain, berserkLevelUp;
    Link<SceneObject> skillTextBox;
    Link<BCTMPro> skillText1, skillText2, skillText3;
    FIELDS_OF(Component, totalHPBar, totalHPBar2, textCount, textLiveCount, textLevel, textLevelShadow, rewardParent,
              rewardOrigin, bossInfo, bossMark, bossMarkImage, bossImage, liveCountGage, bossLevelMark1, bossLevelMark2,
              bossLevelMark3, berserkdrain, berserkLevelUp, skillTextBox, skillText1, skillText2, skillText3)

    std::vector<Link<ResourceRewardPreview>> rewardList;
    // The same as UpdateInfo, UpdateLiveCountInfo and UpdateBossInfo.
    Subject<std::int32_t> chageDieInfo, chageLiveInfo, bossDieInfo;

    void InitInfo(Ref<const DungeonData> dungeon);
    void UpdateInfo(std::int32_t dieCount);
    void UpdateLiveCountInfo(std::int32_t liveCount);
    // The boss has died.
    void UpdateBossInfo();
    void SetEffect(EnumEffect type);

protected:
    void Created() override;

private:
    void PlaceRewards();
    void InitBossLevels();
    float BarLength(std::int32_t kills) const;
    void LightLevelMark(Link<SceneObject> mark, bool isReached);

    Ref<const DungeonData> dungeonData;
    std::int32_t maxLevelLiveCount = -1;
    std::int32_t maxDie = 60;
    Tween drainRest; // no further drain effect while it lasts
    std::array<Tween, 2> effectEnds;
};
