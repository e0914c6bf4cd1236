/*
 * Works out the steps by which a type's values are copied to and from messages, and keeps them for
 * later calls. WireLayout::Of locks and asks FindOrMake, which builds a missing layout through
 * AddValue and Add. A record held by value is spread into its owner's steps, while shared records
 * and list items get layouts of their own that the step points to.
 */
#include "net/transport/wire_layout.h"

#include <mutex>
#include <unordered_map>

namespace {

using Step = WireLayout::Step;

const WireLayout& FindOrMake(const Type& type);

void Add(WireLayout& layout, Step step, std::size_t leastSize)
{
    layout.leastSize += leastSize;
    Step* last = layout.steps.empty() ? nullptr : &layout.steps.back();
    // Two int32 at offsets 0 and 4 become one step of 8 bytes. After a gap a new step begins, so
    // padding never reaches the wire.
    if (step.kind == Step::Plain && last && last->kind == Step::Plain && last->offset + last->size == step.offset)
        last->size += step.size;
    else
        layout.steps.push_back(step);
}

// Only the distance is wanted, so the memory need not hold a record.
std::size_t OffsetOfBase(const Type& record)
{
    std::vector<char> memory(record.size);
    return static_cast<std::size_t>(static_cast<char*>(record.toBase(memory.data())) - memory.data());
}

void AddValue(WireLayout& layout, const Type& type, std::size_t offset)
{
    switch (type.kind) {
    case Type::Int:
    case Type::Real:
    case Type::Enum: return Add(layout, {Step::Plain, offset, type.size}, type.size);
    case Type::Bool: return Add(layout, {Step::Bool, offset}, 1);
    case Type::Text: return Add(layout, {Step::Text, offset}, sizeof(std::int32_t));
    case Type::Date: return Add(layout, {Step::Date, offset, sizeof(WireDate)}, sizeof(WireDate));
    case Type::Shared: {
        const WireLayout& item = FindOrMake(*type.item);
        return Add(layout, {.kind = Step::Shared, .offset = offset, .type = &type, .item = &item}, item.leastSize);
    }
    case Type::List:
        // A list that can't be resized could not take the count read from a message, so it ends at
        // the throw below.
        if (!type.resize)
            break;
        return Add(layout, {.kind = Step::List, .offset = offset, .type = &type, .item = &FindOrMake(*type.item)},
                   sizeof(WireListCount));
    case Type::Record:
        if (type.base)
            AddValue(layout, *type.base, offset + OffsetOfBase(type));
        for (const Field& field : type.fields())
            AddValue(layout, *field.type, offset + field.offset);
        return;
    case Type::Link:
    case Type::Custom: break;
    }
    throw std::logic_error("arrays, links and assets have no wire form");
}

const WireLayout& FindOrMake(const Type& type)
{
    // Steps point at layouts in this map. That works because an unordered_map leaves its elements
    // in place when it grows, and none is removed.
    static std::unordered_map<const Type*, WireLayout> layouts;
    if (const auto found = layouts.find(&type); found != layouts.end())
        return found->second;

    // Stored only when complete, so a type that throws leaves no half-made entry.
    WireLayout layout;
    AddValue(layout, type, 0);
    // An int32 followed by an int8 fills 5 of 8 bytes and is not plain: copying such items whole
    // would send their padding.
    layout.isPlain = layout.steps.size() == 1 && layout.steps[0].kind == Step::Plain && layout.leastSize == type.size;
    const auto isFlat = [](const Step& step) { return step.kind == Step::Plain || step.kind == Step::Date; };
    layout.isFlat = std::ranges::all_of(layout.steps, isFlat);
    return layouts[&type] = std::move(layout);
}

} // namespace

const WireLayout& WireLayout::Of(const Type& type)
{
    static std::mutex mutex;
    // Locked here and not in FindOrMake, which calls itself through AddValue and would lock the
    // same mutex twice.
    const std::lock_guard lock(mutex);
    return FindOrMake(type);
}
