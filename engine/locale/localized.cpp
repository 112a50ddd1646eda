#include "engine/locale/localized.h"

#include "engine/locale/texts.h"
#include "engine/ui/label.h"

COMPONENT(Localized)

void Localized::Term::ReadJson(const Json& json) {
  name = json.Text();
  if (!Texts::Find(name)) throw DataError("no text has the term \"" + name + '"');
}

void Localized::OnCreated() {
  Texts::Changed().Add(this, &Localized::Show);
  Show();
}

void Localized::Show() {
  if (auto text = Texts::Find(term.name)) Get<Label>()->SetText(*text);
}
