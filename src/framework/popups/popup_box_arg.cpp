/*
 * Turns the name before _popup into its enum value at run time, and holds the one record shared by
 * popups that need no data.
 */
#include "framework/popups/popup_box_arg.h"

#include "base/enums/e_popupbox_type.h"

namespace {

struct EmptyArg : PopupBoxArg {
    EPopupboxType Popup() const override { throw std::logic_error("this record names no popup"); }
};

} // namespace

const Ref<PopupBoxArg> PopupBoxArg::empty = Ref<EmptyArg>::Make();

EPopupboxType operator""_popup(const char* name, std::size_t length)
{
    const auto popup = ParseEnum<EPopupboxType>({name, length});
    // A misspelt name still compiles, and throws once the operator runs.
    if (!popup)
        throw std::logic_error(fmt::format("there is no popup {}", name));
    return *popup;
}
