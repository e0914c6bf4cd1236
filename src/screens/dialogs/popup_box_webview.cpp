#include "engine/core/log.h"
#include "engine/platform/web_view.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/notices.h"
#include "framework/popups/popup_box_base.h"

// A notice or an event page from the web. What goes wrong with the page is only logged.
class PopupBoxWebview : public PopupBoxBase {
public:
    Link<Button> btnClose;
    FIELDS_OF(PopupBoxBase, btnClose)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBWebView>(boxArg); }
    void ClosePopup() override
    {
        isClosed = true;
        webViewObject.reset();
    }

protected:
    void Start() override
    {
        if (isClosed)
            return;
        CloseOnPress(btnClose);
        webViewObject = WebView::Create(
            Object(), {
                          .onMessage = [](const std::string& text) { Log::Info("CallFromJS[{0}]", text); },
                          .onError = [](const std::string& text) { Log::Info("webview object err {}", text); },
                          .onHttpError = [](const std::string& text) { Log::Info("webview object httperr {}", text); },
                          .onStarted = [](const std::string& text) { Log::Info("webview object started {}", text); },
                      });
        webViewObject->SetMargins(arg->left, arg->top, arg->right, arg->bottom);
        webViewObject->LoadUrl(arg->strUrl);
        webViewObject->SetVisible(true);
        btnClose->Object()->MoveToLast();
    }

    // A change of scene takes a popup away without closing it.
    void Destroyed() override { webViewObject.reset(); }

private:
    Ref<PBWebView> arg;
    std::unique_ptr<WebView> webViewObject;
    bool isClosed = false;
};
COMPONENT(PopupBoxWebview)
