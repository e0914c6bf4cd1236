#pragma once

#include "base/enums/heroes/e_unit_ability_type.h"
#include "engine/core/color.h"
#include "engine/scene/component.h"

class Button;
class CanvasGroup;
class Pair3TextUI;
struct BRAccessoryInfo;
struct BRArtifactInfo;
struct BRResourceInfo;
struct BRSceneCard;

// A candidate for one slot of one of the player's heroes. Only the record that fits the slot is read; none empties the slot.
struct UnitDetailStatDiffUIArg {
    std::int64_t unitUID = 0;
    std::int32_t itemType = 0; // an EItemType
    Ref<BRResourceInfo> equipItemInfo{};
    Ref<BRAccessoryInfo> accessoryInfo{};
    Ref<BRArtifactInfo> artifactInfo{};
    Ref<BRSceneCard> sceneCardInfo{};
};

// A button that folds out the stats that a hero would have with a candidate, and how they differ from the present ones.
// Template: "common:UnitDetailStatDiffUI", whose root is the button; its "StatBoard" stands above it unless it is moved.
class UnitDetailStatDiffUI : public Component {
public:
    std::vector<EUnitAbilityType> displayTypes;
    Link<SceneObject> statBoard, contents;
    Link<Pair3TextUI> origin; // the row that is copied: name, value, difference
    Link<Button> openBtn;
    Link<CanvasGroup> canvasGroup;
    float fadeDuration = 0.35f;
    Color statUpColor, statDownColor;
    FIELDS_OF(Component, displayTypes, statBoard, contents, origin, openBtn, canvasGroup, fadeDuration, statUpColor,
              statDownColor)

    std::vector<Link<Pair3TextUI>> statList;

    // A board that is open stays open.
    void Init(const UnitDetailStatDiffUIArg& arg);

protected:
    void Start() override;

private:
    void ToggleBoard();

    bool isOpen = false;
};
