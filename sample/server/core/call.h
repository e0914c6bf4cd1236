#pragma once

#include "net/protocol/argument_type.h"

#include <initializer_list>

// What the generated headers of server/calls stand on.
namespace Server {

struct Visitor;

enum class Service { Center, Game, Match };

// One request of calls.txt.
struct CallInfo {
    static constexpr std::int32_t NoReply = 0;

    std::int32_t id;
    const char* name;
    Service service;
    std::int32_t replyID = NoReply;
    bool canRefuse = false; // its reply begins with a code
};

inline constexpr std::int32_t Success = 0;

template<class... T> struct TypeList {};

struct Argument {
    template<class T> Argument(const T& value) : type(&ArgumentType<T>()), value(&value) {}

    const Type* type;
    const void* value;
};
using Arguments = std::initializer_list<Argument>;

// Messages are written at once and leave with the commit.
void SendReply(Arguments arguments);

struct Addressee {
    void Send(std::int32_t callID, Arguments arguments) const;

    Ref<Visitor> visitor; // none for one who is not there: nothing is sent
};

} // namespace Server
