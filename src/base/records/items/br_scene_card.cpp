/*
 * Describes a card as a resource without its UID, so two cards in the same state give the same
 * description.
 */
#include "base/records/items/br_scene_card.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"

Ref<BRResourceInfo> BRSceneCard::ToBRResource() const
{
    return Ref<BRResourceInfo>::Make(ResourceType::SceneCard, ID, -1, EXP, SkillGrade, CardType);
}
