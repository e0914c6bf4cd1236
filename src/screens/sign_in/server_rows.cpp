/*
 * Fills the rows of the server-select popup from the server's records. The popup copies a row,
 * hands it an index and a record, and the row derives its stripe, texts and colours from them. A
 * nation's row is marked separately through SetSelect, since the choice can change while the row
 * stays; a group's row is built anew each time and marks itself while it is filled.
 */
#include "screens/sign_in/server_rows.h"

#include "account/auth.h"
#include "account/server_info.h"
#include "base/records/account/br_account_info.h"
#include "base/records/account/br_server_group_info.h"
#include "content/texts/bm_string.h"
#include "data/player/user_rank.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/resources.h"
#include "framework/text/bctm_pro.h"

COMPONENT(ServerContry)
COMPONENT(ServerGroupUIBar)

namespace {

constexpr std::int32_t QuietText = "serverSelect.quiet"_text;
constexpr std::int32_t BusyText = "serverSelect.busy"_text;
constexpr std::int32_t CrowdedText = "serverSelect.crowded"_text;

// So many players make a server that.
constexpr std::int32_t Busy = 200, Crowded = 1000;

// How a group looks for its number of players: the colour goes to the icon, the name and the load
// text alike.
struct ServerLoad {
    Color color;
    std::int32_t text;
};

ServerLoad LoadOf(std::int32_t userCount)
{
    // The limits belong to the higher step: 199 players are quiet, 200 and 999 are busy, 1000 are
    // crowded.
    if (userCount < Busy)
        return {Color::White(), QuietText};
    return userCount < Crowded ? ServerLoad{Color::Bytes(255, 168, 43), BusyText}
                               : ServerLoad{Color::Bytes(255, 51, 41), CrowdedText};
}

Color Stripe(bool isLight)
{
    // White at an alpha of 10 or 1 out of 255, so the stripes are barely visible tints of what
    // lies behind.
    return Color::Bytes(255, 255, 255, isLight ? 10 : 1);
}

} // namespace

std::string GroupName(const BRServerGroupInfo& group)
{
    // The server sends the name as a text id written in digits. Anything that is no number becomes
    // -1.
    return BMString::GetString(ParseInt(group.ServerName).value_or(-1), group.GroupID);
}

void ServerContry::SetNation(std::int32_t index, const DownloadServerInfo& nation)
{
    contryID = nation.nationID;
    chapterImg->SetColor(Stripe(index % 2 != 0));
    chapterName->SetStringID(nation.nationName);
}

void ServerContry::SetSelect()
{
    selectObject->Show(contryID == BMAuth::State().selectNationID);
}

void ServerGroupUIBar::SetServerGroup(std::int32_t index, const CenterserverGroupInfo& group)
{
    const ServerLoad load = LoadOf(group.serverInfo->UserCount);
    chapterImg->SetColor(Stripe(index % 2 == 0));
    icon->SetColor(load.color);
    serverName->ShowText(GroupName(*group.serverInfo));
    serverName->SetColor(load.color);
    serverLoad->SetStringID(load.text);
    selectObject->Show(group.serverInfo->GroupID == BMAuth::State().selectServerGroup);

    noneAccount->Show(group.accountInfo.empty());
    // Stays hidden until the portrait has been answered, so that the account doesn't appear half
    // filled.
    accountInfo->Show(false);
    if (group.accountInfo.empty())
        return;

    // Only the first account of the group is shown. The list is known not to be empty here.
    const BRAccountInfo& account = *group.accountInfo.front();
    level->SetText(BMUserInfo::GetUserRank(account.Exp));
    userName->SetText(account.NickName);
    const auto portrait =
        Type3Key::GetKey(ResourceType::Profile, account.RepresentProfile, BMUnit::GetSkinIndexBySkinID(account.SkinID));
    // A missing portrait hides only the picture; level and name are shown all the same.
    BMResource::SetIconImg(portrait, ResourceIconScaleType::medium, accountUnit).Subscribe(this, [this](const Ref<Sprite>& face) {
        accountUnit->Object()->Show(bool(face));
        accountInfo->Show(true);
    });
}
