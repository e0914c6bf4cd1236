#pragma once

#include "engine/scene/link.h"

#include <functional>
#include <memory>
#include <string>

// A page of the web inside the game's window, for as long as this lives. Each platform defines Create.
class WebView {
public:
    // Called on the main thread, in a later frame than what caused it.
    using Report = std::function<void(const std::string& text)>;

    struct Settings {
        bool transparent = false;
        std::string userAgent;    // empty: the platform's own
        bool modernEngine = true; // where the platform has two
        Report onMessage;         // from the page's script
        Report onError;
        Report onHttpError;
        Report onStarted; // with the address
    };

    // Hidden at first. The host covers the screen; a view that is drawn by the game becomes its last child.
    static std::unique_ptr<WebView> Create(Link<SceneObject> host, Settings settings);
    virtual ~WebView() = default;

    // In pixels, from the edges of the screen.
    virtual void SetMargins(int left, int top, int right, int bottom) = 0;
    virtual void LoadUrl(const std::string& address) = 0;
    virtual void SetVisible(bool on) = 0;
};
