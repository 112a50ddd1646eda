#pragma once
#include "engine/object/event.h"

// The log-ins that screens offer. What follows one is the same everywhere, and goes on after its screen has closed: the
// server is asked for the account of that user, which leads on in game/start/account_offers.cpp. A toast tells a
// failure.
struct AccountLink {
  static void LogInToFacebook();
  static void LogInToGameCenter();
  // For a player whose account is linked, but who isn't logged in on this device: only their friends are compared.
  static void LogInAgain();
  static void TellFacebookFailure();

  // The graph has told the user's name: CachePvp::facebookUser.
  static inline Event<> OnFacebookUser;
  // Nobody is linked: the log-in or the question to the graph has failed, or the user has an account that only the home
  // screen takes over.
  static inline Event<> OnFacebookFailed;
  STATICS(OnFacebookUser, OnFacebookFailed)
};
