"""A single atlas for everything that occupies a cell."""

from . import blockers, gems, power_tiles


def draw():
    return power_tiles.draw() | gems.draw() | blockers.draw()
