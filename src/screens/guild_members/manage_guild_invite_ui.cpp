#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "net/session/br_net_game_server.h"
#include "net/session/request_guard.h"

// Invites a player by name into the player's guild.
class ManageGuildInviteUI : public Component {
public:
    Link<InputField> nickInputField;
    Link<Button> inviteBtn;
    FIELDS_OF(Component, nickInputField, inviteBtn)

protected:
    void Start() override
    {
        inviteBtn->OnPress().Subscribe(this, [this] {
            auto& session = BRNetGameServer::Instance();
            request.Send([&] { session.proxy.InviteGuildMemberReq(nickInputField->Text()); });
        });
        nickInputField->OnSubmit().Subscribe(this, [this] { inviteBtn->Press(); });
    }

private:
    RequestGuard request;
};
COMPONENT(ManageGuildInviteUI)
