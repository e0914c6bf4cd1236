#pragma once

#include "battle/preview/skill_preview.h"

class CanvasGroup;
struct BRUnitInfo;

// A skill preview that is seen only while it plays, and then covers the screen.
class UnitSkinSkillDetail : public SkillPreview {
public:
    Link<CanvasGroup> canvasGroup; // may be none
    FIELDS_OF(SkillPreview, canvasGroup)

    void SetUnit(const Ref<BRUnitInfo>& hero);

protected:
    void Start() override;

private:
    void Cover(bool on);
};
