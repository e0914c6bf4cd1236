#pragma once

#include "base/enums/battle/unit_passive_check_time.h"
#include "battle/units/fwd.h"
#include "content/rows/battle/passive_rows.h"

struct UnitPassivePacket;

// What a passive is asked about. Each of the units may be none.
struct PassiveEvent {
    UnitPassiveCheckTime time = UnitPassiveCheckTime::Passive_All;
    const BasePlayUnit* unit = nullptr; // who asks: the holder, or a unit of the team that holds it
    const BasePlayUnit* target = nullptr;
    const BasePlayUnit* attackUnit = nullptr;
};

// A skill that a passive fires.
struct UnitSkillPassiveData {
    Ref<UnitSkillCalc> skill;
    float targetPer = 1;
    PassiveEffectActionType actionType{};
};

// A standing rule of one unit or team: while all its triggers hold, it gives values and fires skills.
class UnitPassive {
public:
    std::int32_t uidPassive = 0;
    Link<Battle> playBase;
    bool isDieActive = false;
    bool isIgnoredPassiveLock = false;
    std::int32_t effectStringID = 0;
    bool effectStringGreen = false;
    float randPassive = 1; // drawn once; it decides for good which of its values apply

    // Its uses: in all, in this step, and in this turn.
    std::int32_t Count = 0;
    std::int32_t chainCount = 0;
    std::int32_t turnCount = 0;

    // Its rows, which travel with it.
    std::vector<Ref<PassiveTargetInfo>> targetGroup;
    std::vector<Ref<PassiveActiveInfo>> activeGroup;
    std::vector<Ref<PassiveEffectInfo>> effectGroup;

    // A new one, which takes the next id and draws; and one that a step has brought.
    void InitPassive(Link<Battle> battle, const PassiveGroupTargetEffectInfo& row, std::int32_t stringID, bool stringGreen);
    void InitPassive(Link<Battle> battle, const UnitPassivePacket& packet);
    // Takes all but the rows.
    void SyncPassive(const UnitPassivePacket& packet);

    bool CheckTime(const PassiveEvent& event) const;
    // Whether an effect of that type applies, by the caller's draw.
    bool GetPassiveEffect(const PassiveEvent& event, PassiveEffectType type, float rand) const;
    // Adds its values of that type to `ret`. Of a type that doesn't stack, `ret` keeps the largest.
    void GetPassiveEffectFloatValue(const PassiveEvent& event, PassiveEffectType type, float& ret) const;

    // These count a use and note it in the holder's delta. The first does so even without an effect of that type.
    void GetPassiveEffectFloatValueUseCount(const PassiveEvent& event, PassiveEffectType type, float& ret,
                                            MultiPlayUnitChangeInfo& delta);
    void PassiveUseCount(const PassiveEvent& event, PassiveEffectType type, MultiPlayUnitChangeInfo& delta);
    // Appends the skills that fire.
    void GetPassiveEffectSkillCalc(const PassiveEvent& event, MultiPlayUnitChangeInfo& delta,
                                   std::vector<UnitSkillPassiveData>& ret);

private:
    void BuildSkills();
    void PassiveCount(MultiPlayUnitChangeInfo& delta);

    std::vector<UnitSkillPassiveData> unitSkill;
};
