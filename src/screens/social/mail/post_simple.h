#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Image;
class Label;
struct BRPostClientInfo;

// A compact row of one mail, grey once that has been read. Template: "popupbox:PostSimple".
class PostSimple : public Component {
public:
    Link<Image> imgPostFrame, imgPost, imgFrame;
    Link<Label> title;
    Link<BCTMPro> date; // gets when the mail was sent, and the device's time
    FIELDS_OF(Component, imgPostFrame, imgPost, imgFrame, title, date)

    Ref<BRPostClientInfo> postInfo;

    void SetPost(const Ref<BRPostClientInfo>& mail);
};
