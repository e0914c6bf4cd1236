/*
 * Declares the mail list and its row. The list remembers its selection as a mail record, while
 * each row holds the record it is showing, so the highlight can be worked out again whenever a row
 * is filled.
 */
#pragma once

#include "framework/lists/base_scroll_view.h"

class BCTMPro;
struct BRPostClientInfo;

// A server's mail names its texts as "StringID 1234"; anything else is shown as it is.
std::string MailText(const std::string& written);

// One mail of the list.
class PostScrollViewItem : public Component {
public:
    Link<SceneObject> selectPostIcon, deselectPostIcon, closePostIcon, openPostIcon;
    Link<BCTMPro> titleText, receiveDayText, remainDayText;
    FIELDS_OF(Component, selectPostIcon, deselectPostIcon, closePostIcon, openPostIcon, titleText, receiveDayText, remainDayText)

    Ref<BRPostClientInfo> ngInfo;

    void Init(const Ref<BRPostClientInfo>& mail);
    // Also sets the open or closed icon from the mail's state, so Init has to come first.
    void SetSelect(bool isSelected);

protected:
    void Start() override;

private:
    void ShowTimeLeft();
};

class PostScrollView : public BaseScrollView<PostScrollViewItem, Ref<BRPostClientInfo>> {
public:
    // The template for rows; CreateItemAsset dereferences it, so it must be set before the list
    // makes any.
    Link<SceneObject> createObj;
    FIELDS_OF(BaseScrollView, createObj)

    // None selects nothing.
    void SetSelectItem(Link<PostScrollViewItem> row);

protected:
    const SceneObject& CreateItemAsset(const Ref<BRPostClientInfo>&) override { return *createObj; }
    void InitFirstItem(Link<SceneObject> row) override;
    void InitItem(Link<PostScrollViewItem> row, const Ref<BRPostClientInfo>& mail, std::int32_t index) override;

private:
    Ref<BRPostClientInfo> selectItem;
};
