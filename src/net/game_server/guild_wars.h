/*
 * Guild wars streams. Joining and the reward come in two forms, one for Pvp and one for Pve.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnGuildWarsApplicationAck;
inline SessionStream<std::int32_t> OnGuildWarsDefensePartyChangeAck;
inline SessionStream<std::int32_t> OnCheckGuildWarsInfoAck;
inline SessionStream<std::int32_t> OnJoinGuildWarsPvpAck;
inline SessionStream<std::int32_t> OnPlayGuildWarsPvpRewardAck;
inline SessionStream<std::int32_t> OnJoinGuildWarsPveAck;
inline SessionStream<std::int32_t> OnPlayGuildWarsPveRewardAck;
inline SessionStream<std::int32_t> OnGetGuildWarsRankInfoAck;
inline SessionStream<std::int32_t> OnGuildWarsCancelAck;
inline SessionStream<std::int32_t> OnChangeGuildWarsBuffAck;
// The only record among these streams; a subscriber needs the full definition of
// BRGuildWarsPvpIndex to read it.
inline SessionStream<Ref<BRGuildWarsPvpIndex>> OnGetGuildWarsPvpIndexAck;

} // namespace GameServer
