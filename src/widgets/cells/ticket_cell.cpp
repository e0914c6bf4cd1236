#include "net/session/br_net_game_server.h"
#include "widgets/cells/resource_reward.h"

// Beside a ResourceReward that shows what a battle costs: draws it again after each purchase and login. Template:
// "common:TicketCell".
class TicketCell : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override
    {
        auto& session = BRNetGameServer::Instance();
        session.OnBuyShopGoodsAck().Merge(session.OnLogin()).Subscribe(this, [this] { Object()->Get<ResourceReward>()->Init(); });
    }
};
COMPONENT(TicketCell)
