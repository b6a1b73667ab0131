namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// The dark of the stage, with a hole for each lamp that is on, and a beam that falls into it from the upper left.
/// Where two lamps meet, their light is one, and without any it is day.
/// </summary>
sealed class HighlightShade : Graphic
{
    static readonly string[] Uniforms = ["_Lamp0", "_Lamp1", "_Lamp2", "_Lamp3"];

    /// <summary>A lamp that is off, far from everything.</summary>
    static readonly Vector4 Off = new(1e6f, 1e6f, 0, 0);

    /// <summary>The texture coordinate is the place on the canvas; a lamp is its middle and half its size.</summary>
    static readonly Shader Dark = new("HighlightShade", $$"""
        uniform vec4 _Lamp0;
        uniform vec4 _Lamp1;
        uniform vec4 _Lamp2;
        uniform vec4 _Lamp3;

        float beyond(vec4 lamp) {
            float corner = min({{HighlightOverlay.Rounding}}.0, min(lamp.z, lamp.w));
            vec2 fromCorner = abs(uv - lamp.xy) - lamp.zw + corner;
            return length(max(fromCorner, 0.0)) + min(max(fromCorner.x, fromCorner.y), 0.0) - corner;
        }

        float beam(vec4 lamp) {
            vec2 from = uv - lamp.xy;
            float along = dot(from, vec2(-0.39, 0.92));
            float width = lamp.z * (1.0 - 0.0005 * along);
            return clamp((width - abs(dot(from, vec2(0.92, 0.39)))) / 24.0, 0.0, 1.0) * clamp(along / 900.0, 0.0, 1.0);
        }

        vec4 over(vec4 below, vec3 color, float opacity) {
            return below * (1.0 - opacity) + vec4(color, 1.0) * opacity;
        }

        vec4 shade() {
            float edge = min(min(beyond(_Lamp0), beyond(_Lamp1)), min(beyond(_Lamp2), beyond(_Lamp3)));
            float light = max(max(beam(_Lamp0), beam(_Lamp1)), max(beam(_Lamp2), beam(_Lamp3)));
            vec4 dark = over(tint, vec3(0.8, 0.76, 1.0), 0.4 * light * tint.a) * clamp(edge, 0.0, 1.0);
            // The rim stays where the dark gives way to the pointer.
            float rim = min(1.0, tint.a * 4.0);
            vec4 glowing = over(dark, vec3(1.0, 0.82, 0.29), 0.7 * rim * exp(-edge * edge / 400.0));
            return over(glowing, vec3(1.0, 0.95, 0.66), rim * clamp(4.5 - abs(edge), 0.0, 1.0));
        }
        """);

    readonly Material material = new("HighlightShade", Dark) { Blend = Blend.Transparent, TwoSided = true };

    float darkness = 1;

    public HighlightShade() => Color = Color.Parse("#2E1A5C").WithAlpha(0.64f);

    public SceneObject Highlights { get; set; } = null!;

    protected override void Draw(QuadBatcher quads)
    {
        var (count, brightest, isVisited) = (0, 0f, false);
        var pointer = RectTransform.FromScreen(World.Input.PointerPosition);
        foreach (var lamp in Highlights.Children)
        {
            if (!lamp.IsActive || count == Uniforms.Length || lamp.LocalScale.X < 0.01f)
                continue;
            var area = AreaOf(lamp);
            isVisited |= pointer is { } at && IsNear(area, at);
            material.Set(Uniforms[count++], area);
            brightest = MathF.Max(brightest, lamp.LocalScale.X);
        }
        while (count < Uniforms.Length)
            material.Set(Uniforms[count++], Off);
        darkness += ((isVisited ? 0.15f : 1) - darkness) * MathF.Min(1, Time.Delta * 8);
        var whole = RectTransform.Rect;
        quads.Add(material, whole, new(whole.Min.X, whole.Max.Y), new(whole.Max.X, whole.Min.Y),
            Color.WithAlpha(Color.A * darkness * MathF.Min(brightest, 1)));
    }

    /// <summary>
    /// Whoever has come into the light sees what is there as a whole: a card grows upwards, out of its lamp.
    /// </summary>
    static bool IsNear(Vector4 lamp, Vector2 pointer) =>
        MathF.Abs(pointer.X - lamp.X) < lamp.Z && pointer.Y > lamp.Y - lamp.W && pointer.Y < lamp.Y + 3 * lamp.W;

    Vector4 AreaOf(SceneObject lamp)
    {
        var rect = RectTransform.Of(lamp).Rect;
        var (min, max) =
            (Object.ToLocal(lamp.ToWorld(new(rect.Min, 0))), Object.ToLocal(lamp.ToWorld(new(rect.Max, 0))));
        return new((min.X + max.X) / 2, (min.Y + max.Y) / 2, (max.X - min.X) / 2, (max.Y - min.Y) / 2);
    }
}
