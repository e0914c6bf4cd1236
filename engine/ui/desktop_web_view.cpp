/*
 * Fills the role of a web view with a sheet of interface objects made from a template. LoadUrl
 * stores the address, updates the sheet and reports a start or an error; the button later opens
 * whatever address was stored last. Subscriptions are tied to `lifetime`, and the sheet is
 * destroyed along with the view.
 */
#include "engine/platform/links.h"
#include "engine/platform/web_view.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/screen.h"

namespace {

// Has a label "Address" and a button "Open".
constexpr std::string_view SheetTemplate = "res:WebViewStandIn";

// A desktop has no browser inside the window. In the page's place stands its address, with a button for the system's browser.
class DesktopWebView final : public WebView {
public:
    DesktopWebView(Link<SceneObject> host, Settings settings)
        : settings(std::move(settings)), sheet(TakeAsset<Template>(SheetTemplate)->Instantiate(host))
    {
        // Stays hidden until SetVisible(true).
        sheet->Show(false);
        OpenButton()->OnPress().Subscribe(&lifetime, [this] { Links::Open(page); });
    }

    ~DesktopWebView() override
    {
        if (sheet)
            sheet->Destroy();
    }

    void SetMargins(int left, int top, int right, int bottom) override
    {
        const Vec2 lower = Screen::ToCanvas({float(left), float(bottom)});
        const Vec2 upper = Screen::ToCanvas({float(right), float(top)});
        // The upper corner moves inwards, towards smaller values, hence the minus.
        sheet->transform.SetOffsets(lower, -upper);
    }

    void LoadUrl(const std::string& address) override
    {
        page = address;
        // Only these two lowercase beginnings count. Any other address, an empty one included, is
        // shown but turns the button off and is reported as an error.
        const bool isPage = address.starts_with("https://") || address.starts_with("http://");
        sheet->FindBelow("Address")->Get<Label>()->SetText(address);
        OpenButton()->SetUsable(isPage);
        if (isPage)
            Tell(settings.onStarted, address);
        else
            Tell(settings.onError, "not the address of a page: " + address);
    }

    void SetVisible(bool on) override { sheet->Show(on); }

private:
    Link<Button> OpenButton() const { return sheet->FindBelow("Open")->Get<Button>(); }

    void Tell(const Report& report, std::string text)
    {
        // The report comes a frame later, after LoadUrl has returned, so both report and text are
        // captured by value.
        if (report)
            EveryFrame().DelayFrames(1).First().Subscribe(&lifetime, [report, text] { report(text); });
    }

    Settings settings;
    Link<SceneObject> sheet;
    std::string page;
    Owner lifetime;
};

} // namespace

std::unique_ptr<WebView> WebView::Create(Link<SceneObject> host, Settings settings)
{
    return std::make_unique<DesktopWebView>(host, std::move(settings));
}
