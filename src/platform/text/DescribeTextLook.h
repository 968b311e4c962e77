/*
 * Registers the text settings that a class inherits from TextLook as fields of that class, so that
 * each owner needs only one call.
 */
#pragma once

// The definition of DescribeTextLook, for the source files of the classes that use it.

#include "platform/describe/Describe.h"
#include "platform/text/Font.h"
#include "platform/text/TextLook.h"

namespace qv {

template <class Owner>
void DescribeTextLook(ClassDescription& is) {
  auto field = [&is]<class Type>(const char* name, Type TextLook::*member) {
    // A pointer to a member of a base class converts implicitly to one of the derived class. This
    // compiles only if Owner inherits from TextLook, unambiguously and not virtually.
    Type Owner::*ofOwner = member;
    is.Field(name, ofOwner);
  };
  field("text", &TextLook::text);
  field("font", &TextLook::font);
  field("size", &TextLook::size);
  field("align", &TextLook::align);
  field("lineHeight", &TextLook::lineHeight);
  field("letterSpacing", &TextLook::letterSpacing);
  field("wraps", &TextLook::wraps);
  field("shrinks", &TextLook::shrinks);
  field("smallestSize", &TextLook::smallestSize);
  field("rich", &TextLook::rich);
  field("lowerColor", &TextLook::lowerColor);
  field("outline", &TextLook::outline);
  field("outlineColor", &TextLook::outlineColor);
  field("shadow", &TextLook::shadow);
  field("shadowColor", &TextLook::shadowColor);
}

}  // namespace qv
