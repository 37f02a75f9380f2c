#pragma once

// Putting nodes in their places, on windows of any shape.

#include "Layer.h"

class CZRButton;
class CZRLabelFont;

/// What a coordinate of the 640 x 960 keeps to when the window is wider or taller.
enum E_Keep {
    kKeepBottom = -2,
    kKeepLeft = -2,
    kKeepShare = -1,
    kKeepCenter = 0,
    kKeepShareFromEnd = 1,
    kKeepTop = 2,
    kKeepRight = 2,
};

/// Puts a node on a point of the 640 x 960. `x` and `y` are values of `E_Keep`.
void SetNodeZRPosition(engine::Node* node, engine::Vec2 position, int x = kKeepCenter, int y = kKeepCenter);
/// What the window has beyond 960 and 640.
float GetAdaptiveAddHeight();
float GetAdaptiveAddWide();
/// A layer of 640 x 960 that stands with its middle on its position.
engine::Layer* CreateCenterLayer();

void SetAtSpriteCenter(engine::Node* node, const engine::Node* sprite);
void SetNodePositionInParentByCenter(engine::Node* node, engine::Vec2 offset);
/// The same, for a node that is to keep its size and offset on the screen however its parent is scaled.
void SetNodePositionInParentByCenterEx(engine::Node* node, engine::Vec2 offset);
void CenterNodeInParent(engine::Node* node);
bool IsNodeReallyVisible(const engine::Node* node);

/// The place of an item in a row that grows from its middle outwards, to the left and to the right in turn. `odd` is
/// the number of items modulo 2.
engine::Vec2 GetDistributionPos(unsigned index, unsigned odd, float spacing, float centerX, float y);

/// Puts a caption on a button; font 0 stands for 37.
CZRLabelFont* SetBtnTxt(CZRButton* button, std::string_view text, uint16_t fontId, engine::Vec2 position = {},
                        engine::Color color = engine::kWhite);
/// Puts a picture on a button.
void SetBtnIconTxt(CZRButton* button, std::string_view picture, engine::Vec2 position,
                   engine::Color color = engine::kWhite, float scale = 1);
/// The button that leads back, in its place at the upper left.
CZRButton* CreateBackBtn();
/// Writes "Name +2" for an advance from 200 to 299, and the bare name below 100.
void SetHeroNameWithAdvance(CZRLabelFont* label, std::string_view name, int advance);

/// A plain area of colour that stands with its middle on its position.
engine::Node* DrawLine(engine::Rgba color, engine::Size size);
/// A node that shows its children only between two corners.
engine::Node* shearView(engine::Vec2 lowerLeft, engine::Vec2 upperRight);
