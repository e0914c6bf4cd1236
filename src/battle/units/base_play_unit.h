#pragma once

#include "base/enums/battle/buff_skill_color_type.h"
#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/skill_need_unit_state.h"
#include "base/enums/battle/unit_buff_type.h"
#include "base/enums/battle/unit_position_type.h"
#include "base/enums/heroes/e_unit_roleplay_type.h"
#include "battle/units/fwd.h"
#include "data/rules/battles/deal_meta.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/heroes/skills.h"
#include "engine/flow/stream.h"

struct MonsterPattern;

// A word over a unit that no delta carries, so only the computing client sees it: a text, or else a buff's name.
struct UnitNotice {
    std::int32_t stringID = -1;
    UnitBuffType buffType{};
    BuffSkillColorType colorType = BuffSkillColorType::None;
};

// One hero or monster in a battle, or in a preview. It holds state; each topic's header has the rules.
class BasePlayUnit final : public Linkable {
public:
    // Who it is
    Link<Battle> battle;         // none in a preview
    Link<PlayBaseTeam> teamInfo; // the same
    Ref<BRUnitInfoAndItem> unitInfo;
    UnitTeam team = UnitTeam::Team1p;
    TeamType teamType = TeamType::Ally;
    EUnitPosition position = EUnitPosition::ECommander;
    UnitPositionType unitPositionType = UnitPositionType::Right;
    std::int32_t waveTurn = 0;

    // From the unit table
    EUnitRoleplayType roleType{};
    std::int32_t groupID = 0;
    bool isBoss = false;
    bool isHero = false;
    std::int32_t dieCountPoint = 0;
    std::int32_t shootMaterial = 0;
    float MeleeAttackXGap = 0.25f;

    // What it brings along
    std::array<double, ToInt(EUnitAbilityType::Max)> baseAbility{};
    float totalPower = 0;
    SkillMap skillList;
    PassiveMap passiveScriptList;
    std::vector<std::int32_t> bonusPassive;
    OrderedMap<SkillSlot, Ref<UnitSkillCalc>> skillSlot;
    std::int32_t skillOnOff = 0; // bit n switches slot n off
    std::int32_t maxSKP = 0;
    std::vector<Ref<MonsterPattern>> pattern;

    // As computed. Playing a step writes most of it back from the deltas.
    double calcHP = 0;
    bool isCalcDie = false;
    std::int32_t currentSKP = 0;
    std::int32_t dieCount = 0;
    std::int32_t liveCount = 0;
    std::int32_t unitTurnCount = 1;
    BuffList currentBuff;
    std::vector<std::int32_t> removeBuff; // the ids of all erased buffs, which no late delta may bring back
    std::vector<Ref<UnitPassive>> passives;
    SkillSlot currentSlot = SkillSlot::None;
    DealMeta dealmeta;

    // As played
    double currentHP = 0;
    bool isRealDie = false;
    bool isViewDie = false;             // its death has been announced
    std::int32_t unitCalcChangeID = -1; // of the newest HP delta applied

    // Switches of the test tools
    bool isTestUnit = false; // its HP never drops
    bool isNoCritical = false;

    Subject<Ref<const MultiPlayUnitChangeInfo>> OnChange; // a delta has been applied, and is in the floating numbers' totals
    Subject<UnitNotice> OnNotice;
    Subject<std::int32_t> OnChangeHP; // by how much the played HP changed
    Subject<std::int32_t> OnChangeSP; // the played SP
    Subject<> OnChangeBuff;           // buffs have come, gone or changed by playing
    Subject<TeamType> OnChangeHud;
    Subject<Link<const BasePlayUnit>> OnDie;
    Subject<Link<const BasePlayUnit>> OnResurrection;
    Subject<Link<const BasePlayUnit>> OnLiveTurn;

    BasePlayUnit();
    ~BasePlayUnit();
    // Its team, place and hero id.
    std::string LogName() const override;

    bool IsDie() const { return isCalcDie; }
    bool IsAlly() const { return teamType == TeamType::Ally; }
    bool IsEnermy() const { return teamType == TeamType::Enermy; }
    bool IsAllyOf(const BasePlayUnit& other) const { return IsAlly() == other.IsAlly(); }
    double GetMaxHP() const { return baseAbility[ToInt(EUnitAbilityType::HP)]; }
    float GetFillAmountHP() const { return ShareOfMaxHP(calcHP); }
    float GetFillAmountViewHP() const { return ShareOfMaxHP(currentHP); }

    // Counters that skill conditions and the floating numbers read. They stop at the limits of their type.
    std::int32_t GetSkillNeedUnitState(SkillNeedUnitState state) const { return currruntSkillNeedUnitState[ToInt(state)]; }
    bool IsSkillNeedUnitState(SkillNeedUnitState state) const { return GetSkillNeedUnitState(state) != 0; }
    void SetSkillNeedUnitState(SkillNeedUnitState state, std::int32_t value) { currruntSkillNeedUnitState[ToInt(state)] = value; }
    void InitSkillNeedUnitState(SkillNeedUnitState state) { SetSkillNeedUnitState(state, 0); }
    void AddSkillNeedUnitState(SkillNeedUnitState state, std::int32_t value = 1);
    // Sets back those that last for one step.
    void ClearDamageStringEffectValue();

private:
    float ShareOfMaxHP(double hp) const { return GetMaxHP() > 0 ? static_cast<float>(hp / GetMaxHP()) : 0; }

    std::array<std::int32_t, ToInt(SkillNeedUnitState::SealSoulState) + 1> currruntSkillNeedUnitState{};
};
