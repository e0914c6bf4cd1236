#pragma once

#include "base/enums/battle/skill_slot.h"
#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class DungeonSearchUnit;
struct BRUnitInfoAndItem;

// A hero's piece that plays its skills against four hidden copies of itself. Template: "common:SkillPreviewField".
class SkillPreview : public Component {
public:
    Link<SceneObject> monsterParent, unitParent; // both at the field's origin
    Link<SceneObject> rootBossUi;                // may be none
    FIELDS_OF(Component, monsterParent, unitParent, rootBossUi)

    Link<DungeonSearchUnit> unitScript;           // none until the hero has loaded
    std::vector<Link<DungeonSearchUnit>> monster; // made for the first hero, and kept

    // Replaces the hero, also one that is still loading. A skill that is being played ends first.
    void SetHero(Ref<BRUnitInfoAndItem> hero);
    // Ignored unless the hero stands ready.
    void SetPlayAnimation(SkillSlot slot);

    // Whether a skill is being played.
    ReactiveView<bool> Playing() const { return playing; }

protected:
    void Start() override;

private:
    Sequence MakeTargets(Ref<BRUnitInfoAndItem> hero);
    Sequence MakeHero(Ref<BRUnitInfoAndItem> hero);
    Sequence Play(SkillSlot slot);
    bool IsReady() const;

    Reactive<bool> playing;
    RunSlot makingTargets, makingHero;
};
