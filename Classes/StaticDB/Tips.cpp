/*
 * Passes tips and floating messages on to ShellLink; the overloads taking an id look up the text
 * and call the string versions.
 */
#include "Tips.h"

#include "ShellLink.h"
#include "Texts.h"

void openTip(const std::string& text, E_Tip_Type kind, uint16_t titleId)
{
    ShellLink::get().openCommonTip(text, textOf(titleId), kind);
}

void openTip(uint16_t textId, E_Tip_Type kind, uint16_t titleId)
{
    openTip(textOf(textId), kind, titleId);
}

void floatTip(const std::string& text, TipColor color)
{
    ShellLink::get().setScreenTip(text, color);
}

void floatTip(uint16_t textId, TipColor color)
{
    floatTip(textOf(textId), color);
}
