#pragma once

#include "framework/lists/base_scroll_view.h"

class Image;
class SkillDescUI;
struct BRUnitInfo;
struct SkillLvUp;

struct SkillTreeScrollViewInfo {
    Ref<BRUnitInfo> unitInfo;
    Ref<const SkillLvUp> skillInfo;
};

// One level of a skill.
class SkillTreeScrollViewItem : public Component {
public:
    Link<SkillDescUI> descUI;
    Link<SceneObject> nextArrow;
    Link<Image> backgroundImg;
    Link<Image> focusObj; // never shown: the current level takes its look
    FIELDS_OF(Component, descUI, nextArrow, backgroundImg, focusObj)

    void Init(const SkillTreeScrollViewInfo& info, std::int32_t currentLevel, bool isLast);

private:
    void ShowSkill(const BRUnitInfo& hero, const SkillLvUp& level);
};

// The levels of a skill, from the first. Its owner sets both numbers before it fills the list.
class SkillTreeScrollView : public BaseScrollView<SkillTreeScrollViewItem, SkillTreeScrollViewInfo> {
    using List = BaseScrollView<SkillTreeScrollViewItem, SkillTreeScrollViewInfo>;

public:
    Link<SceneObject> createObj; // the row that is copied
    FIELDS_OF(List, createObj)

    std::int32_t maxCount = 0; // the index of the last row
    std::int32_t currentLevel = 0;

    void ScrollToCurrentLevel();

protected:
    void Created() override { createObj->Show(false); }
    const SceneObject& CreateItemAsset(const SkillTreeScrollViewInfo&) override { return *createObj; }
    void InitItem(Link<SkillTreeScrollViewItem> row, const SkillTreeScrollViewInfo& info, std::int32_t index) override;
};
