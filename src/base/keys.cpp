/*
 * Each overload picks the fields that identify one kind of record and passes them to the GetKey
 * for plain parts. Heroes, artifacts, accessories and scene cards lead with their own
 * ResourceType, so the same ID and UID in two kinds still give different keys. Resources and
 * counters use their three stored types as they are.
 */
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_collection_info.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/dungeons/br_alien_dungeon_info.h"
#include "base/records/dungeons/br_alien_dungeon_play_info.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "base/type3_int64.h"
#include "base/type3_int64_key.h"
#include "base/type3_key.h"

Type3Key Type3Key::GetKey(const BRResourceInfo& resource)
{
    return GetKey(resource.Type1, resource.Type2, resource.Type3);
}

// Only the slot's type and index count, so putting another hero in the slot leaves the key
// unchanged.
Type3Key Type3Key::GetKey(const BRPartyInfo& slot)
{
    return GetKey(slot.SlotType, slot.SlotIndex);
}

Type3Key Type3Key::GetKey(const BRUnitInfo& hero)
{
    return GetKey(ResourceType::Unit, hero.ID, hero.UID);
}

Type3Key Type3Key::GetKey(const BRArtifactInfo& artifact)
{
    return GetKey(ResourceType::Artifact, artifact.ID, artifact.UID);
}

Type3Key Type3Key::GetKey(const BRAccessoryInfo& accessory)
{
    return GetKey(ResourceType::Accessory, accessory.ID, accessory.UID);
}

Type3Key Type3Key::GetKey(const BRSceneCard& card)
{
    return GetKey(ResourceType::SceneCard, card.ID, card.UID);
}

// Type1 is a CollectionType here, not a ResourceType as in a resource's key.
Type3int64 Type3int64::GetKey(const BRCollectionInfo& counter)
{
    return GetKey(counter.Type1, counter.Type2, counter.Type3);
}

Type3Int64Key Type3Int64Key::GetKey(const BRAlienDungeonInfo& dungeon)
{
    return GetKey(dungeon.UID, dungeon.AccountID);
}

// DetectAccountID stands where the dungeon's key has AccountID.
Type3Int64Key Type3Int64Key::GetKey(const BRAlienDungeonPlayInfo& play)
{
    return GetKey(play.UID, play.DetectAccountID);
}
