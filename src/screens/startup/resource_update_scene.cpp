/*
 * Takes the application from its launch to the sign-in scene. Created and Start set up accounts,
 * texts, window, services and sound; StartResourceUpdate then begins a chain of sequences: server
 * information, version check, patch. From there the patcher drives the scene through its delegate,
 * which starts the download, shows its progress, and ends in LoadAndSignIn or in an error box that
 * quits. The player's choices are awaited through dialogs, and a language choice running alongside
 * is joined before the tables are read.
 */
#include "screens/startup/resource_update_scene.h"

#include "account/adjust.h"
#include "account/auth.h"
#include "account/device.h"
#include "account/firebase_message.h"
#include "account/platform_accounts.h"
#include "account/server_info.h"
#include "base/record_lists.h"
#include "base/settings.h"
#include "content/assets/asset.h"
#include "content/patch/asset_path.h"
#include "content/patch/download_sizes.h"
#include "content/patch/patch_info.h"
#include "content/patch/patcher.h"
#include "data/player/battles/battle_random.h"
#include "engine/core/files.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/share.h"
#include "engine/core/text.h"
#include "engine/platform/application.h"
#include "engine/platform/web_request.h"
#include "engine/platform/window.h"
#include "engine/scene/scene_object.h"
#include "framework/actions/admob.h"
#include "framework/actions/purchasing.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"
#include "screens/startup/build_texts.h"
#include "screens/startup/console_commands.h"
#include "screens/startup/first_language.h"
#include "screens/startup/platform_sign_in.h"
#include "screens/startup/table_steps.h"
#include "screens/startup/update_notice.h"

COMPONENT(ResourceUpdateScene)

namespace {

// From this size on the player is told before the download begins.
constexpr std::uint64_t LargeDownload = 100 * Mebibyte;

void ShowText(Link<Label> label, std::string_view text)
{
    label->SetText(text);
    label->Object()->Show(true);
}

// Shows a dialog until the player has closed it.
Sequence Ask(Link<PatchDialog> dialog)
{
    const Load<Nothing> closed;
    // The action holds its own copy of the load, and delivering through it wakes the wait below.
    // Close runs the action only after hiding the dialog, so the sequence that resumes may show
    // the same dialog again.
    dialog->action = [closed] { closed.Deliver({}); };
    dialog->Object()->Show(true);
    co_await closed;
}

} // namespace

void ResourceUpdateScene::Created()
{
    // Both error streams set one flag, which RetryUntilFetched reads after each fetch. The
    // subscription has to exist before the first fetch, or a failure would pass for success.
    BMPatcher::OnDownloadScriptFile().Merge(BMServerInfo::OnDownloadScriptFile()).Subscribe(this, [this] { fetchFailed = true; });
    // Each text asset that is loaded counts as one loading step, so the bar also moves within a
    // single table loader.
    BMAsset::OnLoadTextAsset().Subscribe(this, [this](const std::string& asset) {
        lastLoadArlam = asset;
        AdvanceLoading();
    });
    splash->Show(true);

    BMAuth::LoadData();
    BMAdjust::StartAdjust();
    BMString::LoadBuildStringInfoScript();
    StartFacebook();

    patchInfoBox->Object()->Show(false);
    patchRecomBox->Object()->Show(false);
    patchInfoExternalStorageBox->Object()->Show(false);
    nationText->Object()->Show(false);
    versionText->SetText(Settings::Current().version);

    if (ingameDebugConsole && !BMFirebaseMessage::IsReal())
        AddConsoleCommands();
    ShowPart(ingameDebugConsole, !BMFirebaseMessage::IsReal());

    // The size has to be stored before the next line changes it.
    BMDevice::originResolution = Window::Size();
    Window::SetSize(Window::ReferenceWidth, Window::ReferenceHeight);
    Window::SetFullScreen(Settings::Current().fullScreen);
}

