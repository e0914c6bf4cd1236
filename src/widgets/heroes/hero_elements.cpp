/*
 * Fills one or two element looks, each an icon and a name, from the hero's skin if there is one
 * and otherwise from the hero's own element.
 */
#include "widgets/heroes/hero_elements.h"

#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/hero_rows.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"

namespace {

void Show(const ElementLook& look, std::int32_t elementID)
{
    BMUnit::SetUnitElementIcon(elementID, look.icon);
    look.name->SetText(BMUnit::GetUnitElementName(elementID));
}

} // namespace

void ShowElements(const BRUnitInfo& hero, const ElementLook& first, const ElementLook& second)
{
    // Ids below 1 mean no skin. A lookup that gives null is treated the same, so the hero falls
    // back to a single element.
    const auto skin = hero.GetSkinItemID() >= 1 ? BMUnit::GetSkinInfoBySkinID(hero.GetSkinItemID()) : nullptr;
    Show(first, skin ? skin->main_ElementID : ToInt(BMUnit::GetElementType(hero.ID)));
    ShowPart(second.icon, bool(skin));
    ShowPart(second.name, bool(skin));
    if (skin)
        Show(second, skin->sub_ElementID);
}
