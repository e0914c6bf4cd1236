/*
 * Shows one mail in a compact row, taking the colouring from its read state and the texts from its
 * post.
 */
#include "screens/social/mail/post_simple.h"

#include "base/records/social/br_post_info.h"
#include "data/player/br_local_data.h"
#include "data/player/records/br_post_client_info.h"
#include "engine/core/device_clock.h"
#include "framework/text/bctm_pro.h"

COMPONENT(PostSimple)

void PostSimple::SetPost(const Ref<BRPostClientInfo>& mail)
{
    postInfo = mail;
    // A material is set in both cases, so a reused row doesn't keep the look of its former mail.
    for (const auto& image : {imgPostFrame, imgPost, imgFrame})
        image->SetMaterial(mail->state == PostState::State_NotRead ? nullptr : BRLocalData::grayScale());
    title->SetText(mail->post->Subjects);
    date->SetText(mail->post->RegDate, DeviceClock::Now());
}
