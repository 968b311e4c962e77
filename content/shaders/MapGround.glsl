// The ground of a map. It ends at _Distance, with a bright edge while the scan effect is running, and fades
// into the haze before that. MapProp does the same for textured objects.
uniform float _Distance;
uniform float _FadeDistance;
uniform vec4 _Haze;

void main() {
  float depth = 1.0 / gl_FragCoord.w;
  float there = clamp((_Distance - depth) / _FadeDistance, 0.0, 1.0);
  float scan = clamp((51.0 - _Distance) / 8.0, 0.0, 1.0);
  float lines = step(0.5, fract(gl_FragCoord.y * 0.25));
  vec3 lit = mix(color.rgb, _Haze.rgb, clamp((depth - 24.0) / 26.0, 0.0, 1.0) * _Haze.a);
  lit = mix(lit, vec3(0.44, 0.91, 1.0) * (0.55 + 0.45 * lines), (1.0 - there) * scan);
  shown = vec4(lit, 1.0) * min(there * (1.0 + 12.0 * scan), 1.0);
}
