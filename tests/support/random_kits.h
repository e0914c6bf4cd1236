#pragma once

#include "battle/core/battle_mode.h"
#include "content/rows/battle/passive_rows.h"
#include "content/rows/battle/skill_effect_rows.h"

#include <random>

// A battle of two waves whose units, skills and passives are made at random from the enumerations, all by one seed.
class RandomKits : public BattleMode {
public:
    // Of its units, skills and passives; beyond those of the sample world.
    static constexpr std::int32_t FirstID = 800'000;

    // What a unit is given, before it goes into the tables.
    struct Kit {
        std::vector<Ref<UnitSkillData>> skills; // by slot
        // Two passives that do nothing yet: the unit's own and its team's.
        PassiveGroupTargetEffectInfo& own;
        PassiveGroupTargetEffectInfo& ofTeam;
    };
    // Changes the kits of the first team, and nothing else of the battle.
    using Edit = std::function<void(const Kit&)>;

    RandomKits(std::int32_t seed, std::int32_t turnLimit, Edit edit = nullptr);

    // Enters the skill in the table, and answers the effect of a passive that fires it.
    static Ref<PassiveEffectInfo> Fires(Ref<UnitSkillData> skill, std::int32_t id);

    std::vector<PlayUnitInfo> CreatePlayUnitInfoMyTeam(Battle& battle, UnitTeam team) override;
    std::vector<PlayUnitInfo> CreatePlayUnitInfoOtherTeam(Battle& battle, UnitTeam team) override;
    void SetPlayInfo(Battle& battle) override;
    void CreatePlayUnit(BasePlayUnit& unit) override;
    bool RM_NextTurnBegin(Battle& battle, NextTrunSync& turn) override;

private:
    // From 0 to below the end; a share in hundredths; one of an enumeration's values.
    std::int32_t Number(std::int32_t end) { return static_cast<std::int32_t>(random() % end); }
    float Share(float end = 1) { return end * static_cast<float>(Number(100)) / 100; }
    bool OneIn(std::int32_t cases) { return Number(cases) == 0; }
    template<class E> E Any() { return static_cast<E>(NamesOf<E>().members[random() % NamesOf<E>().members.size()].value); }

    void AddWave(std::vector<PlayUnitInfo>& units, UnitTeam team, std::int32_t wave);
    Ref<UnitSkillPartData> NewPart();
    Ref<UnitSkillData> NewSkill(UnitSkillType type);
    Ref<PassiveGroupTargetEffectInfo> NewPassive();
    void Equip(BasePlayUnit& unit);

    std::mt19937 random;
    std::int32_t turnLimit;
    Edit edit;
    std::int32_t nextID = FirstID;
};

// With room for SP too. Of two clients only the room manager is given the skills and the room.
class KitsWithSP : public RandomKits {
public:
    using RandomKits::RandomKits;
    void CreatePlayUnit(BasePlayUnit& unit) override;
};
