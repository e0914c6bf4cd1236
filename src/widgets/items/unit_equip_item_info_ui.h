#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/scene/component.h"

class Label;
class Pair3TextUI;
class ResourceReward;
struct BRResourceInfo;
struct BRUnitInfo;

// A piece of equipment with its stats and its set. Template: "common:UnitEquipItemInfoUI".
class UnitEquipItemInfoUI : public Component {
public:
    Link<ResourceReward> icon;
    Link<Label> nameText, typeText, descText;
    Link<SceneObject> descParent; // optional: holds the rows
    Link<Pair3TextUI> baseOption, setTitle, setOptionText;
    Link<SceneObject> arrow;         // the line between stats and set
    Ref<BRResourceInfo> compareInfo; // with one, the stats' rows keep their third text
    FIELDS_OF(Component, icon, nameText, typeText, descText, descParent, baseOption, setTitle, setOptionText, arrow, compareInfo)

    Ref<BRResourceInfo> itemInfo; // none shows the empty slot
    EItemType itemType{};
    Ref<BRUnitInfo> unit; // whose pieces count for the set; may be none

    void Init();
    // Assigns and draws.
    void Init(Ref<BRResourceInfo> item, EItemType type, Ref<BRUnitInfo> wearer = nullptr);

private:
    void ShowRows();
};
