#pragma once

#include "base/enums/battle/buff_state_type.h"
#include "base/enums/battle/unit_buff_type.h"
#include "battle/units/fwd.h"

struct BuffRow;
struct UnitBuffPacket;
struct UnitSkillPartData;

// A state that a unit is in for some turns, uses or ticks, or for good.
class UnitBuff {
public:
    std::int32_t uidBuff = 0;
    UnitBuffType BuffType{};
    std::int32_t Turn = 0;
    std::int32_t Count = 1;
    std::int32_t tickBuff = 0;
    std::int32_t maxTurn = 0;
    std::int32_t maxCount = 1;
    std::int32_t maxtickBuff = 0;
    std::int32_t groupID = 0;
    float sheild = 0;
    float maxSheild = 0;
    float effectValueMulCount = 1;
    float damageReflection = 0; // the damage that it has gathered in this step
    float EffectPer = 0;
    float EffectPer2 = 0;
    bool addTurn = false;          // it has been lengthened, which happens only once
    Link<BasePlayUnit> TargetUnit; // its holder
    Link<BasePlayUnit> CreateUnit; // may be none

    explicit UnitBuff(UnitBuffType type);
    static Ref<UnitBuff> CreateBuff(UnitBuffType type) { return Ref<UnitBuff>::Make(type); }

    BuffStateType State() const { return state; }
    float GetEffectValue() const;
    float GetEffectValue2() const { return EffectPer2; }

    // At the end of a turn, after its holder's action, and when it is used. False when it is spent: the caller erases it.
    bool TurnBuff(MultiPlayUnitChangeInfo& delta, SkillActions& actions);
    bool TickBuff(MultiPlayUnitChangeInfo& delta, SkillActions& actions);
    bool CounBuff(MultiPlayUnitChangeInfo& delta);

    // Takes the state that a step has brought; the caller puts a new buff into the holder's list. One that is held already
    // keeps its creator, whose place a later wave may have taken.
    void InitSyncBuff(const UnitBuffPacket& packet, BasePlayUnit& holder);

private:
    BuffStateType state;
    const BuffRow* row;
};

// The buff by which the holder refuses that type; nothing when it takes it. For a debuff it draws.
std::optional<UnitBuffType> CheckImmune(UnitBuffType type, const BasePlayUnit& holder, const BasePlayUnit* useUnit);

// Gives the holder a new buff with the part's turns, counts and values, unless it is immune. `delta` is the holder's.
void InitBuff(UnitBuffType type, const UnitSkillPartData& part, BasePlayUnit& holder, Link<BasePlayUnit> creator,
              float effectValueMulCount, MultiPlayUnitChangeInfo& delta, SkillActions& actions);
// The same with a copy, which has its full turns and count again and is the holder's own.
void CopyBuff(const UnitBuff& buff, BasePlayUnit& holder, MultiPlayUnitChangeInfo& delta, SkillActions& actions);
