#include "content/patch/download_sizes.h"
#include "content/patch/downloader.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "framework/text/bctm_pro.h"

// Tells on a cover how much has come of what the screen below waits for. It hides while that is nothing.
class DownloadAmount : public Component {
public:
    Link<BCTMPro> text;
    FIELDS_OF(Component, text)

protected:
    void Start() override
    {
        text->stringID = "download.megabytes"_text;
        Interval(0.25).StartWith().Subscribe(this, [this] { Redraw(); });
    }

private:
    void Redraw()
    {
        const auto [arrived, total] = BMDownloader::Needed();
        text->SetText(ToMebibytes(std::uint64_t(arrived)), ToMebibytes(std::uint64_t(total)));
        Object()->Show(total > 0);
    }
};
COMPONENT(DownloadAmount)
