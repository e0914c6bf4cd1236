/*
 * Publishes alarms on a raid battle and checks that they become chat lines only on the client
 * whose player is the battle's RoomManager.
 */
#include "base/enums/echat_type.h"
#include "base/records/social/br_chat_info.h"
#include "battle/core/battle.h"
#include "content/texts/bm_string.h"
#include "data/player/records/br_client_chat_info.h"
#include "data/player/social/chat.h"
#include "sample/server/examples/examples.h"
#include "support/mode_test.h"

namespace {

using WorldRaidChatAlarms = ModeTest;

TEST_F(WorldRaidChatAlarms, OnlyTheClientThatComputesTheBattleTellsTheOthersOfThem)
{
    constexpr std::int32_t Text = "raidInvites.message"_text;
    Examples::Of(SceneType::EWorldRaidMultyPlay).front().prepare();
    Go(SceneType::EWorldRaidMultyPlay);
    PlayToControl();
    Battle& battle = *BattleScene()->battle;
    const std::int32_t host = battle.RoomManager;

    const auto before = BMUserInfo::GetWorldRaidChatList().size();
    // Another id in RoomManager makes this client a mere onlooker, so the alarm must leave the
    // chat's length unchanged.
    battle.RoomManager = 12345;
    battle.OnAlarm.Publish({WarningAlramType::ActiveSkill, Text});
    EXPECT_EQ(BMUserInfo::GetWorldRaidChatList().size(), before);

    battle.RoomManager = host;
    // With its own id restored the same client writes one line, and the alarm's 3 must be filled
    // into the text as GetString does it.
    battle.OnAlarm.Publish({WarningAlramType::WaitSkillTurn, Text, 3});
    ASSERT_EQ(BMUserInfo::GetWorldRaidChatList().size(), before + 1);
    const BRChatInfo& line = *BMUserInfo::GetWorldRaidChatList().back()->chatInfo;
    EXPECT_EQ(line.ChatType, ToInt(ECHAT_TYPE::INGAME_ALARM));
    EXPECT_EQ(line.ChatMsg, BMString::GetString(Text, 3));
    TakeWarnings();
}

} // namespace
