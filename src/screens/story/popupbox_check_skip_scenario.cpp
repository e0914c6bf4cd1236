#include "engine/flow/stream.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"

// A panel of a screen that asks whether to skip a story.
class PopupboxCheckSkipScenario : public Component {
public:
    Link<Button> OkBtn, CancelBtn;
    Link<Label> textTitle, textDesc;
    FIELDS_OF(Component, OkBtn, CancelBtn, textTitle, textDesc)

    std::string strTitle, strDesc;
    Subject<std::int32_t> subjectYes, subjectNo;

protected:
    void Start() override
    {
        textTitle->SetText(strTitle);
        textDesc->SetText(strDesc);
        OkBtn->OnPress().Subscribe(this, [this] { Answer(subjectYes); });
        CancelBtn->OnPress().Subscribe(this, [this] { Answer(subjectNo); });
    }

private:
    void Answer(const Subject<std::int32_t>& answer)
    {
        Object()->Show(false);
        answer.Publish(0);
    }
};
COMPONENT(PopupboxCheckSkipScenario)
