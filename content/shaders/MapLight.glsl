// A planet's light over the whole picture of its map; the picture comes into view as _Amount rises.
uniform sampler2D _LookupTex;  // what becomes of dark and of bright, from left to right
uniform sampler2D _SunTex;
uniform sampler2D _MaskFog;
uniform sampler2D _FogTexture;
uniform float _Amount;
uniform float _DepthFogMultiplier;
uniform float _High;  // how much more than usual is seen from top to bottom
uniform vec4 _fogColor;
uniform vec4 _Parameter;  // the sun's strength, nothing, and where the bloom begins and how strong it is

// Whole texels, without filtering: this runs for every pixel, perhaps on the processor.
vec4 At(sampler2D picture, vec2 place) {
  return texelFetch(picture, ivec2(min(place, 0.9999) * vec2(textureSize(picture, 0))), 0);
}

void main() {
  vec3 seen = At(_MainTex, uv).rgb;
  float brightness = dot(seen, vec3(0.3, 0.59, 0.11));
  vec3 lit = seen + (At(_LookupTex, vec2(brightness, 0.0)).rgb - brightness) * _Amount * 0.4;
  lit += seen * max(brightness - _Parameter.z, 0.0) * _Parameter.w;
  // Sun and fog stay in the upper half.
  if (uv.y > 0.5) {
    vec2 place = vec2(uv.x, 0.5 + (uv.y - 0.5) * _High);
    float fog = At(_MaskFog, place).a * At(_FogTexture, place).a * _DepthFogMultiplier * _fogColor.a;
    lit = mix(lit + At(_SunTex, place).rgb * _Parameter.x, _fogColor.rgb, fog);
  }
  shown = vec4(lit, 1.0) * min(_Amount * 1.6, 1.0);
}
