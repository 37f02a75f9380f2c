#pragma once

#include "HeroFragments.h"
#include "Node.h"

class LongList;

/// The second page of the hero list: a row for each kind of fragment, with the button that makes its hero.
class FragmentPage : public engine::Node {
public:
    static FragmentPage* create() { return engine::makeWithInit<FragmentPage>(); }
    bool init() override;

    void show(std::vector<HeroFragments> fragments);

private:
    void _createHeroPatchCell(engine::Node* cell, const HeroFragments& fragments);

    std::vector<HeroFragments> m_PatchInfos;
    LongList* m_Rows = nullptr;
    engine::Node* m_EmptyHint = nullptr;
};
