#pragma once

#include "engine/core/color.h"
#include "engine/scene/component.h"

class Label;
class Pair3TextUI;
class ResourceReward;
struct BRResourceInfo;

// An exclusive look with its stats, and with those that only its own hero gets. Templates: "common:ExclusiveLookItemInfoUIPf2",
// and "common:ExclusiveLookItemInfoUIPf", which also has the guide and the worn item.
class ExclusiveLookItemInfoUI : public Component {
public:
    Link<ResourceReward> equipItem;
    Link<Label> nameText, heroNameText, specialEffectText;
    Link<SceneObject> statParent, uniqueStatParent;
    Link<Pair3TextUI> statObj, uniqueStatObj;
    Color activeUniqueStatColor, deactiveUniqueStatColor;
    // These are optional.
    Link<Label> guideText;
    Link<SceneObject> currentEquipItemObj, arrowObj;
    Link<ResourceReward> currentEquipItem;
    Link<Label> currentEequipItemNameText;
    FIELDS_OF(Component, equipItem, nameText, heroNameText, specialEffectText, statParent, uniqueStatParent, statObj,
              uniqueStatObj, activeUniqueStatColor, deactiveUniqueStatColor, guideText, currentEquipItemObj, arrowObj,
              currentEquipItem, currentEequipItemNameText)

    // Empty.
    void Init();
    void Init(Ref<BRResourceInfo> item, bool isActiveSpecialEffect);
    // Beside the worn item. The new one may be none.
    void Init(Ref<BRResourceInfo> equipItemInfo, Ref<BRResourceInfo> newItem, bool isActiveSpecialEffect);
    void SetActiveUniqueStat(bool isActive);

    // None while it is empty.
    const Ref<BRResourceInfo>& GetItem() const { return itemInfo; }

private:
    void ShowItemParts(bool on);
    void ShowComparison(bool on);
    void ShowHero();

    Ref<BRResourceInfo> itemInfo;
    std::vector<Link<Pair3TextUI>> cloneList, uniqueStatTexts;
};
