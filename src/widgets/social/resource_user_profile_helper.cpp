#include "widgets/social/resource_user_profile_helper.h"

#include "base/enums/rewards/resource_type.h"
#include "data/rules/heroes/looks/skins.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_icon_helper.h"

COMPONENT(ResourceUserProfileHelper)

void ResourceUserProfileHelper::SetProfile(std::int32_t representProfile, std::int32_t skinID)
{
    userprofile->SetIconType(ToInt(ResourceType::Profile), representProfile, BMUnit::GetSkinIndexBySkinID(skinID));
}

void ResourceUserProfileHelper::SetGrayScale(bool gray)
{
    userprofile->SetGrayScale(gray);
}
