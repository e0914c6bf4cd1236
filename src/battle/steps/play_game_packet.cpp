/*
 * Turns the record of a step into a flat row of 64-bit words and back, led by the field
 * descriptions in Type. Two head words, the class and the counter, come first, and the payload
 * follows depth first. The words carry no types, so writer and reader must walk the same fields in
 * the same order. Checked reads a foreign packet once into a record that is thrown away, with the
 * limits switched on, and hands out a copy only if nothing was thrown; Read later unpacks it
 * without those limits.
 */
#include "battle/steps/play_game_packet.h"

#include "battle/steps/packet_floats.h"
#include "battle/steps/packet_limits.h"
#include "battle/steps/step_payloads.h"
#include "content/rows/battle/passive_rows.h"

using namespace PlayDataConverter;
using namespace PlayPacketConverter;

namespace {

constexpr std::size_t HeadWords = 2;
constexpr std::size_t UsualWords = 1024;
// Far more than the rules nest, and far less than the stack holds.
constexpr int DeepestForeignRecord = 200;

bool IsCounted(PlayPacketClassType type)
{
    return type != PlayPacketClassType::ECheckLastPacket && type != PlayPacketClassType::ESelectTarget;
}

template<class T> T& As(const void* value)
{
    // The const is cast away so that one helper serves both the writer, which only looks, and the
    // reader, which stores.
    return *static_cast<T*>(const_cast<void*>(value));
}

void WriteValue(std::vector<std::int64_t>& words, const Type& type, const void* value)
{
    switch (type.kind) {
    case Type::Bool: return words.push_back(As<bool>(value));
    case Type::Int:
    case Type::Enum: {
        std::int32_t number = 0;
        // Copying the bytes lets one case serve every enumeration without knowing its C++ type. It
        // needs enumerations of four bytes.
        std::memcpy(&number, value, sizeof number);
        return words.push_back(number);
    }
    case Type::Real:
        // A float of 0.25 becomes 250000. Whatever is finer than a millionth is lost.
        return words.push_back(type.size == sizeof(float) ? ConvertPacketFloat(As<float>(value))
                                                          : ConvertPacketDouble(As<double>(value)));
    case Type::Record:
        for (const Field& field : type.fields())
            WriteValue(words, *field.type, static_cast<const char*>(value) + field.offset);
        return;
    case Type::Shared:
        // No word tells whether a shared record is present, so a null one can't be expressed and
        // must stop the writing.
        if (!type.get(value))
            ThrowNone("record of a step packet");
        return WriteValue(words, *type.item, type.get(value));
    case Type::List: {
        const auto count = type.count(value);
        // The count goes first because the reader sizes the list by it: three numbers take four
        // words.
        words.push_back(static_cast<std::int64_t>(count));
        for (std::size_t i = 0; i < count; ++i)
            WriteValue(words, *type.item, type.at(const_cast<void*>(value), i));
        return;
    }
    default: throw std::logic_error("a step packet holds only numbers, records and lists");
    }
}

// Never reads past the end, nor makes more items than there are words. Of a foreign packet it also checks the values.
class PacketReader {
public:
    PacketReader(std::span<const std::int64_t> words, bool isForeign)
        : words(words), itemsLeft(words.size()), isForeign(isForeign)
    {
    }

    void ReadPayload(const Type& type, void* payload)
    {
        // Reading starts behind the head, so place would lie past the end of a shorter packet and
        // Next would miss it.
        if (words.size() < HeadWords)
            Fail("it has no head");
        Read(type, payload);
        // Catches a payload that was read as a shorter record than the one it was written from.
        if (place != words.size())
            Fail("words are left over");
    }

private:
    [[noreturn]] void Fail(std::string_view why) const { throw std::runtime_error(fmt::format("{}, at word {}", why, place)); }

    std::int64_t Next()
    {
        if (place == words.size())
            Fail("it ends early");
        return words[place++];
    }

    void Read(const Type& type, void* value)
    {
        switch (type.kind) {
        case Type::Bool: As<bool>(value) = Next() != 0; return;
        case Type::Int:
        case Type::Enum: return ReadNumber(type, value);
        case Type::Real:
            if (type.size == sizeof(float))
                As<float>(value) = ConvertDataFloat(Next());
            else
                As<double>(value) = ConvertDataDouble(Next());
            return;
        case Type::Record: return ReadRecord(type, value);
        case Type::Shared: return ReadRecord(*type.item, type.make(value));
        case Type::List: return ReadList(type, value);
        default: throw std::logic_error("a step packet holds only numbers, records and lists");
        }
    }

    void ReadNumber(const Type& type, void* value)
    {
        // Narrowed before the check, so that the check sees the very number that is stored.
        const auto number = static_cast<std::int32_t>(Next());
        if (isForeign && type.kind == Type::Enum && !IsPossibleEnumerator(type, number))
            Fail("an enumerator is unknown");
        std::memcpy(value, &number, sizeof number);
    }

