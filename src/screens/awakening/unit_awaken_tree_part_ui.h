#pragma once

#include "engine/core/enum.h"
#include "engine/scene/component.h"

class Button;
class Image;
class SkillTreeProfileLineUI;
class UnitSkillTreeProfile;
struct BRUnitInfo;
struct UnitAwakenPartsInfo;

ENUM(AwakenTreePartType, Grade = 0, Awaken = 1)

// A node of the awakening tree: a grade, or a part that is learned. It follows its hero and opens the popup of its kind.
// Templates: "common:AwakenGradeNode" and "common:AwakenNode".
class UnitAwakenTreePartUI : public Component {
public:
    using Nodes = std::vector<Link<UnitAwakenTreePartUI>>;

    AwakenTreePartType partsType = AwakenTreePartType::Grade;
    std::int32_t grade = -1;
    std::int32_t awakenPartsID = -1;
    Link<Image> cover, iconImg; // of a part
    Color iconColor = Color::White(), iconBackgroundColor = Color::White();
    Link<SceneObject> getObj, openObj, lockObj, idleObj; // the marks of its four states; the last is a part's only
    FIELDS_OF(Component, partsType, grade, awakenPartsID, cover, iconImg, iconColor, iconBackgroundColor, getObj, openObj,
              lockObj, idleObj)

    bool IsRoot() const { return partsType == AwakenTreePartType::Grade && grade == 0; }

    // Draws it, and a line to each of the nodes that open it. A part that the hero's tree lacks hides itself.
    void Init(Ref<BRUnitInfo> hero, const Nodes& prerequisites);
    void UpdateAwake(Ref<BRUnitInfo> hero);

protected:
    void Start() override;

private:
    void AddLine(Link<UnitAwakenTreePartUI> prerequisite);
    void DrawGrade();
    void DrawParts();
    void OpenGradePopup() const;
    void OpenPartsPopup() const;

    Ref<BRUnitInfo> unitInfo;
    Ref<const UnitAwakenPartsInfo> awakenPartsInfo;
    std::vector<Link<SkillTreeProfileLineUI>> lines;
};
