/*
 * Launches the whole client against a local content server and follows it to the sign-in, or to
 * the dialog that stops it on the way. A test first shapes what the server hands out (patch info,
 * pack list, injected faults) and the global settings, then calls Launch, and then reads dialogs,
 * presses buttons and compares the requests that the server has kept. Relaunch begins a further
 * start within one test. The last test needs no client: it checks the choice of the first
 * languages as a plain function.
 */
#include "account/auth.h"
#include "account/server_info.h"
#include "app/game.h"
#include "base/settings.h"
#include "content/assets/asset.h"
#include "content/patch/asset_path.h"
#include "content/patch/background_download.h"
#include "content/patch/patch_info.h"
#include "content/patch/patch_list.h"
#include "content/texts/bm_string.h"
#include "data/rules/resources.h"
#include "engine/core/files.h"
#include "engine/core/json/json.h"
#include "engine/platform/application.h"
#include "engine/platform/debug_console.h"
#include "engine/platform/links.h"
#include "engine/platform/web_request.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/actions/moved_content.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/content_server.h"
#include "sample/server/local_servers.h"
#include "sample/server/sample_world.h"
#include "screens/startup/first_language.h"
#include "screens/startup/resource_update_scene.h"
#include "support/engine_test.h"

namespace {

using Fault = ContentServer::Fault;
using Lines = std::vector<std::string>;

constexpr const char* PatchInfoFile = "/aldervane/patchinfo/real_patchinfo100.json";
constexpr const char* GlobalPatchInfoFile = "/avglobal/patchinfo/real_patchinfo100.json";

// The whole client, launched on an empty data folder, with the sample's content server.
class StartUpTest : public EngineTest {
protected:
    // Each test starts with a patch info whose row fits the running version 1.0.0 and has nothing
    // special in it. Requests are kept because several tests count them or look at the first or
    // last one.
    StartUpTest()
    {
        server.KeepRequests();
        ServePatchInfo({});
    }

    // Fields that a test leaves empty or zero get working defaults, so a test names just what
    // matters to it: {.version = "0.9"} keeps its version and still gets the usual content address
    // and server 2. A server of 0 therefore can't be served. The device type and the market link
    // are overwritten whatever the caller gave.
    void ServePatchInfo(PatchVersionInfo row)
    {
        row.version = row.version.empty() ? "1.0.0" : row.version;
        row.cdninfo = row.cdninfo.empty() ? server.Address() + "/content" : row.cdninfo;
        row.devicetype = "AOS";
        row.server = row.server == 0 ? 2 : row.server;
        row.market = "https://store.example/row";
        // The row goes to the paths of both editions, because a test may switch the identifier
        // after the constructor has served its files.
        for (const char* file : {PatchInfoFile, GlobalPatchInfoFile})
            server.Put(file, ToJson(CDNPathInfo{{Ref<PatchVersionInfo>::Of(row)}}));
    }

    // The list is read afresh from the sample's folder at each call, so changes do not add up: the
    // second call in a test starts from the full list again and replaces what the first one
    // served.
    void ServePacks(const std::function<void(std::vector<PatchFileInfo>&)>& change)
    {
        auto list = PatchInfo::Read(SampleWorld::CdnFolder() + "/content/downloadInfoAndroid.json").value();
        change(list.patchlist);
        server.Put("/content/downloadInfoAndroid.json", ToJson(list));
    }

    // The settings, the chosen nation and the link opener have to be in place before Game::Launch,
    // since the start-up begins to use them at once. The chosen value goes into both the nation
    // and the language, which is why Nation::none leaves both open.
    void Launch(Nation chosen = Nation::US)
    {
        Settings::Current().contentHost = server.Address();
        BMAuth::Unsaved().selectNationID = BMAuth::Unsaved().selectLanguage = ToInt(chosen);
        Links::SetOpener([this](const std::string& link) { openedLinks.push_back(link); });
        Game::Install();
        Game::Launch();
        Pass(9.1); // the longest that the intro may take
    }

    static bool ReachesSignIn()
    {
        // The scene's name may go on after "AuthScene", and a scene that is still changing does
        // not count as reached.
        return PassUntil([] { return Scene::Name().starts_with("AuthScene") && !Scene::IsChanging(); }, 60);
    }

