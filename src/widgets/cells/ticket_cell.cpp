#include "net/game_server/login.h"
#include "net/game_server/shops.h"
#include "widgets/cells/resource_reward.h"

// Beside a ResourceReward that shows what a battle costs: draws it again after each purchase and login. Template:
// "common:TicketCell".
class TicketCell : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override
    {
        GameServer::OnBuyShopGoodsAck().Merge(GameServer::OnLogin()).Subscribe(this, [this] {
            Object()->Get<ResourceReward>()->Init();
        });
    }
};
COMPONENT(TicketCell)
