/*
 * Shows another player's profile, rank, power and team from the argument given to InitPopupbox,
 * which must arrive before Start. Start wires the buttons and then fills the popup through Init.
 * Blocking, releasing and the end of a friendship all finish in ShowButtons, which reads the
 * current relation again instead of keeping a copy.
 */
#include "account/auth.h"
#include "account/chat_block_list.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/social/br_friend_info.h"
#include "content/texts/bm_string.h"
#include "data/player/social/friends.h"
#include "data/player/user_rank.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/social.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/social.h"
#include "net/protocol/game/social.h"
#include "net/session/request_guard.h"
#include "screens/social/chat_user_block_scroll_view.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/social/chat_lines.h"

namespace {

constexpr std::int32_t BlockedText = 34834;

} // namespace

// Another player with his team, whom the player may ask to be friends, or block in the chat.
class PopupboxChatUserInfo : public PopupBoxBase {
public:
    Link<ResourceIconHelper> profile;
    Link<UnitDetailSkeletonHelper> illustration;
    Link<BCTMPro> levelText, attackText;
    Link<Label> nameText, guildNameText;
    Link<UnitProfile> unit1, unit2, unit3, unit4;
    Link<Button> friendAcceptBtn, friendBlockBtn, friendBlockReleaseBtn;
    FIELDS_OF(PopupBoxBase, profile, illustration, levelText, attackText, nameText, guildNameText, unit1, unit2, unit3, unit4,
              friendAcceptBtn, friendBlockBtn, friendBlockReleaseBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBChatUserInfo>(boxArg); }

protected:
    void Start() override
    {
        friendAcceptBtn->OnPress().Subscribe(
            this, [this] { friendRequest.Send([&] { GameServer::ApplicationFriendReq(arg->AccountID); }); });
        friendBlockBtn->OnPress().Subscribe(this, [this] { Block(); });
        // The release comes first, since ShowButtons asks the block list which of the two buttons
        // to show.
        friendBlockReleaseBtn->OnPress().Subscribe(this, [this] {
            ReleaseChatBlock(arg->AccountID);
            ShowButtons();
        });
        // Who has just ended the friendship can be asked anew.
        GameServer::OnDelFriendNot().Subscribe(this, [this] { ShowButtons(); });
        Init();
    }

private:
    void Init()
    {
        // One index serves both the illustration and the profile icon, so they show the same skin.
        const std::int32_t skin = BMUnit::GetSkinIndexBySkinID(arg->SkinItemID);
        illustration->SetUnitAnimation(arg->RepresentProfile, UnitDetailSpineAniType::Wait, /*shadow=*/false, skin);
        profile->SetIconType(ToInt(ResourceType::Profile), arg->RepresentProfile, skin);
        nameText->SetText(ChatLines::Name(arg->Nickname));
        guildNameText->SetText(ChatLines::Guild(arg->guildName));

        // An Exp of -1 means that none was given, and the rank sent along is used: Exp -1 with
        // userRank 35 shows 35. An Exp of 0 is a real value and goes through GetUserRank. A rank
        // of 0 hides the label.
        const std::int32_t rank = arg->Exp != -1 ? BMUserInfo::GetUserRank(arg->Exp) : arg->userRank;
        levelText->Object()->Show(rank != 0);
        levelText->SetText(rank);
        attackText->SetText(arg->GetTotalPower());
        ShowTeam();
        ShowButtons();
    }

    void ShowTeam()
    {
        // The place moves on just when a card is filled. With two units, the first two cards take
        // places 0 and 1; place then stays at 2, so the others are hidden. Units beyond the fourth
        // aren't shown.
        for (std::size_t place = 0; const auto& card : {unit1, unit2, unit3, unit4}) {
            const bool isTaken = place < arg->vecUnitInfo.size();
            card->Object()->Show(isTaken);
            if (isTaken)
                card->Init(arg->vecUnitInfo[place++]);
        }
    }

    // Block and release are never shown together, and neither appears when the argument turns
    // bVisibleChatUserBlockBtn off. Call this after any change to the friends or the block list.
    void ShowButtons()
    {
        const bool isBlocked = BMAuth::IsBlockedChatUser(arg->AccountID);
        friendAcceptBtn->Object()->Show(!BMUserInfo::IsFriendOrAsked(arg->AccountID));
        friendBlockBtn->Object()->Show(arg->bVisibleChatUserBlockBtn && !isBlocked);
        friendBlockReleaseBtn->Object()->Show(arg->bVisibleChatUserBlockBtn && isBlocked);
    }

    void Block()
    {
        // The entry is built from what this popup was given, so its exp can be -1 here too. It is
        // added before ShowButtons, which then swaps block for release.
        BMAuth::AddChatUserBlockList({.nationID = BMAuth::State().selectNationID,
                                      .accountID = arg->AccountID,
                                      .nickname = arg->Nickname,
                                      .exp = arg->Exp,
                                      .representProfile = arg->RepresentProfile,
                                      .totalPower = arg->GetTotalPower()},
                                     /*save=*/true);
        BMPopupBox::ShowToast(BMString::GetString(BlockedText));
        ShowButtons();
    }

    Ref<PBChatUserInfo> arg;
    // Guards the friend application; Block doesn't go through it.
    RequestGuard friendRequest;
};
COMPONENT(PopupboxChatUserInfo)
