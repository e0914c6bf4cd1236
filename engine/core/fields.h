#pragma once

#include "engine/core/date_time.h"
#include "engine/core/enum.h"
#include "engine/core/for_each.h"
#include "engine/core/json/json_view.h"
#include "engine/core/ref.h"

#include <array>
#include <span>
#include <string>
#include <vector>

// FIELDS names a record's fields once. The list becomes a table of name, offset and type, which one reader and one
// writer for each format walk. Its order is the order on the wire, its names are the keys in JSON and in templates.
// An underscore at the end of a name belongs to C++ only, and "day3Count" is the third place of the array dayCount.
#define FIELDS(...) FIELDS_OF(void, __VA_ARGS__)
// The same for a component or a derived record, which names its base first.
#define FIELDS_OF(Base, ...) \
    friend struct FieldAccess; \
    using FieldBase = Base; \
    template<class S> static std::span<const Field> FieldTable() \
    { \
        static constexpr Field list[] = {FOR_EACH(FIELD_ENTRY, __VA_ARGS__){}}; \
        return {list, std::size(list) - 1}; \
    }
// The functions that a template may call by name, with no argument or one constant.
#define METHODS(...) \
    template<class S> static std::span<const Method> MethodTable() \
    { \
        static constexpr Method list[] = {FOR_EACH(METHOD_ENTRY, __VA_ARGS__){}}; \
        return {list, std::size(list) - 1}; \
    }
#define FIELD_ENTRY(f) Field{KeyOf(#f), std::uint32_t(offsetof(S, f)), &TypeOf<decltype(S::f)>::info},
#define METHOD_ENTRY(f) Method{#f, &CallMethod<S, &S::f>},

struct Type;
class Component;
class SceneObject;
template<class T> class Link;

constexpr std::string_view KeyOf(std::string_view name)
{
    return name.substr(0, name.size() - (name.back() == '_'));
}

struct Field {
    std::string_view name;
    std::uint32_t offset = 0;
    const Type* type = nullptr;
};

struct Method {
    std::string_view name;
    void (*call)(void* object, Json constant) = nullptr;
};

// How a value of one type is read, written and copied. One object for each type, made by the compiler.
struct Type {
    enum Kind : std::uint8_t {
        Bool,
        Int,
        Real,
        Enum,
        Text,
        Date,
        Record,
        Shared, // Ref<Record>
        List,   // std::vector or std::array
        Link,
        Custom, // a value with `static T FromJson(Json)`, or a Ref to an asset with `static Ref<T> Resolve(Json)`
    };

    Kind kind = Bool;
    bool isSigned = true;
    std::uint32_t size = 0;                // of the value itself
    const Type* item = nullptr;            // of a list or a shared record
    const EnumNames& (*names)() = nullptr; // of an enumeration declared with ENUM

    // Records
    std::span<const Field> (*fields)() = nullptr;
    std::span<const Method> (*methods)() = nullptr;
    const Type* base = nullptr;
    void* (*toBase)(void* record) = nullptr;

    // Lists. Their items lie side by side, except in a list of bools, which is therefore no field type.
    std::size_t (*count)(const void* list) = nullptr;
    void (*resize)(void* list, std::size_t count) = nullptr; // none for an array
    void* (*at)(void* list, std::size_t index) = nullptr;

    // Shared records
    void* (*get)(const void* ref) = nullptr;
    void* (*make)(void* ref) = nullptr;
    void (*clear)(void* ref) = nullptr;

    // Links: to the object or its component of the link's class, or straight to one component. False when none fits.
    bool (*wire)(void* link, SceneObject* object, Component* component) = nullptr;
    std::pair<SceneObject*, Component*> (*target)(const void* link) = nullptr;

    // Custom values
    void (*read)(void* value, Json in) = nullptr;
    void (*assign)(void* to, const void* from) = nullptr;
};

template<class T> struct TypeOf {
    static const Type info;
};

// Lets the tables stand in any section of a class.
struct FieldAccess {
    template<class T> static std::span<const Field> Fields() { return T::template FieldTable<T>(); }
    template<class T> static std::span<const Method> Methods() { return T::template MethodTable<T>(); }
    template<class T> static constexpr bool HasMethods = requires { &T::template MethodTable<T>; };
    template<class T> using Base = typename T::FieldBase;
};

// Copies the listed fields. Shared records are copied too; assets stay shared. Each copied link is handed to `linked`.
void CopyFields(const Type& type, void* to, const void* from, const std::function<void(const Type&, void*)>& linked = {});

// Calls a function listed in METHODS of the type or of a base. False when there is none of that name.
bool CallByName(const Type& type, void* object, std::string_view name, Json constant);

void ReadJson(Json in, const Type& type, void* value);

