#pragma once

#include "base/enums/bm_error.h"
#include "engine/core/ref.h"

namespace Server {

// For where no BMError fits. Each has a text in the table errorString.
inline constexpr std::int32_t NotSignedIn = -7;
inline constexpr std::int32_t NotAllowed = -9001;
inline constexpr std::int32_t NotOwned = -9002;
inline constexpr std::int32_t TooPoor = -9003;
inline constexpr std::int32_t TooOften = -9007;
inline constexpr std::int32_t NoRoom = -9101; // in the player's bags

// A BMError or a number. Never 1, which quits the game.
struct Code {
    Code(std::int32_t number) : number(number) {}
    Code(BMError error) : number(ToInt(error)) {}

    std::int32_t number;
};

// Ends a request: nothing of it is kept, and its reply is the code alone.
struct Refusal : std::runtime_error {
    explicit Refusal(Code code) : runtime_error(fmt::format("refused with {}", code.number)), code(code.number) {}

    std::int32_t code;
};

inline void Require(bool holds, Code otherwise = NotAllowed)
{
    if (!holds)
        throw Refusal(otherwise);
}

// For the client's checks, which answer None or their reason.
inline void Require(BMError verdict)
{
    Require(verdict == BMError::None, verdict);
}

// Hands a row or record on: const auto dungeon = Require(BMContents::GetDungeonData(id));
template<class T> Ref<T> Require(Ref<T> record, Code otherwise = NotAllowed)
{
    Require(bool(record), otherwise);
    return record;
}

} // namespace Server
