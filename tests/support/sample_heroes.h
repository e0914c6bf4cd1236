/*
 * Builds hero and item records for tests. Small makers each give one record, Wear ties an item to
 * a slot of a hero, and FullyEquipped combines them into a hero with everything on. Uids are
 * simply the ids, so a test can name an owned item by its item id, but two items of one kind would
 * share a uid.
 */
#pragma once

// Heroes and equipment of the sample world, as a server would send them.

#include "base/enums/heroes/e_item_type.h"
#include "base/enums/heroes/e_unit_item_ability_type.h"
#include "base/records/heroes/br_awaken_info.h"
#include "base/records/heroes/br_awaken_stat.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_accessory_effect_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_effect_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"

namespace SampleHeroes {

// Aldric is a light fighter of group 0, Maren a fire elementalist of group 3; both have rareness 0.
inline constexpr std::int32_t Aldric = 1;
inline constexpr std::int32_t Maren = 2;
inline constexpr std::int32_t Unknown = 9999;

inline Ref<BRUnitInfo> Hero(std::int32_t id, std::int32_t level = 1, std::int32_t tier = 0, std::int32_t grade = 0)
{
    auto hero = Ref<BRUnitInfo>::Make();
    hero->UID = id;
    hero->ID = id;
    hero->Level = level;
    hero->Tier = tier;
    hero->Grade = grade;
    return hero;
}

// Each node is its id and its state.
inline Ref<BRUnitInfo> Awakened(Ref<BRUnitInfo> hero, std::vector<std::pair<std::int32_t, std::int32_t>> nodes)
{
    for (const auto& [id, state] : nodes)
        hero->vecAwakenInfo.push_back(Ref<BRAwakenInfo>::Of({hero->UID, id, state}));
    return hero;
}

// One effect of an artifact or accessory. An empty one still takes up a slot and keeps its stat
// and value, but its effect id becomes -1. For accessory 40203 below, the first option gives id
// 40203 in slot 0, and the empty one gives id -1 in slot 1 with the value 500.
struct Option {
    EUnitItemAbilityType stat;
    float value = 0;
    std::int32_t points = 0;
    bool empty = false;
};

// The uid of each of these is its item id.
inline Ref<BRArtifactInfo> Artifact(std::int32_t id, std::int32_t level = 0, std::vector<Option> options = {})
{
    auto artifact = Ref<BRArtifactInfo>::Of({.UID = id, .ID = id, .MaterialEXP = 0, .EnchantLevel = level});
    std::int32_t slot = 0;
    for (const Option& option : options)
        artifact->vecEffectInfo.push_back(
            Ref<BRArtifactEffectInfo>::Of({option.empty ? -1 : id, slot++, ToInt(option.stat), option.value, option.points}));
    return artifact;
}

// Works like Artifact, except that the points of an option are not carried over.
inline Ref<BRAccessoryInfo> Accessory(std::int32_t id, std::vector<Option> options)
{
    auto accessory = Ref<BRAccessoryInfo>::Of({.UID = id, .ID = id});
    std::int32_t slot = 0;
    for (const Option& option : options)
        accessory->vecEffectInfo.push_back(
            Ref<BRAccessoryEffectInfo>::Of({option.empty ? -1 : id, slot++, ToInt(option.stat), option.value}));
    return accessory;
}

inline Ref<BRSceneCard> Card(std::int32_t id, std::int32_t exp = 0, std::int32_t skillGrade = 0, bool golden = false)
{
    return Ref<BRSceneCard>::Of({.UID = id, .ID = id, .EXP = exp, .SkillGrade = skillGrade, .CardType = golden ? 1 : 0});
}

// Adds an entry without looking for an earlier one in that slot, so each slot should be worn once.
// The key is not checked against the hero's items either.
inline void Wear(BRUnitInfo& hero, EItemType slot, std::int64_t key)
{
    hero.vecEquipInfo.push_back(Ref<BRUnitEquipInfo>::Of({hero.UID, ToInt(slot), key}));
}

// Aldric at level 41, tier 4 and grade 4, awakened, with something in each of fourteen slots.
inline Ref<BRUnitInfo> FullyEquipped()
{
    using Stat = EUnitItemAbilityType;
    // Node 7 is given state 0 while the others have 1, so the hero covers both states.
    const auto hero = Awakened(Hero(Aldric, 41, 4, 4), {{1, 1}, {2, 1}, {3, 1}, {4, 1}, {7, 0}, {8, 1}, {9, 1}});
    // The first artifact has two effects, in slots 0 and 1; the second has none and stays at level
    // 0.
    hero->vecArtifactInfo = {Artifact(30151, 5, {{Stat::AP, 40, 2}, {Stat::CriticalRatio, 0.08f}}), Artifact(30204)};
    hero->vecArtifactInfo[0]->UniqueRandEffectID = 1;
    hero->vecSceneCardInfo = {Card(50007, 1500, 1, true), Card(50001), Card(50003)};
    hero->vecAccessory = {Accessory(40103, {{Stat::AP_Ratio, 0.05f}, {Stat::CriticalDamage, 0.1f}}),
                          Accessory(40203, {{Stat::Precision, 0.04f}, {.stat = Stat::AP, .value = 500, .empty = true}})};

    using enum EItemType;
    // The keys of artifacts, accessories and scene cards are the uids of the records added above,
    // so a changed id has to be changed in both places. The seven keys from Weapon to Rune,
    // ExclusiveLook and Skin have no record in the hero itself.
    const std::pair<EItemType, std::int64_t> worn[] = {
        {Weapon, 10104},        {Armor, 10204},          {Gloves, 10304},         {Boots, 10404},          {Rune, 20102},
        {ExclusiveLook, 60001}, {Skin, 70001},           {ArtifactWeapon, 30151}, {ArtifactArmor, 30204},  {Accessory1, 40103},
        {Accessory2, 40203},    {SceneCardSlot1, 50007}, {SceneCardSlot2, 50001}, {SceneCardSlot3, 50003},
    };
    for (const auto& [slot, key] : worn)
        Wear(*hero, slot, key);
    return hero;
}

// Aldric's two role stats: 10 attack and 1% critical chance for all fighters.
inline std::vector<Ref<BRAwakenStat>> RoleStats()
{
    return {Ref<BRAwakenStat>::Of({11, 1}), Ref<BRAwakenStat>::Of({12, 1})};
}

} // namespace SampleHeroes
