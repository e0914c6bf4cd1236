/*
 * Sorts a product of the summon into hero or equipment by its Type1 and fetches hero art ahead of
 * its display. The two questions only read the record; the loading step uses the first of them to
 * pass over equipment.
 */
#include "screens/summon/summon_products.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/unit_info.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/items/accessories.h"
#include "data/rules/items/items.h"
#include "framework/story/scenarios.h"

namespace SummonProducts {

namespace {

constexpr std::int32_t SpecialViewColor = 5;
constexpr std::int32_t SpecialAccessoryGrade = 4;

} // namespace

bool IsOfHero(const BRResourceInfo& product)
{
    return product.Type1 == ToInt(ResourceType::Unit) || product.Type1 == ToInt(ResourceType::UnitPieces);
}

bool IsSpecialEquipment(const BRResourceInfo& product)
{
    switch (ResourceType(product.Type1)) {
    case ResourceType::Item: return BMUnit::GetItemViewColor(product.Type2) == SpecialViewColor;
    // Grade 4 and everything above it qualifies here, whereas an item has to match its colour
    // exactly: 5 passes, 6 does not.
    case ResourceType::Accessory: return BMUnit::GetAccessoryGrade(product.Type2) >= SpecialAccessoryGrade;
    default: return false;
    }
}

void LoadPictures(const BRResourceInfo& product)
{
    if (!IsOfHero(product))
        return;
    BMUnit::SetUnitProfileLong(product.Type2, /*skinIndex=*/-1, nullptr);
    // Pieces get the profile picture only. For a whole unit the figure is instantiated as well,
    // and destroyed on arrival because nothing here displays it.
    if (const auto hero = product.Type1 == ToInt(ResourceType::Unit) ? BMUnit::GetUnitInfo(product.Type2) : nullptr)
        BMScenarios::InstantiateScenarioCharactor(hero->DetailIMG)
            .NotNone()
            .Subscribe(&Owner::Program(), [](Link<SceneObject> figure) { figure->Destroy(); });
}

} // namespace SummonProducts
