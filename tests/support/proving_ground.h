/*
 * Enters a small, fixed set of units, skills, passives and monsters into the game's tables, and
 * offers ways to record a battle and boil it down to one number. Lay fills the tables and must run
 * before a battle or a call of Dungeon. The rows find each other by ids derived from DungeonID and
 * the unit's number, so a change to one of these has to be followed through the others. Values,
 * order of rows and chances all feed the battle, and so may change Digest.
 */
#pragma once

// A dungeon of three waves with its own heroes, monsters and skills. Nothing in it depends on the sample world.

#include "battle/core/battle.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/step_route.h"
#include "content/rows/battle/passive_rows.h"
#include "content/rows/battle/skill_effect_rows.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "data/rules/battles/battlefield_layout.h"
#include "data/rules/battles/monster_pattern.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/heroes/tables.h"
#include "engine/core/coding/compression.h"
#include "sample/server/plain_battle.h"

#include <fmt/ranges.h>

// Keeps the packets that a replay needs.
class RecordingRoute : public StepRoute {
public:
    std::vector<BRPlayGamePacket> record;

protected:
    void SavePlayGamePacket(const PlayGamePacket& packet) override { record.push_back(packet); }
};

// Needs a battle whose route is a RecordingRoute; with any other the cast throws std::bad_cast.
inline const std::vector<BRPlayGamePacket>& RecordOf(const Battle& battle)
{
    return dynamic_cast<const RecordingRoute&>(*battle.route).record;
}

// Of all words but the counters, which go on from battle to battle.
inline std::uint32_t DigestOf(const std::vector<BRPlayGamePacket>& record)
{
    std::uint32_t digest = 0;
    // Each packet is copied, so blanking the counter in words[1] leaves the caller's record as it
    // was.
    for (auto [words] : record) {
        words[1] = 0;
        // The digest so far goes into the next checksum, so the order of the packets counts as
        // well as their words.
        digest = Crc32(fmt::to_string(fmt::join(words, " ")), digest);
    }
    return digest;
}

