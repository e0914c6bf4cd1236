#include "widgets/social/friend_scroll_view.h"

#include "base/enums/bm_error.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/social/br_friend_info.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"
#include "data/player/user_rank.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/core/managed.h"
#include "engine/draw/text/markup.h"
#include "engine/ui/controls/aimed_presses.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/social.h"
#include "net/protocol/game/profile.h"
#include "net/protocol/game/social.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/social/chat_lines.h"
#include "widgets/social/player_lists.h"

COMPONENT(FriendScrollViewItem)
COMPONENT(FriendScrollView)

namespace {

using Relation = BRFriendInfo::TYPE;

constexpr std::int32_t DeleteQuestionText = 8942;
constexpr std::int32_t DeletedText = 8943;

Managed<AimedGuard> removal;

void ShowSpent(Link<Button> button, bool isSpent)
{
    const auto image = button->Object()->Get<Image>();
    image->SetMaterial(isSpent ? BRLocalData::grayScale() : nullptr);
    image->SetColor(Color::Named(isSpent ? "disabled" : "moss"));
}

} // namespace

void FriendScrollViewItem::Init(const Ref<BRFriendInfo>& info)
{
    friendInfo = info;
    nick->SetText(ChatLines::Name(info->Nickname));
    level->SetText(BMUserInfo::GetUserRank(info->Exp));
    atk->SetText(info->GetTotalPower());
    profile->SetIconType(ToInt(ResourceType::Profile), info->RepresentProfile, BMUnit::GetSkinIndexBySkinID(info->SkinID));
    ShowLastSeen();

    friendObj->Show(info->Type == ToInt(Relation::Friend));
    acceptObj->Show(info->Type == ToInt(Relation::Assept));
    findObj->Show(info->Type == ToInt(Relation::None));
    friendReceiveGfitBtn->Object()->Show(BMUserInfo::CheckSameSeasonDay(info->tmPointRecv));
    ShowSpent(friendSendGiftBtn, HasSentToday(*friendInfo));
    ShowSpent(friendReceiveGfitBtn, HasCollected(*friendInfo));
}

bool FriendScrollViewItem::Shows(const Ref<BRFriendInfo>& info) const
{
    return friendInfo->AccountID == info->AccountID && friendInfo->Type == info->Type;
}

void FriendScrollViewItem::Start()
{
    Interval(1).Subscribe(this, [this] { ShowLastSeen(); });
    detailBtn->OnPress().Subscribe(this, [this, id = friendInfo->AccountID] {
        if (id != BMUserInfo::State().AccountID)
            request.Send([id] { GameServer::GetUserInfoReq(id); });
    });
    WireFriend();
    WireStranger();
}

void FriendScrollViewItem::WireFriend()
{
    const std::int32_t id = friendInfo->AccountID;
    friendSendGiftBtn->OnPress().Subscribe(this, [this, id] {
        if (HasSentToday(*friendInfo))
            BMPopupBox::ShowClientError(BMError::Error_FriendPointSendLackOfTime);
        else
            request.Send([&] { GameServer::UpdateFriendPointReq({id}, {}); });
    });
    friendReceiveGfitBtn->OnPress().Subscribe(this, [this, id] {
        if (HasCollected(*friendInfo))
            BMPopupBox::ShowClientError(BMError::Error_FriendPointSendLackOfTime);
        else
            request.Send([&] { GameServer::UpdateFriendPointReq({}, {id}); });
    });
    friendPvPBtn->OnPress().Subscribe(this, [id] { BMScene::LoadScene(Ref<SAFriendAttack>::Make(id)); });

    // The list may be rebuilt while the question stands, so the answer does not hang on this row.
    friendDelBtn->OnPress().Subscribe(this, [this, id] {
        if (removal->IsBusy())
            return;
        BMPopupBox::ShowQuestion(BMString::GetString(DeleteQuestionText, Markup::Escape(ChatLines::Name(friendInfo->Nickname))),
                                 &Owner::Program(), [id] { removal->Send([id] { GameServer::DelFriendReq(id); }); })
            ->isYesALoss = true;
    });
    const auto isThis = [id](std::int32_t deleted) { return deleted == id; };
    GameServer::OnDelFriendAck().Merge(GameServer::OnDelFriendNot()).Where(isThis).Subscribe(this, [this] {
        Object()->Show(false);
    });
    GameServer::OnDelFriendAck().Where(isThis).Subscribe(this, [] { BMPopupBox::ShowToast(BMString::GetString(DeletedText)); });
}

void FriendScrollViewItem::WireStranger()
{
    findBtn->OnPress().Subscribe(this,
                                 [this] { request.Send([&] { GameServer::ApplicationFriendReq(friendInfo->AccountID); }); });
    for (const auto& [presses, answer] : {std::pair(AimedPresses(*acceptYesBtn, Pointer::DoubleTapSeconds), Relation::Friend),
                                          {AimedPresses(*accpetNoBtn), Relation::RemoveFriend}})
        presses.Subscribe(this, [this, answer] {
            request.Send([&] { GameServer::ChangeFriendInfoReq(friendInfo->AccountID, ToInt(answer)); });
        });
}

void FriendScrollViewItem::ShowLastSeen()
{
    ::ShowLastSeen(online, friendInfo->State, friendInfo->tmLastLogIn);
}
