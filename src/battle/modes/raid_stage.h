#pragma once

#include "battle/view/unit_sd_spine_helper.h"
#include "engine/flow/sequence.h"

struct WorldRaidDungeonList;

// What stands behind the field of a world raid: the boss, who watches until his own wave comes, and the fog around him.
class RaidStage : public Component {
public:
    Link<UnitSDSpineHelper> bossBackSpine; // above it, the effects of his phases
    Link<SceneObject> warnings;            // holds the bell that announces a boss
    FIELDS_OF(Component, bossBackSpine, warnings)

    // As he looks in that wave.
    Sequence Load(Ref<const WorldRaidDungeonList> raid, std::int32_t wave);
    // The map's Pair3SceneObjectUI leads to the fog.
    void TakeMap(Link<SceneObject> map);
    // He has come onto the field himself.
    void Clear();

    // He answers what happens on the field, unless he is busy.
    void DieAni();
    void resurrectionAni();
    // The way into the next wave: he changes his look or leaves.
    Sequence NextWaveAni(std::int32_t wave, bool isBoss);
    void HidePhaseEffects();

private:
    void ShowPhase(std::int32_t wave);
    Sequence RingWarningBell();

    Link<SceneObject> gameObjectPhaseIn, gameObjectPhaseOut;
    std::array<Link<SceneObject>, 3> fog;
};
