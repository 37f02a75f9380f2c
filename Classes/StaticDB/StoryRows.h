#pragma once

#include <cstdint>
#include <string>
#include <vector>

/// What a page of a guide asks for after its lines. With any other value it just ends.
enum E_Guide_Action : uint8_t { kGuideClick = 1, kGuideSlide = 2, kGuidePause = 255 };

/// A page of a guide (guide.tsv).
struct T_GuidePage {
    struct Point {
        float x = 0;
        float y = 0;
    };

    uint8_t GuideID = 0;
    uint8_t Lv = 0;
    std::vector<uint16_t> DialogIDs;
    uint8_t Action = 0; ///< `E_Guide_Action`
    uint8_t Align = 0;  ///< what the points follow on a larger screen: 0 its middle, 1 its top, 2 its bottom
    Point Pos;          ///< the middle of the area to click, or the start of the slide
    Point EndPos;       ///< the end of the slide
    uint16_t Width = 0; ///< of the area to click, in per cent of the highlight's picture
    uint16_t Height = 0;
    uint8_t ArrowDir = 0; ///< where the arrow stands: 1 above, 2 below, 3 left, 4 right
};

struct T_Guide {
    uint8_t ID = 0;
    uint8_t Lv = 0; ///< the player's level that starts it; 0 for none
    std::vector<T_GuidePage> Pages;
};

/// A line of a dialogue in a fight (plot.tsv).
struct T_PlotPageInfo {
    uint16_t PlotID = 0;
    uint8_t Slot = 0;
    uint8_t SubSlot = 0;
    uint16_t ImageID = 0;
    std::string Name;
    std::string Text;
    uint8_t AudioID = 0; ///< 0 for the usual sound
};

struct T_PlotInfo {
    uint16_t ID = 0;
    uint8_t Slot = 0; ///< when it plays: 0 at the start, 1 at wave `SubSlot`, 2 at the end
    uint8_t SubSlot = 0;
    std::vector<T_PlotPageInfo> Pages;
};

/// A question of the questionnaire (player_question.tsv).
struct T_PlayerQuestionInfo {
    uint16_t ID = 0;
    std::string Question;
    std::vector<std::string> Answers;
    uint8_t MultiSel = 0; ///< several answers may be ticked
};

/// A text (mapresume.tsv).
struct T_MapresumeInfo {
    uint16_t ID = 0;
    std::string Text;
};

/// The second half of a random name (name.tsv).
struct T_RandNameInfos {
    uint16_t ID = 0;
    std::string Name;
};

/// Its first half (last_name.tsv).
using T_RandLastNameInfos = T_RandNameInfos;
