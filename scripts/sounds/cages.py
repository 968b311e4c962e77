"""Sounds of floors, buried keys, cages, tunnels and growing boards."""

from sounds.kit import *

SOUNDS = {
    "floor_stone": (-24, 0.15, lambda: [(0, thud("D3", 0.14)), (0.01, grains(1500, 0.22, 12, 0.5))]),
    "floor_sand": (-26, 0.15, lambda: [(0, air(3200, 1100, 0.3, 1, 0.15)), (0, grains(3600, 0.28, 22, 0.3))]),
    "key_found": (-18, 0.6, lambda: notes("A5 D6 F#6 A6", 0.075, 0.8) + [(0, air(1500, 6000, 0.5, 0.3, 0.5))]),
    "cage_hit": (-21, 0.3, lambda: [(0, metal("A3", 0.4)), (0.05, metal("E4", 0.3, 0.5)), (0, thud("D3", 0.1, 0.6))]),
    "cage_break": (-18, 0.4, lambda: [(0, thud("D2", 0.3)), (0, metal("D3", 0.7)), (0.03, grains(2400, 0.45, 16, 0.4))] +
                   notes("A4 F#4 D5", 0.08, 0.5, 0.5, 0.07, metal)),
    "tunnel_enter": (-29, 0.3, lambda: [(0, glide("A3", "D3", 0.2)), (0, air(900, 350, 0.22, 0.6))]),
    "counter_reached": (-26, 0.2, lambda: [(0, glass("B5", 0.2)), (0, wood("B4", 0.1, 0.5))]),
    "board_expand": (-19, 0.6, lambda: [(0, air(300, 3500, 0.6, 0.7, 0.8)), (0, glide("D3", "D4", 0.55, 0.7, 0.3))] +
                     notes("D5 F#5 A5 D6", 0.04, 0.8, 0.7, 0.5)),
}
