#pragma once

#include "engine/core/fields.h"
#include "engine/scene/component.h"

class BCTMPro;
class Image;
class ResourceReward;
class StarReward;

// One dungeon in the region overview: its number, its repeatable rewards and its stars.
class LocalinformationDungeon : public Component {
public:
    Link<BCTMPro> stageName;
    Link<ResourceReward> rewardTemplate;
    Link<SceneObject> rewardRoot;
    Link<SceneObject> selectStage;
    Link<Image> profile;
    Link<SceneObject> notClear;
    Link<SceneObject> indexBg;
    Link<StarReward> starReward;
    FIELDS_OF(Component, stageName, rewardTemplate, rewardRoot, selectStage, profile, notClear, indexBg, starReward)

    // The colour of names in the overview, which tells hard dungeons from story ones.
    static Color NameColor();

    void SetDungeonInfo(std::int32_t id, bool open);
    // Marks itself when that is its dungeon.
    void SelectStage(std::int32_t selectedID);

protected:
    void Created() override;

private:
    std::int32_t dungeonID = -1;
};
