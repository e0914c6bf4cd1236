#pragma once

#include "framework/scenes/kept_drawn.h"

// KeepDrawn for what shows the record of the player's guild: its level, its funds, its buffs or its terms.
template<class... T> void KeepGuildDrawn(Owner* screen, std::function<void()> draw, const Stream<T>&... others)
{
    auto& session = BRNetGameServer::Instance();
    KeepDrawn(screen, std::move(draw), session.OnGetGuildInfoAck(), session.OnGuildInfoUpdateNot(),
              session.OnChangeGuildInfoAck(), session.OnChangeGuildCommentAck(), session.OnChangeGuildMemberStateAck(),
              session.OnGuildDonationAck(), session.OnLevelUpGuildShopAck(), session.OnOpenGuildRaidAck(), others...);
}
