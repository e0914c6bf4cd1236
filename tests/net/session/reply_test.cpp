#include "net/session/reply_test.h"

#include "base/enums/e_popupbox_type.h"
#include "engine/scene/scene.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/notices.h"
#include "framework/popups/bm_popup_box.h"
#include "net/protocol/game_server_s2c_proxy.h"
#include "net/protocol/game_server_s2c_stub.h"
#include "net/session/reply_publisher.h"

class RecordKeepingPopup : public PopupBoxBase {
public:
    FIELDS_OF(PopupBoxBase)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = boxArg; }

    Ref<PopupBoxArg> arg;
};
COMPONENT(RecordKeepingPopup)

namespace {

class DirectChannel : public RmiChannel {
public:
    DirectChannel(ServerSession& session, RmiStub& stub) : session(session), stub(stub) {}

    void RmiSend(RmiContext rmiContext, std::int32_t packetID, Message packet) override
    {
        packet.Seal(packetID, rmiContext);
        Message received = Message::FromFrame(packet.Frame());
        ReplyPublisher::Deliver(session, stub, received);
    }

private:
    ServerSession& session;
    RmiStub& stub;
};

} // namespace

ReplyTest::ReplyTest() : gameProxy(Ref<GameServerS2C::Proxy>::Make()), game(*gameProxy)
{
    game.m_core = Ref<DirectChannel>::Make(session, *session.stub);
    match.m_core = Ref<DirectChannel>::Make(matchSession, *matchSession.stub);
    InstallStandInPopups(R"({"RecordKeepingPopup": {}})");
}

std::string ReplyTest::Popups()
{
    BMPopupBox::UpdateCheck();
    Trace shown;
    for (const auto& popup : Scene::Root().GetAllBelow<RecordKeepingPopup>()) {
        lastShown = popup->arg;
        if (const auto toast = Shown<PBPush>())
            shown(toast->strDesc);
        else if (const auto message = Shown<PBConfirm>())
            shown(message->strDesc);
        else
            shown(popup->popupboxType);
        popup->Object()->Destroy();
    }
    return shown.Take();
}
