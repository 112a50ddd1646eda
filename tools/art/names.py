"""Names that the game's code and tables use for pictures, and the drawings that answer to them."""
from bosses import FRAME_NAMES
from clan_war import LEAGUE_RAMPS, RUNES
from items import CARDS
from kit import RANKS
from ships import SHIPS
from skills import SKILL_SIGNS
from signs import DOTS
from support import WINGMEN, WINGS
from things import EMBLEMS, FLAGS, LEAGUES, MOODS, UPRIGHT_FLAGS

FOES = {
    'Enemy2Normal_Ruoi': 'mite', 'Enemy5Elite_MuiTenXanh': 'dart', 'Enemy4Elite_BoTamNhiet': 'lens',
    'Enemy2Elite_OcXoay': 'saw', 'Enemy1Elite_BoSungMay': 'bastion', 'EnemyWaveShooter': 'ray',
    'EnemyOverTake': 'racer', 'EnemySeahorseCrabAlien': 'crab', 'EnemyBlastBug': 'bomb', 'EnemySpiderBlue': 'spider',
    'EnemyBigBug1': 'hulk', 'EnemyBigBug2': 'tyrant', 'EnemyMeteor': 'meteor', 'EnemyStatellite': 'warden',
    'EnemyNhenBabyClanWar': 'hatchling', 'Enemy3Elite_Nhen': 'weaver', 'Enemy3305_Nhangnangluong': 'jelly',
    'EnemyLaserRoundter': 'beacon'}
CHESTS = ('', 'shut'), ('_a', 'ready'), ('_d', 'empty')

# The campaign map shows each world as its backdrop and two more layers, `bloom` and `gas`. These stand in where a
# world draws no layer of that name.
MAP_LAYERS = {
    'bloom': {2: 'gravel', 3: 'gas', 4: 'webs', 5: 'decks', 6: 'flotsam', 7: 'kelp', 8: 'silver', 9: 'chart', 10: 'wind',
              11: 'ash', 12: 'far_fleet', 13: 'far_floes', 14: 'sparks', 15: 'streams'},
    'gas': {5: 'decks_light', 7: 'plankton', 8: 'green', 9: 'chart', 10: 'wind', 11: 'deep_light', 12: 'fleet',
            13: 'floes', 15: 'streams'},
}

