/*
 * Turns values into message bytes and back by walking a WireLayout, the list of steps prepared for
 * a type. The public Write and Read look that layout up and pass it to WriteValue and ReadValue,
 * which take its steps in order and recurse into records and lists. Neighbouring plain fields and
 * lists of plain items are copied as blocks, and lists of flat records have a loop of their own
 * for writing. Both directions move the message's position forward, so a reader must ask for the
 * same types in the same order as the writer.
 */
#include "net/transport/message_marshal.h"

#include "engine/core/device_clock.h"
#include "net/transport/message.h"
#include "net/transport/wire_layout.h"

#include <chrono>

namespace {

using Step = WireLayout::Step;

// Holds for reading only: WriteDate puts a date of 1898 on the wire as it is, and ReadDate then
// gives the present time for it.
constexpr int FirstValidYear = 1899;
// Whole days are added to this: 0 gives 1 January of year 1, and 31 gives 1 February.
constexpr std::chrono::sys_days DayZero = std::chrono::year{1} / 1 / 1;

void WriteValue(Message& msg, const WireLayout& layout, const void* value);
void ReadValue(Message& msg, const WireLayout& layout, void* value);

// Copies between one and two blocks as two that overlap.
template<std::size_t Block> void CopyEnds(char* to, const char* from, std::size_t size)
{
    std::memcpy(to, from, Block);
    std::memcpy(to + size - Block, from + size - Block, Block);
}

// Most runs of plain fields are so short that a call of memcpy would cost more than the copying: without this, a thousand heroes
// take a third longer to write (`./play bench --benchmark_filter=Wire`).
[[gnu::always_inline]] inline void CopyRun(void* target, const void* source, std::size_t size)
{
    auto* to = static_cast<char*>(target);
    const auto* from = static_cast<const char*>(source);
    if (size < 4 || size > 32)
        std::memcpy(to, from, size);
    else if (size <= 8)
        CopyEnds<4>(to, from, size);
    else if (size <= 16)
        CopyEnds<8>(to, from, size);
    else
        CopyEnds<16>(to, from, size);
}

void WriteDate(char* to, DateTime date)
{
    // The calendar is worked out once; Year, Month and Day would each do it again.
    const std::chrono::year_month_day day = DayZero + std::chrono::days(TimeSpan(date.Ticks()).Days());
    const auto part = [](auto number) { return static_cast<std::int16_t>(number); };
    const WireDate wire{part(int(day.year())), part(unsigned(day.month())), part(unsigned(day.day())),
                        part(date.Hour()),     part(date.Minute()),         part(date.Second())};
    std::memcpy(to, &wire, sizeof wire);
}

DateTime ReadDate(Message& msg)
{
    // All six numbers are taken before they are judged, so a refused date still leaves the message
    // at the next field.
    WireDate wire;
    std::memcpy(&wire, msg.Advance(sizeof wire), sizeof wire);
    const auto date = DateTime::TryMake(wire.year, wire.month, wire.day, wire.hour, wire.minute, wire.second);
    return date && wire.year >= FirstValidYear ? *date : DeviceClock::Now();
}

[[noreturn]] void ThrowNoRecord(const Message& msg)
{
    throw MessageError(fmt::format("a record to be written near byte {} is none", msg.Position()));
}

// A Ref is nothing but its record's address. Asking Type::get for it would be a call for each item of a list.
const char* RecordOf(const Message& msg, const void* ref)
{
    // The copy below takes the ref's own bytes for an address, which holds only while a Ref is one
    // pointer wide.
    static_assert(sizeof(Ref<Message>) == sizeof(const char*));
    const char* record;
    std::memcpy(&record, ref, sizeof record);
    if (!record)
        ThrowNoRecord(msg);
    return record;
}

// The long lists hold flat records. Their size is known beforehand, so room is made once for all.
void WriteFlatRecords(Message& msg, const Step& shared, const char* refs, std::size_t count)
{
    const std::span<const Step> steps = shared.item->steps;
    // For flat records leastSize is the exact size, since plain and date steps never vary: with 8
    // plain bytes and a date of 12, 100 records take 2000 bytes.
    char* to = msg.Advance(count * shared.item->leastSize);
    for (std::size_t i = 0; i < count; ++i) {
        const char* record = RecordOf(msg, refs + i * sizeof(const char*));
        for (const Step& step : steps) {
            if (step.kind == Step::Date)
                WriteDate(to, *reinterpret_cast<const DateTime*>(record + step.offset));
            else
                CopyRun(to, record + step.offset, step.size);
            // Date steps carry their wire size as well, so one addition serves both kinds.
            to += step.size;
        }
    }
}

void WriteList(Message& msg, const Step& step, const void* list)
{
    const std::size_t count = step.type->count(list);
    // The count travels as an int16. Without this check 32768 items would turn into a negative
    // count, which reads as an empty list.
    if (count > std::numeric_limits<WireListCount>::max())
        throw MessageError(fmt::format("a list of {} items is too long for a message", count));
    msg.Write(static_cast<WireListCount>(count));
    if (count == 0)
        return;

    const auto* items = static_cast<const char*>(step.type->at(const_cast<void*>(list), 0));
    const std::size_t stride = step.type->item->size;
    if (step.item->isPlain) {
        std::memcpy(msg.Advance(count * stride), items, count * stride);
        return;
    }
    // The layout of a Shared type is the single step that AddValue gave it, so steps[0] exists and
    // its item is the layout of the record itself.
    if (step.type->item->kind == Type::Shared && step.item->steps[0].item->isFlat)
        return WriteFlatRecords(msg, step.item->steps[0], items, count);
    for (std::size_t i = 0; i < count; ++i)
        WriteValue(msg, *step.item, items + i * stride);
}

void ReadList(Message& msg, const Step& step, void* list)
{
    const auto count = static_cast<std::size_t>(std::max<WireListCount>(msg.Read<WireListCount>(), 0));
    // Checked before the resize, so that a wrong count cannot claim memory for items that never
    // came: 1000 texts need at least 4000 bytes for their lengths alone.
    if (count * step.item->leastSize > msg.Remaining())
        throw MessageError(fmt::format("a list of {} items passes the end of message {}", count, msg.ID()));
    // Comes before the return for zero, so that an empty list on the wire also clears what the
    // target held.
    step.type->resize(list, count);
    if (count == 0)
        return;

    auto* items = static_cast<char*>(step.type->at(list, 0));
    const std::size_t stride = step.type->item->size;
    // A plain item has no padding and the same size on the wire as in memory, so stride serves for
    // both sides of the copy.
    if (step.item->isPlain) {
        std::memcpy(items, msg.Advance(count * stride), count * stride);
        return;
    }
    for (std::size_t i = 0; i < count; ++i)
        ReadValue(msg, *step.item, items + i * stride);
}

void WriteValue(Message& msg, const WireLayout& layout, const void* value)
{
    // Nothing is taken back if a step throws: what earlier steps wrote stays in the message.
    for (const Step& step : layout.steps) {
        const void* field = static_cast<const char*>(value) + step.offset;
        switch (step.kind) {
        case Step::Plain: CopyRun(msg.Advance(step.size), field, step.size); break;
        case Step::Bool: msg.Write(*static_cast<const bool*>(field)); break;
        case Step::Text: msg.Write(*static_cast<const std::string*>(field)); break;
        case Step::Date: WriteDate(msg.Advance(step.size), *static_cast<const DateTime*>(field)); break;
        case Step::Shared: WriteValue(msg, *step.item, RecordOf(msg, field)); break;
        case Step::List: WriteList(msg, step, field); break;
        }
    }
}

void ReadValue(Message& msg, const WireLayout& layout, void* value)
{
    for (const Step& step : layout.steps) {
        void* field = static_cast<char*>(value) + step.offset;
        switch (step.kind) {
        case Step::Plain: CopyRun(field, msg.Advance(step.size), step.size); break;
        // Bools are kept out of the plain runs because a byte such as 2, copied straight into a
        // bool, would not be a valid one.
        case Step::Bool: *static_cast<bool*>(field) = msg.Read<bool>(); break;
        case Step::Text: *static_cast<std::string*>(field) = msg.ReadString(); break;
        case Step::Date: *static_cast<DateTime*>(field) = ReadDate(msg); break;
        case Step::Shared: ReadValue(msg, *step.item, step.type->make(field)); break;
        case Step::List: ReadList(msg, step, field); break;
        }
    }
}

} // namespace

void MessageMarshal::Write(Message& msg, const Type& type, const void* value)
{
    WriteValue(msg, WireLayout::Of(type), value);
}

void MessageMarshal::Read(Message& msg, const Type& type, void* value)
{
    ReadValue(msg, WireLayout::Of(type), value);
}
