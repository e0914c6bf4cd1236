#include "base/records/account/br_resource_info.h"
#include "data/player/possessions/resources.h"
#include "engine/flow/stream.h"
#include "widgets/cells/resource_reward.h"

// Beside a ResourceReward that shows what a battle costs: draws it again when the player holds another amount of it. Template:
// "common:TicketCell".
class TicketCell : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override
    {
        const auto cost = Object()->Get<ResourceReward>();
        const auto held = [cost] {
            return cost->brResourceInfo ? BMUserInfo::GetResourceValue(cost->brResourceInfo->GetType3Key()) : 0;
        };
        Watch(held).Subscribe(this, [cost] { cost->Init(); });
    }
};
COMPONENT(TicketCell)
