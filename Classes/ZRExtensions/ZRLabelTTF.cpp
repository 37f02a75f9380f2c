/*
 * Draws a text twice, the front copy shifted against the back one, which serves as its shadow.
 * Text, size, box, alignment and anchor have to go to both labels, or the copies would no longer
 * match. Only colour and offset are set separately.
 */
#include "ZRLabelTTF.h"

using namespace engine;

CZRLabelTTF* CZRLabelTTF::create(std::string_view text, std::string_view font, float size, Size box, HAlign horizontal,
                                 VAlign vertical)
{
    auto* label = make<CZRLabelTTF>();
    // The back label is added first, so the front one is drawn over it.
    label->addChild(label->m_Back = TextLabel::create({}, font, size));
    label->addChild(label->m_Front = TextLabel::create({}, font, size));
    label->setBackColor(kBlack);
    // Size 24 gives an offset of 24 / 20 = 1.2.
    label->setOffset(0, size / 20);
    label->setDimensions(box);
    label->setHorizontalAlignment(horizontal);
    label->setVerticalAlignment(vertical);
    label->setString(text);
    return label;
}

void CZRLabelTTF::setString(std::string_view text)
{
    m_Back->setText(text);
    m_Front->setText(text);
}

void CZRLabelTTF::setFontSize(float size)
{
    m_Back->setFontSize(size);
    m_Front->setFontSize(size);
}

void CZRLabelTTF::setDimensions(Size box)
{
    m_Back->setBox(box);
    m_Front->setBox(box);
}

void CZRLabelTTF::setHorizontalAlignment(HAlign alignment)
{
    m_Back->setHorizontalAlignment(alignment);
    m_Front->setHorizontalAlignment(alignment);
}

void CZRLabelTTF::setVerticalAlignment(VAlign alignment)
{
    m_Back->setVerticalAlignment(alignment);
    m_Front->setVerticalAlignment(alignment);
}

void CZRLabelTTF::setAnchorPoint(Vec2 anchor)
{
    m_Back->setAnchorPoint(anchor);
    m_Front->setAnchorPoint(anchor);
}

void CZRLabelTTF::setOpacity(uint8_t opacity)
{
    Node::setOpacity(opacity);
    m_Back->setOpacity(opacity);
    m_Front->setOpacity(opacity);
}

void CZRLabelTTF::setColor(Color color)
{
    Node::setColor(color);
    // The shadow is left out, as it would no longer stand out from the text in the same colour.
    m_Front->setColor(color);
}

void CZRLabelTTF::runChildAction(const Action& action)
{
    // Both copies have to run the action, or text and shadow would come apart.
    m_Back->run(action);
    m_Front->run(action);
}
