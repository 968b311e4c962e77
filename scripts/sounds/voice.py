"""The voices of the robots. The guide sings a short melody for each line; the others only beep."""

from sounds.kit import *

LINES = {
    "vo_well_done": 24 * ". " + "D5 F#5 A5 . A5 B5>D6--",  # starts after the fanfare
    "vo_out_of_moves": "A5- F#5- . E5 E5 D5>B4--",
    "vo_next_time": "F#5 E5 D5- . B4 D5>E5--",
    "vo_more_moves": "A4 D5 F#5 . E5>A5- A5",
    "vo_new_life": "D5 D5 A5- . F#5 A5>B5-",
    "vo_no_lives": "B5>F#5-- . E5 D5 B4>A4---",
    "vo_first_purchase": "E5>A5 . A5 B5 A5 F#5 . D6--",
    "vo_gold_stars": "A4>A5- . D6 B5 D6 . A5 B5 D6>E6--",
    "vo_drennos": "A4- D5 E5 F#5-- . E5 D5 E5>A5--",
    "vo_vellumor": "F#5- B5-- . A5 F#5 E5 D5>F#5--",
    "vo_hello": "A5>D6 F#5- . D5 E5 F#5 A5-",
    "vo_explain_1": "D5 E5 F#5 D5 . A5 F#5 E5-",
    "vo_explain_2": "F#5 F#5 A5 E5 . D5 E5 D5>A4-",
    "vo_explain_3": "B4 D5 E5- . E5 F#5 A5 F#5 D5-",
    "vo_explain_4": "A5 F#5 A5 B5 . F#5 E5 F#5-",
    "vo_question": "E5 D5 E5 . F#5>B5--",
    "vo_look": "D5>D6 . B5 A5 B5-",
    "vo_cheer": "A5 A5 D6- . A5 A5 E6--",
}

SOUNDS = {name: (-21, 0.3, lambda line=line: sing(line)) for name, line in LINES.items()} | {
    "beep_1": (-24, 0.3, lambda: sing("A5 D6 B5>E6", 0.075)),
    "beep_2": (-24, 0.3, lambda: sing("D4>A4 . F#4 A4", 0.085)),
    "beep_3": (-24, 0.3, lambda: sing("E6 B5 D6 A5", 0.06)),
    "beep_back": (-24, 0.3, lambda: sing("B5 F#5>D5-", 0.085)),
}