    void ReadRecord(const Type& type, void* record)
    {
        // Tested before the fields are read, so a chain of nested changeUnit records ends at level
        // 201 and doesn't use up the stack. The payload itself is level 1.
        if (++depth > DeepestForeignRecord && isForeign)
            Fail("it is nested too deeply");
        for (const Field& field : type.fields())
            Read(*field.type, static_cast<char*>(record) + field.offset);
        // Has to come after the fields, which the rule looks at. Records inside this one have
        // passed their own check by then.
        if (isForeign && !IsPossibleRecord(type, record))
            Fail("a count is impossible");
        --depth;
    }

    void ReadList(const Type& type, void* list)
    {
        // A negative count turns into a huge unsigned one, and so fails the comparison with
        // itemsLeft.
        const auto count = static_cast<std::size_t>(Next());
        if (count == 0)
            return;
        if (count > itemsLeft)
            Fail("a list is longer than the packet");
        // The allowance is shared by all lists of the packet. With 10 words, a list of 6 leaves 4,
        // and a further list of 5 is refused before anything is allocated for it.
        itemsLeft -= count;
        type.resize(list, count);
        for (std::size_t i = 0; i < count; ++i)
            Read(*type.item, type.at(list, i));
    }

    std::span<const std::int64_t> words;
    std::size_t place = HeadWords;
    std::size_t itemsLeft;
    int depth = 0;
    bool isForeign;
};

template<class Payload> void Check(const BRPlayGamePacket& packet)
{
    // Serves only to be read into; the packet itself keeps its words.
    Payload payload;
    PacketReader(packet.data, /*isForeign=*/true).ReadPayload(TypeOf<Payload>::info, &payload);
}

// Throws what is wrong with it.
void CheckForeign(const BRPlayGamePacket& packet)
{
    using enum PlayPacketClassType;
    const auto type = GetPacketClassType(packet);
    // The writer puts -1 in place of a counter for the uncounted classes, so only the others are
    // held to this.
    if (IsCounted(type) && GetPacketCount(packet) < 0)
        throw std::runtime_error("it has no counter");

    // Each class must be paired with the record it is sent with. A new class needs a case here, or
    // Checked drops its packets.
    switch (type) {
    case EStartSyncAllInfo: return Check<StartSyncAllInfo>(packet);
    case EStartBtnSyncInfo: return Check<ControlChainSyncInfo>(packet);
    case ENextPlayChainSyncInfo:
    case ENextTurnUnitSyncInfo: return Check<NextPlayChainSyncPacket>(packet);
    case EEndGameSyncInfo: return Check<EndGameSyncPacket>(packet);
    case ENextTrunSyncInfo: return Check<NextTrunSyncPacket>(packet);
    case EOfflineUserInfoNot: return Check<OfflineUserInfoNot>(packet);
    case EOnlineUserInfoNot: return Check<OnlineUserInfoNot>(packet);
    case ENextUnitWaitNot:
    case ELive: return Check<NextUnitWaitNot>(packet);
    case EGiveUpEndGameSyncInfo: return Check<GiveUpEndGameSyncPacket>(packet);
    case ECheckLastPacket: return Check<ReconnectReqPacket>(packet);
    case ENextWaveSyncInfo: return Check<NextWaveSyncPacket>(packet);
    case ESelectTarget: return Check<SelectTargetPacket>(packet);
    default: throw std::runtime_error("its class is unknown");
    }
}

} // namespace

Ref<PlayGamePacket> PlayGamePacket::Write(PlayPacketClassType type, const Type& payloadType, const void* payload)
{
    const auto packet = Ref<PlayGamePacket>::Make();
    packet->data.reserve(UsualWords);
    packet->data.push_back(ToInt(type));
    // An uncounted packet uses up no number, so it leaves no gap in the counters of the others.
    packet->data.push_back(IsCounted(type) ? packetCnt()++ : -1);
    WriteValue(packet->data, payloadType, payload);
    return packet;
}

void PlayGamePacket::Read(const Type& payloadType, void* payload) const
{
    // Lengths are still checked here, and a mismatch throws to the caller.
    PacketReader(data, /*isForeign=*/false).ReadPayload(payloadType, payload);
}

Ref<PlayGamePacket> PlayGamePacket::Checked(const BRPlayGamePacket& foreign)
{
    // Only runtime_error means a bad packet. A logic_error, for a field of a kind that can't
    // travel, goes on to the caller.
    try {
        CheckForeign(foreign);
    } catch (const std::runtime_error& fault) {
        Log::Warning("a step packet of class {} is dropped: {}", ::GetPacketClassType(foreign), fault.what());
        return nullptr;
    }
    return Ref<PlayGamePacket>::Of({foreign});
}
