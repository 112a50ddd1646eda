#include "game/frame/spare/fade_text.h"

COMPONENT(FadeText)

void FadeText::OnFrame() {
  if (textRef->alpha() > 0) textRef->SetColour(Colour().WithAlpha(textRef->alpha() - 0.01f));
}
