#pragma once

#include "base/records/fwd.h"

namespace Server {

// Grants the single draw that a video is worth, and answers it.
std::vector<Ref<BRResourceInfo>> SummonEquipmentForVideo();

} // namespace Server
