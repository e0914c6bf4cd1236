#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class Button;
class Label;

// A panel that asks whether to skip a story. Whoever shows it gives it the words, and hears the answer.
class PopupboxCheckSkipScenario : public Component {
public:
    Link<Button> OkBtn, CancelBtn;
    Link<Label> textTitle, textDesc;
    FIELDS_OF(Component, OkBtn, CancelBtn, textTitle, textDesc)

    std::string strTitle, strDesc;
    Subject<std::int32_t> subjectYes, subjectNo;

protected:
    void Start() override;

private:
    void Answer(const Subject<std::int32_t>& answer);
};
