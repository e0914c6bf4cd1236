#pragma once

#include "framework/scenes/kept_drawn.h"
#include "net/game_server/guild.h"
#include "net/game_server/guild_hall.h"
#include "net/game_server/guild_members.h"
#include "net/game_server/guild_raid.h"

// KeepDrawn for what shows the record of the player's guild: its level, its funds, its buffs or its terms.
template<class... T> void KeepGuildDrawn(Owner* screen, std::function<void()> draw, const Stream<T>&... others)
{
    KeepDrawn(screen, std::move(draw), GameServer::OnGetGuildInfoAck(), GameServer::OnGuildInfoUpdateNot(),
              GameServer::OnChangeGuildInfoAck(), GameServer::OnChangeGuildCommentAck(),
              GameServer::OnChangeGuildMemberStateAck(), GameServer::OnGuildDonationAck(), GameServer::OnLevelUpGuildShopAck(),
              GameServer::OnOpenGuildRaidAck(), others...);
}
