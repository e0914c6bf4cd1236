#include "content/rows/possessions/hero_rows.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "engine/scene/scene_object.h"
#include "framework/text/bctm_pro.h"

// Names a stat in the label "Label" below its object, as the table of stats does.
class StatName : public Component {
public:
    EUnitAbilityType type = EUnitAbilityType::AP;
    Link<BCTMPro> label;
    FIELDS_OF(Component, type, label)

protected:
    void Created() override
    {
        if (const auto definition = BMUnit::GetUnitStatDefInfo(type))
            label->SetStringID(definition->StrID);
    }
};
COMPONENT(StatName)
