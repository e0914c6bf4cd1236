#pragma once

#include "base/enums/rewards/e_dimension_gacha_tab_item_type.h"
#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class DimensionGachaDataDependency;
class Toggle;

// One tab of the summon screen.
class DimensionGachaTabItem : public Component {
public:
    Link<Toggle> toggleBtn;
    EDimensionGachaTabItemType type = EDimensionGachaTabItemType::None;
    FIELDS_OF(Component, toggleBtn, type)
};

// The row of tabs. That of the premium heroes is never offered.
class DimensionGachaTabUI : public Component {
public:
    std::vector<Link<DimensionGachaTabItem>> tabs;
    Link<DimensionGachaDataDependency> sceneInfo; // may be none
    FIELDS_OF(Component, tabs, sceneInfo)

    // The tab that was switched on, by a touch or by SetOn.
    Stream<EDimensionGachaTabItemType> OnClickToggleOn() const { return _subjectClickToggleOn; }
    void SetOn(EDimensionGachaTabItemType type);
    // Lines the tabs up, beginning where that of the heroes stands.
    void tabInit();
    // None for a tab that isn't offered.
    Link<DimensionGachaTabItem> Find(EDimensionGachaTabItemType type) const;

protected:
    void Created() override;
    void Start() override;

private:
    void ShowOtherTabs(bool on);

    Subject<EDimensionGachaTabItemType> _subjectClickToggleOn;
};
