/*
 * Packs records into packets of plain integer words, reads them back, and feeds damaged packets to
 * the checker. A packet opens with its class and its counter, and the fields of the record follow.
 * WordsOf strips those two words so that a test can compare the fields alone. The other tests look
 * at the whole data, the counter or the warnings that Checked leaves.
 */
#include "battle/steps/step_payloads.h"
#include "support/battle_test.h"

using enum PlayPacketClassType;
using Words = std::vector<std::int64_t>;
using PlayGamePacketTest = BattleTest;

namespace {

template<class Record> Words WordsOf(const Record& record)
{
    const auto packet = PlayGamePacket::Of(None, record);
    // Reading the record back and packing it again must give as many words, so a field that one
    // direction skips is noticed.
    EXPECT_EQ(PlayGamePacket::Of(None, *packet->template Read<Record>())->data.size(), packet->data.size());
    return {packet->data.begin() + 2, packet->data.end()};
}

} // namespace

TEST_F(PlayGamePacketTest, RecordsTravelInTheirWireOrderAndFractionsAsMillionths)
{
    EXPECT_EQ(WordsOf(MultiPlayUnitChangeInfo()), (Words{-1, -1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0}));
    EXPECT_EQ(WordsOf(UnitPassivePacket()), (Words{0, 0, 0, 0, 0, 0, 0, 0, 1000000, 0, 0, 0}));
    // The fourth field goes out second. -0.25 becomes -250000 millionths, and -0.0000004 is less
    // than half a millionth, so it arrives as 0.
    EXPECT_EQ(WordsOf(MonsterPattern{1, 2, 3, 4, 5, 6, 7, 8, -0.25f, -0.0000004f, 9, 10}),
              (Words{1, 4, 2, 3, 5, 6, 7, 8, -250000, 0, 9, 10}));
    EXPECT_EQ(WordsOf(StartSyncAllInfo{8, 1, 2, 3, 4, EPlayStepType::WaitCount}), (Words{8, 1, 2, 3, 4, 2, 0, 0, 0}));
    EXPECT_EQ(WordsOf(MultiPlayUnitInfo{.currentHP = 1234.5678905})[2], 1'234'567'890);
}

TEST_F(PlayGamePacketTest, OnlyStepsAreCounted)
{
    // A step carries the counter's value and then raises it: the first takes 5 and the last 6,
    // though two uncounted packets with -1 lie between them.
    packetCnt() = 5;
    EXPECT_EQ(PlayGamePacket::Of(EGiveUpEndGameSyncInfo, GiveUpEndGameSyncPacket())->data, (Words{10, 5}));
    EXPECT_EQ(PlayGamePacket::Of(ECheckLastPacket, ReconnectReqPacket{7})->data, (Words{11, -1, 7}));
    EXPECT_EQ(PlayGamePacket::Of(ESelectTarget, SelectTargetPacket())->data, (Words{14, -1, -1, -1, -1, 0}));
    EXPECT_EQ(PlayGamePacket::Of(ENextUnitWaitNot, NextUnitWaitNot{UnitTeam::Team2p})->data, (Words{9, 6, 1}));
    EXPECT_EQ(std::pair(PlayGamePacket().GetPacketClassType(), GetPacketCount({{3}})), std::pair(None, -1));
    EXPECT_TRUE(PlayGamePacket::Checked({{14, -1, 7, 1, 1, -1}})->Read<SelectTargetPacket>()->enable);
}

TEST_F(PlayGamePacketTest, AWarningOfALaterTableSpoilsNoStep)
{
    const auto action =
        Ref<PlaySkillActionPacket>::Of({static_cast<WarningAlramType>(3), 0, Ref<MultiPlayUnitChangeInfo>::Make()});
    EXPECT_TRUE(PlayGamePacket::Checked(*PlayGamePacket::Of(ENextTrunSyncInfo, NextTrunSyncPacket{.turnActionSkill = {action}})));
}

TEST_F(PlayGamePacketTest, ACutOrSpoiledPacketIsDroppedWhole)
{
    Begin();
    PlayTurn();
    for (const auto& whole : RecordOf(*battle)) {
        EXPECT_TRUE(PlayGamePacket::Checked(whole));
        // The stride grows with the length: 0 to 8 are tried one by one, then 10, 12, 14, 16, 19
        // and so on, which keeps long packets affordable.
        for (std::size_t length = 0; length < whole.data.size(); length += 1 + length / 8)
            EXPECT_FALSE(PlayGamePacket::Checked({Words(whole.data.begin(), whole.data.begin() + length)})) << length;
    }

    Words nested{12, 0, 0, 0, 0, 0, 0, 1};
    // Each round opens one more record inside the last, so the reader has to give up at some depth
    // instead of following 100,000 levels.
    for (int depth = 0; depth < 100'000; ++depth)
        nested.insert(nested.end(), {0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0, 1});
    const std::pair<Words, const char*> cases[] = {
        {{15, 0}, "class is unknown"},
        {{9, -1, 0}, "no counter"},
        {{9, 0, 0, 0}, "left over"},
        {{9, 0, 4}, "enumerator"},
        {{14, -1, 7, 1, 15, 1}, "enumerator"},
        {{5, 0, 1, 0, 0, 0, 1, 0, 1, 4, -1, 0}, "enumerator"},
        {{4, 0, -1, 1, 1'000'000'000'000}, "longer than the packet"},
        {{4, 0, -1, 1, -1}, "longer than the packet"},
        {{4, 0, -1, 3, 0}, "impossible"},
        {{5, 0, INT32_MAX, 0, 0, 0, 0}, "impossible"},
        {{2, 0, 1, 2'000'000'000, 4, 8, 8, 7, 0, 0, 0, 0}, "impossible"},
        {nested, "too deeply"},
    };
    for (const auto& [words, reason] : cases) {
        // Older warnings are thrown away first, because the list must then hold exactly one, with
        // this case's reason.
        TakeWarnings();
        EXPECT_FALSE(PlayGamePacket::Checked({words}));
        EXPECT_THAT(TakeWarnings(), testing::ElementsAre(testing::HasSubstr(reason)));
    }
}
