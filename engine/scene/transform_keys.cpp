/*
 * Reads the template's spellings of a placement into a transform's fields; words and lists that
 * don't fit throw a JsonError. The FromJson functions and ReadPlace only store values and mark
 * anchor, pivot, position, size and margins as new. FieldsRead must run afterwards: from these
 * marks it works out the defaults that depend on several keys at once, then clears them and has
 * the rectangle recomputed.
 */
#include "engine/scene/transform.h"

#include "engine/core/numbers.h"
#include "engine/core/text.h"

// How a template's node spells a transform.

namespace {

struct NamedAnchors {
    std::string_view name;
    Vec2 min, max;
};

constexpr NamedAnchors namedAnchors[] = {
    {"top-left", {0, 1}, {0, 1}},    {"top", {0.5f, 1}, {0.5f, 1}},          {"top-right", {1, 1}, {1, 1}},
    {"left", {0, 0.5f}, {0, 0.5f}},  {"center", {0.5f, 0.5f}, {0.5f, 0.5f}}, {"right", {1, 0.5f}, {1, 0.5f}},
    {"bottom-left", {0, 0}, {0, 0}}, {"bottom", {0.5f, 0}, {0.5f, 0}},       {"bottom-right", {1, 0}, {1, 0}},
    {"fill-top", {0, 1}, {1, 1}},    {"fill-middle", {0, 0.5f}, {1, 0.5f}},  {"fill-bottom", {0, 0}, {1, 0}},
    {"fill-left", {0, 0}, {0, 1}},   {"fill-center", {0.5f, 0}, {0.5f, 1}},  {"fill-right", {1, 0}, {1, 1}},
    {"fill", {0, 0}, {1, 1}},
};

// A list of one of two lengths; the places that it lacks hold a filler.
struct Numbers {
    std::array<float, 4> values;
    std::size_t count;
};

// [3, 4] with the filler 1 gives the values 3, 4, 1, 1 and the count 2, so a caller can use the
// third as its default.
Numbers ReadNumbers(Json json, std::size_t shortForm, std::size_t longForm, float filler = 0)
{
    const auto items = json.Items();
    if (items.size() != shortForm && items.size() != longForm)
        throw JsonError(shortForm == longForm ? fmt::format("expected {} numbers", longForm)
                                              : fmt::format("expected {} or {} numbers", shortForm, longForm));
    Numbers numbers{{filler, filler, filler, filler}, items.size()};
    std::ranges::transform(items, numbers.values.begin(), &Json::AsFloat);
    return numbers;
}

Vec3 ReadVector(Json json, float defaultZ)
{
    const auto values = ReadNumbers(json, 2, 3, defaultZ).values;
    return {values[0], values[1], values[2]};
}

Vec2 ReadPair(Json json)
{
    const auto values = ReadNumbers(json, 2, 2).values;
    return {values[0], values[1]};
}

// The numbers of "24,-24" or "64x64"; none for any other word.
std::vector<float> NumbersIn(std::string_view word, char separator)
{
    std::vector<float> numbers;
    for (const std::string& part : Split(word, separator)) {
        const auto number = ParseFloat(part);
        if (!number || !std::isfinite(*number))
            return {};
        numbers.push_back(*number);
    }
    return numbers;
}

} // namespace

void Transform::ReadPlace(std::string_view words)
{
    // Words are told apart by their form, so their order is free. "0x88" has a single part when
    // split at the comma, so it is no position; split at the x it gives the size 0 by 88.
    for (const std::string& word : Split(words, ' ')) {
        if (const auto named = std::ranges::find(namedAnchors, word, &NamedAnchors::name); named != std::end(namedAnchors))
            anchor = {named->min, named->max, true};
        else if (const auto point = NumbersIn(word, ','); point.size() == 2 || point.size() == 3)
            position = {{point[0], point[1], point.size() == 3 ? point[2] : 0}, true};
        else if (const auto sides = NumbersIn(word, 'x'); sides.size() == 2)
            size = {{sides[0], sides[1]}, true};
        else
            throw JsonError(fmt::format("\"{}\" is no anchor, no position and no size", word));
    }
}

Transform::AnchorKey Transform::AnchorKey::FromJson(Json json)
{
    if (json.IsText()) {
        const auto named = std::ranges::find(namedAnchors, json.AsText(), &NamedAnchors::name);
        if (named == std::end(namedAnchors))
            throw JsonError(fmt::format("no place is called \"{}\"", json.AsText()));
        return {named->min, named->max, true};
    }
    const auto [values, count] = ReadNumbers(json, 2, 4);
    // With two numbers count - 2 is 0, so both anchors get the same point; with four the second
    // pair starts at 2.
    return {{values[0], values[1]}, {values[count - 2], values[count - 1]}, true};
}

Transform::PivotKey Transform::PivotKey::FromJson(Json json)
{
    const AnchorKey place = AnchorKey::FromJson(json);
    if (place.min != place.max)
        throw JsonError("a pivot is one point");
    return {place.min, true};
}

Transform::PositionKey Transform::PositionKey::FromJson(Json json)
{
    return {ReadVector(json, 0), true};
}

Transform::SizeKey Transform::SizeKey::FromJson(Json json)
{
    return {ReadPair(json), true};
}

Transform::MarginsKey Transform::MarginsKey::FromJson(Json json)
{
    if (json.IsNumber()) {
        const Vec2 even{json.AsFloat(), json.AsFloat()};
        return {even, even, true};
    }
    const auto [left, top, right, bottom] = ReadNumbers(json, 4, 4).values;
    // [10, 20, 30, 40] gives the lower pair (10, 40) and the upper pair (30, 20), as the y axis
    // goes up.
    return {{left, bottom}, {right, top}, true};
}

Transform::RotationKey Transform::RotationKey::FromJson(Json json)
{
    return {json.IsNumber() ? Vec3{0, 0, json.AsFloat()} : ReadVector(json, 0)};
}

Transform::ScaleKey Transform::ScaleKey::FromJson(Json json)
{
    return {json.IsNumber() ? Vec3{1, 1, 1} * json.AsFloat() : ReadVector(json, 1)};
}

void Transform::FieldsRead()
{
    for (int axis : {0, 1}) {
        const bool stretches = anchor.min[axis] != anchor.max[axis];
        // Only an anchor named in this node brings its pivot along: "top-left" gives (0, 1), and a
        // stretched axis gets the middle.
        if (anchor.isNew && !pivot.isNew)
            pivot.point[axis] = stretches ? 0.5f : anchor.min[axis];
        if (!stretches)
            continue;
        // A size left from an earlier node would now be added to the distance of the new anchors,
        // so it gives way unless this node names one.
        if (anchor.isNew && !size.isNew)
            size.added[axis] = 0;
        if (anchor.isNew && !position.isNew)
            position.point[axis] = 0;
        // Margins come last, since they need the final pivot, and they win over size and position.
        // Margins of 10 at the left and 30 at the right give an added width of -40 and, with the
        // pivot at 0.5, the position 10 - 20 = -10.
        if (margins.isNew) {
            size.added[axis] = -margins.lower[axis] - margins.upper[axis];
            position.point[axis] = margins.lower[axis] + size.added[axis] * pivot.point[axis];
        }
    }
    // Marks left standing would make the next read reset pivot, size and position again.
    anchor.isNew = pivot.isNew = position.isNew = size.isNew = margins.isNew = false;
    Reshaped();
}
