#pragma once

#include "engine/core/json/json_view.h"

#include <bit>
#include <simdjson.h>

// Between the light Json view and the parser's own type, for the two sources that know the parser.
struct JsonAccess {
    static simdjson::dom::element Element(Json json) { return std::bit_cast<simdjson::dom::element>(json); }
    static Json View(simdjson::dom::element element) { return std::bit_cast<Json>(element); }
    static bool IsAbsent(Json json) { return !json.document; }
};