void ResourceUpdateScene::Start()
{
    BMAuth::GooglePlayServiceInitialize();
    BMFirebaseMessage::Start();
    BMAdmob::Start();
    Files::CreateFolder(BMAssetPath::downloadTargetBromworks());
    Application::KeepScreenAwake(true);
    // Once a second the bytes gathered since the last tick become the speed, and the counter
    // returns to 0: 3145728 bytes in that second give 3 MiB a second.
    Interval(1).Subscribe(this, [this] { downloadKBytePerSec = ToMebibytes(std::exchange(downloadByte, 0)); });

    BMPopupBox::StartGame();
    BMUserInfo::initPlayRand();
    BMSound::Instance()->InitSound();
    BMSound::Instance()->PlayAudioClipUpdateBGM();
    BMPurchasing::InitObject();
    BMPurchasing::LoadPurchase();

    downloadBarScript->SetFillAmount(0);
    downloadBarScript->Object()->Show(true);
    // A nation of -1 means that none has been chosen yet. The choice runs alongside the rest of
    // the start-up, because it may wait for a web answer; the handle is kept so that LoadAndSignIn
    // can wait for it.
    if (BMAuth::CheckKoreanBuild() && BMAuth::State().selectNationID == -1)
        languageChoice = Run(ChooseLanguage());
}

// A new player's languages follow from the country and from the device's language.
Sequence ResourceUpdateScene::ChooseLanguage()
{
    // Holds during the lookup only; the change below keeps it true just when a country was found.
    BMAuth::Unsaved().bNewUser = true;
    std::string country = ToUpper(Application::TelephonyCountry());
    // The web is asked only when the device names no country and a host is configured. If neither
    // gives one, the country stays empty and the languages are chosen without it.
    if (const std::string host = Settings::Current().geoIpHost; country.empty() && !host.empty())
        country = CountryOfGeoIpAnswer((co_await Next(WebRequest::GetText(host + "/self"))).body);

    const FirstLanguages first = ChooseFirstLanguages(country, Application::LanguageCode(), BMFirebaseMessage::IsReal());
    BMAuth::Change([&](AuthState& options) {
        options.bNewUser = !country.empty();
        options.selectNationID = ToInt(first.nation);
        options.selectLanguage = ToInt(first.text);
        options.selectVoiceLanguage = ToInt(first.voice);
    });
    // The built-in texts were already loaded in Created, so they are read again only if the choice
    // differs from the language they are in.
    if (BMString::buildStringLoadNation() != ToInt(first.text))
        ReloadTexts();
    ShowText(nationText, country);
}

void ResourceUpdateScene::ReloadTexts()
{
    BMString::LoadBuildStringInfoScript();
    for (const auto& label : Object()->GetAllBelow<BCTMPro>())
        label->SetRefresh();
    versionText->SetText(Settings::Current().version);
}

void ResourceUpdateScene::StartResourceUpdate()
{
    // The exchange returns the old value: false on the first call, which starts the update, and
    // true on later ones, which do nothing.
    if (!std::exchange(startResourceUpdate, true))
        Run(FetchInfoAndPatch());
}

Sequence ResourceUpdateScene::FetchInfoAndPatch()
{
    const Settings& settings = Settings::Current();
    // Closing the error box leads to another test, so the sequence gets past here only once the
    // host can be reached.
    while (!WebRequest::IsReachable(settings.contentHost))
        co_await ShowError(TextOf(BuildText::ServerUnreachable));

    RefreshPlatformSignIn();
    downloadBar->SetFillAmount(0);
    ShowPart(circleProgressBar, true);
    if (BMFirebaseMessage::IsReal())
        co_await RetryUntilFetched(BMPatcher::UpdateDownloadInfo);
    co_await RetryUntilFetched(BMServerInfo::UpdateDownloadServerInfo);
    co_await BMServerInfo::UpdateDownloadDNSInfo();
    co_await CheckVersion();

    // CheckVersion returns only when there is a row, which makes this dereference valid. It must
    // therefore stay after that call.
    BMAssetPath::SetSourceAssetBundleURL(*BMPatcher::GetPatchVersionInfo());
    // Set before UpdateAssetBundle is called, since the callbacks carry the start-up onwards. They
    // capture this scene, which is why Destroyed clears them.
    BMPatcher::SetDelegate({
        .startDownload = [this](std::uint64_t size) { Run(DownloadPacks(size)); },
        .updateProgress = [this](float done, float files) { downloadBar->SetFillAmount(done / files); },
        .completeUpdate = [this](PatchError) { Run(LoadAndSignIn()); },
        .updateError = [this](const std::string& paths) { Run(ShowErrorAndQuit(TextOf(BuildText::UpdateFailed, paths))); },
        .downloadProgress = [this](float, std::uint64_t current, std::uint64_t total) { ShowDownloadProgress(current, total); },
    });
    co_await RetryUntilFetched(BMPatcher::UpdateAssetBundle);
}

