#pragma once

#include "base/enums/rewards/resource_type.h"

class BCTMPro;
class Image;

// The store's figures, put on the screen.
namespace BMUserInfo {

// Fills the label with the amount, and with the cap of a resource that refills.
void SetResource(BCTMPro& label, ResourceType type1, std::int32_t type2 = -1, std::int32_t type3 = -1);

// Fills the label with the accrued tier rewards and their cap.
void SetArenaTierRewardCount(BCTMPro& label);
// Fills the image as far as the running interval has come.
void SetArenaTierRewardTime(Image& image);

} // namespace BMUserInfo
