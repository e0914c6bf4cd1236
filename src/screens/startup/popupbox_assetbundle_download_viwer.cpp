/*
 * Mirrors the background download in a popup with a text and a bar. Start reads the total once,
 * subscribes to progress and completion, and draws the present state; from then on each event
 * brings only the current byte count, which Redraw sets against the stored total.
 */
#include "content/patch/background_download.h"
#include "content/patch/download_sizes.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"

// Shows how far the background download is, and closes when it ends.
class PopupboxAssetbundleDownloadViwer : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<Button> closeBtn2;
    Link<BCTMPro> downloadProgressText;
    Link<Image> downloadProgressImage;
    FIELDS_OF(PopupBoxBase, closeBtn, closeBtn2, downloadProgressText, downloadProgressImage)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        CloseOnPress(closeBtn2);

        const auto& download = BMPatcher::backgroundAssetBundle();
        // Must be read before the first Redraw, which would otherwise show a total of 0.
        total = download.GetTotalDownloadSize();
        download.OnDownloadProgress().Subscribe(this, [this](std::uint64_t current) { Redraw(current); });
        download.OnDownloadComplete().Subscribe(this, [this](std::uint64_t current) {
            Redraw(current);
            CloseSelf();
        });
        // Without this first drawing the popup would show no figures until the next progress
        // event.
        Redraw(download.GetCurrentDownloadSize());
    }

private:
    void Redraw(std::uint64_t current)
    {
        downloadProgressText->SetText(ToMebibytes(current), ToMebibytes(total));
        downloadProgressText->Object()->Show(true);
        downloadProgressImage->SetFillAmount(ShareDone(current, total));
    }

    std::uint64_t total = 0;
};
COMPONENT(PopupboxAssetbundleDownloadViwer)
