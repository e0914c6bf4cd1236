/*
 * Fills the rows of the room list and reports the row whose join button is pressed. Each row keeps
 * its room, so the listener takes the group and index from the row at that moment. Whether the
 * raid is open only changes the look here; the press is published regardless.
 */
#include "screens/world_raid/world_raid_party_play_room_scroll_view.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/arenas/br_room_user_info.h"
#include "data/player/battles/world_raid.h"
#include "data/player/user_rank.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/modes/world_raid.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/social/chat_lines.h"

COMPONENT(WorldRaidPartyPlayRoomScrollViewItemUserInfoUI)
COMPONENT(WorldRaidPartyPlayRoomScrollViewItem)
COMPONENT(WorldRaidPartyPlayRoomScrollView)

namespace {

constexpr Color ClosedTitle{1, 0, 0};

} // namespace

void WorldRaidPartyPlayRoomScrollViewItemUserInfoUI::Init(const BRRoomUserInfo& user)
{
    ShowUser(true);
    profile->SetIconType(ToInt(ResourceType::Profile), user.RepresentProfile, BMUnit::GetSkinIndexBySkinID(user.SkinID));
    nickNameText->SetText(ChatLines::Name(user.Nickname));
    userLevelText->SetText(BMUserInfo::GetUserRank(user.Exp));
}

// Member and waiting message exclude each other, so a place filled anew shows nobody from before.
void WorldRaidPartyPlayRoomScrollViewItemUserInfoUI::ShowUser(bool on)
{
    profile->Object()->Show(on);
    nickNameText->Object()->Show(on);
    userLevelText->Object()->Show(on);
    userWaitMesage->Show(!on);
}

void WorldRaidPartyPlayRoomScrollViewItem::Init(const Ref<BRSimpleWorldRaidRoom>& info)
{
    room = info;
    titleText->ShowText(BMContents::GetWorldRaidDungeonNameByGroupID(room->GroupID));
    const bool isOpen = BMUserInfo::CheckWorldRaidPartyDungeonOpen(room->GroupID);
    titleText->SetColor(isOpen ? Color::White() : ClosedTitle);
    lockImage->Object()->Show(!isOpen);
    // The dungeon depends on the room's size as well as its group; without a match (-1) the face
    // is left as it was.
    if (const auto dungeonID = BMContents::GetWorldRaidDungeonID(room->GroupID, room->MaxUser); dungeonID != -1)
        BMUnit::SetUnitProfile(BMContents::GetWorldRaidBossID(dungeonID), bossFace);

    // Runs over the places of the row, not the members: with 4 places and 2 members, 0 and 1 are
    // filled while 2 and 3 wait. A member past the last place isn't drawn.
    for (std::size_t i = 0; i < userInfos.size(); ++i)
        i < room->vecUser.size() ? userInfos[i]->Init(*room->vecUser[i]) : userInfos[i]->Init();
}

void WorldRaidPartyPlayRoomScrollView::InitFirstItem(Link<SceneObject> object)
{
    const auto row = object->Get<WorldRaidPartyPlayRoomScrollViewItem>();
    row->joinBtn->OnPress().Subscribe(row.Get(), [this, row] { itemClickSubject.Publish(row); });
}
