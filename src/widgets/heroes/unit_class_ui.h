#pragma once

#include "base/enums/heroes/e_unit_class.h"
#include "engine/scene/component.h"

class Graphic;
class Label;

// The letters of a hero's class, in the class's colour.
class UnitClassUI : public Component {
public:
    Link<Label> classText;
    EUnitClass unitClass = EUnitClass::A;
    std::vector<Link<Graphic>> plates; // optional: these take the colour, and the letters keep their own
    FIELDS_OF(Component, classText, unitClass, plates)

    void Init();
    void Init(EUnitClass value);
    // The class with which that hero is summoned.
    void InitWithUnitID(std::int32_t heroID);
};
