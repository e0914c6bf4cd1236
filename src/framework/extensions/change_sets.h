#pragma once

#include "base/records/fwd.h"
#include "engine/core/ref.h"

#include <vector>

namespace BromExtentions {

// The first record that a change set adds, or else the first that it changes, or none.
Ref<BRUnitInfo> FirstChangeUnit(const BRCheckServerInfo& changes);
Ref<BRArtifactInfo> FirstChangeArifact(const BRCheckServerInfo& changes);
Ref<BRSceneCard> FirstChangeSceneCard(const BRCheckServerInfo& changes);

// Appends what the change set's new mail holds, as copies that are marked as mail.
void ConvertPostToBrResource(const BRCheckServerInfo& changes, std::vector<Ref<BRResourceInfo>>& list);

} // namespace BromExtentions
