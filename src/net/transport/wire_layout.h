#pragma once

#include "engine/core/fields.h"

// How one type travels: its field table made flat, with plain fields that lie together joined into one step.
struct WireLayout {
    struct Step {
        enum Kind : std::uint8_t { Plain, Bool, Text, Date, Shared, List };

        Kind kind = Plain;
        std::size_t offset = 0;           // in memory, from the start of the value
        std::size_t size = 0;             // on the wire, of a plain run or a date
        const Type* type = nullptr;       // of a shared record or a list
        const WireLayout* item = nullptr; // what that holds
    };

    // Made at first use and kept; any thread may ask. Throws for a type that has no wire form.
    static const WireLayout& Of(const Type& type);

    std::vector<Step> steps;
    std::size_t leastSize = 0; // on the wire, with every text and list empty
    bool isPlain = false;      // the value travels exactly as it lies in memory
    bool isFlat = false;       // it has only plain runs and dates, and so always the same size
};

using WireListCount = std::int16_t;

struct WireDate {
    std::int16_t year, month, day, hour, minute, second;
};
