#include "account/auth.h"
#include "account/platform_accounts.h"
#include "account/server_info.h"
#include "base/enums/nation.h"
#include "base/records/events/br_event_info.h"
#include "base/settings.h"
#include "content/texts/bm_string.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/rules/events/event_list.h"
#include "engine/core/files.h"
#include "engine/platform/links.h"
#include "engine/platform/services/stand_in.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"
#include "support/game_test.h"

using enum AuthType;
using testing::Contains, testing::ElementsAre, testing::IsEmpty;

namespace {

class Options : public GameTest {
protected:
    // Puts fixed answers into the sign-in state before the hub is entered. A test that needs
    // others writes them afterwards and before Open.
    Options()
    {
        BMAuth::GooglePlayServiceInitialize();
        BMAuth::Unsaved().Terms = 1;
        BMAuth::Unsaved().skipScenario = 0;
        Go(SceneType::EMenu);
    }

    // The popup has to settle before its tab can be pressed. Taking the requests at the end
    // discards those that opening it caused.
    void Open(std::string_view tab)
    {
        BMPopupBox::ShowPopupBox("PopupboxOption"_popup);
        Settle();
        Press(tab);
        TakeRequests();
    }

    // Answers only the first question that the button raises. Where a second one follows, the test
    // presses its answer itself.
    void Agree(std::string_view button)
    {
        Press(button);
        Press("Yes");
    }

    // A notice still on show would satisfy the next Shows, so tests wait it out before they look
    // for another.
    void WaitForToasts() { Pass(2.5); }

    // Compares whole texts, so a label that merely contains the string doesn't count.
    static bool Shows(std::int32_t text) { return std::ranges::count(ShownTexts(), BMString::GetString(text)) > 0; }
    static std::int32_t Account() { return BMUserInfo::State().AccountID; }
};

} // namespace

TEST_F(Options, TheGameTabChangesOnlyWhatIsPressedAndKeepsIt)
{
    BMAuth::Unsaved().FpsValue = 30;
    BMAuth::Unsaved().FirebaseMessageAll = false;
    BMAuth::Unsaved().skipScenario = -1; // the question was put aside, and the stories play
    Open("ToggleGameOption");
    // Opening the tab sets its controls to the stored values, and that must not write anything
    // back as if the player had pressed them.
    EXPECT_EQ(BMAuth::State().FpsValue, 30);
    EXPECT_FALSE(BMAuth::State().FirebaseMessageAll) << "although the evening's messages are on";

    Press("BtnGachaPush");
    EXPECT_TRUE(Shows(9996) && Shows(9995));
    WaitForToasts();
    // Writes may still be pending, so they are finished before the file is read. Without that, a
    // comparison could see the old contents.
    const auto stored = [] {
        Files::FinishWrites();
        return Files::Read(Files::DataFolder() + "/bromworks/auth.json");
    };
    // Each control must change the file by itself. The contents are read anew in each round, so an
    // earlier change can't hide a control that stores nothing.
    for (const char* control : {"BtnEveningPush", "ToggleFPS40", "BtnLowMemoryMode", "BtnCameraFixAction", "BtnScenarioView",
                                "BtnIngameChatOn", "BtnFlotingMenuHide"}) {
        const auto before = stored();
        Press(control);
        EXPECT_NE(stored(), before) << control;
        EXPECT_FALSE(Shows(9997)) << "the evening's messages have been switched off";
    }
    Press("Music/Switch");
    Press("Close");
    EXPECT_EQ(BMUserInfo::State().assetUnloadOption, AssetUnloadOption::VERY_LOW);

    RestartBoth();
    const AuthState& options = BMAuth::State();
    EXPECT_TRUE(options.FirebaseMessageAll && options.FirebaseMessageGachaOn && options.LowMemoryMode);
    // The frame rate went from 30 to 40 by ToggleFPS40, and skipScenario from -1 to 1 by
    // BtnScenarioView.
    EXPECT_EQ(std::pair(options.FpsValue, options.skipScenario), std::pair(40, 1));
    EXPECT_EQ(BMUserInfo::State().assetUnloadOption, AssetUnloadOption::VERY_LOW);
    BMSound::Instance()->LoadData();
    EXPECT_EQ(BMSound::Instance()->GetSoundOn(AudioSoundVolumeType::Background), SoundOptionType::Off);
}

