#include "framework/popups/popup_box_arg.h"

#include "base/enums/e_popupbox_type.h"

const Ref<PopupBoxArg> PopupBoxArg::empty = Ref<PopupBoxArg>::Make();

EPopupboxType PopupBoxArg::Popup() const
{
    throw std::logic_error("this record names no popup");
}

EPopupboxType operator""_popup(const char* name, std::size_t length)
{
    const auto popup = ParseEnum<EPopupboxType>({name, length});
    if (!popup)
        throw std::logic_error(fmt::format("there is no popup {}", name));
    return *popup;
}
