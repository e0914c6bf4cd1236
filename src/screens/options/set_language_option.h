#pragma once

#include "content/texts/language.h"
#include "engine/scene/component.h"

class Button;

// The options' tab for the languages of texts and voices. The button of the present one can't be pressed.
class SetLanguageOption : public Component {
public:
    Link<SceneObject> textObject;
    Link<Button> btnKorean, btnEnglish, btnJapanese, btnFranch;
    Link<SceneObject> voiceObject;
    Link<Button> btnVoiceKorean, btnVoiceJapanese;
    FIELDS_OF(Component, textObject, btnKorean, btnEnglish, btnJapanese, btnFranch, voiceObject, btnVoiceKorean, btnVoiceJapanese)

    // Saves the language of the texts, and opens the hub anew in it.
    static void ReloadLanguage(Language language);

protected:
    void Start() override;

private:
    void AskOnPress(Link<Button> button, std::function<void()> change);
    void ChangeVoice(Language language);
    void MarkChosen();
};
