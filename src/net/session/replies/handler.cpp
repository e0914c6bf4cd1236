/*
 * Applies the changes that replies carry to the player's data, and turns what was gained into
 * popups, toasts and published events. Apply and Gain both pass the changes to CheckServerInfo;
 * Gain also collects the gains into the list that the Show functions display. A handler therefore
 * uses one of the two for a given set of changes, and uses it once. RefreshHero, AnnounceGoods and
 * the Show functions only read the changes, so applying them first is left to the caller.
 */
#include "net/session/replies/handler.h"

#include "base/enums/scene_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_shop_goods.h"
#include "content/texts/bm_string.h"
#include "data/player/change_set.h"
#include "data/player/possessions/parties.h"
#include "framework/extensions/change_sets.h"
#include "framework/extensions/reward_lists.h"
#include "framework/popup_args/rewards.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/purchase_popups.h"
#include "framework/popups/reward_popups.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/heroes.h"
#include "net/game_server/purchases.h"

namespace GameReplies {

namespace {

constexpr std::int32_t GoodsWentToMailText = 8739;

} // namespace

BRNetGameServer& Session()
{
    return BRNetGameServer::Instance();
}

void Apply(const Changes& changes)
{
    BMUserInfo::CheckServerInfo(*changes);
}

Rewards Gain(const Changes& changes)
{
    // CheckServerInfo fills this map while it applies the changes, so the list can't be had
    // without applying them.
    ChangeMap gains;
    BMUserInfo::CheckServerInfo(*changes, gains);
    return BromExtentions::RewardDisplayList(gains);
}

Rewards WithMail(Rewards rewards, const Changes& changes)
{
    BromExtentions::ConvertPostToBrResource(*changes, rewards);
    return rewards;
}

void ShowRewards(const Rewards& rewards, const Changes& changes)
{
    BMPopupBox::ShowPopupboxReward(rewards, *changes, /*UsePostMessage=*/true);
}

void ShowRewards(const Rewards& rewards)
{
    BMPopupBox::ShowPopupboxReward(rewards);
}

void ShowPurchase(const Rewards& rewards, const Changes& changes)
{
    // The overload without the changes is used on purpose: the popup isn't told of the mail, and
    // the toast below reports it in the words of the shops.
    ShowRewards(rewards);
    if (!changes->vecAddPost.empty())
        Toast(GoodsWentToMailText);
}

Rewards GainAndShow(const Changes& changes)
{
    Rewards rewards = Gain(changes);
    ShowRewards(rewards, changes);
    return rewards;
}

void GainTellAndShow(const Changes& changes, const SessionStream<std::int32_t>& stream)
{
    const Rewards rewards = Gain(changes);
    // Subscribers hear of the reply once the data is up to date, but before the popup is asked
    // for.
    Publish(stream, 0);
    ShowRewards(rewards, changes);
}

void StoreParties(const Parties& parties)
{
    BMUserInfo::AddParty(parties, /*update=*/true);
}

void Toast(std::int32_t stringID)
{
    BMPopupBox::ShowToast(BMString::GetString(stringID));
}

void RefreshHero(const Changes& changes)
{
    Publish(OnUnitDetailUpdateObservable, BromExtentions::FirstChangeUnit(*changes));
}

void ApplyAndRefreshHero(const Changes& changes)
{
    Apply(changes);
    RefreshHero(changes);
}

void KeepAccessorySummon(const Rewards& drawn, const Changes& changes)
{
    State().accessoryGachaEquipItemResult = drawn;
    State().accessoryGachaAccessoryResult = changes->vecAddAccessoryInfo;
}

void AnnounceGoods(const Changes& changes)
{
    // Added goods come before changed ones, and a uid that stands in both lists is published
    // twice.
    for (const auto* list : {&changes->vecAddShopGoods, &changes->vecChangeShopGoods})
        for (const auto& goods : *list)
            Publish(OnBuyShopGoodsAck, goods->GoodsUID);
}

void TellWhoLeft(const Rewards& gains)
{
    if (gains.empty() || Session().IsAskerHere())
        return;
    const auto list = Ref<PBGetReward>::Make();
    list->resourceList = gains;
    ShowPopupBox(list);
}

void ShowAnswer(Ref<PopupBoxArg> record)
{
    // If the asker has left, the record is dropped and nothing takes its place.
    if (Session().IsAskerHere())
        ShowPopupBox(std::move(record));
}

void ShowErrorAndTell(std::int32_t error, const SessionStream<std::int32_t>& stream)
{
    ShowServerError(error);
    Publish(stream, error);
}

void OfferOnShortage(std::int32_t error, std::int32_t shortageCode, ResourceType missing)
{
    // The offer is tried only for the shortage code, and the error is the fallback when
    // ShowDirectBuyGoods returns false. With error 12 and shortageCode 12, a failed offer ends in
    // ShowServerError(12); with error 13 no offer is tried at all.
    const bool isOffered = error == shortageCode && BMPopupBox::ShowDirectBuyGoods(ToInt(missing), -1, -1);
    if (!isOffered)
        ShowServerError(error);
}

void ShowErrorAndLeave(std::int32_t error)
{
    // The scene change is handed to the error popup as its callback instead of being made here, so
    // the message isn't swept away at once.
    ShowServerError(error, [] { BMScene::LoadScene(SceneType::EMenu); });
}

void ShowErrorOfEnd(std::int32_t error)
{
    BMScene::ingameScene() ? ShowErrorAndLeave(error) : ShowServerError(error);
}

} // namespace GameReplies
