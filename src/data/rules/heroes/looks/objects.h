#pragma once

#include "base/enums/battle/unit_team.h"
#include "engine/flow/stream.h"
#include "engine/scene/link.h"

class SceneObject;
class Template;
struct BRUnitInfo;
struct BRUnitInfoAndItem;
struct CommonItemInfo;

// The models, effects and interface pieces that belong to heroes, from their packs. Each stream gives one value: a new
// object, or from the Load functions the template itself.
namespace BMUnit {

using ObjectStream = Stream<Link<SceneObject>>;
using TemplateStream = Stream<Ref<Template>>;

// Field models. For a hero without a row the stream is empty.
ObjectStream InstantiateUnitSDPrefab(std::int32_t unitID, std::int32_t skinIndex);
TemplateStream LoadUnitSDPrefab(std::int32_t unitID, std::int32_t skinIndex);
// The model in the hero skin and the exclusive look that are among the items.
ObjectStream GetUnitSD(std::int32_t unitID, const std::vector<Ref<CommonItemInfo>>& items);
ObjectStream GetUnitSD(const BRUnitInfoAndItem& hero);
// A boss's model for the interface, and its second model.
ObjectStream GetUnitBossUISD(std::int32_t unitID);
ObjectStream GetUnitBossSubSD(std::int32_t unitID);

// Effects
ObjectStream GetUnitShadow();
ObjectStream GetNormalHitDamage();
ObjectStream GetUnitAura(std::int32_t auraID);
ObjectStream GetUnitPhaseIn(std::int32_t phaseID);
ObjectStream GetUnitPhaseOut(std::int32_t phaseID);
ObjectStream GetUnitBuffEffect(std::string_view name);
ObjectStream GetUnitGameEffect(std::string_view name);
ObjectStream GetUnitTargetEffect(bool boss);
ObjectStream GetUnitTeamTargetEffect(UnitTeam team);
ObjectStream GetDamageParticle(std::string_view pack, std::string_view name);

// The interface of a battle
TemplateStream LoadUnitAllyUI();
TemplateStream LoadUnitEnermyUI();
TemplateStream LoadUnitWorldRaidMonsterUI();
ObjectStream GetUnitEnermyTargetUI();
ObjectStream GetUnitSkillCutDetail();
ObjectStream GetUnitBossUI();
ObjectStream GetAlienBossUI();
ObjectStream GetGuildDungeonBossUI();
ObjectStream GetBossDungeonBossUI();
ObjectStream GetWorldRaidBossUI();

// The interface of the hero screens
ObjectStream GetSearchUnitDrag();
// Empty for a hero without a row.
ObjectStream InstantiateAwakenTreePrefab(const BRUnitInfo& hero);

} // namespace BMUnit
