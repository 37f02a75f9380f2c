/*
 * Turns a rectangle in design units into whole pixels for the host's web view, and passes
 * addresses and the removal on to the host.
 */
#include "WebView.h"

#include "Host.h"
#include "HostBridge.h"
#include "Log.h"
#include "ZRResolution.h"

void CWebView::showWebView(const std::string& url, float x, float y, float width, float height)
{
    setVisible(true);
    const float left = x + CZRResolution::Instance()->getXRadiusOffest();
    // The host counts from the top, the design from the bottom: y = 860 gives 100 before the
    // offset.
    const float top = kDesignSize.height - y + CZRResolution::Instance()->getYRadiusOffest();
    Host::get().displayWebView(static_cast<int>(left * g_fWidthPixels), static_cast<int>(top * g_fHeightPixels),
                               static_cast<int>(width * g_fWidthPixels), static_cast<int>(height * g_fHeightPixels));
    updateURL(url);
}

void CWebView::updateURL(const std::string& url)
{
    Host::get().updateURL(url);
}

void CWebView::removeWebView()
{
    engine::logInfo("CWebView::removeWebView");
    Host::get().removeWebView();
}
