/*
 * Describes the visible and audible side of a skill's impact as nested table data. The table
 * object holds a list of effects, each effect has an ID and a list of parts, and each part pairs
 * one particle template with its start, its path, its timing, its sounds and what it does to the
 * target. The types hold data alone: nothing here checks a value or orders the lists, so the
 * defaults below are what a part has until a row sets something else.
 */
#pragma once

#include "base/enums/audio_sound_type.h"
#include "base/enums/battle/damage_attack_sound_intensity_type.h"
#include "base/enums/battle/damage_attack_sound_type.h"
#include "base/enums/battle/e_unit_animation.h"
#include "content/rows/battle/skill_rows.h"
#include "engine/core/fields.h"
#include "engine/core/geometry.h"

// The points at which an effect appears, or to which it moves.
ENUM(UnitTargetEffectType,
    None = 0,
    All = 1,
    Attaker = 2,
    AttakerAlly = 3,
    Deffencer = 4,
    DeffencerAlly = 5,
    AttakerBase = 6,
    DeffencerBase = 7)

// What the impact does to its target, and how the effect travels there.
ENUM(DamageActionType, None = 0, Normal = 1, Grab = 2, Push = 3, Heal = 4)
ENUM(DamageMovementType, DontMove = 0, MoveTime = 1, JumpTime = 2, MoveDist = 3, JumpDist = 4, TraceTarget = 5)

ENUM(EffectCreateTimeType, StartTime = 0)
ENUM(DamageBackground, None = 0)
ENUM(DamageRotateType, None = 0)

// One particle template of a damage effect, with its path and its impact. Times are seconds, distances world units.
struct DamageEffectPartData {
    // The pack has a default but the template name starts empty, so a row has to give at least
    // `prefeb` to name a template.
    std::string assetBundle = "particle/sample";
    std::string prefeb;
    // The start defaults to the attacker while the end defaults to None, which agrees with the
    // DontMove default of `movementType`: a part that sets none of these has no destination and
    // does not travel.
    UnitTargetEffectType startTargetType = UnitTargetEffectType::Attaker;
    Vec3 startPosition;
    Vec3 startRangePosition;
    UnitTargetEffectType endTargetType = UnitTargetEffectType::None;
    Vec3 endPosition;
    Vec3 endRangePosition;
    // A part can have several cues, each with its own start time. The single `soundType`,
    // `soundName` and `startSoundTime` further down are not read, so a sound has to be entered in
    // this list.
    std::vector<Ref<SountEffectPartData>> soundEffect;
    std::int32_t Layer = 10;
    bool bFixPosition = false;
    float readyTime = 0;
    float startTime = 0;
    float endTime = 0;
    float rateTime = 0;
    // None by default, so a part has no impact on its target unless the row asks for one; an
    // effect can thus mix purely visual parts with ones that strike.
    DamageActionType attackType = DamageActionType::None;
    DamageAttackSoundType damageAttackSoundType = DamageAttackSoundType::mute;
    DamageAttackSoundIntensityType damageAttackSoundIntensityType = DamageAttackSoundIntensityType::middle;
    Vec3 grapDiffPosition;
    bool bScaleXFlip = true;
    bool bFlipWithYScale = false;
    bool bRotateYFlip = false;
    DamageMovementType movementType = DamageMovementType::DontMove;
    std::int32_t movementEase = 1;
    std::int32_t LoopCounts = 0;
    // Has a value even though `LoopCounts` starts at 0, so a row that sets only the count gets 0.3
    // seconds between loops.
    float LoopInterval = 0.3f;
    float TargetChangeInterval = 0;
    float JumpHeight = 0.3f;
    std::int32_t targetIndex = 0;

    // Carried by the table; nothing reads them.
    bool damageEffectTargetAll = false;
    bool LookatDamage = true;
    Vec3 startRotation;
    Vec3 endRotation;
    AudioSoundType soundType = AudioSoundType::None;
    std::string soundName;
    float startSoundTime = 0;
    EffectCreateTimeType startTimeType = EffectCreateTimeType::StartTime;
    float fThrust = 1;
    float fLift = 1;
    bool bHardAttack = false;
    EUnitAnimation aniTargetShootActionType = EUnitAnimation::Shoot;
    float startTargetShootTime = 0;
    float jumpTargetShootTime = 0;
    Vec3 jumpTargetShoot;
    float breakDownTime = 0;
    DamageBackground damageBG = DamageBackground::None;
    float damageBGStartTime = 0;
    float damageBGEndTime = 0;
    float damageBGAlphaTime = 0;
    float damageBGAlpha = 0;
    Vec3 damageBGColor;
    std::string damageBGAssetBundle;
    std::string damageBGPrefeb;
    DamageRotateType RotateType = DamageRotateType::None;
    std::int32_t rotateEase = 1;
    bool bLastAttackDamage = false;

    // Lists every member once, in an order that differs from the declarations: the unread ones
    // stand among the others, as `damageEffectTargetAll` does right after `prefeb`. A member that
    // is added, renamed or removed above has to be changed here too.
    FIELDS(assetBundle, prefeb, damageEffectTargetAll, LookatDamage, startTargetType, startPosition, startRangePosition,
           startRotation, endTargetType, endPosition, endRangePosition, endRotation, soundEffect, soundType, soundName,
           startSoundTime, Layer, bFixPosition, startTimeType, readyTime, startTime, endTime, rateTime, attackType,
           damageAttackSoundType, damageAttackSoundIntensityType, fThrust, fLift, bHardAttack, grapDiffPosition, bScaleXFlip,
           bFlipWithYScale, bRotateYFlip, aniTargetShootActionType, startTargetShootTime, jumpTargetShootTime, jumpTargetShoot,
           breakDownTime, damageBG, damageBGStartTime, damageBGEndTime, damageBGAlphaTime, damageBGAlpha, damageBGColor,
           damageBGAssetBundle, damageBGPrefeb, movementType, RotateType, movementEase, rotateEase, LoopCounts, LoopInterval,
           TargetChangeInterval, JumpHeight, targetIndex, bLastAttackDamage)
};

// What is seen and heard when a skill lands.
struct DamageEffectData {
    std::int32_t damageEffectID = 0;
    // Each part has its own template, times and impact, so one effect can be built from several
    // that overlap or follow one another.
    std::vector<Ref<DamageEffectPartData>> chiledEffect;

    FIELDS(damageEffectID, chiledEffect)
};

// The whole table as one object. The list has no index and promises no order, so finding an effect
// by its ID takes a search.
struct DamageEffectDataAll {
    std::vector<Ref<DamageEffectData>> damage;

    FIELDS(damage)
};
