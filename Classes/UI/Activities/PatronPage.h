#pragma once

#include "Layer.h"

class CZRButton;
class Page;

/// What the pages of the month card and of the VIP reward share: a poster with the way to the top-up, and below it a
/// tray of gifts with the button that claims them.
class PatronPage : public engine::Layer {
protected:
    enum class Claim { NotEntitled, Open, Taken };

    /// Answers the area that the poster stands in.
    Page addPoster();
    /// Answers the tray. Its strip is headed by that picture.
    Page addTray(std::string_view heading);
    void showClaim(Claim claim);

    virtual void OnReceiveBtnClicked() = 0;

private:
    CZRButton* m_ClaimButton = nullptr;
};
