/*
 * Holds what the profile views with a choice of cells share. AddCell makes a cell for each option,
 * a press on it goes through Choose, which marks the cell and publishes the id, and Change then
 * sends the choice or ends the view.
 */
#include "screens/hub/profile/my_info_picker.h"

#include "content/texts/bm_string.h"
#include "framework/popups/message_popups.h"
#include "screens/hub/profile/select_resource.h"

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
        // Cells are dead while a request is under way, so the choice cannot move beneath it by a
        // press.
        if (!request.IsBusy() && key.Type2 != selectProfile && MayChoose(key))
            Choose(key.Type2);
    });
    return cell;
}

void MyInfoPicker::Choose(std::int32_t id)
{
    selectProfile = id;
    // Cells are matched by Type2 alone; an id that no cell has leaves none marked.
    for (const auto& cell : profileList)
        cell->SetSelect(cell->initInfo.Type2 == id);
    chosen.Publish(id);
    ShowChoice();
}

void MyInfoPicker::Change(std::int32_t inUse, Refusals refusals, const RequestGuard::Action& send)
{
    // The value -1 means that nothing has been chosen yet. If a request is also under way, that
    // refusal is the one shown.
    if (request.IsBusy() || selectProfile == -1) {
        const BMError refusal = request.IsBusy() ? refusals.underWay : refusals.nothingChosen;
        BMPopupBox::ShowToast(BMString::GetErrorString(ToInt(refusal)));
    } else if (selectProfile == inUse) {
        done.Publish();
    } else {
        request.Send(send);
    }
}
