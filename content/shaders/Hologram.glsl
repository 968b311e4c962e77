// Draws a sprite as a hologram with moving scan lines.
uniform float _Offset_Y;  // -10 is invisible and -5 fully visible; in between, the lines get thinner
uniform float _Cutoff;  // also makes the lines thinner, from 0 to 1
uniform float _MMultiplier;  // brightness
uniform float _Amplitude;  // horizontal distortion of the lines
uniform float _Multiplicador;  // lines per 1000 pixels
uniform float _Velocity;
uniform float _Time;
uniform float _FallOff;  // sharpness of the lines
uniform float _Fresnel;  // 0 keeps the original colours, 10 uses only the projector's
uniform float _Distance;
uniform float _FadeDistance;

void main() {
  float row = gl_FragCoord.y * _Multiplicador * 0.001 - _Time * _Velocity;
  float wave = abs(fract(row) - 0.5) * 2.0;
  vec4 texel = texture(_MainTex, uv + vec2(sin(floor(row) * 12.9) * _Amplitude * 0.04, 0.0)) * color;
  float whole = clamp((_Offset_Y + 10.0) / 5.0, 0.0, 1.0) * clamp(1.0 - _Cutoff, 0.0, 1.0);
  float brightness = dot(texel.rgb, vec3(0.3, 0.59, 0.11));
  vec3 light = vec3(0.3, 0.85, 1.0) * (0.35 * texel.a + 0.85 * brightness);
  vec3 lit = mix(texel.rgb, light, max(_Fresnel * 0.1, 1.0 - whole));
  float there = clamp((_Distance - 1.0 / gl_FragCoord.w) / _FadeDistance, 0.0, 1.0);
  float lines = clamp((whole * 1.3 - wave) * 4.0, 0.0, 1.0) * (1.0 - 0.35 * pow(wave, _FallOff));
  shown = vec4(lit, texel.a * 0.9) * lines * there * _MMultiplier;
}
