#pragma once

#include <cstddef>
#include <functional>
#include <string_view>
#include <type_traits>
#include <utility>

// The name of a type, also of a class that is only declared.
template<class T> consteval std::string_view TypeName()
{
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    return text.substr(0, text.rfind(']'));
}

// Raises the error of a reference or link that is used while none. It names the type and the calling function.
[[noreturn, gnu::cold, gnu::noinline]] void ThrowNone(std::string_view type);
[[noreturn, gnu::cold, gnu::noinline]] void ThrowNotFirstBase(std::string_view type);

// What stands in front of every shared record.
struct RecordBox {
    // Not inline: references end in thousands of places, each of which would cost compile time.
    void Release() noexcept;

    std::size_t count;
    void (*destroy)(RecordBox*);
};

// A counted reference that may be none; using it then throws. It compares by identity, needs only the record's
// declaration, and belongs to one thread at a time. A reference to a base class must be to the first base.
template<class T> class Ref {
    using Plain = std::remove_const_t<T>;

public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(const Ref& other) : Ref(other.record) {}
    Ref(Ref&& other) noexcept : record(std::exchange(other.record, nullptr)) {}
    template<class U> requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& other) : Ref(AtSamePlace(other.Get(), other.Get()))
    {
    }
    Ref& operator=(Ref other) noexcept
    {
        std::swap(record, other.record);
        return *this;
    }
    ~Ref()
    {
        if (record)
            Box()->Release();
    }

    template<class... A> static Ref Make(A&&... arguments)
    {
        constexpr auto destroy = [](RecordBox* box) { delete reinterpret_cast<Whole*>(box); };
        return Ref(&(new Whole{{0, destroy}, Plain(std::forward<A>(arguments)...)})->value);
    }
    static Ref Of(Plain value) { return Make(std::move(value)); }
    // Only for what Make or Of has made, such as `this` inside a shared record.
    static Ref From(T* shared) { return Ref(shared); }
    // A new record with the same fields. The records that those refer to stay shared.
    Ref<Plain> Clone() const { return Ref<Plain>::Make(**this); }

    T* Get() const { return record; }
    T* operator->() const
    {
        if (!record)
            ThrowNone(TypeName<T>());
        return record;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return record; }
    bool operator==(const Ref&) const = default;
    bool operator==(std::nullptr_t) const { return !record; }
    bool IsOnlyHolder() const { return record && Box()->count == 1; }

    // The same record as a derived class; none when it is of another.
    template<class U> Ref<U> As() const { return Ref<U>(Ref<U>::AtSamePlace(dynamic_cast<U*>(record), record)); }

private:
    template<class> friend class Ref;
    struct alignas(16) Whole {
        RecordBox box;
        Plain value;
    };

    explicit Ref(T* shared) : record(shared)
    {
        if (record)
            ++Box()->count;
    }
    static T* AtSamePlace(T* converted, const void* original)
    {
        if (converted && converted != original)
            ThrowNotFirstBase(TypeName<T>());
        return converted;
    }
    RecordBox* Box() const { return reinterpret_cast<RecordBox*>(const_cast<Plain*>(record)) - 1; }

    T* record = nullptr;
};

template<class T> struct std::hash<Ref<T>> {
    std::size_t operator()(const Ref<T>& ref) const noexcept { return std::hash<T*>()(ref.Get()); }
};
