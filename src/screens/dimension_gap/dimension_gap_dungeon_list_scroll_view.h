#pragma once

#include "framework/lists/base_scroll_view.h"

class BCTMPro;
class GradeBorderImage;
class Image;
class MissionRewardIconUI;
class ParticleSystem;
struct DungeonData;

// A stage on the road through the dimension gap, with the reward for clearing it today.
class DimensionGapDungeonListItem : public Component {
public:
    Link<BCTMPro> dungeonIndexText;
    Link<SceneObject> open, clear, close; // the run stands here, has passed, has yet to come
    Link<GradeBorderImage> gradeBorderImage;
    Link<Image> background;
    Link<ParticleSystem> currentParticle;
    Link<MissionRewardIconUI> missionIcon;
    FIELDS_OF(Component, dungeonIndexText, open, clear, close, gradeBorderImage, background, currentParticle, missionIcon)

    Ref<const DungeonData> data;
    std::int32_t clearIndex = 0;

    void Init(Ref<const DungeonData> stage);
    void SetActive() { ShowSelected(true); }
    void SetDeActive() { ShowSelected(false); }

protected:
    void Start() override;

private:
    void ShowSelected(bool isSelected);
};

// The stages of the player's group.
class DimensionGapDungeonListScrollView : public BaseScrollView<DimensionGapDungeonListItem, Ref<const DungeonData>> {
public:
    Link<SceneObject> itemObj; // the marker that is copied
    FIELDS_OF(BaseScrollView, itemObj)

    std::int32_t clearIndex = 0; // the number of the stage at which the run stands; set before a filling

    // Tells the id, also when it is the same again.
    void SelectDungeon(std::int32_t dungeonID);
    Stream<std::int32_t> SelectDungeonAsObservable() const { return selectDungeon; }

protected:
    void Created() override { itemObj->Show(false); }
    const SceneObject& CreateItemAsset(const Ref<const DungeonData>&) override { return *itemObj; }
    void InitItem(Link<DimensionGapDungeonListItem> marker, const Ref<const DungeonData>& stage, std::int32_t index) override;

private:
    Reactive<std::int32_t> selectDungeon{-1};
};
