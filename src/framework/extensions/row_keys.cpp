/*
 * Matches a three-part key against table rows by taking or building the row's own key and
 * comparing the two. Every overload but the one for ResourceInfo goes through a helper that looks
 * at the first two parts alone, so keys that differ just in the third match the same row.
 */
#include "framework/extensions/row_keys.h"

#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/resource_rows.h"
#include "data/rules/battles/deal_meta.h"
#include "data/rules/dungeons/dungeon_data.h"

namespace Type3KeyExtension {
namespace {

// With a = (3, 7, 1) and b = (3, 7, 9) this is true; with b = (3, 8, 1) it is false.
bool BeginAlike(const Type3Key& a, const Type3Key& b)
{
    return a.Type1 == b.Type1 && a.Type2 == b.Type2;
}

} // namespace

bool CompareKey(const Type3Key& key, const ResourceInfo& row)
{
    return key == row.Key();
}
bool CompareKey(const Type3Key& key, const ResourceRefreshInfo& row)
{
    return BeginAlike(key, row.Key());
}
bool CompareKey(const Type3Key& key, const ArtifactUniqueEffect& row)
{
    return BeginAlike(key, row.Key());
}
bool CompareKey(const Type3Key& key, const ArtifactRandStatSelect& row)
{
    return BeginAlike(key, row.Key());
}
bool CompareKey(const Type3Key& key, const RemoveGradeReturnInfo& row)
{
    return BeginAlike(key, row.Key());
}
bool CompareKey(const Type3Key& key, const RemoveTierReturnInfo& row)
{
    return BeginAlike(key, row.Key());
}

bool CompareKey(const Type3Key& key, const DungeonData& row)
{
    // The order counts: the group is the first part, the stage the second.
    return BeginAlike(key, Type3Key::GetKey(row.TrainingTowerGroup, row.Stage_index));
}

bool CompareKey(const Type3Key& key, const DealMeta& meter)
{
    return BeginAlike(key, Type3Key::GetKey(meter.team, meter.pos));
}

} // namespace Type3KeyExtension
