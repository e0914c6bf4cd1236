#pragma once

#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"
#include "screens/startup/patch_dialogs.h"

// The root of the first scene: everything from the launch to the sign-in scene.
class ResourceUpdateScene : public Component {
public:
    Link<Image> downloadBar;
    Link<Image> downloadBarScript; // for the tables
    Link<PopupboxPatchDownload> patchInfoBox;
    Link<PopupboxPatchError> patchInfoErrorBox;
    Link<PopupboxRecomUpdate> patchRecomBox;
    Link<PopupboxExternalStorageUseQuestion> patchInfoExternalStorageBox;
    Link<SceneObject> splash;
    Link<Label> downloadProgressText;
    Link<Label> loadingProgressDesc;
    Link<SceneObject> ingameDebugConsole; // optional, as are the next two
    Link<SceneObject> circleProgressBar;
    Link<SceneObject> gameGuideUI;
    Link<BCTMPro> versionText;
    Link<Label> nationText;
    std::vector<std::int32_t> downloadProgressTexts; // tips, as ids of built-in texts
    double downloadProgressTextUpdateInteval = 5;    // seconds
    std::int32_t fullCount = 226;                    // the steps that loading is expected to take
    FIELDS_OF(Component, downloadBar, downloadBarScript, patchInfoBox, patchInfoErrorBox, patchRecomBox,
              patchInfoExternalStorageBox, splash, downloadProgressText, loadingProgressDesc, ingameDebugConsole,
              circleProgressBar, gameGuideUI, versionText, nationText, downloadProgressTexts, downloadProgressTextUpdateInteval,
              fullCount)

    // Called when the intro has ended. Only the first call counts.
    void StartResourceUpdate();

protected:
    void Created() override;
    void Start() override;
    void Destroyed() override;

private:
    Sequence ChooseLanguage();
    void ReloadTexts();

    Sequence FetchInfoAndPatch();
    Sequence RetryUntilFetched(Sequence (*fetch)());
    Sequence CheckVersion();
    Sequence RecommendUpdate();

    Sequence DownloadPacks(std::uint64_t size);
    void ShowDownloadProgress(std::uint64_t currentByte, std::uint64_t totalByte);

    Sequence LoadAndSignIn();
    Sequence LoadTables();
    Sequence CreatePersistentObjects();
    void AdvanceLoading();

    // Ends when the player has closed the box.
    Sequence ShowError(std::string text);
    Sequence ShowErrorAndQuit(std::string text);

    bool startResourceUpdate = false;
    bool fetchFailed = false;
    Running languageChoice;

    std::int32_t downloadProgressTextIndex = 0;
    std::uint64_t prevDownloadByte = 0;
    std::uint64_t downloadByte = 0; // since the speed was last sampled
    float downloadKBytePerSec = 0;  // MiB a second

    std::string lastLoadArlam; // the text asset that was loaded last
    std::int32_t currentCount = 1;
};
