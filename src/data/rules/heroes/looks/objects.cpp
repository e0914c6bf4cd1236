/*
 * Requests heroes' models, effects and interface pieces from the asset packs and hands them on as
 * streams. Field models take their pack and object names from asset_names and are requested only
 * for heroes with a row. GetUnitSD goes further and dresses the model once it arrives, using the
 * items the hero wears. The remaining functions mostly pair a fixed pack with a fixed or numbered
 * name.
 */
#include "data/rules/heroes/looks/objects.h"

#include "content/assets/asset.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/looks/asset_names.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/lookups.h"
#include "engine/core/log.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/skeleton_graphic.h"

namespace BMUnit {

namespace {

constexpr std::string_view CommonPack = "common";
constexpr std::string_view FloatingEffectPack = "particle/effectstring";
constexpr std::string_view PhaseEffectPack = "particle/phase";

// Battle objects go through the ingame variant of the loader, whereas the pieces of the hero
// screens at the end of the file use InstantiateAsObservable.
ObjectStream InBattle(std::string_view pack, std::string_view name)
{
    return BMAsset::InstantiateIngameObjectAsObservable(pack, name);
}

// The row is checked here because the name functions do not refuse an unknown hero: they fall back
// to the bare id and would have a pack requested under that name.
ObjectStream HeroModel(std::int32_t unitID, std::int32_t skinIndex, std::string_view name)
{
    return CheckUnit(unitID) ? InBattle(GetUnitBundleString(unitID, skinIndex), name) : ObjectStream::Empty();
}

// A model that lacks the skin stays as it came.
void DressModel(Link<SceneObject> model, const std::string& skin)
{
    // Covers a model link that is empty as well as a model without a skeleton graphic; both are
    // left alone.
    const auto figure = model ? model->GetBelow<SkeletonGraphic>() : nullptr;
    if (!figure || !figure->GetSkeletonData())
        return;
    // Passes over a skeleton that has no default skin and fewer than two skins in all. One with a
    // default skin goes on even if that is its only one.
    if (!figure->HasSkin(SkeletonData::DefaultSkin) && figure->GetSkeletonData()->skins.size() < 2)
        return;
    Guard("GetUnitSD", [&] {
        figure->SetSkin(skin);
        figure->SetInitialSkin(skin);
    });
}

} // namespace

ObjectStream InstantiateUnitSDPrefab(std::int32_t unitID, std::int32_t skinIndex)
{
    return HeroModel(unitID, skinIndex, GetUnitSDPrefabString(unitID, skinIndex));
}

TemplateStream LoadUnitSDPrefab(std::int32_t unitID, std::int32_t skinIndex)
{
    // Checked here again, since this path asks for the template and does not run through
    // HeroModel.
    if (!CheckUnit(unitID))
        return TemplateStream::Empty();
    const std::string pack = GetUnitBundleString(unitID, skinIndex);
    return BMAsset::LoadIngameObjectAsObservable(pack, GetUnitSDPrefabString(unitID, skinIndex));
}

// Two kinds of item shape the result. The skin item selects which model is loaded, through its
// skin index; the exclusive look selects the skin set on that model's skeleton. Without a skin
// item the id is -1, and an id without a row becomes index -1, the hero's own look.
ObjectStream GetUnitSD(std::int32_t unitID, const std::vector<Ref<CommonItemInfo>>& items)
{
    const std::int32_t skinIndex = GetSkinIndexBySkinID(CheckHeroSkinItemID(unitID, items));
    // The skin's name is worked out now and kept in the lambda, so the items need not outlive this
    // call when the model arrives later.
    return InstantiateUnitSDPrefab(unitID, skinIndex).Select([skin = GetSkin(unitID, items)](Link<SceneObject> model) {
        DressModel(model, skin);
        return model;
    });
}

ObjectStream GetUnitSD(const BRUnitInfoAndItem& hero)
{
    return GetUnitSD(hero.ID, hero.itemList);
}

ObjectStream GetUnitBossUISD(std::int32_t unitID)
{
    // Index -1 keeps a boss in its own look, for the pack as for the model's name.
    return HeroModel(unitID, -1, GetUnitSDBossUIPrefabString(unitID));
}

ObjectStream GetUnitBossSubSD(std::int32_t unitID)
{
    return HeroModel(unitID, -1, GetUnitSDSubPrefabString(unitID, -1));
}

ObjectStream GetUnitShadow()
{
    return InBattle(FloatingEffectPack, "UnitShadow");
}

ObjectStream GetNormalHitDamage()
{
    return InBattle(FloatingEffectPack, "NormalHitDamage");
}

ObjectStream GetUnitAura(std::int32_t auraID)
{
    // The number is appended as it comes, so aura 3 asks for "ef_monster_bodyaura3". A new aura
    // needs an object of that name in the pack, but no change here.
    return InBattle("particle/action/common", fmt::format("ef_monster_bodyaura{}", auraID));
}

ObjectStream GetUnitPhaseIn(std::int32_t phaseID)
{
    return InBattle(PhaseEffectPack, fmt::format("ef_stage_phase_entry_{}", phaseID));
}

ObjectStream GetUnitPhaseOut(std::int32_t phaseID)
{
    return InBattle(PhaseEffectPack, fmt::format("ef_stage_phase_dead_{}", phaseID));
}

ObjectStream GetUnitBuffEffect(std::string_view name)
{
    return InBattle("particle/disorder", name);
}

ObjectStream GetUnitGameEffect(std::string_view name)
{
    return InBattle("particle/ui/gameobject", name);
}

ObjectStream GetUnitTargetEffect(bool boss)
{
    return GetUnitGameEffect(boss ? "ef_ui_targeting" : "ef_ui_targeting_bot");
}

// Teams other than the three named ones share the mark that GetUnitTargetEffect uses for bosses.
ObjectStream GetUnitTeamTargetEffect(UnitTeam team)
{
    switch (team) {
    case UnitTeam::Team1p: return GetUnitGameEffect("ef_ui_targeting_1p");
    case UnitTeam::Team2p: return GetUnitGameEffect("ef_ui_targeting_2p");
    case UnitTeam::Team3p: return GetUnitGameEffect("ef_ui_targeting_3p");
    default: return GetUnitGameEffect("ef_ui_targeting");
    }
}

ObjectStream GetDamageParticle(std::string_view pack, std::string_view name)
{
    return InBattle(pack, name);
}

// The three Load functions hand over a template, so creating the objects from it is left to the
// caller.
TemplateStream LoadUnitAllyUI()
{
    return BMAsset::LoadIngameObjectAsObservable(CommonPack, "UnitInfoUI_ally");
}

TemplateStream LoadUnitEnermyUI()
{
    return BMAsset::LoadIngameObjectAsObservable(CommonPack, "UnitInfoUI_enermy");
}

TemplateStream LoadUnitWorldRaidMonsterUI()
{
    return BMAsset::LoadIngameObjectAsObservable(CommonPack, "UnitInfoUI_WorldRaid_Monster");
}

ObjectStream GetUnitEnermyTargetUI()
{
    return InBattle(CommonPack, "UnitEnermyTargetUI");
}

ObjectStream GetUnitSkillCutDetail()
{
    return InBattle(CommonPack, "UnitSkillCutDetail");
}

ObjectStream GetUnitBossUI()
{
    return InBattle(CommonPack, "boss_hp");
}

ObjectStream GetAlienBossUI()
{
    return InBattle(CommonPack, "alien_boss_hp");
}

ObjectStream GetGuildDungeonBossUI()
{
    return InBattle(CommonPack, "guildraid_boss_hp");
}

// Capitals vary among these boss bars ("boss_hp", "Worldboss_HP"). Each string is passed to the
// loader as written, so keep the spelling in step with the pack.
ObjectStream GetBossDungeonBossUI()
{
    return InBattle(CommonPack, "Bossdungeon_hp");
}

ObjectStream GetWorldRaidBossUI()
{
    return InBattle(CommonPack, "Worldboss_HP");
}

ObjectStream GetSearchUnitDrag()
{
    return BMAsset::InstantiateAsObservable(CommonPack, "SearchUnit");
}

ObjectStream InstantiateAwakenTreePrefab(const BRUnitInfo& hero)
{
    const auto row = GetUnitInfo(hero.ID);
    if (!row)
        return ObjectStream::Empty();
    // The tree is chosen by the row's viewTreeID, not by the hero's id: heroes with viewTreeID 3
    // share "SkillTree3".
    return BMAsset::InstantiateAsObservable(CommonPack, fmt::format("SkillTree{}", row->viewTreeID));
}

} // namespace BMUnit
