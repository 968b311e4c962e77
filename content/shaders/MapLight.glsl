// A planet's light over the whole picture of its map; the picture comes into view as _Amount rises.
uniform sampler2D _LookupTex;  // what becomes of dark and of bright, from left to right
uniform sampler2D _SunTex;
uniform sampler2D _MaskFog;
uniform sampler2D _FogTexture;
uniform float _Amount;
uniform float _DepthFogMultiplier;
uniform vec4 _fogColor;
uniform vec4 _Parameter;  // the sun's strength, nothing, and where the bloom begins and how strong it is

void main() {
  vec3 seen = texture(_MainTex, uv).rgb;
  float brightness = dot(seen, vec3(0.3, 0.59, 0.11));
  vec3 lit = seen + (texture(_LookupTex, vec2(brightness, 0.5)).rgb - brightness) * _Amount * 0.4;
  lit += seen * max(brightness - _Parameter.z, 0.0) * _Parameter.w;
  lit += texture(_SunTex, uv).rgb * _Parameter.x;
  float fog = texture(_MaskFog, uv).a * texture(_FogTexture, uv).a * _DepthFogMultiplier * _fogColor.a;
  shown = vec4(mix(lit, _fogColor.rgb, fog), 1.0) * min(_Amount * 1.6, 1.0);
}
