#pragma once

#include "net/game_server/npc_requests.h"
#include "widgets/speech/npc_state_speech_ui.h"

// A character who hands out requests, and comments on what becomes of them.
template<class Line> class NPCRequestSpeechUI : public NPCStateSpeechUI<Line> {
public:
    using STATE = typename Line::STATE;

    // Each time the player swaps a request, one after the other.
    void SetState(STATE next) override
    {
        if (this->state.Value() == STATE::REQUEST_CHANGE)
            this->state.SetAndNotify(next);
        else
            this->state.Set(next);
    }

protected:
    void Start() override
    {
        NPCStateSpeechUI<Line>::Start();
        const auto comment = [this](STATE next) { return [this, next] { SetState(next); }; };
        GameServer::OnGetRequestReward()
            .Merge(GameServer::OnRequestInstantComplete())
            .Subscribe(this, comment(STATE::REQUEST_COMPLETE));
        GameServer::OnRenewRequest().Subscribe(this, comment(STATE::REQUEST_CHANGE));
        GameServer::OnRequestStart().Subscribe(this, comment(STATE::REQUEST_START));
    }
};
