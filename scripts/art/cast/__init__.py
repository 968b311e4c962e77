"""The game's characters, drawn as paper puppets. kit.py explains how a puppet is drawn. Each of the other files
contains one group."""

from . import creatures, guide, people, robots, ships

CAST = [draw() for family in (guide, robots, people, creatures, ships) for draw in family.CAST]
