#pragma once

#include "ZRUpdateLayer.h"

#include <string>

/// Has the host lay a web page over a part of the screen.
class CWebView : public CZRUpdateLayer {
public:
    static CWebView* create() { return engine::makeWithInit<CWebView>(); }

    /// `x` and `y` are the upper left corner, in the 640 x 960.
    void showWebView(const std::string& url, float x, float y, float width, float height);
    void updateURL(const std::string& url);
    void removeWebView();
};
