#pragma once

#include "base/enums/audio_sound_type.h"
#include "base/enums/battle/e_unit_animation.h"
#include "content/rows/battle/skill_rows.h"
#include "engine/core/fields.h"
#include "engine/core/geometry.h"

// How a unit moves, where to, whether it turns round, and under which condition.
ENUM(UnitMotionMoveType, None = 0, Dash = 1, Back = 2, Jump = 3, Blink = 4)
ENUM(UnitMotionTargetType,
    Taget = 0,
    TargetFormation = 1,
    Center = 2,
    Attacker = 3,
    AttackerFormation = 4,
    TargetBase = 5,
    AttackerBase = 6)
ENUM(UnitMotionFlipType, None = 0, MoveNextFlip = 1, FlipNextMove = 2)
ENUM(UnitMotionStartCondiType, Dontcare = 0, UseHeight = 1, UseWide = 2, UseDist = 3)

// One step of a skill's motion: an animation, a movement and perhaps a damage effect. Times are seconds of game time.
struct UnitMotionMovePartData {
    EUnitAnimation aniActionType = EUnitAnimation::Attack1;
    float startActionTime = 0;
    float ActionTimeScale = 1;
    std::vector<Ref<SountEffectPartData>> soundEffect;
    UnitMotionMoveType motionType = UnitMotionMoveType::None;
    UnitMotionTargetType motionTargetType = UnitMotionTargetType::Taget;
    Vec3 targetPos;
    UnitMotionFlipType motionFlipType = UnitMotionFlipType::None;
    float jumpPower = 0;
    float startMotionTime = 0;
    float endMotionTime = 0;
    float nextMotionTime = 0;
    bool damageCreate = false;
    bool damageUseTarget = false;
    std::int32_t damageID = 0;
    bool damageLastUseTarget = false;
    float damageViewEffectPerStart = 0;
    float damageViewEffectPerEnd = 0;
    bool bLoopAnimation = false;
    bool IgnoreHeight = true;
    std::int32_t movementEase = 1;
    UnitMotionStartCondiType UsePlayCondi = UnitMotionStartCondiType::Dontcare;
    bool BelowCondiHeight = false;
    float PlayCondiHeight = 0;
    bool BelowCondiDist = false;
    float PlayCondiDist = 0;

    // Carried by the table; nothing reads them.
    AudioSoundType soundType = AudioSoundType::None;
    std::string soundName;
    float startSoundTime = 0;
    float AniStartFrame = 0;
    float AniTimeScale = 1;
    bool LastAction = false;

    FIELDS(aniActionType, startActionTime, ActionTimeScale, soundType, soundName, startSoundTime, soundEffect, motionType,
           motionTargetType, targetPos, motionFlipType, jumpPower, startMotionTime, endMotionTime, nextMotionTime, damageCreate,
           damageUseTarget, damageID, damageLastUseTarget, damageViewEffectPerStart, damageViewEffectPerEnd, AniStartFrame,
           AniTimeScale, bLoopAnimation, LastAction, IgnoreHeight, movementEase, UsePlayCondi, BelowCondiHeight, PlayCondiHeight,
           BelowCondiDist, PlayCondiDist)
};

// The steps towards one target, or towards all of them.
struct UnitMotionMoveTargetPartData {
    std::int32_t TargetType = -1; // the index of the target; -1 for all
    std::int32_t CameraID = -1;
    std::vector<Ref<UnitMotionMovePartData>> motionList;

    FIELDS(TargetType, CameraID, motionList)
};

// How a unit acts out one target group of a skill.
struct UnitMotionMoveData {
    std::int32_t ID = 0;
    std::vector<Ref<UnitMotionMoveTargetPartData>> motionTargetList;

    FIELDS(ID, motionTargetList)
};

struct UnitMotionMoveAllData {
    std::vector<Ref<UnitMotionMoveData>> motionAllList;

    FIELDS(motionAllList)
};