TEST_F(Options, ANewLanguageReloadsTheHubAndLeavesNoNoticeBehind)
{
    Open("ToglleLanguageOption");
    Agree("BtnVoiceJapanese");
    EXPECT_EQ(BMAuth::State().selectVoiceLanguage, ToInt(Language::Japanese));
    // The notice about the voice must be gone before the next language is chosen.
    WaitForToasts();
    Agree("BtnFranch");
    EXPECT_EQ(BMString::GetString(80), "Oui");
    // Zero also covers the options popup and its question, both of which were open when the hub
    // was reloaded.
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
}

TEST_F(Options, AJapanesePlayerComesBackFromEnglishToHisOwnLanguage)
{
    BMAuth::Unsaved().selectNationID = ToInt(Nation::JP);
    Open("ToglleLanguageOption");
    Agree("BtnJapanese");
    EXPECT_EQ(BMString::GetString(80), "はい");
}

TEST_F(Options, TheGlobalEditionOffersOnlyVoices)
{
    Settings::Current().identifier = "com.bromworks.avglobal";
    Open("ToglleLanguageOption");
    // TapNamed reports whether it found something to tap, which suits a button that is expected to
    // be missing.
    EXPECT_FALSE(SimulatedInput::TapNamed("BtnEnglish"));
    EXPECT_TRUE(SimulatedInput::TapNamed("BtnVoiceJapanese"));
}

TEST_F(Options, WithoutTheChoiceOfLanguageAFrenchPlayerIsMovedToEnglish)
{
    BMAuth::Unsaved().selectLanguage = ToInt(Language::French);
    // An event record with this ID and the argument "57" takes the choice of language away. The
    // greatest end date keeps it in force whatever the clock says.
    const auto noChoice = Ref<BREventInfo>::Of({.ID = ToInt(EEVENT::EVENT_ID_6008), .tmEnd = DateTime::Greatest(), .Arg1 = "57"});
    BMEvent::vecEventInfo() = {noChoice};
    BMPopupBox::ShowPopupBox("PopupboxOption"_popup);
    Settle();
    EXPECT_EQ(BMString::CurrentLanguage(), Language::English);
    BMEvent::vecEventInfo() = {noChoice}; // the hub has fetched the servers' list meanwhile
    Open("ToggleGameOption");
    EXPECT_FALSE(SimulatedInput::TapNamed("ToglleLanguageOption"));
}

TEST_F(Options, AGuestWhoLinksComesBackByThePlatformAndStaysAGuestIfItFails)
{
    const std::int32_t account = Account();
    Open("ToggleAuthOption");
    // A platform window closed by the player ends the attempt before the server hears of it, so no
    // request may appear.
    StandIn::For(Service::GameService).outcome = ServiceOutcome::Closed;
    Agree("BtnGoogleConnect");
    Press("Confirm");
    EXPECT_THAT(TakeRequests(), IsEmpty());

    StandIn::For(Service::GameService).outcome = ServiceOutcome::Success;
    // Now the platform agrees but the server refuses. The player must stay a guest, with no trace
    // of the Google link.
    RefuseNext("AddUserDeviceReq");
    Agree("BtnGoogleConnect");
    Press("Confirm");
    EXPECT_TRUE(BMAuth::CheckCurrentAuthLogin(GuestAuth));
    EXPECT_FALSE(BMAuth::CheckAuthLogin(GoogleAuth));

    Agree("BtnGoogleConnect");
    EXPECT_TRUE(BMAuth::CheckCurrentAuthLogin(GoogleAuth));
    StandIn::For(Service::Facebook).Start();
    Agree("BtnFacebookConnect");
    EXPECT_TRUE(BMAuth::CheckCurrentAuthLogin(FacebookAuth));
    EXPECT_FALSE(BMAuth::CheckAuthLogin(AppleAuth));
    ExpectStoreMatchesAccount();

    Agree("BtnLogout");
    Press("GoogleConnect");
    Press("TouchToStart");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
    // Signing in through the linked platform finds the same account again, so linking moved the
    // guest and created nothing new.
    EXPECT_EQ(Account(), account);
}

