/*
 * Lets a player rename himself and choose the profile and wallpaper that others see. Each handler
 * checks the request first, then writes to State() and answers with the UserInfo of his own card.
 * A new name must also be paid for, between the check and the write.
 */
#include "server/calls/game/profile.h"
#include "base/records/account/br_user_info.h"
#include "data/player/possessions/resources.h"
#include "data/rules/nicknames.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/names.h"

namespace Server {

namespace {

constexpr std::int32_t NameTaken = -9105;

} // namespace

HANDLER(NickNameChange, std::string name)
{
    RequireFitName(name);
    // New accounts are called so, and change it for free.
    Require(ToLower(name).find("hero#") == std::string::npos, NameNotAllowed);
    // He may write his own in another way, but doesn't pay for the same again.
    const auto isTaken = [&](const auto& card) {
        return ToLower(card->NickName) == ToLower(name) && (card->AccountID != AccountID() || card->NickName == name);
    };
    // The owner of "Anna" may become "ANNA", but "Anna" again is refused, as is "anna" for anybody
    // else.
    Require(std::ranges::none_of(All<Card>(), isTaken), NameTaken);
    Pay(ResourceType::TotalCash, -1, BMUserInfo::GetNickNameChangeCost());
    State().NickName = name;
    Reply(OwnCard()->UserInfo(), Changes());
}

HANDLER(RepresentProfileChange, std::int32_t profileID)
{
    Require(BMUserInfo::GetResourceValue(ResourceType::Profile, profileID) > 0, NotOwned);
    State().ProfileID = profileID;
    Reply(OwnCard()->UserInfo());
}

HANDLER(ChangeWallPaper, std::int32_t wallpaperID)
{
    // Wallpaper 0 needs no owning, so it passes without a look at his resources.
    Require(wallpaperID == 0 || BMUserInfo::GetResourceValue(ResourceType::WallPaper, wallpaperID) > 0, NotOwned);
    State().WallPaperID = wallpaperID;
    Reply(OwnCard()->UserInfo());
}

WHEN(MadeVeteran)
{
    for (const std::int32_t wallpaperID : {1, 2})
        Grant(ResourceType::WallPaper, wallpaperID, 1);
}

} // namespace Server
