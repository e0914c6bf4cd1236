/*
 * Copies values and calls functions through the type tables, without knowing the C++ types.
 * CopyFields chooses by kind and recurses through bases, fields, list items and shared records,
 * handing the link callback down.
 */
#include "engine/core/fields.h"

#include <cstring>

namespace {

using Linked = std::function<void(const Type&, void*)>;

void CopyRecord(const Type& type, void* to, const void* from, const Linked& linked)
{
    if (type.base)
        CopyRecord(*type.base, type.toBase(to), type.toBase(const_cast<void*>(from)), linked);
    for (const auto& field : type.fields())
        CopyFields(*field.type, static_cast<char*>(to) + field.offset, static_cast<const char*>(from) + field.offset, linked);
}

void CopyList(const Type& type, void* to, const void* from, const Linked& linked)
{
    const auto count = type.count(from);
    // An array has no resize: its length belongs to its type, so both sides already agree.
    if (type.resize)
        type.resize(to, count);
    for (std::size_t i = 0; i < count; ++i)
        CopyFields(*type.item, type.at(to, i), type.at(const_cast<void*>(from), i), linked);
}

const Method* FindMethod(const Type& type, std::string_view name)
{
    if (type.methods)
        for (const auto& method : type.methods())
            if (method.name == name)
                return &method;
    return nullptr;
}

} // namespace

void CopyFields(const Type& type, void* to, const void* from, const Linked& linked)
{
    switch (type.kind) {
    case Type::Text: *static_cast<std::string*>(to) = *static_cast<const std::string*>(from); return;
    case Type::Record: return CopyRecord(type, to, from, linked);
    case Type::List: return CopyList(type, to, from, linked);
    case Type::Custom: return type.assign(to, from);
    // The copy gets a new record of its own, so changing its fields leaves the source's alone; an
    // empty source empties the target.
    case Type::Shared: return type.get(from) ? CopyRecord(*type.item, type.make(to), type.get(from), linked) : type.clear(to);
    default:
        std::memcpy(to, from, type.size);
        // The link was copied byte for byte, so it is the callback that can wire it anew.
        if (type.kind == Type::Link && linked)
            linked(type, to);
    }
}

bool CallByName(const Type& type, void* object, std::string_view name, Json constant)
{
    // The type's own table comes first, so a function listed there hides a base's of the same
    // name.
    if (const auto* method = FindMethod(type, name)) {
        method->call(object, constant);
        return true;
    }
    return type.base && CallByName(*type.base, type.toBase(object), name, constant);
}
