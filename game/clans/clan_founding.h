#pragma once
#include "engine/ui/text_input.h"
#include "game/clans/popup_clan.h"

struct SCClanSuggestion;

// What a player without a clan sees: what founding one takes, the form for it, and clans to join.
class ClanFounding : public Behaviour {
 public:
  void Reset();
  void ShowNeeds();

  // The form.
  void bStart();
  void bBackFinish();
  void bFinish();

  // The emblem. It is taken when the chooser closes.
  void bChooseAvatar() { bgChooseAvatar->SetActive(true); }
  void DeactiveListButtonChoose(int32_t emblem);
  void bAcceptAvatarClan();

  void OnEnabled() override;

 private:
  void ShowForm(bool shown);
  Routine Found();
  void OnLoadedSuggestClan(const SCClanSuggestion& reply);

  int32_t index = 0;  // of the emblem

  Ref<SceneObject> first, createClan, bgChooseAvatar, buttonFinish, buttonFinishDeactive, lNoClanSuggest;
  Ref<Label> lNeedLevel, lNeedGem, lGemToFound;
  Ref<TextInput> inputName;
  Ref<UISprite> sAvatarClan;
  Ref<SceneObject> listButtonChooseAvatar;  // the parent of the emblems' buttons

  FIELDS(first, createClan, bgChooseAvatar, buttonFinish, buttonFinishDeactive, lNoClanSuggest, lNeedLevel, lNeedGem,
         lGemToFound, inputName, sAvatarClan, listButtonChooseAvatar)
  OPERATIONS(bStart, bBackFinish, bFinish, bChooseAvatar, bAcceptAvatarClan)
};

// One emblem to choose; its place among its siblings is its number.
class ButtonChooseAvatarClan : public Behaviour {
 public:
  void bChooseAvatar();
  void OnCreated() override;

 private:
  Ref<UISprite> emblem;

  FIELDS(emblem)
  OPERATIONS(bChooseAvatar)
};

// Welcomes a new clan.
class PopupClanCongratulation : public Behaviour {
 public:
  void Refresh(int32_t emblem, const std::string& name);
  void OnClickOK();

 private:
  Ref<UISprite> sAvatarClan;
  Ref<Label> lNameClan;

  FIELDS(sAvatarClan, lNameClan)
  OPERATIONS(OnClickOK)
};
