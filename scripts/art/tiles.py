"""All that stands in a cell shares one atlas."""

from . import blockers, gems, power_tiles


def draw():
    return power_tiles.draw() | gems.draw() | blockers.draw()
