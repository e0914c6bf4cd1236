/*
 * Writes a class's name into a label and has its letters or plates coloured with the material of
 * that class. The plain Init reads the stored unitClass, and the other two entry points end in it
 * after setting that field.
 */
#include "widgets/heroes/unit_class_ui.h"

#include "data/player/br_local_data.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/lookups.h"
#include "widgets/small/letter_colors.h"

COMPONENT(UnitClassUI)

namespace {

Ref<Material> MaterialOf(EUnitClass unitClass)
{
    switch (unitClass) {
    case EUnitClass::A: return BRLocalData::UnitClassA();
    case EUnitClass::S: return BRLocalData::UnitClassS();
    case EUnitClass::SS: return BRLocalData::UnitClassSS();
    case EUnitClass::SSS: return BRLocalData::UnitClassSSS();
    }
    // Reached by a value outside the four classes, which has no material.
    return nullptr;
}

} // namespace

void UnitClassUI::Init()
{
    classText->SetText(BMUnit::GetUnitRarenessName(unitClass));
    ColorLetters(*classText, plates, MaterialOf(unitClass));
}

void UnitClassUI::Init(EUnitClass value)
{
    unitClass = value;
    Init();
}

void UnitClassUI::InitWithUnitID(std::int32_t heroID)
{
    Init(BMUnit::GetUnitClass(heroID));
}
