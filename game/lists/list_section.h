/*
 * Provides the header that stands between the records of a pooled list, with a label for its text.
 * The list-specific names are aliases of one class, not classes of their own, so a change to
 * ListSection reaches all of them, and neither overloads nor a lookup by type can tell them apart.
 * A list whose header needs more than a label needs a real class in place of its alias.
 */
#pragma once
#include "engine/ui/label.h"

// A header between the records of a pooled list.
class ListSection : public Behaviour {
 public:
  // Public because the class has no method that fills it; the text is set from outside.
  Ref<Label> label;
  FIELDS(label)
};

// The headers of the named lists.
using InfiniteSectionBehavior = ListSection;
using InfiniteSectionBehaviorLocal = ListSection;
using InfiniteSectionBehaviorFacebook = ListSection;
using InfiniteSectionFriends = ListSection;
using InfiniteSectionInviteFriends = ListSection;
using InfiniteSectionInviteFriends2v2 = ListSection;
using InfiniteSectionInviteClan2v2 = ListSection;
using InfiniteSectionBehaviorFollow = ListSection;
using InfiniteSectionBehaviorFriendsRequest = ListSection;
using InfiniteSectionLiveScore = ListSection;
using InfiniteSectionPopupMail = ListSection;
using InfiniteSectionTeamMail = ListSection;
using SectionGloryChest = ListSection;
using InfiniteSectionChatClan = ListSection;
using InfiniteSectionChatLocal = ListSection;
using InfiniteSectionChatWorld = ListSection;
using InfiniteSectionClanSuggest = ListSection;
using InfiniteSectionWorldClan = ListSection;
using InfiniteSectionMyClan = ListSection;
using InfiniteSectionContributorClanWar = ListSection;
using InfiniteSectionLogClanWar = ListSection;
using InfiniteSectionWarResult = ListSection;
using SectionClanInfo = ListSection;
using SectionClanInfoClanWar = ListSection;
using SectionClanInvite = ListSection;
using SectionJoinClanRequest = ListSection;
