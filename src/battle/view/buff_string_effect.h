#pragma once

#include "engine/scene/component.h"

struct UnitNotice;

// A word over a unit, on the label of its object: it is typed, shaken, held and faded, and then destroys that object.
class BuffStringEffect : public Component {
public:
    FIELDS_OF(Component)

    // A notice without a colour takes that of its buff's kind.
    void Show(const UnitNotice& notice);
    // Whether it has begun in this frame, and says the same.
    bool IsRepeatedBy(const UnitNotice& notice) const;

private:
    std::string word;
    Color color;
    std::int64_t begunIn = -1; // a frame
};