// The fetch tells of its failure on one of the two error streams; each retry is the player's.
Sequence ResourceUpdateScene::RetryUntilFetched(Sequence (*fetch)())
{
    while (true) {
        // Cleared before each attempt; a flag left from an earlier failure would make a successful
        // fetch look failed and repeat the loop.
        fetchFailed = false;
        co_await fetch();
        if (!fetchFailed)
            co_return;
        co_await ShowError(TextOf(BuildText::ServerUnreachable));
    }
}

// Ends only when this version may run. A player who comes back from the store finds the box again.
Sequence ResourceUpdateScene::CheckVersion()
{
    const auto row = BMPatcher::GetPatchVersionInfo();
    // A missing row is treated like a required update. UpdateNotice then supplies the built-in
    // message and the edition's own store page.
    while (!row || row->service == ServiceState::Update) {
        const UpdateNotice notice = UpdateNotice::Current();
        co_await ShowError(notice.text);
        notice.OpenStore();
    }
    if (row->service == ServiceState::RecomUpdate)
        co_await RecommendUpdate();
}

Sequence ResourceUpdateScene::RecommendUpdate()
{
    patchRecomBox->strTitle = TextOf(BuildText::UpdateTitle);
    patchRecomBox->strDesc = TextOf(BuildText::UpdateRecommended, Settings::Current().version);
    // The box has already hidden itself when yes is published, so the handler brings it back after
    // opening the store. Only the no button ends the wait below.
    patchRecomBox->subjectYes.Subscribe(this, [this] {
        UpdateNotice::Current().OpenStore();
        patchRecomBox->Object()->Show(true);
    });
    patchRecomBox->Object()->Show(true);
    co_await Next(patchRecomBox->subjectNo);
}

Sequence ResourceUpdateScene::DownloadPacks(std::uint64_t size)
{
    ShowPart(circleProgressBar, false);
    downloadBar->Object()->Show(true);
    Interval(downloadProgressTextUpdateInteval).StartWith().Subscribe(this, [this] {
        downloadProgressTextIndex = Random::Range(0, CountOf(downloadProgressTexts));
    });
    ShowDownloadProgress(0, size);
    // The count lives in the handler and is never reset, so it covers the whole download and not a
    // single file.
    BMDownloader::OnRetry().Subscribe(
        this, [this, retries = 0]() mutable { ShowText(downloadProgressText, TextOf(BuildText::DownloadRetried, ++retries)); });

    if (size >= LargeDownload) {
        // The division drops the fraction: 157810688 bytes, or 150.5 MiB, are announced as 150.
        patchInfoBox->strPatchMB = size / Mebibyte;
        co_await Ask(patchInfoBox);
        ShowPart(gameGuideUI, true);
    }
    co_await BMPatcher::DownloadPatchAssetBundle();
}

// The bytes for the speed are the growth since the last report. After 500, a report of 800 adds
// 300; a report of 200 adds 0, where a plain unsigned subtraction would wrap to a huge number.
// Both counts are raw bytes and become MiB only for display.
void ResourceUpdateScene::ShowDownloadProgress(std::uint64_t currentByte, std::uint64_t totalByte)
{
    // Guards the percentage against a division by zero.
    if (totalByte == 0)
        return;
    // A file that begins anew takes back what had come of it.
    downloadByte += currentByte - std::min(currentByte, std::exchange(prevDownloadByte, currentByte));

    const std::string tip = BMString::GetBuildString(downloadProgressTexts.at(downloadProgressTextIndex));
    const float current = ToMebibytes(currentByte);
    const float total = ToMebibytes(totalByte);
    const float percent = current / total * 100;
    ShowText(downloadProgressText, tip + TextOf(BuildText::DownloadProgress, percent, current, total, downloadKBytePerSec));
}

