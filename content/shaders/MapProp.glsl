// An object on a map. At _Distance it emerges from the haze as a hologram, and it is solid once it is
// _FadeDistance closer.
uniform float _Distance;
uniform float _FadeDistance;
uniform vec4 _Haze;

void main() {
  vec4 texel = texture(_MainTex, uv) * color;
  float depth = 1.0 / gl_FragCoord.w;
  float there = clamp((_Distance - depth) / _FadeDistance, 0.0, 1.0);
  float scan = clamp((51.0 - _Distance) / 8.0, 0.3, 1.0);
  float lines = step(0.5, fract(gl_FragCoord.y * 0.25));
  vec3 lit = mix(texel.rgb, _Haze.rgb * texel.a, clamp((depth - 24.0) / 26.0, 0.0, 1.0) * _Haze.a);
  lit = mix(lit, vec3(0.44, 0.91, 1.0) * (0.4 + 0.6 * lines) * texel.a, (1.0 - there) * scan);
  shown = vec4(lit, texel.a) * min(there * 1.8, 1.0);
}
