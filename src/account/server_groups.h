#pragma once

#include "account/auth.h"

// The choice among the server groups that the center server has named for the player's nation.
namespace BMAuth {

// Empty until the center server has answered.
std::vector<CenterserverGroupInfo> GetSelectServerGroupList();
std::optional<CenterserverGroupInfo> GetCurrentSelectServer();

// The player's account in the chosen group; none if a new one is needed. Without a choice it first makes and saves one: the
// first group with an account, else the emptiest of the recommended.
Ref<BRAccountInfo> GetSelectServerGroupAccountInfo();

// The nation that a new account is registered with.
std::string GetCurrentNation();

} // namespace BMAuth
