#include "game/net/event_messages.h"

#include "engine/object/messages.h"
#include "game/net/event_name.h"

RELAY_MESSAGE(SCSelectLvEvent, EventName::SelectLevelEvent::SelectLvEvent)
RELAY_MESSAGE(SCSelectLvEventInfo, EventName::SelectLevelEvent::SelectLvEventInfo)
RELAY_MESSAGE(SCSelectLvEventTicket, EventName::SelectLevelEvent::SelectLvEventTicket)