    // Waits for a dialog of the start-up scene, and answers its text.
    static std::string TextOf(const std::string& dialog)
    {
        // The box is looked up once, before the wait. If there is none, the wait ends at once and
        // the answer is a sentence that matches no expected text, so the test fails with a
        // readable message instead of following an empty link.
        const auto box = Scene::Root().FindBelow(dialog);
        if (!PassUntil([&] { return !box || box->IsShown(); }, 60) || !box)
            return "it did not open";
        return box->FindBelow("Desc")->Get<Label>()->Text();
    }

    static void Press(const std::string& button)
    {
        Pass(0.4);
        EXPECT_TRUE(SimulatedInput::TapNamed(button)) << button;
    }

    // Read while the fixture is built, before Launch points contentHost at this test's server, so
    // that a test can put the former host back.
    const std::string ownHost = Settings::Current().contentHost;
    ContentServer server{SampleWorld::CdnFolder()};
    Lines openedLinks;
};

TEST_F(StartUpTest, FromAnEmptyFolderToTheSignInAndAgainWithoutADownload)
{
    Launch();
    ASSERT_TRUE(ReachesSignIn());
    EXPECT_EQ(BMResource::GetResourceName(0, -1, -1), "Gold");
    EXPECT_EQ(BMServerInfo::GetIp(BMServerInfo::centerInfo().at(0).centerServerIP), "127.0.0.1");
    EXPECT_TRUE(Scene::Root().Find("AssetAutoUnloader") && Pack::Find("popupbox"));

    // The main menu starts the background download, whose viewer opens once and closes by itself.
    {
        // From here on the local servers answer in place of the content server. The former host
        // must be back before they start and the player signs in.
        Settings::Current().contentHost = ownHost;
        LocalServers servers;
        servers.SignIn(Server::PlayerKind::Veteran);
        BMScene::LoadScene(SceneType::EMenu);
        const auto isViewerOpen = [] { return BMPopupBox::CheckContainPopupbox("PopupboxAssetbundleDownloadViwer"_popup); };
        ASSERT_TRUE(PassUntil(isViewerOpen));
        const auto sign = Scene::Root().FindBelow("Download");
        // The sign has to be seen on first. Without this wait, the later check that it is off
        // could also pass if no download had ever begun.
        ASSERT_TRUE(PassUntil([&] { return sign->IsOn(); }));
        ASSERT_TRUE(PassUntil([&] { return !isViewerOpen(); }, 60));
        EXPECT_FALSE(sign->IsOn() || BMPatcher::backgroundAssetBundle().IsDownloading());
    }

    // Counting from here leaves out the requests of the first start. With the packs already in the
    // folder, the second start may ask for six small files and no pack.
    const std::size_t requests = server.Requests().size();
    Relaunch();
    Launch();
    ASSERT_TRUE(ReachesSignIn());
    EXPECT_EQ(server.Requests().size() - requests, 6u) << "three info files and three lists";
}

TEST_F(StartUpTest, ThePlayerRetriesExactlyTheFileThatFailed)
{
    const Lines files{PatchInfoFile, "/aldervane/serverinfo/real_serverinfo.json", "/content/downloadInfoAndroid.json"};
    // The count of 1 spoils just the first answer for each file, so the retry gets a whole one.
    for (const std::string& file : files)
        server.Inject(file, Fault::TooShort, 1);
    server.Inject("/aldervane/serverinfo/dnsinfo.json", Fault::TooShort); // hosts are then resolved by their names
    ServePatchInfo({.service = static_cast<ServiceState>(3)});            // an unknown state counts as in service
    Launch();

    // The boxes come in the order of the list, as each file is needed before the next is asked
    // for. A count of 1 while the box is open shows that nothing is retried behind the player's
    // back.
    for (const std::string& file : files) {
        EXPECT_TRUE(TextOf("Error").starts_with("The game could not reach its server"));
        EXPECT_EQ(std::ranges::count(server.Requests(), file), 1) << file;
        Press("Error/Frame/Ok");
    }
    EXPECT_TRUE(ReachesSignIn());
    // Two requests are the failed one and its retry. A higher count would mean that a retry had
    // started the whole sequence again.
    for (const std::string& file : files)
        EXPECT_EQ(std::ranges::count(server.Requests(), file), 2) << file;
}

TEST_F(StartUpTest, AVersionThatMayNotRunLeadsToTheStoreAndNoFurther)
{
    // Each case holds the served row, the beginning of the expected text and the expected link.
    // Version 0.9 has no row for the running 1.0.0, so the link comes from the settings; the other
    // rows do fit and bring their own market link. Without a message the standard sentence is
    // shown, and the message "1013" must come out as "New version" and not as its digits.
    const std::tuple<PatchVersionInfo, std::string, std::string> cases[] = {
        {{.version = "0.9"}, "Version 1.0.0 is no longer supported.", Settings::Current().koreanStorePage},
        {{.service = ServiceState::Update, .message = "Please update."}, "Please update.", "https://store.example/row"},
        {{.service = ServiceState::Update}, "Version 1.0.0 is no longer supported.", "https://store.example/row"},
        {{.service = ServiceState::Update, .message = "1013"}, "New version", "https://store.example/row"},
    };
    for (const auto& [row, text, link] : cases) {
        Relaunch();
        ServePatchInfo(row);
        Launch();
        EXPECT_TRUE(TextOf("Error").starts_with(text)) << text;
        Press("Error/Frame/Ok");
        // Taking the links out leaves the list empty for the next case, so one press must have
        // opened exactly one link.
        EXPECT_EQ(std::exchange(openedLinks, {}), Lines{link});
        EXPECT_TRUE(TextOf("Error").starts_with(text)) << "a player who comes back finds the box again";
        // An empty address shows that the start-up stopped before it took over any place to
        // download from.
        EXPECT_EQ(BMAssetPath::InfoDownloadingURL(), "");
    }
}

TEST_F(StartUpTest, ARecommendedUpdateCanWaitAndALargeDownloadIsAnnounced)
{
    ServePatchInfo({.service = ServiceState::RecomUpdate});
    // All packs but "Android" are dropped, and one of 100 << 20 = 104,857,600 bytes is added,
    // which the question below must announce as 100 MB.
    ServePacks([](auto& packs) {
        std::erase_if(packs, [](const PatchFileInfo& pack) { return pack.path != "Android"; });
        packs.push_back({true, "huge", 1, 100 << 20, "LEVEL0"});
    });
    server.Put("/content/copyMovie.json", "{}");
    Launch();

    EXPECT_TRUE(TextOf("UpdateQuestion").starts_with("You are playing version 1.0.0"));
    // The Escape key opens the store here just as a press on the update button would, and the
    // question stays open, so "Later" can still be pressed.
    SimulatedInput::PressKey(Key::Escape);
    Frames(2);
    EXPECT_EQ(openedLinks, Lines{"https://store.example/row"});
    Press("UpdateQuestion/Frame/Later");

    EXPECT_TRUE(TextOf("DownloadQuestion").starts_with("The game needs to download 100 MB."));
    // The last request is still a list, so no pack has been fetched before the player agrees.
    EXPECT_EQ(server.Requests().back(), "/content/assetList.json.gz");
    Press("DownloadQuestion/Frame/Ok");

    EXPECT_TRUE(TextOf("Error").ends_with("_huge"));
    EXPECT_THAT(Scene::Root().GetBelow<ResourceUpdateScene>()->downloadProgressText->Text(), testing::HasSubstr("Trying again"));
    Press("Error/Frame/Ok");
    EXPECT_TRUE(Application::IsQuitting());
    TakeErrors();
}

TEST_F(StartUpTest, ABrokenTableStopsTheStartUpInItsErrorBox)
{
    // The key is changed before Launch, so the tables arrive whole but can't be read. Unlike a
    // failed request, this offers no retry: exactly one error is recorded, and Ok quits the game.
    Settings::Current().tableKey = "another key of thirty-two bytes!";
    Launch();
    EXPECT_TRUE(TextOf("Error").ends_with("it does not decrypt with the table key"));
    EXPECT_EQ(TakeErrors().size(), 1u);
    Press("Error/Frame/Ok");
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(StartUpTest, SoDoesAMissingPackOfTheScreens)
{
    // The error must name the missing pack. Each round relaunches, so the second pack is tested on
    // a start of its own with "common" back in the list.
    for (const std::string missing : {"common", "popupbox"}) {
        Relaunch();
        ServePacks([&](auto& packs) { std::erase_if(packs, [&](const PatchFileInfo& pack) { return pack.path == missing; }); });
        Launch();
        EXPECT_THAT(TextOf("Error"), testing::HasSubstr(missing));
        TakeErrors();
    }
}

TEST_F(StartUpTest, ATestBuildOfTheGlobalEditionNeedsNoPatchInfoAndHasAConsole)
{
    Settings::Current().identifier = "com.bromworks.avglobal";
    // The test build gets its content address from the settings. That the first request is for the
    // server info, and not for a patch info file, is checked below.
    Settings::Current().bromserverInfo = {.isReal = false, .testCdn = server.Address() + "/content/"};
    Launch();
    ASSERT_TRUE(ReachesSignIn());
    // Stricter than ReachesSignIn, which accepts a longer name that begins in the same way.
    EXPECT_EQ(Scene::Name(), "AuthScene");
    EXPECT_EQ(server.Requests().front(), "/avglobal/serverinfo/global_serverinfo.json");
    EXPECT_TRUE(SimulatedInput::TapNamed("DebugConsole/Fold"));
    EXPECT_TRUE(DebugConsole::Execute("mop"));
    EXPECT_FALSE(DebugConsole::Execute("unknown"));
}

TEST_F(StartUpTest, ThePlayersOfTheGlobalEditionChooseNoNationAndFindTheirServers)
{
    Settings::Current().identifier = "com.bromworks.avglobal";
    // A value of -1 stands for no choice here and goes into nation and language alike. The server
    // info must be found all the same.
    Launch(Nation{-1});
    ASSERT_TRUE(ReachesSignIn());
    EXPECT_TRUE(BMServerInfo::GetServerInfo());
}

TEST_F(StartUpTest, ABetaServerThatTakesKoreansOnlyMovesThePlayerThere)
{
    // This test runs two steps of the start-up by themselves, without Launch. It therefore
    // installs the packs and sets the content host itself.
    SampleWorld::InstallPacks();
    Settings::Current().contentHost = server.Address();
    ServePatchInfo({.server = 1, .serverip = "beta.example"});
    // The order matters: the patch info names the beta server, and the server info is then fetched
    // for it, as the ending of the last request shows. Each step must finish before the next one
    // starts.
    for (const auto& update : {&BMPatcher::UpdateDownloadInfo, &BMServerInfo::UpdateDownloadServerInfo}) {
        const Running running = RunAlways(update());
        ASSERT_TRUE(PassUntil([&] { return !running.IsRunning(); }));
    }
    EXPECT_THAT(server.Requests().back(), testing::EndsWith("/beta_serverinfo.json"));

    // The player is put in Japan first, so that the move to Korea seen after GetServerInfo is a
    // real change. The call has to come before the two checks of the nation.
    BMAuth::Unsaved().selectNationID = ToInt(Nation::JP);
    EXPECT_EQ(BMServerInfo::GetServerInfo()->centerServerIP, "beta.example");
    EXPECT_EQ(BMAuth::State().selectNationID, ToInt(Nation::KR));
    EXPECT_EQ(BMString::buildStringLoadNation(), ToInt(Nation::KR));
}

TEST_F(StartUpTest, AtALoginTheGameRestartsOnlyIfItsContentHasMoved)
{
    Launch();
    ASSERT_TRUE(ReachesSignIn());
    // Answers whether the check has opened the confirm box. The half second after the check gives
    // the box time to appear, and also makes a "no" mean more than "not yet".
    const auto checkAsksForARestart = [] {
        const Running check = RunAlways(AskToRestartIfContentMoved());
        EXPECT_TRUE(PassUntil([&] { return !check.IsRunning(); }));
        Pass(0.5);
        return BMPopupBox::CheckContainPopupbox("PopupboxConfirm"_popup);
    };
    EXPECT_FALSE(checkAsksForARestart());
    ServePatchInfo({.cdninfo = server.Address() + "/moved/"});
    EXPECT_TRUE(checkAsksForARestart());
    // Closing the box is enough to start the restart; no button has to be pressed.
    BMPopupBox::CloseFrontPopupBox();
    EXPECT_TRUE(Application::IsRestarting());
}

TEST_F(StartUpTest, ANewPlayerIsGreetedInTheLanguageOfTheCountry)
{
    server.Put("/self", "1;JP;JPN;Japan");
    Settings::Current().geoIpHost = server.Address();
    Launch(Nation::none);
    // The country arrives by a web request, so the test waits for the language to change instead
    // of reading it right after Launch.
    ASSERT_TRUE(PassUntil([] { return BMAuth::State().selectLanguage == ToInt(Nation::JP); }));
    EXPECT_EQ(Scene::Root().FindBelow("Version")->Get<Label>()->Text(), "バージョン 1.0.0");
    EXPECT_TRUE(BMAuth::State().bNewUser);
}

TEST_F(StartUpTest, TheTablesWaitForTheLanguageWhenTheCountryIsSlowToCome)
{
    server.Put("/self", "1;JP;JPN;Japan");
    // The answer is served but held back. With a stall limit of 3 the request is given up, and the
    // start-up must then settle on some language and still reach the sign-in.
    server.Inject("/self", Fault::Stall);
    Settings::Current().geoIpHost = server.Address();
    WebRequest::SetStallLimit(3);
    Launch(Nation::none);
    ASSERT_TRUE(ReachesSignIn());
    EXPECT_NE(BMAuth::State().selectLanguage, ToInt(Nation::none));
}

TEST_F(StartUpTest, AnUpdateForcedAtTheLoginLeadsToTheStoreThoughTheVersionsRowIsGone)
{
    Launch();
    ASSERT_TRUE(ReachesSignIn());
    // The only row is now for 2.0.0, and the check below loads it. The running 1.0.0 has no row
    // any more, so the store link must come from the settings, as for version 0.9 above.
    ServePatchInfo({.version = "2.0.0"});
    const Running check = RunAlways(AskToRestartIfContentMoved());
    ASSERT_TRUE(PassUntil([&] { return !check.IsRunning(); }));

    BMPopupBox::ShowPopupBox("PopupBoxPatchForceUpdate"_popup);
    Press("PopupBoxPatchForceUpdate/Frame/Ok");
    // The box is still there after Ok, and closing it brings it back, so the player can't get past
    // it.
    EXPECT_TRUE(TextOf("PopupBoxPatchForceUpdate").starts_with("Version 1.0.0 is no longer supported."));
    EXPECT_EQ(openedLinks, Lines{Settings::Current().koreanStorePage});

    BMPopupBox::CloseFrontPopupBox();
    Pass(0.5);
    EXPECT_TRUE(BMPopupBox::CheckContainPopupbox("PopupBoxPatchForceUpdate"_popup));
}

TEST(FirstLanguage, FollowsCountryAndDevice)
{
    using enum Nation;
    // Each case holds the answer about the country, the device's language, whether it is the real
    // service, and the expected languages. A known country wins over the device: "1;US;" with "ko"
    // gives US. "1;KR" without the second semicolon counts as no country, so "en" decides. Outside
    // the real service the country is left aside: "1;JP;" with "en-us" gives US.
    const std::tuple<const char*, const char*, bool, FirstLanguages> cases[] = {
        {"", "ko-kr", true, {KR, KR, KR}},       {"1;KR;KOR;Korea", "en", true, {KR, KR, KR}}, {"1;KR", "en", true, {US, US, KR}},
        {"1;KR;", "ja-jp", true, {JP, JP, JP}},  {"1;FR;", "en", true, {US, FR, KR}},          {"", "fr-ca", true, {US, FR, KR}},
        {"1;JP;", "en-us", false, {US, US, KR}}, {"1;US;", "ko", true, {US, US, KR}},
    };
    for (const auto& [answer, language, isReal, expected] : cases)
        EXPECT_EQ(ChooseFirstLanguages(CountryOfGeoIpAnswer(answer), language, isReal), expected) << answer << " " << language;
}

} // namespace