namespace ProvingGround {

inline constexpr std::int32_t DungeonID = 7001;
// Numbers run on from the given ones: Archer is 702, Rogue 705, Spider 712 and Ogre 713. AddUnit
// takes every id below Wolf for a hero, so new heroes belong before it.
enum Unit : std::int32_t { Knight = 701, Archer, Mage, Healer, Rogue, Wolf = 711, Spider, Ogre };

// Of the battle Fight(), played on auto. It changes only when a rule does, and old replays and other clients notice that too.
inline constexpr std::uint32_t Digest = 1001146317;

inline PlainBattle Fight(std::int32_t seed = 0)
{
    return {.dungeonID = DungeonID, .heroes = {Knight, Archer, Mage, Healer}, .level = 1, .seed = seed};
}

// For a test to change before its battle begins.
inline DungeonData& Dungeon()
{
    // Looks the row up anew and doesn't check that it is there, so Lay must have entered it.
    return *BMContents::Tables().dungeonInfo.Get(DungeonID);
}

struct Group {
    UnitSkillTargetType target;
    std::vector<UnitSkillPartData> parts;
};
using Skill = std::vector<Group>;

// Each group becomes a row of its own with copies of its parts. A skill that already has this id
// is replaced.
inline void AddSkill(std::int32_t id, const Skill& groups, UnitSkillType type)
{
    const auto row = Ref<UnitSkillData>::Of({.skillID = id, .skillType = type});
    for (const auto& [target, parts] : groups) {
        const auto& group = row->skill.emplace_back(Ref<UnitSkillTargetData>::Of({.targetType = target, .duplicate = true}));
        for (const auto& part : parts)
            group->effect.push_back(Ref<UnitSkillPartData>::Of(part));
    }
    BMUnit::heroTables->skillInfo[id] = row;
}

// Its abilities are attack, HP, armour and speed; its skills the three chains and perhaps a special one.
inline void AddUnit(Unit id, std::int32_t element, std::array<float, 4> abilities, const std::vector<Skill>& skills)
{
    HeroTables& tables = *BMUnit::heroTables;
    tables.unitInfo[id] = Ref<UnitInfo>::Of({.UnitID = id,
                                             .Boss = id == Ogre,
                                             .ElementID = element,
                                             .IsHero = id < Wolf,
                                             .Rareness = 0,
                                             .LevelStatTbl = DungeonID,
                                             .dieCountPoint = 1});
    // Entered for rareness 0, the same as in the unit's row above.
    const auto set = [&](EUnitAbilityType type, float value) {
        tables.unitRarenessStatInfo[{id, 0, ToInt(type)}] = Ref<UnitRarenessStatInfo>::Of({id, 0, ToInt(type), value});
    };
    // The place in the array is the ability's number, so the four values must keep the order of
    // the first four EUnitAbilityType values.
    for (std::int32_t type = 0; type < std::ssize(abilities); ++type)
        set(static_cast<EUnitAbilityType>(type), abilities[type]);
    set(EUnitAbilityType::CriticalRatio, 0.2f);
    set(EUnitAbilityType::CriticalBaseDamage, 0.5f);
    set(EUnitAbilityType::CountAttack, 0.1f);

    // Skill ids are the unit's number times 1000 plus the slot: the Knight, 701, has 701000 to
    // 701002 as chains and 701003 as his special skill.
    const std::int32_t first = id * 1000;
    const std::int32_t special = first + 3;
    for (std::int32_t slot = 0; slot < std::ssize(skills); ++slot)
        AddSkill(first + slot, skills[slot], first + slot == special ? UnitSkillType::SpecialSkill : UnitSkillType::ChainSkill);
    // With three skills or fewer the special one is -1, as for the Wolf, who has two.
    tables.unitBaseSkill[id] = Ref<UnitBaseSkill>::Of({id, first, first + 1, first + 2, skills.size() > 3 ? special : -1});
    tables.SpecialSkillList[special] = Ref<SpecialSkillListInfo>::Of({.SpecialSkillID = special, .ActiveSkillID = special});
}

// A passive that the dungeon gives to each unit of a side.
inline void AddPassive(TeamType side, PassiveActiveType trigger, PassiveEffectInfo effect, const Skill& fired = {})
{
    auto& given = BMContents::Tables().dungeonPassive;
    // The count of passives so far makes the id: with none entered, the first gets 900000 and the
    // next 900001. The order of the calls therefore settles the ids.
    const auto id = 900'000 + static_cast<std::int32_t>(given.size());
    if (!fired.empty())
        AddSkill(effect.intValue = id, fired, UnitSkillType::PassiveSkill);
    const auto row =
        Ref<PassiveGroupTargetEffectInfo>::Of({.targetGroup = {Ref<PassiveTargetInfo>::Of({PassiveTargetType::TargetMe})},
                                               .activeGroup = {Ref<PassiveActiveInfo>::Of({trigger})},
                                               .effectGroup = {Ref<PassiveEffectInfo>::Of(effect)}});
    BMUnit::heroTables->passiveInfo[id] = Ref<PassiveGroupInfo>::Of({id, {row}});
    // The group must be one of the two that Lay names, DungeonID for the player's side and
    // DungeonID + 1 for the monsters, so this rests on the numbers of the sides.
    given.push_back(Ref<DungeonPassive>::Of({DungeonID + ToInt(side), id}));
}

// Appends to the dungeon's list, so the dungeon's row must be in the table first. A pattern or
// group of -1 is what a monster gets when the caller names none.
inline void AddMonster(Unit id, std::int32_t wave, EUnitPosition place, std::int32_t pattern = -1, std::int32_t group = -1)
{
    Dungeon().monsterList.push_back(Ref<BRDungeonMonsterData>::Of({.unit_id = id,
                                                                   .unit_level = 1,
                                                                   .equip_id = -1,
                                                                   .equip_id2 = -1,
                                                                   .position = ToInt(place),
                                                                   .monsterPatternID = pattern,
                                                                   .wave = wave,
                                                                   .group = group}));
}

inline UnitSkillPartData Hit(float share)
{
    return {.type = UnitSkillPartType::Attack, .EffectPer = share, .CheckAddEffect = false};
}

// The chance goes into targetPer, so Does(Sturn, 0, 0.5f) has a value of 0 and a chance of 0.5.
// Turn and count are the same for all effects made here.
inline UnitSkillPartData Does(UnitSkillPartType type, float value, float chance = 1)
{
    return {.type = type, .targetPer = chance, .turn = 2, .count = 1, .EffectPer = value};
}

inline void LayUnits()
{
    using enum UnitSkillPartType;
    using enum UnitSkillTargetType;
    // The key joins the LevelStatTbl that AddUnit gives with level 1, at which both Fight and
    // AddMonster enter units. A test with units of a higher level needs further rows.
    BMUnit::heroTables->levelUpStatInfo[{DungeonID, 1}] = Ref<LevelUpStat>::Of({DungeonID, 1, 1, 1, 1, 1});
    BMUnit::heroTables->tierUpStatInfo[0] = Ref<TierUpStat>::Of({0, 1, 1, 1, 1});

    const Skill plain{{Enermy1, {Hit(1)}}};
    AddUnit(
        Knight, 4, {310, 5200, 130, 96},
        {plain, {{Enermy1, {Hit(1.3f), Does(Sturn, 0, 0.5f)}}}, {{EnermyAll, {Hit(0.9f)}}}, {{AllyAll, {Does(Shield, 0.13f)}}}});
    AddUnit(Archer, 3, {405, 3300, 70, 112},
            {plain,
             {{EnermyRandom2, {Hit(0.85f)}}},
             {{LowHPEnermy, {Hit(2.1f), Does(Bleeding, 0.26f)}}},
             {{EnermyAll, {Hit(1.7f)}}}});
    AddUnit(Mage, 1, {430, 3100, 55, 104},
            {plain,
             {{Enermy1, {Hit(1.2f), Does(Burn, 0.3f, 0.7f)}}},
             {{EnermyAll, {Hit(1.1f)}}},
             {{AllyAll, {Does(BuffAP, 0.52f)}}}});
    AddUnit(Healer, 2, {280, 3600, 80, 100},
            {plain, {{LowHPAlly2, {Does(Heal, 1.5f)}}}, {{AllyAll, {Does(DotHeal, 0.3f)}}}, {{AllyAll, {Does(Heal, 2)}}}});
    AddUnit(Rogue, 5, {390, 3000, 60, 120}, {plain, plain, plain, plain});
    AddUnit(Wolf, 3, {210, 1900, 40, 104}, {plain, {{Enermy2, {Hit(0.8f)}}}});
    AddUnit(Spider, 2, {180, 1500, 30, 90}, {{{EnermyRandom1, {Hit(0.7f), Does(Poison, 0.25f, 0.6f)}}}});
    AddUnit(Ogre, 1, {330, 6500, 110, 85}, {plain, {{TargetMe, {Does(BuffDP, 0.4f)}}}, {{EnermyAll, {Hit(1.1f)}}}});
}

inline void LayPassives()
{
    using enum PassiveActiveType;
    using enum UnitSkillTargetType;
    AddPassive(TeamType::Ally, TimeAll_Passive, {.type = PassiveEffectType::StatAdd_HP_Ratio, .floatValue = 0.13f});
    // This passive and the next carry their effect in a fired skill, and targetPer is their
    // chance; the one above changes a stat directly and fires nothing.
    AddPassive(TeamType::Ally, TimeStartTurn_Active, {.targetPer = 0.3f}, {{TargetMe, {Does(UnitSkillPartType::AddMana, 1)}}});
    AddPassive(TeamType::Enermy, TimeEndTurn_Active, {.targetPer = 0.4f},
               {{EnermyRandom1, {Hit(0.4f), Does(UnitSkillPartType::Vampire, 0.5f)}}});
}

// Enters it all in the tables, beside what they hold.
inline void Lay()
{
    // Rows with a key are replaced when this runs again, but passives and patterns are appended,
    // so a second run on the same tables would double them.
    LayUnits();
    LayPassives();

    ContentTables& tables = BMContents::Tables();
    const auto layout = Ref<ContentsObjectDataVer2>::Of({.ID = DungeonID});
    layout->teamData = {Ref<ContentsTeamObjectData>::Of({UnitTeam::Team1p, TeamType::Ally}),
                        Ref<ContentsTeamObjectData>::Of({UnitTeam::Team2p, TeamType::Enermy})};
    tables.contentsObjectData[DungeonID] = layout;
    // Ties the parts together: ObjectDataID leads to the layout just entered, and the two passive
    // groups to what LayPassives gave each side. It must precede the calls of AddMonster below,
    // which look this row up.
    tables.dungeonInfo[DungeonID] = Ref<DungeonData>::Of({DungeonListData{.dungeon_ID = DungeonID,
                                                                          .slotLimitInfo = -1,
                                                                          .ObjectDataID = DungeonID,
                                                                          .bonusUserPassiveGroup = DungeonID,
                                                                          .bonusMonsterPassiveGroup = DungeonID + 1}});

    for (const MonsterPattern& row :
         {MonsterPattern{.priority = 1, .maxCount = -1, .patternValue = 1},
          {.turnCycle = 1, .priority = 2, .maxCount = 2, .patternValue = 2},
          {.turnCycle = 2, .priority = 3, .maxCount = -1, .conditionType = 1, .conditionValue = 0.7f, .patternValue = 3}}) {
        // The rows in the braces are temporary and const, so the id is set on a copy that the
        // table can keep.
        const auto pattern = row.CopyValue();
        pattern->monsterPatternID = DungeonID;
        tables.monsterPattern.push_back(pattern);
    }
    using enum EUnitPosition;
    for (std::int32_t wave = 0; wave < 3; ++wave) {
        // Only the monster at EFront_1 follows the pattern above: a Wolf in waves 0 and 1, the
        // Ogre in wave 2.
        AddMonster(wave == 2 ? Ogre : Wolf, wave, EFront_1, DungeonID);
        AddMonster(Wolf, wave, EFront_2);
        AddMonster(Spider, wave, EBack_1);
        // This Wolf and the Spider below share one place and differ in their group, 0 and 1, so a
        // wave has five rows for four places.
        AddMonster(Wolf, wave, EBack_2, -1, 0);
        AddMonster(Spider, wave, EBack_2, -1, 1);
    }
}

} // namespace ProvingGround
