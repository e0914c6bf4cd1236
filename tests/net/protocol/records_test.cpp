/*
 * Checks the wire format of the protocol's records through their type descriptions instead of
 * field by field. The table pairs a record with the bytes it must take when its texts and lists
 * are empty, and one test measures that size by reading the record from a message without content.
 * Another fills the record with distinct values, sends it through a message and compares both ends
 * as JSON. The last shows that the fields of a base precede those of the record derived from it.
 */
#include "base/records/all.h"
#include "engine/core/json/json.h"
#include "net/transport/message.h"
#include "net/transport/message_marshal.h"

#include <gtest/gtest.h>

namespace {

// Gives every field a value that no other has, and every list two items.
void Fill(const Type& type, void* value, std::int64_t& next)
{
    // The counter is passed by reference through the recursion, so nested records and list items
    // go on counting where the outer one stood. Containers use up a number too: with next at 0, a
    // list of integers takes 1 and its items get 2 and 3.
    ++next;
    switch (type.kind) {
    case Type::Bool: *static_cast<bool*>(value) = next % 2; break;
    // The half shows that the fraction survives, and a float holds such small halves exactly: 7
    // becomes 7.5 with no rounding to blur the comparison.
    case Type::Real: *static_cast<float*>(value) = static_cast<float>(next) + 0.5f; break;
    // The Korean letter takes three bytes in UTF-8, so a length counted in characters would not
    // match one counted in bytes: number 12 gives three characters but five bytes.
    case Type::Text: *static_cast<std::string*>(value) = fmt::format("글{}", next); break;
    // A step is longer than a day, so both the date and the time of day change with each number: 1
    // gives 2 January 2020, 03:46:31.
    case Type::Date: *static_cast<DateTime*>(value) = DateTime(2020, 1, 1).AddSeconds(static_cast<double>(next * 99'991)); break;
    case Type::Shared: Fill(*type.item, type.make(value), next); break;
    case Type::Int: {
        // The number stands in the upper and the lower half, so a four-byte field gets it whole,
        // and an eight-byte field shows whether its upper half travels too. For 3 the eight bytes
        // hold 12884901891, and four of them hold 3.
        const std::int64_t inBothHalves = next << 32 | next;
        std::memcpy(value, &inBothHalves, type.size);
        break;
    }
    case Type::List:
        // Two items show that the second begins where the first ends and that their order is kept.
        // The resize must come before the addresses are taken, since growing a list may move its
        // items.
        type.resize(value, 2);
        Fill(*type.item, type.at(value, 0), next);
        Fill(*type.item, type.at(value, 1), next);
        break;
    case Type::Record:
        // The base is a description of its own, so its fields aren't expected among the record's
        // own ones. The address goes through toBase because a base need not begin where the
        // derived object does.
        if (type.base)
            Fill(*type.base, type.toBase(value), next);
        for (const Field& field : type.fields())
            Fill(*field.type, static_cast<char*>(value) + field.offset, next);
        break;
    // FAIL returns from this call only, so the outer calls go on to their other fields. A new kind
    // of type needs a case above before a record can use it.
    default: FAIL() << "a field has no wire form";
    }
}

struct RecordCase {
    std::string_view name;
    // Counted in bytes, without the message header.
    std::int32_t leastSize;
    const Type& type;
    std::shared_ptr<void> (*make)();
};

template<class T> RecordCase Case(std::int32_t leastSize)
{
    // A shared_ptr<void> made from a T* remembers how to delete a T, so the table can hold records
    // of different types. The lambda captures nothing and therefore converts to the plain function
    // pointer.
    return {TypeName<T>(), leastSize, TypeOf<T>::info, [] { return std::shared_ptr<void>(new T); }};
}

// Each record with the size that the servers give it when every text and list is empty.
const RecordCase records[] = {
    Case<BRAccessoryComposeRelayPoint>(12),
    Case<BRAccessoryEffectInfo>(20),
    Case<BRAccessoryInfo>(26),
    Case<BRAccountInfo>(88),
    Case<BRActionEvent>(30),
    Case<BRActionEventRewardState>(16),
    Case<BRAdventureInfo>(36),
    Case<BRAdvertisingReward>(24),
    Case<BRAlienDungeonInfo>(62),
    Case<BRAlienDungeonPlayInfo>(32),
    Case<BRAlienDungeonPlayRank>(40),
    Case<BRAlienInfo>(40),
    Case<BRAlienMonInfo>(20),
    Case<BRArenaBattleLog>(108),
    Case<BRArenaInfo>(111),
    Case<BRArenaMatchUser>(139),
    Case<BRArenaResult>(20),
    Case<BRArtifactEffectInfo>(24),
    Case<BRArtifactInfo>(38),
    Case<BRAttendanceEvent>(52),
    Case<BRAttendanceEvent2>(44),
    Case<BRAttendanceInfo>(24),
    Case<BRAttendanceMissionEvent>(48),
    Case<BRAttendanceRewardAck>(26),
    Case<BRAwakenInfo>(16),
    Case<BRAwakenStat>(8),
    Case<BRBossDungeonDailyReward>(12),
    Case<BRChatChannelPos>(12),
    Case<BRChatInfo>(32),
    Case<BRCheckEventInfo>(8),
    Case<BRCheckServerInfo>(102),
    Case<BRCollectionInfo>(20),
    Case<BRCommanderBGMSkillInfo>(16),
    Case<BRCommanderInfo>(20),
    Case<BRCommanderSkillInfo>(16),
    Case<BRContentsDailyPlayCount>(12),
    Case<BRContentsRanker>(74),
    Case<BRDimensionGacha>(18),
    Case<BRDimensionGachaSummon>(53),
    Case<BRDimensionGapInfo>(36),
    Case<BRDimensionGapPlay>(16),
    Case<BRDimensionGapStageInfo>(21),
    Case<BRDimensionGapStageMonsterInfo>(12),
    Case<BRDimensionGapUnitInfo>(16),
    Case<BRDungeonAutoPlayFastReward>(20),
    Case<BRDungeonAutoPlayInfo>(32),
    Case<BRDungeonOpenEnable>(32),
    Case<BREventDungeonInfo>(10),
    Case<BREventDungeonMonInfo>(20),
    Case<BREventInfo>(76),
    Case<BRFriendInfo>(94),
    Case<BRGachaChoiceCubeInfo>(16),
    Case<BRGachaDaySummonsCount>(24),
    Case<BRGachaEvent>(40),
    Case<BRGachaEventReward>(44),
    Case<BRGachaSummonFreeEvent>(16),
    Case<BRGuild>(206),
    Case<BRGuildBase>(204),
    Case<BRGuildBuff>(20),
    Case<BRGuildInvite>(20),
    Case<BRGuildMember>(156),
    Case<BRGuildRaid>(50),
    Case<BRGuildRaidMonsterHP>(20),
    Case<BRGuildRaidPlay>(36),
    Case<BRGuildRaidRank>(76),
    Case<BRGuildRaidUserRank>(56),
    Case<BRGuildResourceRequestInfo>(80),
    Case<BRGuildResourceSupportInfo>(36),
    Case<BRGuildShopBuyCount>(16),
    Case<BRGuildShopGoods>(24),
    Case<BRGuildShopGoodsScript>(96),
    Case<BRGuildWarsMatch>(74),
    Case<BRGuildWarsPlay>(56),
    Case<BRGuildWarsPvpIndex>(96),
    Case<BRGuildWarsRank>(48),
    Case<BRGuildWarsUnit>(16),
    Case<BRGuildWarsUserPveRank>(40),
    Case<BRHeartHeaterInfo>(33),
    Case<BRHeartHeaterPassiveInfo>(8),
    Case<BRHeartHeaterRoute>(20),
    Case<BRHeartHeaterUnitInfo>(25),
    Case<BRHeroDungeonClearInfo>(8),
    Case<BRHeroPassEvent>(16),
    Case<BRIntIntInt>(12),
    Case<BRLimitedGoods>(8),
    Case<BRLogInAck01>(818),
    Case<BRLogInAck02>(6),
    Case<BRLogInAck03>(182),
    Case<BRLogInAck04>(4),
    Case<BRLogInAck05>(6),
    Case<BRLogInAck06>(4),
    Case<BRMissionInfo>(33),
    Case<BROrdealTowerPlayCount>(12),
    Case<BROrdealTowerShop>(38),
    Case<BROrdealTowerShopGoods>(8),
    Case<BRPackman>(22),
    Case<BRPackmanGoods>(24),
    Case<BRPairInt2>(8),
    Case<BRPairInt64Int>(12),
    Case<BRPairIntInt64>(12),
    Case<BRPartyInfo>(20),
    Case<BRPlayGamePacket>(2),
    Case<BRPlayState>(44),
    Case<BRPostInfo>(47),
    Case<BRRanker>(42),
    Case<BRRankingInfo>(12),
    Case<BRRelayMissionEvent>(8),
    Case<BRRequestInfo>(26),
    Case<BRResourceInfo>(40),
    Case<BRRoguelikeCollectionInfo>(32),
    Case<BRRoguelikeInfo>(36),
    Case<BRRoguelikePassiveInfo>(8),
    Case<BRRoguelikePointRoute>(24),
    Case<BRRoguelikeQuestInfo>(8),
    Case<BRRoguelikeShopInfo>(8),
    Case<BRRoomUserInfo>(62),
    Case<BRSceneCard>(36),
    Case<BRSceneCardManufactureEvent>(12),
    Case<BRSceneCardSlot>(24),
    Case<BRScriptCountPrice>(48),
    Case<BRScriptShopGoodsInfo>(44),
    Case<BRScriptShopInfo>(150),
    Case<BRSeasonValue>(32),
    Case<BRSelectGacha>(16),
    Case<BRSellLimit>(17),
    Case<BRServerGroupInfo>(24),
    Case<BRShopGoods>(28),
    Case<BRSimpleWorldRaidRoom>(30),
    Case<BRSpecialSkill>(16),
    Case<BRSubScriptionSaleInfo>(20),
    Case<BRUnitEquipInfo>(20),
    Case<BRUnitInfo>(64),
    Case<BRUnitTotalPowerRankInfo>(6),
    Case<BRUserDetailInfo>(38),
    Case<BRUserInfo>(72),
    Case<BRWorldRaidDailyReward>(12),
    Case<BRWorldRaidRoom>(42),
    Case<FarmClientInfo>(20),
};

std::string JsonOf(const Type& type, const void* value)
{
    std::string json;
    WriteJson(json, type, value);
    return json;
}

} // namespace

TEST(Records, HaveTheSizeThatTheServersExpect)
{
    for (const RecordCase& record : records) {
        // Reading past the content gives zeros, so every text and list comes out with length zero
        // and the position ends at the least size.
        Message zeros;
        // The temporary owner lives to the end of the full statement, so the record outlasts the
        // read.
        MessageMarshal::Read(zeros, record.type, record.make().get());
        EXPECT_EQ(zeros.Position() - BasicType::HEADSIZE, record.leastSize) << record.name;
    }
}

TEST(Records, ComeBackFromTheWireAsTheyWent)
{
    for (const RecordCase& record : records) {
        const auto sent = record.make();
        // The count starts afresh for each record, so its values don't depend on its place in the
        // table.
        std::int64_t next = 0;
        Fill(record.type, sent.get(), next);
        Message out;
        MessageMarshal::Write(out, record.type, sent.get());
        out.WriteEnd();

        const auto received = record.make();
        Message in = Message::FromFrame(out.Frame());
        MessageMarshal::Read(in, record.type, received.get());
        EXPECT_EQ(JsonOf(record.type, received.get()), JsonOf(record.type, sent.get())) << record.name;
        // Missing bytes would silently read as zeros, and surplus ones would go unnoticed in the
        // JSON. Equal positions prove that the reader took exactly what was written.
        EXPECT_EQ(in.Position(), out.Length()) << record.name;
    }
}

TEST(Records, ABaseTravelsFirst)
{
    BRGuild guild;
    std::int64_t next = 0;
    Fill(TypeOf<BRGuild>::info, &guild, next);
    Message out;
    MessageMarshal::Write(out, guild);
    out.WriteEnd();

    Message in = Message::FromFrame(out.Frame());
    // Both reads share one message and their order matters: the first must stop exactly where the
    // guild's own part begins, or the member list below is read from the wrong place. With all
    // lists empty the table gives 206 bytes for the guild and 204 for its base, which leaves two
    // for that part.
    EXPECT_EQ(ToJson(MessageMarshal::Read<BRGuildBase>(in)), ToJson<BRGuildBase>(guild));
    EXPECT_EQ(ToJson(MessageMarshal::Read<std::vector<Ref<BRGuildMember>>>(in)), ToJson(guild.vecMember));
}
