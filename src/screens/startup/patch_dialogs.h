#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"

// A dialog of the start-up scene, which runs before there is a popup manager. The scene sets its fields, then shows it.
class PatchDialog : public Component {
public:
    FIELDS_OF(Component)

    std::function<void()> action; // runs after it has closed

protected:
    // The back key, while the dialog is shown.
    Stream<> OnBack();
    void Close();
};

// An error, with one button.
class PopupboxPatchError : public PatchDialog {
public:
    Link<Label> patchTitle;
    Link<Label> patchInfo;
    Link<Button> btnOK;
    FIELDS_OF(PatchDialog, patchTitle, patchInfo, btnOK)

    std::string strError;

protected:
    void Created() override;
    void Shown() override;
};

// Tells of a large download before it begins. It can't be refused.
class PopupboxPatchDownload : public PatchDialog {
public:
    Link<Label> patchConfome;
    Link<Label> patchInfo;
    Link<Button> btnOK;
    FIELDS_OF(PatchDialog, patchConfome, patchInfo, btnOK)

    std::uint64_t strPatchMB = 0;

protected:
    void Created() override;
    void Shown() override;
};

// Recommends an update. The back key counts as yes.
class PopupboxRecomUpdate : public PatchDialog {
public:
    Link<Button> OkBtn;
    Link<Button> CancelBtn;
    Link<Label> textTitle;
    Link<Label> textDesc;
    FIELDS_OF(PatchDialog, OkBtn, CancelBtn, textTitle, textDesc)

    std::string strTitle;
    std::string strDesc;
    Subject<std::int32_t> subjectYes;
    Subject<std::int32_t> subjectNo;

protected:
    void Created() override;
    void Shown() override;

private:
    void Answer(const Subject<std::int32_t>& subject);
};

// Asks for leave to use the device's shared storage.
class PopupboxExternalStorageUseQuestion : public PatchDialog {
public:
    Link<Button> btnOK;
    Link<Button> btnCancle;
    FIELDS_OF(PatchDialog, btnOK, btnCancle)

protected:
    void Created() override;

private:
    Sequence Allow();
};