TEST_F(Options, AGuestIsAskedBeforeHeIsGivenUpForALinkedAccount)
{
    const std::int32_t linked = Account();
    Open("ToggleAuthOption");
    Agree("BtnGoogleConnect");
    Agree("BtnLogout");
    // Without its sign-in data the guest account can't be found again, so the next guest login
    // makes a new one. The assertion guards this, as the rest of the test needs two different
    // accounts.
    BMAuth::RemoveSignInfo(GuestAuth);
    Press("GuestLogin");
    Press("TouchToStart");
    ASSERT_NE(Account(), linked);

    Open("ToggleAuthOption");
    Agree("BtnGoogleConnect");
    // Agree has answered the question about linking. This second one appears because the platform
    // account already belongs to someone, and after "No" only the check has been sent.
    Press("No");
    EXPECT_THAT(TakeRequests(), ElementsAre("CheckUserDeviceReq"));
    EXPECT_TRUE(BMAuth::CheckCurrentAuthLogin(GuestAuth));

    Press("BtnGoogleConnect");
    // The answer takes one second and the player leaves after 0.4, so it arrives when another
    // screen is up.
    servers.DelayReplies(1);
    SimulatedInput::TapNamed("Yes");
    Pass(0.4);
    Go(SceneType::EUnitList);
    servers.DelayReplies(0);
    EXPECT_THAT(TakeRequests(), Contains("CheckUserDeviceReq"));
    EXPECT_FALSE(IsOpen("PopupboxYesNo"_popup)) << "over a screen that didn't ask";

    Go(SceneType::EMenu);
    Open("ToggleAuthOption");
    Agree("BtnGoogleConnect");
    // This "Yes" gives the guest up: the server is asked to withdraw him, and the next login goes
    // to the linked account.
    Press("Yes");
    EXPECT_THAT(TakeRequests(), Contains("WithdrawUserDeviceReq"));
    Press("GoogleConnect");
    Press("TouchToStart");
    EXPECT_EQ(Account(), linked);
}

TEST_F(Options, AWithdrawalSignsOutOnlyOnceTheServerHasAgreed)
{
    const std::int32_t account = Account();
    Open("ToggleAuthOption");
    // A refused withdrawal must leave the player signed in.
    RefuseNext("WithdrawUserDeviceReq");
    Agree("BtnWithdrawal");
    Press("Confirm");
    EXPECT_TRUE(BMAuth::IsSign());
    // Stores a setting under the old account, so the end of the test can tell whether the new one
    // inherits it.
    BMUserInfo::SetContentsLocalDataAuto(ContentsType::Dungeon, true);
    BMUserInfo::SaveUserLocalInfo();

    // The agreement comes three seconds late, and the sign-out has to follow it even though Close
    // has been pressed.
    servers.DelayReplies(3);
    Agree("BtnWithdrawal");
    Press("Close");
    Pass(3);
    Settle();
    Press("GuestLogin");
    Press("TouchToStart");
    EXPECT_NE(Account(), account);
    EXPECT_FALSE(BMUserInfo::GetContentsAutoState(ContentsType::Dungeon)) << "a setting of the former account";
}

TEST_F(Options, ACouponIsSentOnceAndAnyAnswerClosesItsPopup)
{
    Open("ToggleAuthOption");
    // The same code is sent in both rounds. The first gets the normal answer, the second is told
    // that the coupon has been used.
    for (const std::int32_t answer : {9994, "servers.error.usedCoupon"_text}) {
        Press("BtnCoupon");
        // Nothing has been typed yet, so this press brings only a notice. A request sent here
        // would show up in the list taken further down.
        Press("BtnChangeName");
        EXPECT_TRUE(Shows(8652));
        WaitForToasts();

        Press("Cupon");
        SimulatedInput::Type("welcome");
        // Keeps the first request open while the button is pressed again; the second press must
        // send nothing.
        servers.DelayReplies(0.6);
        Press("BtnChangeName");
        Press("BtnChangeName");
        Settle();
        EXPECT_THAT(TakeRequests(), ElementsAre("CouponRewardReq"));
        EXPECT_TRUE(Shows(answer));
        EXPECT_FALSE(BMPopupBox::CheckPopupBox("PopupboxCupon"_popup));
        WaitForToasts();
    }
    ExpectStoreMatchesAccount();
}

TEST_F(Options, TheSupportMailIsEscapedWhateverTheDirectorySays)
{
    std::string link;
    Links::SetOpener([&](const std::string& address) { link = address; });
    // The question mark and equals sign must arrive as %3F and %3D. Left as they are, they would
    // start the query early and add a recipient of their own.
    BMServerInfo::centerInfo().front().supportMail = "help@example.org?bcc=x";
    BMUserInfo::State().NickName = "a+b &c";
    Open("ToggleAuthOption");
    Press("BtnMail");
    EXPECT_THAT(link, testing::StartsWith("mailto:help@example.org%3Fbcc%3Dx?subject=Aldervane%3A%20a"));
    // The name passes through the same escaping: "+" becomes %2B, "&" becomes %26, a space %20 and
    // a line break %0A. A bare "&" would end the body there.
    EXPECT_THAT(link, testing::EndsWith("%0A%0ANickName%20%3A%20a%2Bb%20%26c%0A%0A________"));
}
