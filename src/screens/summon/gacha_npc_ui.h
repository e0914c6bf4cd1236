#pragma once

#include "engine/flow/sequence.h"
#include "screens/summon/dimension_gacha_data_dependency.h"

class SkeletonGraphic;

// The keeper of the cubes. She holds the selected one, and opens it in one of three ways that rise with what is inside.
// Template: "scenes/dimensiongacha:Keeper".
class GachaNPCUI : public Component {
public:
    ENUM_IN_CLASS(ESTATE, WAIT = 0, GACHA_NORMAL = 1, GACHA_SPECIAL = 2, GACHA_SPECIAL_SPECIAL = 3, GACHA_RESULT_WAIT = 4,
                  REQUEST = 5)

    Link<SkeletonGraphic> gachaNPCAnimation;
    Link<SkeletonGraphic> cubeAnimation; // the base cube
    Link<ParticleSystem> openParticle;
    Link<SceneObject> specialPhaseDummy, specialPhaseDummy_ss; // copied for the second act of the two special openings
    Link<SceneObject> blockObj;                                // shown while a cube opens
    Link<SceneObject> speech;                                  // hidden meanwhile; may be none
    float normalTime = 2.7f;                                   // seconds of the first act
    float specialTime = 3.5f;                                  // and of the second
    FIELDS_OF(Component, gachaNPCAnimation, cubeAnimation, openParticle, specialPhaseDummy, specialPhaseDummy_ss, blockObj,
              speech, normalTime, specialTime)

    // The cube in her hand, and what it looks like in the second act.
    Link<SkeletonGraphic> slelectCubeAnimation;
    std::int32_t gachaID = 0, gachaType = 0;

    // An opening has ended or was skipped.
    Stream<std::int32_t> OnComplete() const { return completeSubject; }

    void InitState() { SetState(ESTATE::WAIT); }
    // Plays the state from its beginning, also if it is the present one.
    void SetState(ESTATE next);
    // Takes the pose that fits the screen and the cube.
    void SetState(DimensionGachaDataDependency::ESTATE sceneState);
    bool IsState(ESTATE asked) const { return state == asked; }
    // Ends a plain opening at once. The special ones can't be skipped.
    void Skip();

    // Puts a further cube within her reach, hidden.
    void TakeCube(Link<SceneObject> cube);

protected:
    void Start() override;

private:
    Link<SkeletonGraphic> HeldCube() const { return slelectCubeAnimation ? slelectCubeAnimation : cubeAnimation; }
    void Wait();
    void Ask();
    void ShowOpening(bool isOpening);
    Sequence Open(Link<SceneObject> secondAct, std::int32_t rareCount);
    void EndOpening();

    ESTATE state = ESTATE::WAIT;
    Subject<std::int32_t> completeSubject;
    bool bSkip = false; // the running opening may be skipped
    RunSlot opening;
    Link<SceneObject> phase; // the second act, while it plays
};
