#pragma once

#include "base/enums/battle/e_unit_animation.h"
#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/skill_slot.h"
#include "base/enums/battle/unit_buff_type.h"
#include "base/enums/battle/unit_position_type.h"
#include "base/enums/battle/unit_team.h"
#include "base/enums/heroes/element_type.h"
#include "base/enums/heroes/voice_type.h"
#include "base/enums/modes/contents_type.h"
#include "battle/units/fwd.h"
#include "engine/draw/skeleton/animation_track.h"
#include "engine/flow/tween.h"
#include "engine/scene/template.h"

class BuffStringEffect;
class DamagedReaction;
class NormalDamageAction;
class SkeletonGraphic;
class UnitFigure;
struct PlayTargetSkillPartPacket;
struct UnitInfo;
struct UnitNotice;

using FigureList = std::vector<Link<UnitFigure>>;

// A unit as it is seen on the field. It listens to its unit, and shows numbers, words, death and revival by itself.
// What it has put elsewhere goes with its object. Places are in units of the world.
class UnitFigure : public Component {
public:
    // What a figure keeps of its unit, since a motion may outlast that.
    struct Identity {
        UnitTeam team{};
        EUnitPosition position{};
        UnitPositionType side{};
        ElementType element{};
        float meleeGap = 0;
        bool isBoss = false;
    };

    // A new object on the field, at the unit's place and of its size. Nothing is seen of it before SetUnitObject.
    static Link<UnitFigure> Create(Link<const BasePlayUnit> unit, Link<SceneObject> field);
    // None for a unit without a figure, and for none.
    static Link<UnitFigure> Of(Link<const BasePlayUnit> unit);

    Link<const BasePlayUnit> Unit() const { return unit; }
    const Identity& Who() const { return identity; }
    // What its battle is; none in a preview.
    ContentsType Content() const;

    // Loads the body and all around it; both roots may be none. Without `preLoad` it has no numbers and no cut-in.
    // A world raid gives its boss's level count, which chooses the aura.
    Sequence SetUnitObject(Link<SceneObject> bossUIRoot, Link<SceneObject> skillCutRoot, bool preLoad,
                           std::int32_t worldRaidBossLevel = -1);
    void RemoveDamageEffect();

    // Place and facing
    Vec3 Position() const;
    Vec3 BasePosition() const;
    void SetPosition(Vec3 place);
    Tween MoveTo(Vec3 place, double seconds);
    void SetBasePosition();
    void NextTurnBasePosition() { SetPosition(BasePosition()); }
    void SetLayer();
    void InitFlipX();
    void SetFlipX(bool on);
    bool GetFlipX() const { return flipX; }
    // Of the body as it stands now; empty without one.
    Rect Bounds() const;
    // Where its bar hangs: over its head and in front of all pieces. A unit there is one of the screen in the control view.
    Link<SceneObject> Overhead() const { return overhead; }

    // Body and marks
    void EnableSpine(bool on);
    // Shows another skeleton as its body, and hides the present one.
    void SetSkeleton(Link<SkeletonGraphic> skeleton);
    void VisibleCurrentCircle(bool on);
    void SetTargetingEnable(UnitTeam team, bool on);

    // Animations answer their length. A dead unit plays only Die, and that once; what the body lacks completes at once.
    float PlayUnitAnimation(EUnitAnimation type, PlayOptions options = {});
    // The same without a boss's further models.
    float PlayBodyAnimation(EUnitAnimation type, PlayOptions options);
    EUnitAnimation CurrentAnimation() const { return currentAnistate; }
    void WaitAni();
    float EntryAni();
    float DashAni(std::function<void()> complete);
    void ShootAni(bool bAttackMe, std::function<void()> complete);
    void CriticalAni(bool bAttackMe, std::function<void()> complete);
    void DieAni();
    void ResurrectionAni();
    void fillSkeleton(Color color, int loops, float power, float seconds);
    // None before SetUnitObject.
    Link<DamagedReaction> Reaction() const { return damageReaction; }

    // Plays one part of the unit's action, and ends at its last hit, when the rules are to apply it. The motion goes on.
    Sequence SyncUnitActionPart(Ref<const PlayTargetSkillPartPacket> part);
    // Plays a skill on those of the units that it would pick, without a battle. OnSkillObservable tells of its end.
    void UnitActionPartNotIngame(SkillSlot slot, BasePlayUnit& user, const UnitList& units);
    Stream<> OnSkillObservable() const { return previewEnds; }

    void PlayCutAni();
    void PlayAudioClipVoiceByUnitID(VoiceType type, bool soundDelayLock) const;

    // Effects that last for a second.
    void SetEffect(std::string_view name);
    void SetEffectToTarget(std::string_view name, Vec3 target, float seconds);
    void SetBuffEffect(std::string_view name);
    void SetBuffEffect(UnitBuffType type);

    // The floating number: the step's total so far, and that share of a change which is still to be applied.
    void ShowHPChange(const MultiPlayUnitChangeInfo& delta, float share);

protected:
    void LateUpdate() override;
    void Destroyed() override;

private:
    using ObjectStream = Stream<Link<SceneObject>>;

    void Listen();
    Sequence Carry(ObjectStream load, Link<SceneObject> UnitFigure::* field, bool shown);
    Sequence LoadBody();
    Sequence LoadBossParts(Link<SceneObject> bossUIRoot, std::int32_t worldRaidBossLevel);
    Sequence LoadSurroundings(Ref<const UnitInfo> row);
    Sequence LoadMarks(bool isBoss);
    Sequence CreateStringEffect();
    Sequence InitPlayCutAni(Link<SceneObject> root);

    bool MayPlay(EUnitAnimation type) const;
    bool IsRaidEnemy() const;
    void HitAni(bool bAttackMe, Color flash, float power, std::function<void()> complete);
    void ResurrectionDelayAni();
    void ShowChange(const MultiPlayUnitChangeInfo& delta);
    void AddEffectString(const UnitNotice& notice);
    void MoveStrings();
    Vec3 StringPlace(std::ptrdiff_t row) const;
    void PlayEffect(const ObjectStream& load, std::function<Tween(Link<SceneObject>)> move = nullptr);

    Link<const BasePlayUnit> unit;
    Identity identity;
    bool flipX = false;
    EUnitAnimation currentAnistate = EUnitAnimation::Wait;

    Link<SceneObject> gameObjectSpine, gameObjectSpineShadow, gameObjectAura, gameObjectBossUI, gameObjectBossSub;
    Link<SceneObject> gameObjectPhaseIn, gameObjectPhaseOut, gameObjectTargetEffect, currentTurnCircle, skillCut, overhead;
    OrderedMap<UnitTeam, Link<SceneObject>> gameObjectTeamTargetEffect;
    Link<SkeletonGraphic> skeletonAnimation;
    std::vector<Link<SkeletonGraphic>> bossSkeletons;

    Link<DamagedReaction> damageReaction;
    Link<NormalDamageAction> damageEffect;
    Ref<Template> buffEffctPrefab;
    std::vector<Link<BuffStringEffect>> stringRows; // from the lowest up; a row is free when its string has gone
    std::int64_t healShownIn = -1;                  // a frame
    Tween flashing, cutIn;
    Tween moving; // the last motion that leads it away from its place, and home again
    Subject<> previewEnds;
};
