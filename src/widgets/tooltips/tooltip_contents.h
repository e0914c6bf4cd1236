#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Label;
class Pair2TextUI;
class ResourceReward;
struct BRResourceInfo;
struct BRUnitInfo;

// The three panels that a tooltip popup can show.

// A resource: its name, its use, and how much of it the player holds.
class PopupboxToolTipCommon : public Component {
public:
    Link<Label> textTitle, textDesc;
    Link<BCTMPro> remainCount;
    Link<ResourceReward> resourceIcon;
    FIELDS_OF(Component, textTitle, textDesc, remainCount, resourceIcon)

    void Init(const Ref<BRResourceInfo>& arg);
};

// An item of equipment: its kind, its main stat and its set.
class PopupboxToolTipWeapon : public Component {
public:
    Link<BCTMPro> textTitle, typeText, setNameText;
    Link<SceneObject> descParent;
    Link<Pair2TextUI> optionText;
    Link<Pair2TextUI> setOptionText; // copied for each tier of the set
    Link<ResourceReward> resourceIcon;
    FIELDS_OF(Component, textTitle, typeText, setNameText, descParent, optionText, setOptionText, resourceIcon)

    // The pieces that `unit` wears are counted; it may be none.
    void Init(const Ref<BRResourceInfo>& arg, const Ref<BRUnitInfo>& unit);
};

// A cell for each of several rewards.
class PopupboxToolTipResource : public Component {
public:
    Link<SceneObject> parent;
    Link<ResourceReward> rewardOrigin;
    FIELDS_OF(Component, parent, rewardOrigin)

    void Init(const std::vector<Ref<BRResourceInfo>>& arg);
};
