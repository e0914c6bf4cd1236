#pragma once

struct BRUserInfo;

namespace BMUserInfo {

// Takes over nickname, experience, profile, skin and wallpaper.
void SetUserInfo(const BRUserInfo& user);

// Whole days since the account was made.
std::int32_t GetJoinDay();

} // namespace BMUserInfo
