#pragma once

#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_check_server_info.h"
#include "data/player/player_state.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "net/session/br_net_game_server.h"
#include "net/session/reply_binding.h"

// Each file includes its own calls.
namespace GameServerC2S::Common {
}
namespace GameServerS2C {
class Stub;
} // namespace GameServerS2C
namespace GameServer {
}

// What the handlers of the game session are written with. net/session/reply_binding.h has their shape.
namespace GameReplies {

using namespace Replies;
using BMPopupBox::ShowPopupBox;
using BMPopupBox::ShowServerError;
using BMUserInfo::State;

using GameServerS2C::Stub;
using namespace GameServer;
namespace Receiver = GameServerS2C;
namespace Requests = GameServerC2S::Common;

using Changes = Ref<BRCheckServerInfo>;
using Parties = List<BRPartyInfo>;
using Rewards = List<BRResourceInfo>;

BRNetGameServer& Session();

void Apply(const Changes& changes);

// Applies the changes, and answers the gains that are worth showing.
[[nodiscard]] Rewards Gain(const Changes& changes);

// The rewards of a battle: those, followed by what the changes have sent to the mailbox.
Rewards WithMail(Rewards rewards, const Changes& changes);

// The reward popup, and a toast if the changes hold new mail.
void ShowRewards(const Rewards& rewards, const Changes& changes);
// The popup alone.
void ShowRewards(const Rewards& rewards);
// The popup, and for new mail the toast of the shops.
void ShowPurchase(const Rewards& rewards, const Changes& changes);

// Gain, then the popup with the toast. The second publishes 0 in between.
Rewards GainAndShow(const Changes& changes);
void GainTellAndShow(const Changes& changes, const SessionStream<std::int32_t>& stream);

// What the asking screen presents by itself. Whoever has left it is told where he is now, and nobody else.
void TellWhoLeft(const Rewards& gains);

// What somebody has asked to see. It opens only while his screen still stands.
void ShowAnswer(Ref<PopupBoxArg> record);

void StoreParties(const Parties& parties);
void Toast(std::int32_t stringID);

// Publishes the first hero of the changes, or none, for the hero screens to redraw.
void RefreshHero(const Changes& changes);
void ApplyAndRefreshHero(const Changes& changes);

// Leaves what a summon of accessories has drawn for the popup that shows it.
void KeepAccessorySummon(const Rewards& drawn, const Changes& changes);

// Publishes the uid of each goods whose count of purchases has changed.
void AnnounceGoods(const Changes& changes);

// For refusals: the error, and then its code on a stream.
void ShowErrorAndTell(std::int32_t error, const SessionStream<std::int32_t>& stream);
// The code of a shortage offers the missing resource, where it is for sale; any other shows the error.
void OfferOnShortage(std::int32_t error, std::int32_t shortageCode, ResourceType missing);
// The error, and then the main menu.
void ShowErrorAndLeave(std::int32_t error);
// The same where the player would be left in a battle that is over; elsewhere the error alone.
void ShowErrorOfEnd(std::int32_t error);

} // namespace GameReplies

// For the end of a battle.
#define LEAVE_ON_REFUSAL(Name) \
    REFUSAL(Name) \
    { \
        ShowErrorOfEnd(error); \
    }

// The subscriber decides what the code means.
#define NO_POPUP_ON_REFUSAL(Name) \
    REFUSAL(Name) {}
