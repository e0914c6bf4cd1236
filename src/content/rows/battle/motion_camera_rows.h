#pragma once

#include "engine/core/fields.h"
#include "engine/core/geometry.h"

ENUM(UnitMotionCameraEffectType, Move = 0, Shake = 1, Slow = 2, Rotate = 3, Zoom = 4, BGM = 5)

// What a camera move aims at.
ENUM(UnitTargetType,
    None = 0,
    All = 1,
    Attaker = 2,
    AttakerAlly = 3,
    Deffencer = 4,
    DeffencerAlly = 5,
    AttakerBase = 6,
    DeffencerBase = 7,
    AttakerTrace = 8,
    DeffencerTrace = 9,
    MidllePosTraceWithAtkTarget = 10,
    MidllePosTraceWithAtkTargetBase = 11,
    MidllePosTraceWithAtkSelfBase = 12,
    MidllePosTraceWithAtkNCenter = 13,
    MidllePosTraceWithAtkNAllyForm = 14,
    MidllePosTraceWithAtkNEnemyForm = 15,
    MidllePosTraceWithDefNCenter = 16,
    MidllePosTraceWithDefNEnemyForm = 17)

// One move or effect of a skill's camera script. Times are seconds of game time.
struct UnitMotionCameraMovePartData {
    UnitTargetType FocusCamera = UnitTargetType::None;
    bool reverseX = false;
    float startRateTime = 0;
    float durationTime = 0;
    Vec3 cameraOffset;
    UnitMotionCameraEffectType effectType = UnitMotionCameraEffectType::Move;
    std::int32_t vibrato = 10;
    float randomness = 90;
    bool fadeOut = true;
    bool AnotherTypeTogle = false;
    std::int32_t CameraEase = 7;
    float timescale = 1;
    float zoomSize = 0;
    float bgmDownTime = -1;
    float bgmVolume = -1;

    // Carried by the table; nothing reads it.
    float strength = 3;

    FIELDS(FocusCamera, reverseX, startRateTime, durationTime, cameraOffset, effectType, strength, vibrato, randomness, fadeOut,
           AnotherTypeTogle, CameraEase, timescale, zoomSize, bgmDownTime, bgmVolume)
};

// A camera script, which a motion names by its CameraID.
struct UnitMotionCameraMoveData {
    std::int32_t ID = 0;
    std::vector<Ref<UnitMotionCameraMovePartData>> motionList;

    FIELDS(ID, motionList)
};

struct UnitMotionCameraMoveAllData {
    std::vector<Ref<UnitMotionCameraMoveData>> motionAllList;

    FIELDS(motionAllList)
};
