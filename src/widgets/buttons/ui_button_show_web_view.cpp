#include "account/auth.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/notices.h"
#include "framework/popups/bm_popup_box.h"

namespace {

constexpr std::int32_t SideMargin = 300;

} // namespace

// Makes its button open a web page.
class UIButtonShowWebView : public Component {
public:
    // A page of summon rates has an address for each region.
    ENUM_IN_CLASS(ESTATE, NONE = 0, RATE = 1)

    std::string webUrl;
    std::string webUrl2; // the global edition
    std::string webUrl3; // the English nation
    std::string webUrl4; // Japan
    Vec2 leftRight;      // these two may stand in a template, but the margins are fixed
    Vec2 bottomUp;
    ESTATE state = ESTATE::NONE;
    FIELDS_OF(Component, webUrl, webUrl2, webUrl3, webUrl4, leftRight, bottomUp, state)

protected:
    void Start() override
    {
        if (state == ESTATE::RATE)
            webUrl = RegionalAddress();
        Object()->Get<Button>()->OnPress().Subscribe(this, [this] {
            const auto page = Ref<PBWebView>::Make();
            page->strUrl = webUrl;
            page->left = SideMargin;
            page->right = SideMargin;
            BMPopupBox::ShowPopupBox(page);
        });
    }

private:
    std::string RegionalAddress() const
    {
        if (BMAuth::CheckGlobalBuild() && !webUrl2.empty())
            return webUrl2;
        if (BMAuth::CheckEnglishBuild() && !webUrl3.empty())
            return webUrl3;
        if (BMAuth::CheckJapanBuild() && !webUrl4.empty())
            return webUrl4;
        return webUrl;
    }
};
COMPONENT(UIButtonShowWebView)
