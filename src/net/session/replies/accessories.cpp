/*
 * Brings the replies about accessories into the player's data and tells the screens about them.
 * The changes are taken over before an event is published, so whoever reacts to it finds the new
 * state, and where the hero has to be refreshed, that comes after the event.
 */
#include "data/player/possessions/accessories.h"
#include "base/records/items/br_accessory_info.h"
#include "content/texts/bm_string.h"
#include "framework/actions/instant_summon.h"
#include "framework/popups/message_popups.h"
#include "net/game_server/accessories.h"
#include "net/protocol/game/accessories.h"
#include "net/protocol/game/accessories_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

constexpr std::int32_t NoSummonResource = -610;
constexpr std::int32_t VisitShopText = 8424;

} // namespace

// A re-roll is only offered; the next reply keeps or drops it.
REPLY(AccessoryStatChange, Changes changes, Ref<BRAccessoryInfo> offered)
{
    Apply(changes);
    State().lastAccessoryResult = offered;
    Publish(OnAccessoryStatChangeAck, offered);
}

REPLY(AccessoryStatChangeFix, Changes changes)
{
    Apply(changes);
    // An empty record rather than null: the offer is gone, yet the last result can still be read.
    State().lastAccessoryResult = Ref<BRAccessoryInfo>::Make();
    Publish(OnAccessoryStatChangeFixAck, 0);
    RefreshHero(changes);
}

REPLY(AccessoryChangeLock, Changes changes)
{
    Apply(changes);
    for (const auto& accessory : changes->vecChangeAccessoryInfo)
        Publish(OnAccessoryChangeLockAck, accessory->UID);
}

REPLY(AccessoryCompose, bool hasWorked, Ref<BRAccessoryComposeRelayPoint> points, Changes changes)
{
    Apply(changes);
    BMUserInfo::AddAccessoryComposeRelayPoint(points);
    // A failed attempt has its effects too, so the changes and the points are already stored here.
    // Null tells the listeners that nothing was made.
    if (!hasWorked)
        return Publish(OnAccessoryComposeAck, nullptr);
    // A copy, so that the fallback does not add to the changes themselves, which RefreshHero still
    // gets. If nothing was added, the first changed accessory counts as the one made.
    auto made = changes->vecAddAccessoryInfo;
    if (made.empty() && !changes->vecChangeAccessoryInfo.empty())
        made.push_back(changes->vecChangeAccessoryInfo.front());
    for (const auto& accessory : made) {
        Publish(OnAccessoryComposeAck, accessory);
        RefreshHero(changes);
    }
}

REPLY(AccessorySell, Changes changes)
{
    GainAndShow(changes);
    Publish(OnAccessorySellAck, 0);
    RefreshHero(changes);
}

CODE_ON(AccessoryGacha, OnAccessoryGachaAck)
REPLY(AccessoryGacha, Changes changes, Rewards drawn)
{
    Apply(changes);
    KeepAccessorySummon(drawn, changes);
    TellWhoLeft(drawn);
}

REFUSAL(AccessoryGacha)
{
    // This one code leads to a question whether to visit the shop; the others are shown as server
    // errors.
    if (error != NoSummonResource)
        return ShowServerError(error);
    BMPopupBox::ShowQuestion(BMString::GetString(VisitShopText), &Owner::Program(), BMUserInfo::GoToStore);
}
