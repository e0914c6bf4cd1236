/*
 * Turns hero ids, skins, grades, stats and skills into sprite names and starts loading those
 * sprites into the images passed in. Pictures of a hero mostly go through LoadHeroSprite, which
 * picks the pack by atlas name, while small icons go to LoadCommonSprite with a name built from a
 * number. The overloads that take a hero record read the worn skin from it and pass on to the
 * overloads that take ids. Where a table row decides the picture, a missing row ends the call
 * before anything is loaded.
 */
#include "data/rules/heroes/looks/sprites.h"

#include "base/records/heroes/br_unit_info.h"
#include "content/assets/asset.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/tables/row_search.h"
#include "data/rules/common_sprites.h"
#include "data/rules/heroes/looks/asset_names.h"
#include "data/rules/heroes/looks/colors.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/heroes/role_stats.h"
#include "data/rules/heroes/skills.h"
#include "data/rules/resources.h"

namespace BMUnit {

namespace {

// The group id is the index here, so the order of the names matters; a new group's name belongs at
// the end.
constexpr std::array GroupBackgrounds{"bx_538", "bx_451", "bx_452", "bx_450", "bx_487"};

// Each kind of hero picture has a pack of its own, named after its atlas.
Load<Ref<Sprite>> LoadHeroSprite(std::string_view atlas, const std::string& sprite, Link<Image> image)
{
    // The atlas name is also the last part of the pack's path: "chain" is read from
    // "spritepacker/units/chain".
    return BMAsset::LoadSpriteAsObservable(fmt::format("spritepacker/units/{}", atlas), atlas, sprite, image);
}

// Empty when the row is missing, so that the caller can tell "no such skill" from an icon numbered
// 0.
template<class Row> std::optional<std::int32_t> IconOf(Ref<const Row> row, std::string_view table, std::int32_t skillID)
{
    return Expected(row, table, skillID) ? std::optional(row->IconID) : std::nullopt;
}

std::optional<std::int32_t> SkillIcon(UnitSkillType kind, std::int32_t skillID)
{
    switch (kind) {
    case UnitSkillType::ChainSkill: return IconOf(GetActiveSkillInfo(skillID), "SkillActiveInfo", skillID);
    case UnitSkillType::PassiveSkill: return IconOf(GetPassiveInfo(skillID), "SkillPassiveInfo", skillID);
    case UnitSkillType::SpecialSkill: return IconOf(GetSpecialSkill(skillID), "SpecialSkillList", skillID);
    }
    // Kinds without a table above get icon 0 rather than an empty answer, so SetSkillIcon still
    // loads a sprite for them, one whose name ends in "_0".
    return 0;
}

} // namespace

void SetUnitProfileLong(const BRUnitInfo& hero, Link<Image> image)
{
    // GetSkinIndex answers -1 for a hero without a usable skin, and that -1 is handed on as the
    // skin index.
    SetUnitProfileLong(hero.ID, hero.GetSkinIndex(), image);
}

void SetUnitProfileLong(std::int32_t unitID, std::int32_t skinIndex, Link<Image> image)
{
    LoadHeroSprite("profilelong", GetUnitProfileLongString(unitID, skinIndex), image);
}

Load<Ref<Sprite>> SetUnitProfileDetailBack(const BRUnitInfo& hero, Link<Image> image)
{
    return SetUnitProfileDetailBack(hero.ID, hero.GetSkinIndex(), image);
}

Load<Ref<Sprite>> SetUnitProfileDetailBack(std::int32_t unitID, std::int32_t skinIndex, Link<Image> image)
{
    return LoadHeroSprite("profileback", GetUnitProfileDetailBackString(unitID, skinIndex), image);
}

void SetUnitProfile(std::int32_t unitID, Link<Image> image, std::int32_t skinIndex)
{
    // The face does not come from a hero pack: it is addressed like any other resource, by type,
    // hero and skin, and drawn at medium icon size.
    BMResource::SetIconImg(Type3Key::GetKey(ResourceType::Profile, unitID, skinIndex), ResourceIconScaleType::medium, image);
}

void SetUnitChainImg(std::int32_t unitID, std::int32_t skinIndex, Link<Image> image)
{
    LoadHeroSprite("chain", GetUnitChainImgString(unitID, skinIndex), image);
}

void SetUnit1ChainImg(std::int32_t unitID, std::int32_t skinIndex, Link<Image> image)
{
    LoadHeroSprite("chain", GetUnit1ChainImgString(unitID, skinIndex), image);
}

void SetUnitSpecialChainImg(std::int32_t unitID, std::int32_t skinIndex, Link<Image> image)
{
    LoadHeroSprite("chain", GetUnitSpecialChainImgString(unitID, skinIndex), image);
}

void GetUnitHeroDungeonImage(std::int32_t unitID, Link<Image> image)
{
    // This picture does not follow the worn skin: the index is fixed at -1, the same value that a
    // hero without a skin has.
    LoadHeroSprite("herodungeon", GetUnitHeroDungeonImageString(unitID, -1), image);
}

void SetHerodungeonUnitBackground(std::int32_t groupID, Link<Image> image)
{
    // Ids 0 to 4 have a background. Any other id, such as -1, leaves the image as it was instead
    // of reading outside the array.
    if (groupID >= 0 && groupID < std::ssize(GroupBackgrounds))
        BMAsset::LoadSprite("bigimage", "bigimageAtlas", GroupBackgrounds[groupID], image);
}

void SetUnitGradeIconString(std::int32_t grade, Link<Image> image)
{
    LoadCommonSprite(fmt::format("grade_icon_{}", grade), image);
}

void SetGradeSkillCoverSprite(std::int32_t grade, Link<Image> image)
{
    LoadCommonSprite(fmt::format("grade_cover_{}", grade), image);
}

void SetGradeSprite(EGrade grade, Link<Image> image)
{
    // The sprite name comes from the grade's own entry, not from its number; a grade without an
    // entry loads nothing.
    if (const auto entry = GetUnitGradeUIInfo(grade))
        LoadCommonSprite(entry->Imgfile, image);
}

void SetUnitRoleTypeIcon(std::int32_t roleType, Link<Image> image)
{
    LoadCommonSprite(fmt::format("role_icon_m_{}", roleType), image);
}

void SetUnitElementIcon(std::int32_t elementID, Link<Image> image)
{
    LoadCommonSprite(fmt::format("power_icon_m_{}", elementID), image);
}

void SetAwakenSlotRoleTypeIcon(RoleStatPointType type, Link<Image> image)
{
    // Role stats are numbered role by role, so the quotient is the role and the remainder, used in
    // SetAwakenSlotStatIcon, is the stat. With n stats per role, the value 2n + 1 gives role 2 and
    // stat 1.
    LoadCommonSprite(fmt::format("awakenRole_icon_m_{}", ToInt(type) / RoleStatTypesPerRole), image);
}

void SetAwakenSlotStatIcon(RoleStatPointType type, Link<Image> image)
{
    LoadCommonSprite(fmt::format("awakenStat_icon_m_{}", ToInt(type) % RoleStatTypesPerRole), image);
}

void SetSkillIcon(UnitSkillType kind, std::int32_t skillID, Link<Image> image)
{
    if (const auto icon = SkillIcon(kind, skillID))
        LoadCommonSprite(fmt::format("skill_{}_{}", kind, *icon), image);
}

Load<Ref<Sprite>> SetBuffIcon(std::int32_t buffID, Link<Image> image)
{
    return LoadCommonSprite(fmt::format("buff_icon_{}", buffID), image);
}

} // namespace BMUnit
