#pragma once

#include "base/enums/e_unit_class.h"
#include "engine/scene/component.h"

class Label;

// The letters of a hero's class, in the class's colour.
class UnitClassUI : public Component {
public:
    Link<Label> classText;
    EUnitClass unitClass = EUnitClass::A;
    FIELDS_OF(Component, classText, unitClass)

    void Init();
    void Init(EUnitClass value);
    // The class with which that hero is summoned.
    void InitWithUnitID(std::int32_t heroID);
};
