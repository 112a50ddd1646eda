#include "game/pvp/tug_bar.h"

#include <algorithm>
#include <cmath>

COMPONENT(TugBar)

void TugBar::Show(int64_t ours, int64_t theirs) {
  ours = std::max<int64_t>(ours, 0), theirs = std::max<int64_t>(theirs, 0);
  const float lead = ours == theirs ? 0 : float(ours - theirs) / float(ours + theirs);
  ShowBar(*left, "healbar_blueplayer_", lead);
  ShowBar(*right, "healbar_redplayer_", -lead);
}

void TugBar::ShowBar(UISprite& bar, const char* colour, double lead) const {
  const bool leads = lead > 0;
  bar.SetPicture(colour + std::string(leads ? "2" : "1"));
  // Halves are rounded to the even neighbour.
  bar.SetWidth(leads ? leading + float(std::nearbyint(float(lead) * gain)) : lead < 0 ? trailing : even);
  bar.depth = leads ? 11 : 10;
  bar.SetColour(lead < 0 ? colorLose : Colour());
}
