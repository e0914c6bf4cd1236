/*
 * Keeps the player's artifacts in the current state by UID and works out how much room is left for
 * more. Batch changes go through the single add and remove. The free space is derived at each call
 * from the number of entries and a maximum made of a resource and a skin bonus, so it follows a
 * change in any of them at once.
 */
#include "data/player/possessions/artifacts.h"

#include "base/enums/rewards/resource_type.h"
#include "base/record_lists.h"
#include "base/records/items/br_artifact_info.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/items/items.h"
#include "engine/core/numbers.h"
#include "engine/core/sort.h"

namespace BMUserInfo {

namespace {

// With fewer free places than this, the inventory no longer holds plays back.
constexpr std::int32_t LeastSpaceThatLimits = 6;

} // namespace

void AddArtifact(const Ref<BRArtifactInfo>& artifact)
{
    State().UserArtifact.Set(artifact->UID, artifact);
}

// Also notes each piece in changeValue, which the overload for one artifact does not do.
void AddArtifact(const std::vector<Ref<BRArtifactInfo>>& artifacts, ChangeMap& changeValue)
{
    for (const auto& artifact : artifacts) {
        NoteNewPiece(changeValue, *artifact);
        AddArtifact(artifact);
    }
}

void DelArtifact(const std::vector<Ref<BRArtifactInfo>>& artifacts)
{
    for (const auto& artifact : artifacts)
        RemoveArtifact(artifact->UID);
}

void RemoveArtifact(std::int64_t uid)
{
    State().UserArtifact.Remove(uid);
}

void RemoveArtifact(const std::vector<std::int64_t>& uids)
{
    for (const auto uid : uids)
        RemoveArtifact(uid);
}

Ref<BRArtifactInfo> GetArtifactInfo(std::int64_t uid)
{
    return State().UserArtifact.Get(uid);
}

std::vector<Ref<BRArtifactInfo>> GetArtifactList()
{
    auto artifacts = State().UserArtifact.Values();
    SortByDescending(artifacts, [](const Ref<BRArtifactInfo>& artifact) {
        const auto item = BMUnit::GetItemInfo(artifact->ID);
        // An ID without an item row counts as grade 0. Later parts only break ties: at equal
        // grade, 3 upgrade points with enchant level 0 come before 2 points with level 9.
        return std::tuple(item ? item->itemGrade : 0, artifact->GetUpgradePoint(), artifact->EnchantLevel);
    });
    return artifacts;
}

std::int32_t GetArtifactListCount()
{
    return CountOf(State().UserArtifact);
}

std::int32_t GetArtifactInventoryMax()
{
    return Saturate32(GetResourceValue(ResourceType::Artifact_Inven_Max) +
                      BMUnit::GetSkinCollectionEffectValue(SkinCollecitonEffect::ArtifactAddInventory));
}

std::int32_t GetArtifactInventorySpace()
{
    const auto used = GetArtifactListCount();
    // The larger of the two keeps the result from going negative: 90 used of 100 leaves 10, while
    // 103 used of 100 gives 103 - 103 = 0.
    return std::max(GetArtifactInventoryMax(), used) - used;
}

bool CheckArtifactInventorySpace(std::int32_t playCount)
{
    const auto space = GetArtifactInventorySpace();
    // For 20 plays, 25 free places pass and 10 do not, but 5 pass again because they are below the
    // limit of 6.
    return space >= playCount || space < LeastSpaceThatLimits;
}

} // namespace BMUserInfo
