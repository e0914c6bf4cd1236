#pragma once

#include "engine/core/enum.h"
#include "engine/scene/component.h"

// What can be wrong with a screen.
ENUM(Fault,
     TextCut,         // shortened, broken inside a word, or cut by a clip or by the edge of the screen
     TextOutside,     // of its box
     TextOverlap,     // with another text
     TextSmall,       // below the smallest size
     TextFaint,       // against the flat ground below it
     TextMissing,     // its id leads nowhere
     TextUnfilled,    // "{0}" is left in
     GlyphMissing,    // in all faces of its font
     SpriteMissing,   // an image shows a bare rectangle in its place
     SpriteStretched, // out of shape
     Unwired,         // a link of a scene or popup is none
     ControlCut,      // by the edge of the screen or by a clip
     ControlCovered,  // so that its middle can't be pressed
     ControlOverlap,  // with another control
     ControlSmall) // for a thumb

// Tells the inspector what is meant to be so, on its object and below: "Intended": {"faults": ["TextCut"]}.
class Intended : public Component {
public:
    std::vector<Fault> faults;
    // The fields of its object's components that a template gives as null. The template's reader fills this.
    std::vector<std::string> nullFields;
    FIELDS_OF(Component, faults, nullFields)
};
