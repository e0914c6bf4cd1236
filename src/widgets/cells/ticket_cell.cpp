#include "net/session/br_net_game_server.h"
#include "widgets/cells/resource_reward.h"

// Beside a ResourceReward that shows what a battle costs: draws it again after each purchase. Template: "common:TicketCell".
class TicketCell : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override
    {
        BRNetGameServer::Instance().OnBuyShopGoodsAck().Subscribe(this, [this] { Object()->Get<ResourceReward>()->Init(); });
    }
};
COMPONENT(TicketCell)
