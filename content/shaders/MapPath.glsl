// The path between the nodes: a dark band with a line of light along its centre, and a row of lamps if _Dots
// is 1.
uniform float _Distance;
uniform float _Dots;
uniform vec4 _Light;

void main() {
  float across = abs(uv.x - 0.5) * 2.0;
  float toDot = length(vec2(across, (fract(uv.y * 0.95) - 0.5) * 1.6));
  float light = (1.0 - smoothstep(0.06, 0.2, across)) * _Light.a;
  light = max(light, _Dots * (1.0 - smoothstep(0.34, 0.48, toDot)));
  vec4 bed = vec4(0.03, 0.06, 0.17, 1.0) * 0.62 * (1.0 - smoothstep(0.82, 1.0, across));
  float there = clamp((_Distance - 1.0 / gl_FragCoord.w) / 6.0, 0.0, 1.0);
  shown = mix(bed, vec4(_Light.rgb, 1.0), light) * color.a * there;
}
