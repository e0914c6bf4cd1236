#include "base/records/heroes/br_unit_info.h"
#include "engine/ui/graphics/image.h"
#include "widgets/team/position_card.h"

// One heart for each grade of a position's hero, and none for an empty position. It stands on or below the card.
class TeamSelectUnitProfileRhythmHP : public Component {
public:
    std::vector<Link<Image>> heart;
    FIELDS_OF(Component, heart)

protected:
    void Start() override
    {
        const auto card = Object()->GetAbove<PositionCard>();
        Draw(card->unitInfo);
        card->onChangeUnit.Subscribe(this, [this](const Ref<BRUnitInfo>& hero) { Draw(hero); });
    }

private:
    void Draw(const Ref<BRUnitInfo>& hero)
    {
        for (std::int32_t place = 0; place < std::ssize(heart); ++place)
            heart[place]->Object()->Show(hero && place <= hero->Grade);
    }
};
COMPONENT(TeamSelectUnitProfileRhythmHP)
