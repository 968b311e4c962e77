// Applies a planet's lighting to the whole image of its map. The image fades in as _Amount increases.
uniform sampler2D _LookupTex;  // brightness lookup table, from dark (left) to bright (right)
uniform sampler2D _SunTex;
uniform sampler2D _MaskFog;
uniform sampler2D _FogTexture;
uniform float _Amount;
uniform float _DepthFogMultiplier;
uniform float _High;  // height of the visible area relative to the default
uniform vec4 _fogColor;
// The sun's strength (x), and the threshold (z) and strength (w) of the bloom. y is unused.
uniform vec4 _Parameter;

// Reads a texel without filtering, because this runs for every pixel and possibly on the CPU.
vec4 At(sampler2D picture, vec2 place) {
  return texelFetch(picture, ivec2(min(place, 0.9999) * vec2(textureSize(picture, 0))), 0);
}

void main() {
  vec3 seen = At(_MainTex, uv).rgb;
  float brightness = dot(seen, vec3(0.3, 0.59, 0.11));
  vec3 lit = seen + (At(_LookupTex, vec2(brightness, 0.0)).rgb - brightness) * _Amount * 0.4;
  lit += seen * max(brightness - _Parameter.z, 0.0) * _Parameter.w;
  // The sun and the fog are limited to the upper half.
  if (uv.y > 0.5) {
    vec2 place = vec2(uv.x, 0.5 + (uv.y - 0.5) * _High);
    float fog = At(_MaskFog, place).a * At(_FogTexture, place).a * _DepthFogMultiplier * _fogColor.a;
    lit = mix(lit + At(_SunTex, place).rgb * _Parameter.x, _fogColor.rgb, fog);
  }
  shown = vec4(lit, 1.0) * min(_Amount * 1.6, 1.0);
}
