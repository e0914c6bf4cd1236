#pragma once

#include <type_traits>

namespace Brom::Tools {

// The base of a plain class with exactly one instance, which any thread may be the first to ask for. The class keeps its
// constructor private and makes this a friend. Managers of the main thread use Managed instead, which tests can set back.
template<class T> class BromSingleton {
public:
    static T& instance()
    {
        static T one = CreateInstance();
        return one;
    }

protected:
    BromSingleton() = default;

private:
    static T CreateInstance()
    {
        static_assert(!std::is_default_constructible_v<T>,
                      "T has at least one accesible ctor making it impossible to enforce singleton behaviour");
        return T();
    }
};

} // namespace Brom::Tools
