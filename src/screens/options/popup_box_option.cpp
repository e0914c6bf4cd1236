/*
 * Switches the options popup between its tabs and saves the settings. The toggles set one reactive
 * type, and its subscription shows the matching panel and hides the others. Two system functions
 * govern the language tab: one can hide its toggle at the start, the other closes the tab and
 * moves French players to English.
 */
#include "account/auth.h"
#include "base/enums/nation.h"
#include "data/rules/events/locks.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"
#include "screens/options/set_language_option.h"

ENUM(SetGameOptionType, GameOption = 0, AuthOption = 1, LanguageOption = 2)

// The options, in three tabs. Each tab applies its own changes at once.
class PopupBoxOption : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<SceneObject> gameOption, authOption, languageOption;
    Link<Toggle> toggleGameOption, toggleAuthOption, toglleLanguageOption;
    FIELDS_OF(PopupBoxBase, closeBtn, gameOption, authOption, languageOption, toggleGameOption, toggleAuthOption,
              toglleLanguageOption)

    void ClosePopup() override
    {
        // Runs on closing, at each pause and on quitting, so it may be called several times for
        // one popup and has to bear that.
        BMSound::Instance()->SaveData();
        BMAuth::SaveOptions();
    }

protected:
    // The program may be ended from there.
    void ApplicationPaused(bool paused) override
    {
        // Only the pause saves. The call that reports the return has paused false and does
        // nothing.
        if (paused)
            ClosePopup();
    }
    void ApplicationQuits() override { ClosePopup(); }

    void Start() override
    {
        CloseOnPress(closeBtn);

        using enum SetGameOptionType;
        toggleGameOption->OnSwitchedOn().Subscribe(this, [this] { currentOptionType.Set(GameOption); });
        toggleAuthOption->OnSwitchedOn().Subscribe(this, [this] { currentOptionType.Set(AuthOption); });
        toglleLanguageOption->OnSwitchedOn().Subscribe(this, [this] { currentOptionType.Set(LanguageOption); });
        // The one place that decides visibility, so no two panels are shown together whichever
        // toggle was pressed.
        currentOptionType.Subscribe(this, [this](SetGameOptionType type) {
            gameOption->Show(type == GameOption);
            authOption->Show(type == AuthOption);
            SetActiveLanguageOption(type == LanguageOption);
        });

        const bool isGlobalPlayer = BMAuth::State().selectNationID == ToInt(Nation::US);
        // Both conditions are needed to hide the toggle: with VoiceChoice off, a player whose
        // nation is US still keeps it.
        if (BMEvent::CheckSystemFunctionOff(SystemFunction::VoiceChoice) && !isGlobalPlayer)
            toglleLanguageOption->Object()->Show(false);
    }

private:
    // Without the choice there is no French either.
    void SetActiveLanguageOption(bool bValue)
    {
        // This runs for whichever tab is chosen, so the steps for a switched-off choice apply even
        // if the language tab is never opened.
        const bool isOff = BMEvent::CheckSystemFunctionOff(SystemFunction::LanguageChoice);
        languageOption->Show(bValue && !isOff);
        if (!isOff)
            return;
        toglleLanguageOption->Object()->Show(false);
        // Other languages stay as chosen. Only a player on French is moved.
        if (BMAuth::State().selectLanguage == ToInt(Language::French))
            SetLanguageOption::ReloadLanguage(Language::English);
    }

    Reactive<SetGameOptionType> currentOptionType;
};
COMPONENT(PopupBoxOption)
