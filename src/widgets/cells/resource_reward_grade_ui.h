#pragma once

#include "engine/scene/component.h"

class GradeBorderImage;
class GradeText;

// The grade letter and the grade's frame of an item cell.
class ResourceRewardGradeUI : public Component {
public:
    Link<GradeText> gradeText; // this and the next: on its own object
    Link<GradeBorderImage> gradeBorderImage;
    Link<GradeBorderImage> ground;          // optional; it lies behind the cell's icon, and comes and goes with the badge
    Link<SceneObject> plate;                // optional: what the letter stands on
    std::vector<Link<SceneObject>> covered; // the plain cell's parts that would be drawn for nothing below it
    FIELDS_OF(Component, gradeText, gradeBorderImage, ground, plate, covered)

    void Init(std::int32_t grade, std::int32_t level);
    // For cells of another size.
    void ScaleLetter(float factor);

protected:
    void Created() override { FindParts(); }
    void Shown() override;
    void Hidden() override;

private:
    void FindParts();
    void ShowInCell(bool on);
};