namespace Describing {

template<class T> concept ReadsItself = requires(Json in) { T::FromJson(in); };
template<class T> concept Asset = requires(Json in) { T::Resolve(in); };

template<class T> void Assign(void* to, const void* from)
{
    *static_cast<T*>(to) = *static_cast<const T*>(from);
}

template<class T> constexpr Type Of(Type::Kind kind)
{
    return {.kind = kind, .size = sizeof(T)};
}

template<class T> constexpr Type ListOf()
{
    auto type = Of<T>(Type::List);
    type.item = &TypeOf<typename T::value_type>::info;
    type.count = [](const void* list) { return static_cast<const T*>(list)->size(); };
    type.at = [](void* list, std::size_t index) -> void* { return static_cast<T*>(list)->data() + index; };
    if constexpr (requires(T list) { list.resize(0); })
        type.resize = [](void* list, std::size_t count) { static_cast<T*>(list)->resize(count); };
    return type;
}

template<class T> constexpr Type RecordOf()
{
    using Base = FieldAccess::Base<T>;
    static_assert(!std::is_base_of_v<Component, T> || std::is_same_v<Component, T> || !std::is_void_v<Base>,
                  "a component names its base class: FIELDS_OF");
    auto type = Of<T>(Type::Record);
    type.fields = &FieldAccess::Fields<T>;
    if constexpr (FieldAccess::HasMethods<T>)
        type.methods = &FieldAccess::Methods<T>;
    if constexpr (!std::is_void_v<Base>) {
        type.base = &TypeOf<Base>::info;
        type.toBase = [](void* record) -> void* { return static_cast<Base*>(static_cast<T*>(record)); };
    }
    return type;
}

template<class T> constexpr Type Describe(T*)
{
    if constexpr (std::is_same_v<T, bool>)
        return Of<T>(Type::Bool);
    else if constexpr (std::is_integral_v<T>)
        return {.kind = Type::Int, .isSigned = std::is_signed_v<T>, .size = sizeof(T)};
    else if constexpr (std::is_floating_point_v<T>)
        return Of<T>(Type::Real);
    else if constexpr (NamedEnum<T>)
        return {.kind = Type::Enum, .size = sizeof(T), .names = &NamesOf<T>};
    else if constexpr (std::is_same_v<T, std::string>)
        return Of<T>(Type::Text);
    else if constexpr (std::is_same_v<T, DateTime>)
        return Of<T>(Type::Date);
    else if constexpr (ReadsItself<T>) {
        auto type = Of<T>(Type::Custom);
        type.read = [](void* value, Json in) { *static_cast<T*>(value) = T::FromJson(in); };
        type.assign = &Assign<T>;
        return type;
    } else
        return RecordOf<T>();
}

template<class T> constexpr Type Describe(std::vector<T>*)
{
    return ListOf<std::vector<T>>();
}
template<class T, std::size_t N> constexpr Type Describe(std::array<T, N>*)
{
    return ListOf<std::array<T, N>>();
}

template<class T> constexpr Type Describe(Ref<T>*)
{
    using Plain = std::remove_const_t<T>;
    static_assert(sizeof(T) > 0, "include the header of the record or asset that this field refers to");
    auto type = Of<Ref<T>>(Asset<Plain> ? Type::Custom : Type::Shared);
    if constexpr (Asset<Plain>) {
        type.read = [](void* ref, Json in) { *static_cast<Ref<T>*>(ref) = Plain::Resolve(in); };
        type.assign = &Assign<Ref<T>>;
    } else {
        type.item = &TypeOf<Plain>::info;
        type.get = [](const void* ref) -> void* { return const_cast<Plain*>(static_cast<const Ref<T>*>(ref)->Get()); };
        type.make = [](void* ref) -> void* { return const_cast<Plain*>((*static_cast<Ref<T>*>(ref) = Ref<T>::Make()).Get()); };
    }
    type.clear = [](void* ref) { *static_cast<Ref<T>*>(ref) = nullptr; };
    return type;
}

template<class T> constexpr Type Describe(Link<T>*)
{
    auto type = Of<Link<T>>(Type::Link);
    type.wire = [](void* link, SceneObject* object, Component* component) {
        return static_cast<Link<T>*>(link)->Wire(object, component);
    };
    type.target = [](const void* link) { return static_cast<const Link<T>*>(link)->Target(); };
    return type;
}

template<class S, class R, class C> void Call(S* object, R (C::*method)(), Json)
{
    (object->*method)();
}
template<class S, class R, class C, class A> void Call(S* object, R (C::*method)(A), Json constant)
{
    std::remove_cvref_t<A> argument{};
    ReadJson(constant, TypeOf<decltype(argument)>::info, &argument);
    (object->*method)(argument);
}

} // namespace Describing

template<class T> constinit const Type TypeOf<T>::info = Describing::Describe(static_cast<T*>(nullptr));

template<class S, auto method> void CallMethod(void* object, Json constant)
{
    Describing::Call(static_cast<S*>(object), method, constant);
}