NAMES = {
    **{'sky_world%d_%s' % (world, layer): 'sky_world%d_%s' % (world, drawn)
       for layer, worlds in MAP_LAYERS.items() for world, drawn in worlds.items()},
    **FRAME_NAMES,
    # stars, by difficulty, with their light
    **{'icon_%sstar_ingame%s' % (colour, end): 'star_' + name + end for colour, name in
       (('blue', 'normal'), ('gold', 'hard'), ('red', 'hell'), ('vio', 'extra')) for end in ('', '_light')},
    'icon_blackstar_ingame': 'star_none',
    'icon_smallstar_gold': 'pip_on', 'icon_smallstar_black': 'pip_off',
    # goods
    'icon_coin': 'item_CoinGold', 'icon_coin_home': 'item_CoinGold', 'Gold_small': 'item_CoinGold',
    'icon_daily_quest_gem': 'item_Gem', 'icon_gem_home': 'item_Gem', 'Gem_Green_small': 'item_Gem',
    'icon_daily_quest_enegy': 'item_Energy', 'Icon_enegy1': 'item_Energy',
    'icon_dailyquest_enegy': 'item_ActiveSkill', 'icon_dailyquest_time': 'item_ActiveSkill',
    'icon_dailyquest_powerup': 'item_PowerUp', 'icon_dailyquest_life': 'item_Life', 'icon_life': 'item_Life',
    'card_R': 'item_CardBox', 'card_A0': 'item_Card', 'card_W0': 'item_CardWing',
    'card_W1': 'item_CardWing1OfJustice', 'card_W2': 'item_CardWing2OfRedemption', 'card_W3': 'item_CardWing',
    **{'card_A%d' % kind: 'item_CardPlane%d_%s' % (kind, name) for kind, name in CARDS.items()},
    'card_D0': 'item_CardDrone', **{'card_D%d' % kind: 'item_CardDrone%d' % kind for kind in WINGMEN},
    # rewards
    'icon_powerup': 'item_PowerUp', 'icon_ticket': 'item_Ticket', 'item_VIPpoint': 'item_VipPoint',
    'item_clanMedal': 'item_ClanMedal', 'item_goldchest': 'item_BoxGold', 'item_diamonchest': 'item_BoxGem',
    'item_premium_pack': 'item_PremiumPack', 'item_infinity_pack': 'item_InfinityPack',
    'Item_candy': 'item_Candy', 'Icon_bell_ingame': 'item_Bell',
    **{'hangar_main' + name: 'ship_%s_A' % SHIPS[kind].__name__ for name, kind in
       (('1', 1), ('3', 2), ('2', 3), ('5', 6), ('4', 7), ('6', 8), ('_xmas_1', 9), ('7', 10))},
    'hangar_2ndWp_B': 'item_ItemBulletSuperBoom', 'hangar_2ndWp_S': 'item_ItemBulletWaveCutter',
    'hangar_2ndWp_R': 'item_ItemBulletHeatMissile', 'hangar_2ndWp_E': 'item_ItemBulletLaserBeam',
    **{'item_lw_coin%d' % size: 'item_Coins%d' % size for size in (1, 2, 3)}, '3gem': 'item_Gems',
    'item_lw_pwup': 'item_PowerUp', 'item_lw_ENG': 'item_ActiveSkill', 'item_lw_life': 'item_Life',
    'item_lw_card': 'item_CardBox', 'LW_enegys_item': 'item_Energy',
    'dailygift_BG1': 'ui_cell_done', 'bar_achievement_fill': 'ui_bar_blue', 'bar_achievement_fill2': 'ui_bar_gold',
    **{'achie_itemBG_%d' % tier: 'ui_row' + look
       for tier, look in enumerate(('', '', '', '_3', '_3', '_2', '_2', '_1', '_done'), 1)},
    # skills
    'Skill9': 'skill_batafd', 'Skill10': 'skill_skywraith', 'Skill11': 'skill_furyofares', 'Skill12': 'skill_macbird',
    'Skill13': 'skill_twilightx', 'Skill19': 'skill_starbomb', 'Skill21': 'skill_iceshard',
    'Skill31': 'skill_storm', 'Skill32': 'skill_thunderbolt',
    **{'Skill%d' % number: 'skill_sign_%d' % number for number in SKILL_SIGNS},
    'Skill23': 'skill_wing_1', 'Skill24': 'skill_wing_2', 'Skill29': 'skill_wing_3',
    # buttons and their states
    'btn_daily_green': 'ui_button_claim', 'btn_daily_grey': 'ui_button_off', 'btn_video_ads': 'ui_button_bonus',
    'btn_viewads_deactive': 'ui_button_off', 'btn_free': 'ui_button_claim', 'btn_free_d': 'ui_button_off',
    'btn_green_on': 'ui_button_claim', 'btn_green_off': 'ui_button_off',
    'PVP_btn_fight': 'ui_button_main', 'PVP_btn_fight_d': 'ui_button_off',
    **{name + state: 'ui_switch_' + (state or 'on') for name in ('btn_sound', 'btn_music') for state in ('', 'off')},
    'Btn_ControlScheme_L': 'ui_sides_left', 'Btn_ControlScheme_R': 'ui_sides_right',
    **{'btn_lv_' + name: 'map_tab' for name in ('nomal', 'hard', 'hell')},
    **{'btn_lv_%s_a' % name: 'ui_button_blue_low' for name in ('nomal', 'hard', 'hell')},
    # toasts: good news, then a refusal
    'titler_BG_glow4': 'ui_toast_good', 'titler_BG_glow5': 'ui_toast_no',
    # the map and its chests
    'level_blue': 'pad_done', 'level_yellow': 'pad_done_hard', 'level_red': 'pad_done_hell',
    'Btn_powerup_Used': 'ui_cell_chosen', 'Btn_powerup_Use_0': 'ui_cell_locked',
    'home_locked_slot': 'slot_locked', 'home_Dron_empty_slot': 'slot_no_wingman', 'home_Wing_empty_slot': 'slot_no_wing',
    'hangar_bullet_0': 'slot_glow',
    **{'Box_%s_%d%s' % (name, k, end): 'chest_%s_%s' % (name.lower(), state)
       for name in ('Normal', 'Hard', 'Hell') for k in (1, 2, 3) for end, state in CHESTS},
    **{'Box_Extra' + end: 'chest_extra_' + state for end, state in CHESTS},
    **{'icon_box%d%s' % (k, end): 'chest_%s_%s' % (kind, state) for k, kind in
       ((1, 'normal'), (2, 'extra'), (3, 'hard'), (5, 'hell'))
       for end, state in (('', 'ready'), ('_x', 'shut'), ('_d', 'empty'))},
    # the shop: tiles of doubled and of ordinary packs, VIP badges from 0 for level 1, marks of VIP benefits
    'IAP_itemBG3': 'ui_cell_sale_gold', 'IAP_itemBG4': 'ui_cell_sale_gem',
    'IAP_itemBG2': 'ui_cell_owned', 'IAP_itemBG4_2': 'ui_cell_owned',
    **{'Icon__VIP_%d' % k: 'vip_%d' % (k + 1) for k in range(15)}, 'btn_VIP': 'vip_none',
    'VIP__check': 'button_tick', 'VIP_dotlist': 'dot_offline',
    # the hangar
    'hangar_item_BG': 'ui_cell_owned', 'hangar_item_BG3': 'ui_cell_chosen', 'hangar_item_BG_off': 'ui_cell_locked',
    **{'hangar_rank_' + rank: 'rank_' + rank for rank in RANKS}, **{'Glow_' + rank: 'glow_' + rank for rank in RANKS},
    'btn_upgrade_item_t': 'ui_button_main', 'btn_upgrade_item': 'ui_button_off', 'card_0': 'hangar_card',
    'bar_upgrade_dot1': 'hangar_level_on', 'bar_upgrade_dot0': 'hangar_level_off',
    **{'hangar_drone_%d' % kind: 'wingman_%s_A' % craft.__name__ for kind, craft in WINGMEN.items()},
    **{'hangar_wing_%d' % kind: 'wing_%s_A' % craft.__name__ for kind, craft in WINGS.items()},
    'Item_laber_L': 'hangar_side_left', 'Item_laber_R': 'hangar_side_right',
    'Popup_titler_blue': 'ui_title_blue', 'Popup_titler_red': 'ui_title_red',
    **{'aircraft%d_e%d_idle_0' % (kind, rank.level + 1): 'ship_%s_%s' % (ship.__name__, rank.name)
       for kind, ship in SHIPS.items() for rank in RANKS.values()},
    **{'%s%d_e%d_idle_0' % (family, kind, rank.level + 1): '%s_%s_%s' % (family, craft.__name__, rank.name)
       for family, crafts in (('wingman', WINGMEN), ('wing', WINGS)) for kind, craft in crafts.items()
       for rank in RANKS.values()},
    # enemies by their kind, flags by their code
    **{kind: 'foe_' + name for kind, name in FOES.items()},
    **{code: 'flag_' + code for code in (*FLAGS, *UPRIGHT_FLAGS)}, 'unknown_flag': 'flag_none',
    # players in lists: frames of their pictures by VIP tier, the first three places, rows, medals, season chests
    **{'PVP_avtframe%d' % (k + 1): 'frame_' + name for k, name in enumerate(('bronze', 'blue', 'gold'))},
    **{'PVP_top%d_frame' % place: 'place_%d' % place for place in (1, 2, 3)},
    'player_BG_onleaderboad': 'ui_row', 'player_BG_onleaderboad_you': 'ui_row_own',
    **{'avt_Avt_%02d' % number: 'emblem_' + mark for number, mark in enumerate(EMBLEMS, 2)},
    'wolrdchat_checkbox_0': 'box_empty', 'wolrdchat_checkbox_1': 'box_ticked',
    'wolrdchat_conten_BG_0': 'ui_row', 'wolrdchat_conten_BG_1': 'ui_row_own',
    **{'Glory_chest_%s%s' % (kind, end): 'chest_%s_%s' % (name, state) for kind, name in
       (('gold', 'hard'), ('diamon', 'normal'), ('meteor', 'extra')) for end, state in (('', 'ready'), ('_d', 'shut'))},
    'status_online': 'dot_online', 'status_offline': 'dot_offline',
    **{'PVP_rank_%d' % k: 'medal_' + name for k, name in enumerate(('none', *LEAGUES))},
    'PVP_rank_medal_1': 'pip_on', 'PVP_rank_medal_0': 'pip_off',
    **{'2vs2Chest_%d' % k: 'chest_season_%d_shut' % k for k in range(1, 6)},
    # matches: stakes, titles of results, and the two halves of the bar, even or trailing and leading
    'IAP_btn_dollar': 'ui_cell_chosen', 'IAP_btn_dollar_d': 'ui_cell_owned',
    'ingame_title_1': 'ui_title_blue', 'ingame_title_3': 'ui_title_red',
    **{'healbar_%splayer_%d' % (side, k + 1): 'ui_duel_' + side + '_lead' * k for side in ('blue', 'red') for k in (0, 1)},
    # the tournament: steps of its track and its line, ahead and reached, and the marks of losses
    'Winstreak_point_o': 'track_step', 'Winstreak_point_on': 'track_step_won',
    'tournament_count_BG': 'track_line', 'Glory_slide_filled': 'track_line_won',
    'radio_btn_black': 'loss_none', 'radio_btn_red': 'loss_mark',
    'avt_player_in': 'portrait_sky', 'avt_player_wait': 'portrait_none',
    **{'2v2rank_%d' % place: 'place_%d' % place for place in range(1, 5)},
    'status_laber_ready': 'ui_toast_good', 'status_laber_quit': 'ui_toast_no',
    'PVP_local_titler_a': 'ui_button_blue_low', 'PVP_local_titler_d': 'ui_tab',
    # the clan war: its leagues, also by their codes, runes and days
    **{'ClanWar_Rank_%s_0' % name: 'league_' + league for name, league in
       zip(('Bronze', 'Sliver', 'Gold', 'Legend'), LEAGUE_RAMPS)},
    **{league.upper(): 'league_' + league for league in LEAGUE_RAMPS},
    **{'ClanWar_%s_Rune_%s' % (use, colour.title()): 'rune_' + colour
       for use in ('Item', 'Prepaire') for colour in RUNES}, 'ClanWar_Item_Empty': 'rune_none',
    'ClanWar_yesterday': 'war_day_past', 'ClanWar_today': 'war_day_now', 'ClanWar_nextsday': 'war_day_next',
    # the chat: tabs, bubbles and faces
    '2vs2_list_tab_1': 'ui_button_blue_low', '2vs2_list_tab_2': 'ui_button_blue_low', '2vs2_list_tab_0': 'ui_tab',
    'Clanchat_Text_BG1': 'ui_bubble', 'Clanchat_Text_BG2': 'ui_bubble_own',
    **{'Emo1_%d' % (k + 1): 'mood_' + mood for k, mood in enumerate(MOODS)},
    **{'worldchat_popdot_anim-animation_%d' % k: 'chat_dots_%d' % k for k in range(DOTS)},
}
