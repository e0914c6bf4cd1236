/*
 * Lets the player change the language of texts and of voices, after a question. A new text
 * language is saved, and then a sequence of its own loads the strings again and opens the menu
 * scene afresh. A new voice language is only saved, followed by a toast. Which buttons can be
 * pressed is worked out from the saved state, so that has to happen after the save.
 */
#include "screens/options/set_language_option.h"

#include "account/auth.h"
#include "base/enums/nation.h"
#include "content/texts/bm_string.h"
#include "data/rules/events/locks.h"
#include "framework/popup_args/notices.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"

COMPONENT(SetLanguageOption)

namespace {

constexpr std::int32_t LanguageTitleText = 27591;
constexpr std::int32_t ChangingLanguageText = 30859;
constexpr std::int32_t ChangeLanguageText = 34659;

// Longer than any load: the change of scene ends it.
constexpr float ReloadNoticeSeconds = 100;

// It outlasts the tab, which the player may close meanwhile.
Sequence LoadStringAndRefreshScene()
{
    // The text of this notice is fetched before the new strings are loaded.
    const auto notice = Ref<PBPush>::Make();
    notice->strDesc = BMString::GetString(ChangingLanguageText);
    notice->pushTime = ReloadNoticeSeconds;
    const std::int32_t toast = BMPopupBox::ShowPopupBox(notice);

    // The rest waits for the strings, or the new scene would be built with the old ones. The
    // notice is closed by the handle from ShowPopupBox, long before its 100 seconds are over, and
    // the options by their name.
    co_await BMString::LoadStringInfo(true);
    BMString::LoadBuildStringInfoScript();
    BMPopupBox::ClosePopupBox(toast);
    BMPopupBox::ClosePopupBox("PopupboxOption"_popup);
    BMScene::LoadScene(SceneType::EMenu, {.refresh = true});
}

} // namespace

void SetLanguageOption::ReloadLanguage(Language language)
{
    // Saved first: the loading below is told no language, so it depends on the stored choice.
    BMAuth::Change([&](AuthState& options) { options.selectLanguage = ToInt(language); });
    RunAlways(LoadStringAndRefreshScene());
}

void SetLanguageOption::Start()
{
    AskOnPress(btnKorean, [] { ReloadLanguage(Language::Korean); });
    AskOnPress(btnEnglish, [] { ReloadLanguage(Language::English); });
    AskOnPress(btnJapanese, [] { ReloadLanguage(Language::Japanese); });
    AskOnPress(btnFranch, [] { ReloadLanguage(Language::French); });
    AskOnPress(btnVoiceKorean, [this] { ChangeVoice(Language::Korean); });
    AskOnPress(btnVoiceJapanese, [this] { ChangeVoice(Language::Japanese); });
    MarkChosen();

    // The global edition has but one language. Japanese and French are each for one nation only.
    textObject->Show(BMAuth::CheckKoreanBuild());
    const std::int32_t nation = BMAuth::State().selectNationID;
    const bool isGlobalPlayer = nation == ToInt(Nation::US);
    // A player of any other nation sees neither of these two buttons.
    btnJapanese->Object()->Show(nation == ToInt(Nation::JP));
    btnFranch->Object()->Show(isGlobalPlayer);
    // The lock is asked about for US players only. The others see the voices whatever it says.
    voiceObject->Show(!isGlobalPlayer || !BMEvent::CheckSystemFunctionOff(SystemFunction::VoiceChoice));
}

void SetLanguageOption::AskOnPress(Link<Button> button, std::function<void()> change)
{
    button->OnPress().Subscribe(this, [this, change] {
        // The change runs only on a yes. Each press asks anew with the same stored function.
        const auto question = BMPopupBox::ShowQuestion(BMString::GetString(ChangeLanguageText), this, change);
        question->strTitle = BMString::GetString(LanguageTitleText);
    });
}

void SetLanguageOption::ChangeVoice(Language language)
{
    BMAuth::Change([&](AuthState& options) { options.selectVoiceLanguage = ToInt(language); });
    // Must follow the save, as it reads the saved voice. Nothing is reloaded for a voice, so the
    // tab stays open and has to update its own buttons.
    MarkChosen();
    BMPopupBox::ShowToast(BMString::GetString(ChangingLanguageText));
}

void SetLanguageOption::MarkChosen()
{
    // A saved value that matches none of the buttons leaves them all usable.
    const auto text = static_cast<Language>(BMAuth::State().selectLanguage);
    const auto voice = static_cast<Language>(BMAuth::State().selectVoiceLanguage);
    btnKorean->SetUsable(text != Language::Korean);
    btnEnglish->SetUsable(text != Language::English);
    btnJapanese->SetUsable(text != Language::Japanese);
    btnFranch->SetUsable(text != Language::French);
    btnVoiceKorean->SetUsable(voice != Language::Korean);
    btnVoiceJapanese->SetUsable(voice != Language::Japanese);
}
