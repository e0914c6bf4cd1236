#pragma once

#include "engine/scene/scene_object.h"

struct BRResourceInfo;

// Lets a box fall into `parent` and opens it, the more splendidly the better the first artifact among the rewards is.
// Without an artifact it ends at once.
Sequence PlayBossRewardBox(std::vector<Ref<BRResourceInfo>> rewards, Link<SceneObject> parent);
