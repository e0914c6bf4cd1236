#include "net/session/reply_test.h"

#include "engine/scene/scene.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popup_args/notices.h"
#include "framework/popups/bm_popup_box.h"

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
    explicit DirectChannel(RmiStub& stub) : stub(stub) {}

    void RmiSend(RmiContext rmiContext, std::int32_t packetID, Message packet) override
    {
        packet.Seal(packetID, rmiContext);
        Message received = Message::FromFrame(packet.Frame());
        stub.ProcessReceivedMessage(received);
    }

private:
    RmiStub& stub;
};

} // namespace

ReplyTest::ReplyTest()
{
    game.m_core = Ref<DirectChannel>::Make(*session.stub);
    match.m_core = Ref<DirectChannel>::Make(*matchSession.stub);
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
