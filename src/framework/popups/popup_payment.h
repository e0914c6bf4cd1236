#pragma once

#include "net/session/request_guard.h"

class PopupBoxBase;

// The guard of what a popup sells. Until the server has answered, the player can't close that popup: he could open it again, and
// pay for the next step at a price that he hasn't seen.
//     PaymentOf(*this).Send(
//         this, [&] { GameServer::UnitLevelUpReq(hero->UID); }, GameServer::OnUnitLevelUpAck(), [this] { Celebrate(); });
RequestGuard& PaymentOf(PopupBoxBase& popup);

// Whether that is under way. While its reply is being handled it no longer is.
bool IsPaying(const PopupBoxBase& popup);
