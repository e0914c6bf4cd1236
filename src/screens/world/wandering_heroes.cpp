#include "base/records/heroes/br_party_info.h"
#include "battle/preview/dungeon_search_unit.h"
#include "battle/preview/dungeon_search_unit_movement.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "engine/platform/window.h"
#include "engine/ui/screen.h"
#include "widgets/team/own_party.h"

// The story party, strolling on the battle field that this lies on. Each hero keeps to a strip of the meadow, so that none
// hides another.
class WanderingHeroes : public Component {
public:
    Link<SceneObject> meadow; // on the screen; its width is what they walk along
    float depth = 0.06f;      // how far back they go, as a share of the screen's height
    float speed = 240;
    FIELDS_OF(Component, meadow, depth, speed)

protected:
    void Start() override { RunWith(this, Gather()); }

private:
    // The meadow has its place a frame later.
    Sequence Gather()
    {
        co_await NextFrame();
        auto slots = OwnParty(PartyType::Dungeon);
        std::erase_if(slots, [](const auto& slot) { return slot->UnitUID == -1 || !BMUserInfo::GetUnitInfo(slot->UnitUID); });

        const float strip = 1 / float(std::max<std::size_t>(slots.size(), 1)); // a share of the meadow
        for (std::size_t i = 0; i < slots.size(); ++i)
            RunWith(this, Enter(slots[i], strip * (float(i) + 0.5f), strip / 4));
    }

    Sequence Enter(Ref<BRPartyInfo> slot, float middle, float reach)
    {
        const auto hero = DungeonSearchUnit::Create(BMUserInfo::GetUnitAndItemInfo(slot->UnitUID), UnitTeam::Team1p,
                                                    static_cast<EUnitPosition>(slot->SlotIndex), TeamType::Ally, Object());
        co_await hero->Figure().SetUnitObject(nullptr, nullptr, /*preLoad=*/false);
        hero->Figure().WaitAni();

        const auto movement = hero->Object()->Add<DungeonSearchUnitMovement>();
        movement->speed = speed;
        // Places are pixels, so a window of another size has others.
        Watch([this] {
            return Screen::Bounds(meadow->transform);
        }).Subscribe(movement.Get(), [this, movement, slot, middle, reach](const Rect& bounds) {
            const float x = bounds.x + bounds.width * middle;
            const float way = bounds.width * reach;
            const float back = depth * Window::Size().y;
            movement->SetMoveRange({std::int32_t(x - way), std::int32_t(x + way)}, {0, std::int32_t(back)});
            movement->SetPosition({x, slot->SlotIndex % 2 == 0 ? back / 4 : back});
        });
    }
};
COMPONENT(WanderingHeroes)
