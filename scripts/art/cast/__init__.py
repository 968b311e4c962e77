"""The cast of the paper theatre. kit.py says how a puppet is drawn; the other files hold one family each."""

from . import creatures, people, robots, ships

CAST = [draw() for family in (robots, people, creatures, ships) for draw in family.CAST]
