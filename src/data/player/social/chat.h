#pragma once

#include "engine/core/ref.h"

struct BRAlienDungeonInfo;
struct BRChatInfo;
struct BRClientChatInfo;

// The servers only relay chat; the client keeps the latest lines.
namespace BMUserInfo {

// Adds a line to the world's or the guild's chat, by its channel.
void AddChat(const Ref<BRChatInfo>& chatInfo);
// Adds a line to the world's chat that invites to an alien dungeon. It shows no time.
void AddSharedAlienDungeon(const Ref<BRAlienDungeonInfo>& dungeon);
void AddWorldRaidChat(const Ref<BRChatInfo>& chatInfo);

// Oldest first, without the lines of blocked players.
std::vector<Ref<BRClientChatInfo>> GetWorldChatList();
std::vector<Ref<BRClientChatInfo>> GetGuildChatList();
std::vector<Ref<BRClientChatInfo>> GetWorldRaidChatList();

// The channel of the player's guild; -1 without one.
std::int32_t GetGuildChatChannel();

// The chat window's opacity, kept between 0 and 1.
float ChatAlphaValue();
void SetChatAlphaValue(float alpha);

} // namespace BMUserInfo
