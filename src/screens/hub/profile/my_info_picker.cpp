#include "screens/hub/profile/my_info_picker.h"

#include "framework/popups/message_popups.h"
#include "net/session/br_net_game_server.h"
#include "widgets/resources/select_resource.h"

void MyInfoPicker::Start()
{
    btnCancel->OnPress().Subscribe(this, [this] { done.Publish(); });
}

Link<SelectResource> MyInfoPicker::AddCell(Type3Key key)
{
    const auto copy = profile->Copy(viewContentObject);
    copy->Show(true);
    const auto cell = profileList.emplace_back(copy->Get<SelectResource>());
    cell->InitResource(key);
    cell->btnResource->OnPress().Subscribe(this, [this, key] {
        if (!request.IsBusy() && key.Type2 != selectProfile && MayChoose(key))
            Choose(key.Type2);
    });
    return cell;
}

void MyInfoPicker::Choose(std::int32_t id)
{
    selectProfile = id;
    for (const auto& cell : profileList)
        cell->SetSelect(cell->initInfo.Type2 == id);
    chosen.Publish(id);
    ShowChoice();
}

bool MyInfoPicker::BeginChange(std::int32_t inUse, Refusals refusals)
{
    if (request.IsBusy() || selectProfile == -1) {
        BMPopupBox::ShowToast(std::string(EnumName(request.IsBusy() ? refusals.underWay : refusals.nothingChosen)));
        return false;
    }
    if (selectProfile == inUse) {
        done.Publish();
        return false;
    }
    return request.Await(this, BRNetGameServer::Instance().OnUserInfoChangeAck(), [] {});
}
