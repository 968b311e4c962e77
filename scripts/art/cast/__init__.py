"""The cast of the paper theatre. kit.py says how a puppet is drawn; the other files hold one family each."""

from . import creatures, guide, people, robots, ships

CAST = [draw() for family in (guide, robots, people, creatures, ships) for draw in family.CAST]
