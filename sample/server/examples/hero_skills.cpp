/*
 * Sets up the skin shop, the skill and skin scenes of a hero, and the popup that enhances a skill.
 * The scenes rely on shared player state, where a setup function stores the selected hero, or on
 * an argument that names a skin and its shop offer. The popups get a changed copy of a hero
 * instead, so their variants leave the player's record alone.
 */
#include "framework/popup_args/hero_skills.h"

#include "base/records/heroes/br_awaken_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/offers/shop.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/awakening.h"
#include "framework/scene_args/shop.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::int32_t HeroWithSkins = 1;
constexpr std::int32_t AwakenedHero = 7;
constexpr std::int32_t HeroWithoutPieces = 42;

// Needs the player to have the hero, since the record found is read at once for its uid.
template<std::int32_t HeroID> void Select()
{
    BMUserInfo::State().SelectUnitUID = BMUserInfo::GetUnitInfoFromID(HeroID)->UID;
}

// A copy with a uid of its own, since the popup looks up the player's heroes.
Ref<PopupBoxArg> FirstSkillOf(std::int32_t heroID, std::vector<Ref<BRAwakenInfo>> awakened = {})
{
    const auto skill = Ref<PBSkillEnhance>::Make();
    skill->unitInfo = BMUserInfo::GetUnitInfoFromID(heroID).Clone();
    skill->unitInfo->UID = ToInt(BRUnitInfo::ETYPE::TEMP);
    // Replaces whatever the copied hero had awakened, so the default empty list leaves no node at
    // all, as in the "closed" variant.
    skill->unitInfo->vecAwakenInfo = std::move(awakened);
    return skill;
}

// The first node leads to the skill's next level.
std::vector<Ref<BRAwakenInfo>> OnTheWay()
{
    return {Ref<BRAwakenInfo>::Of({.AwakenID = 1, .State = AwakenState::Active})};
}

template<std::int32_t SkinID, std::int32_t GoodsUID> Ref<SceneArg> Offered()
{
    return Ref<SASkinShop>::Make(SkinID, BMUserInfo::GetShopInfo(GoodsUID));
}

// The empty lambdas stand where a scene needs no setup; the two shop scenes differ just in the
// skin and offer of their arguments.
const Scenes scenes{
    {SceneType::ESkinShop, [] {}, "", Offered<70004, 1604>}, {SceneType::ESkinShop, [] {}, "owned", Offered<70001, 1601>},
    {SceneType::EUnitSkillDetail, Select<HeroWithSkins>},    {SceneType::EUnitSkillDetail, Select<AwakenedHero>, "awakened"},
    {SceneType::EUnitDetailSkin, Select<HeroWithSkins>},
};

// Hero 1 appears with one active node, with none and with the full test list, while "short" keeps
// the one node and changes the hero to 42.
const Popups popups{
    {"PopupBoxSkillEnhance"_popup, [] { return FirstSkillOf(HeroWithSkins, OnTheWay()); }},
    {"PopupBoxSkillEnhance"_popup, [] { return FirstSkillOf(HeroWithSkins); }, "closed"},
    {"PopupBoxSkillEnhance"_popup, [] { return FirstSkillOf(HeroWithoutPieces, OnTheWay()); }, "short"},
    {"PopupBoxSkillEnhance"_popup, [] { return FirstSkillOf(HeroWithSkins, BMUnit::GetUnitAwakenTestPartsInfo(HeroWithSkins)); },
     "complete"},
};

} // namespace
} // namespace Examples
