#pragma once

#include "engine/core/ref.h"

#include <string>
#include <vector>

struct BRCheckServerInfo;
struct BRResourceInfo;

// Show what the player has gained. None of them opens a reward popup for an empty list, or while hideReward is set.
namespace BMPopupBox {

// The first hero of the list; without one, the whole list.
void ShowPopupboxReward(const std::vector<Ref<BRResourceInfo>>& rewards);

// The same, with a title of its own above the list.
void ShowPopupboxReward(const std::vector<Ref<BRResourceInfo>>& rewards, const std::string& title);

// The same; if asked to, it also says that rewards have gone to the mail.
void ShowPopupboxReward(const std::vector<Ref<BRResourceInfo>>& rewards, const BRCheckServerInfo& changes, bool UsePostMessage);

// All heroes of the list, one after the other, and nothing else.
void ShowPopupboxUnitReward(const std::vector<Ref<BRResourceInfo>>& rewards);

// All heroes of the list; without one, the whole list.
void ShowPopupboxSelectGachaReward(const std::vector<Ref<BRResourceInfo>>& rewards);

// As ShowPopupboxReward, with the heart heater's own list popup.
void ShowPopupboxRewardHeartHeater(const std::vector<Ref<BRResourceInfo>>& rewards);

} // namespace BMPopupBox
