#pragma once

#include "base/enums/heroes/voice_type.h"
#include "engine/flow/tween.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"

// What a character says on one occasion.
struct NPCSpeechInfo {
    std::int32_t stringID = -1;
    std::int32_t unitImgID = -1; // whose voice it is
    VoiceType voiceType = VoiceType::None;
    std::string clipName; // a sound in place of the voice

    FIELDS(stringID, unitImgID, voiceType, clipName)
};

// A speech bubble.
struct NPCSpeechUI {
    Link<CanvasGroup> box;
    Link<Image> speechUI; // pops in
    Link<Label> text;

    FIELDS(box, speechUI, text)
};

// A character who comments on what the player does, in one of its bubbles. A new line cuts the last one short.
class NPCSBehaviorSpeechUI : public Component {
public:
    std::vector<NPCSpeechUI> speechUI;
    FIELDS_OF(Component, speechUI)

    void PlaySpeech(const NPCSpeechInfo& info);

protected:
    void Created() override;

private:
    TweenSequence saveSeq;
};
