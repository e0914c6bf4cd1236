#pragma once

#include "base/type3_key.h"

struct ArtifactRandStatSelect;
struct ArtifactUniqueEffect;
struct DealMeta;
struct DungeonData;
struct RemoveGradeReturnInfo;
struct RemoveTierReturnInfo;
struct ResourceInfo;
struct ResourceRefreshInfo;

// Whether a key is that of a table row. Where the row's key has only two parts, the third is not looked at.
namespace Type3KeyExtension {

bool CompareKey(const Type3Key& key, const ResourceInfo& row);
bool CompareKey(const Type3Key& key, const ResourceRefreshInfo& row);
bool CompareKey(const Type3Key& key, const ArtifactUniqueEffect& row);
bool CompareKey(const Type3Key& key, const ArtifactRandStatSelect& row);
bool CompareKey(const Type3Key& key, const RemoveGradeReturnInfo& row);
bool CompareKey(const Type3Key& key, const RemoveTierReturnInfo& row);
bool CompareKey(const Type3Key& key, const DungeonData& row);
bool CompareKey(const Type3Key& key, const DealMeta& meter);

} // namespace Type3KeyExtension
