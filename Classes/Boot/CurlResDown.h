#pragma once

#include "StartupPages.h"
#include "ZRUpdateLayer.h"
#include "boot_events.h"

class CZRLabelFont;

namespace engine {
class ProgressBar;
}

/// Patches: zip archives that are unpacked into a folder which is searched before the package. Asks which there are,
/// offers them, and shows a bar over the title picture while it fetches and installs one after the other. Every way
/// through it ends in the login.
class CCurlResDown : public CZRUpdateLayer, public CurlResDownEvents {
public:
    /// Puts this build's patch folder in front of the package. For before the first file is read.
    static void usePatchFolder();
    /// A new build counts its patches from the start.
    static void forgetPatchesOfOlderBuild();

    static CCurlResDown* create() { return engine::makeWithInit<CCurlResDown>(); }
    bool init() override;
    /// It is shown when the player accepts the offer, or wants another try.
    void setUpdate(bool show, unsigned) override;

    /// Starts a check against the patch list at this address.
    void postHttpVersion(const std::string& url);
    void setUpdateTipShow(bool check) override { m_CheckEnabled = check; }

private:
    void postHttpUrl();
    void onHttpSmallVersionResUpdateCompleted(const engine::HttpResponse& response);

    void postNextRequest();
    void StartDown(const std::string& url);
    void showProgress(float shareOfArchive);
    void HttpUrlCompleted(const engine::HttpResponse& response);
    void offerAnotherTry();
    void onEnterGame();

    engine::ProgressBar* m_Bar = nullptr;
    CZRLabelFont* m_Label = nullptr;

    bool m_CheckEnabled = true;
    std::string m_ListUrl;
    int m_ListFailures = 0;
    engine::Http::RequestId m_Request = 0;

    PatchQueue m_Queue;
    /// How long the queue was when the bar appeared.
    size_t m_BatchSize = 0;
};
