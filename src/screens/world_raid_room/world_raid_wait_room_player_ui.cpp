/*
 * Shows one place of the wait room, either as an invitation or as a player with his guild, power,
 * figure and heroes. The screen calls Init or Empty at each redraw, and both end in
 * UpdatePartyInfo, so the cards never keep the heroes of a former player. A press on a player
 * opens a card about him, for which the record from the last Init is kept.
 */
#include "screens/world_raid_room/world_raid_wait_room_player_ui.h"

#include "base/enums/battle/e_unit_position.h"
#include "base/record_lists.h"
#include "base/records/arenas/br_room_user_info.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/battles/world_raid.h"
#include "data/player/player_state.h"
#include "data/rules/heroes/looks/profiles.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/world_raid.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/social/chat_lines.h"

COMPONENT(WorldRaidWaitRoomPlayerUI)

void WorldRaidWaitRoomPlayerUI::Start()
{
    inviteBtn->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox("PopupboxWorldRaidFriends"_popup); });
    playerBtn->OnPress().Subscribe(this, [this] { OpenPlayerCard(); });
}

void WorldRaidWaitRoomPlayerUI::OpenPlayerCard()
{
    // Nothing opens for an empty place or for the player himself.
    if (!roomUserInfo || roomUserInfo->AccountID == BMUserInfo::State().AccountID)
        return;
    const auto card = Ref<PBWorldRaidUserInfo>::Make();
    card->userInfo = roomUserInfo;
    // The popup is placed by the button's point on the screen, or at 0, 0 if there is none.
    const Vec3 point = CellParts::ScreenPointOf(*playerBtn->Object()).value_or(Vec3{});
    card->screenPoint = {point.x, point.y};
    BMPopupBox::ClosePopupBox(card->Popup()); // of whoever was looked at before
    BMPopupBox::ShowPopupBox(card, {.hasOverlay = false});
}

void WorldRaidWaitRoomPlayerUI::Empty()
{
    roomUserInfo = nullptr;
    userEmptyObj->Show(true);
    userObj->Show(false);
    // The offline mark is hidden separately, as ShowPlayer, which otherwise sets it, isn't called
    // for an empty place.
    offline->Show(false);
    UpdatePartyInfo();
}

void WorldRaidWaitRoomPlayerUI::Init(const Ref<BRRoomUserInfo>& userInfo)
{
    roomUserInfo = userInfo;
    userEmptyObj->Show(false);
    userObj->Show(true);
    ShowPlayer(*userInfo, userInfo->WaitRoomReady);
    guildText->SetText(ChatLines::Name(userInfo->GuildName));
    powerText->SetText(userInfo->TeamTotalPower);

    const std::int32_t figure =
        BMUnit::GetProfileDetailImage(userInfo->RepresentProfile, BMUnit::GetSkinIndexBySkinID(userInfo->SkinID));
    // Init runs at every change in the room. Without this check each one would set up the same
    // figure again and start its animation over.
    if (profile->detailID != figure)
        profile->SetDetailSkeleton(figure, UnitDetailSpineAniType::BasicWait, /*bShadow=*/false);
    UpdatePartyInfo();
}

// The player's own heroes are those that his next request brings along.
void WorldRaidWaitRoomPlayerUI::UpdatePartyInfo()
{
    // Stays empty for a place without a player, so that the loop below finds no slots and hides
    // all the cards.
    BMUserInfo::WorldRaidParty party;
    if (roomUserInfo && roomUserInfo->AccountID == BMUserInfo::State().AccountID)
        party = BMUserInfo::MakeWorldRaidPartyInfo(ToInt(player));
    else if (roomUserInfo)
        party = {roomUserInfo->vecUnitInfo, roomUserInfo->vecPartyInfo};

    using enum EUnitPosition;
    for (const auto& [card, position] : {std::pair(front1, EFront_1),
                                         {front2, EFront_2},
                                         {back1, EBack_1},
                                         {back2, EBack_2},
                                         {back3, EBack_3},
                                         {back4, EBack_4}}) {
        // Slots are found by their index and not by their order in the list: a party with only
        // EFront_2 and EBack_1 fills those two cards and hides the other four.
        const auto slot = FindBy(party.partyInfo, &BRPartyInfo::SlotIndex, ToInt(position));
        ShowPart(card, bool(slot));
        // A card link may be unset, and is then skipped. The hero is matched by UID, as the two
        // lists needn't have the same order.
        if (card && slot)
            card->Init(FindBy(party.unitInfo, &BRUnitInfo::UID, slot->UnitUID));
    }
}