Sequence ResourceUpdateScene::LoadAndSignIn()
{
    // The string tables are read in one language, and the choice would end with this scene.
    co_await languageChoice;
    ShowPart(circleProgressBar, false);
    try {
        co_await LoadTables();
        co_await CreatePersistentObjects();
    } catch (const std::exception& error) {
        Log::Error("{}", error.what());
        // Done before the box appears, so it doesn't depend on the player closing it.
        BMPatcher::DiscardDamagedFiles();
        // A catch block can't contain co_await, so the box runs as a sequence of its own and this
        // one ends. The return also keeps the sign-in scene from being loaded.
        Run(ShowErrorAndQuit(TextOf(BuildText::TablesUnreadable, error.what())));
        co_return;
    }
    BMScene::LoadScene(SceneType::EAuth);
}

Sequence ResourceUpdateScene::LoadTables()
{
    if (gameGuideUI) {
        // The method is called by its name, so the scene needn't know the type of the guide. It
        // comes before hiding the guide, because StopMovie in GameGuideUI2 also starts the
        // background music again.
        for (Component* component : gameGuideUI->ComponentList())
            component->Call("StopMovie");
        gameGuideUI->Show(false);
    }
    ShowText(loadingProgressDesc, TextOf(BuildText::LoadingCaption));
    downloadBar->Object()->Show(false);
    downloadProgressText->Object()->Show(false);
    co_await Seconds(0.1);

    for (const TableStep& step : TableSteps()) {
        if (step.isLogged)
            Log::Info("loading step {}", currentCount);
        co_await step.load();
        // Gives the screen a frame between two loaders, so that the progress can be seen.
        co_await NextFrame();
    }
}

// They keep themselves across scenes.
Sequence ResourceUpdateScene::CreatePersistentObjects()
{
    for (const char* name : {"TutorialManager", "BMNotification", "AssetAutoUnloader"}) {
        // An empty result is turned into an exception, which LoadAndSignIn catches and shows to
        // the player before quitting.
        if (!co_await Next(BMAsset::InstantiateAsObservable("common", name)))
            throw std::runtime_error(fmt::format("{} is missing from the pack common", name));
        AdvanceLoading();
    }
    co_await BMAsset::LoadAssetBundleAsObservable("popupbox", DownloadPriorityType::ASSETBUNDLE);
    // The wait above yields no result, so success is judged by whether the pack can be found
    // afterwards.
    if (!Pack::Find("popupbox"))
        throw std::runtime_error("the pack popupbox is missing");
    AdvanceLoading();
}

// The count starts at 1 and is raised after drawing, so the first call shows 1 of 226. If loading
// takes more steps than expected, the total grows with it: the 227th call shows 227 of 227, and
// the count never exceeds the total.
void ResourceUpdateScene::AdvanceLoading()
{
    fullCount = std::max(fullCount, currentCount);
    ShowText(downloadProgressText, lastLoadArlam + TextOf(BuildText::LoadingProgress, currentCount, fullCount));
    downloadBarScript->SetFillAmount(ShareOf(currentCount, fullCount));
    ++currentCount;
}

Sequence ResourceUpdateScene::ShowError(std::string text)
{
    // Set before Ask shows the box, since its Shown copies the text into the label.
    patchInfoErrorBox->strError = std::move(text);
    co_await Ask(patchInfoErrorBox);
}

Sequence ResourceUpdateScene::ShowErrorAndQuit(std::string text)
{
    ShowPart(circleProgressBar, false);
    co_await ShowError(std::move(text));
    BMAuth::Quit();
}

void ResourceUpdateScene::Destroyed()
{
    // The delegate's callbacks hold a pointer to this scene and must not outlive it.
    BMPatcher::ClearDelegate();
}
