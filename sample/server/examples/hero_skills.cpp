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

template<std::int32_t HeroID> void Select()
{
    BMUserInfo::State().SelectUnitUID = BMUserInfo::GetUnitInfoFromID(HeroID)->UID;
}

template<std::int32_t HeroID> Ref<PopupBoxArg> FirstSkillOf()
{
    const auto skill = Ref<PBSkillEnhance>::Make();
    skill->unitInfo = BMUserInfo::GetUnitInfoFromID(HeroID);
    return skill;
}

Ref<PopupBoxArg> CompleteSkill()
{
    const auto skill = FirstSkillOf<HeroWithSkins>().As<PBSkillEnhance>();
    skill->unitInfo = skill->unitInfo.Clone();
    skill->unitInfo->vecAwakenInfo = BMUnit::GetUnitAwakenTestPartsInfo(HeroWithSkins);
    return skill;
}

template<std::int32_t SkinID, std::int32_t GoodsUID> Ref<SceneArg> Offered()
{
    return Ref<SASkinShop>::Make(SkinID, BMUserInfo::GetShopInfo(GoodsUID));
}

const Scenes scenes{
    {SceneType::ESkinShop, [] {}, "", Offered<70004, 1604>}, {SceneType::ESkinShop, [] {}, "owned", Offered<70001, 1601>},
    {SceneType::EUnitSkillDetail, Select<HeroWithSkins>},    {SceneType::EUnitSkillDetail, Select<AwakenedHero>, "awakened"},
    {SceneType::EUnitDetailSkin, Select<HeroWithSkins>},
};

const Popups popups{
    {PopupBoxSkillEnhance, FirstSkillOf<HeroWithSkins>},
    {PopupBoxSkillEnhance, FirstSkillOf<HeroWithoutPieces>, "short"},
    {PopupBoxSkillEnhance, CompleteSkill, "complete"},
};

} // namespace
} // namespace Examples
