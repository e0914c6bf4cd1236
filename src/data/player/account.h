#pragma once

struct BRUserInfo;

namespace BMUserInfo {

// Takes over nickname, experience, profile, skin and wallpaper.
void SetUserInfo(const BRUserInfo& user);

} // namespace BMUserInfo
