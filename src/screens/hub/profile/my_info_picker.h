#pragma once

#include "base/enums/bm_error.h"
#include "base/type3_key.h"
#include "engine/scene/component.h"
#include "net/session/request_guard.h"

class Button;
class SelectResource;

// A view of the profile popup in which the player chooses one of several cells, and has the server take it.
class MyInfoPicker : public Component {
public:
    Link<SceneObject> profile; // the cell that is copied
    Link<SceneObject> viewContentObject;
    Link<Button> btnCancel;
    FIELDS_OF(Component, profile, viewContentObject, btnCancel)

    Subject<std::int32_t> chosen; // the id, for a preview
    Subject<> done;               // nothing is left to wait for here

protected:
    struct Refusals {
        BMError underWay, nothingChosen;
    };

    void Start() override;
    Link<SelectResource> AddCell(Type3Key key);
    virtual bool MayChoose(Type3Key /*key*/) const { return true; }
    virtual void ShowChoice() {}
    void Choose(std::int32_t id);
    // Sends the choice, unless it is in use already: then all is done.
    void Change(std::int32_t inUse, Refusals refusals, const RequestGuard::Action& send);

    std::vector<Link<SelectResource>> profileList;
    std::int32_t selectProfile = -1;

private:
    RequestGuard request;
};
