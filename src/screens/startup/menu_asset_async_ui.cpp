/*
 * Starts the background download from the main menu and shows its percentage while it runs. The
 * handlers are subscribed before the download is started, so its first events aren't missed.
 * Progress shows the sign, completion hides it, and a press opens the viewer.
 */
#include "content/patch/background_download.h"
#include "content/patch/download_sizes.h"
#include "data/player/player_state.h"
#include "engine/core/format.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"

// The main menu's sign that packs are being downloaded. It is also what starts that download.
class MenuAssetAsyncUI : public Component {
public:
    Link<BCTMPro> text;
    Link<Button> btn;
    FIELDS_OF(Component, text, btn)

protected:
    void Start() override
    {
        btn->OnPress().Subscribe(this, [] { OpenViewer(); });

        const auto& download = BMPatcher::backgroundAssetBundle();
        download.OnDownloadProgress().Subscribe(this, [this] { Redraw(); });
        download.OnDownloadComplete().Subscribe(this, [this] { Object()->Show(false); });
        download.OnDownloadStart().Subscribe(this, [] {
            // The exchange sets the flag and returns its old value, so the viewer opens by itself
            // just when the flag was still false.
            if (!std::exchange(BMUserInfo::State().ShowDownloadViewer, true))
                OpenViewer();
        });

        // A download already under way is drawn at once and not started again.
        if (download.IsDownloading()) {
            Redraw();
            return;
        }
        Object()->Show(false);
        BMPatcher::DownloadBackgroundAssetBundles();
    }

private:
    static void OpenViewer() { BMPopupBox::ShowPopupBox("PopupboxAssetbundleDownloadViwer"_popup); }

    void Redraw()
    {
        const auto& download = BMPatcher::backgroundAssetBundle();
        // The share is a fraction: 0.425 becomes 42.5.
        text->SetText(FormatNumber(ShareDone(download.GetCurrentDownloadSize(), download.GetTotalDownloadSize()) * 100, "0.#"));
        Object()->Show(true);
    }
};
COMPONENT(MenuAssetAsyncUI)
