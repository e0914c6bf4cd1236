#include "base/records/heroes/br_unit_info.h"
#include "content/rows/dungeon_rows.h"
#include "data/rules/battles/slot_limits.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/heroes/looks/hero_groups.h"
#include "engine/ui/graphics/image.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/team/party_editor.h"

// Marks a card of a team screen's list whose hero may take a place that the dungeon reserves for a group, with the sign that the
// place bears.
class ReservedPlaceMark : public Component {
public:
    Link<Image> groupIcon;
    FIELDS_OF(Component, groupIcon)

protected:
    void Start() override
    {
        const auto card = Object()->Get<UnitProfile>();
        card->onChangeUnit.Subscribe(this, [this](const Ref<BRUnitInfo>& hero) { Draw(hero); });
        Draw(card->info);
    }

private:
    void Draw(const Ref<BRUnitInfo>& hero)
    {
        const auto dungeon = Object()->GetAbove<PartyEditor>()->dungeonData;
        const auto limit = dungeon ? BMContents::GetGroupLimitFor(dungeon->SlotLimitID(), hero) : nullptr;
        groupIcon->Object()->Show(bool(limit));
        if (limit)
            BMUnit::SetGroupIcon(limit->SlotVal1, groupIcon);
    }
};
COMPONENT(ReservedPlaceMark)
