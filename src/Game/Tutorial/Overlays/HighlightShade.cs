/*
 * Draws one quad over its whole rectangle, and the shader cuts the highlighted areas out of it. On
 * each draw, the active children of HighlightContainer are converted to local areas and passed to
 * the shader as uniforms. The opacity follows the scale of the highlights and eases down while the
 * pointer is near one.
 */
namespace Korvu.Game.Tutorial.Overlays;

/// <summary>Darkens the screen except for the highlighted areas, on which beams of light fall.</summary>
sealed class HighlightShade : Graphic
{
    /// <summary>
    /// The length of this array is the limit on highlights; a fifth needs another uniform and more
    /// terms in the shader.
    /// </summary>
    static readonly string[] AreaUniforms = ["_Area0", "_Area1", "_Area2", "_Area3"];

    /// <summary>
    /// Fills unused slots: it is so far away and so small that it adds no hole, rim or beam.
    /// </summary>
    static readonly Vector4 AreaOutsideScreen = new(1e6f, 1e6f, 0, 0);

    /// <summary>
    /// Each area has its centre in <c>xy</c> and half its size in <c>zw</c>. All positions, including <c>uv</c>, are
    /// in canvas units.
    /// </summary>
    static readonly Shader DarkeningShader = new("HighlightShade", $$"""
        uniform vec4 _Area0;
        uniform vec4 _Area1;
        uniform vec4 _Area2;
        uniform vec4 _Area3;

        float distanceTo(vec4 highlight) {
            float cornerRadius = min({{HighlightOverlay.MaxCornerRadius}}.0, min(highlight.z, highlight.w));
            vec2 fromCorner = abs(uv - highlight.xy) - highlight.zw + cornerRadius;
            return length(max(fromCorner, 0.0)) + min(max(fromCorner.x, fromCorner.y), 0.0) - cornerRadius;
        }

        float beam(vec4 highlight) {
            vec2 from = uv - highlight.xy;
            float along = dot(from, vec2(-0.39, 0.92));
            float halfWidth = highlight.z * (1.0 - 0.0005 * along);
            return clamp((halfWidth - abs(dot(from, vec2(0.92, 0.39)))) / 24.0, 0.0, 1.0)
                * clamp(along / 900.0, 0.0, 1.0);
        }

        vec4 blend(vec4 below, vec3 color, float opacity) {
            return below * (1.0 - opacity) + vec4(color, 1.0) * opacity;
        }

        vec4 shade() {
            float edgeDistance =
                min(min(distanceTo(_Area0), distanceTo(_Area1)), min(distanceTo(_Area2), distanceTo(_Area3)));
            float light = max(max(beam(_Area0), beam(_Area1)), max(beam(_Area2), beam(_Area3)));
            vec4 dark = blend(tint, vec3(0.8, 0.76, 1.0), 0.4 * light * tint.a) * clamp(edgeDistance, 0.0, 1.0);
            float rimOpacity = min(1.0, tint.a * 4.0);
            vec4 glowing =
                blend(dark, vec3(1.0, 0.82, 0.29), 0.7 * rimOpacity * exp(-edgeDistance * edgeDistance / 400.0));
            return blend(glowing, vec3(1.0, 0.95, 0.66), rimOpacity * clamp(4.5 - abs(edgeDistance), 0.0, 1.0));
        }
        """);

    readonly Material material = new("HighlightShade", DarkeningShader)
    {
        Blend = SurfaceBlend.Transparent, IsTwoSided = true,
    };

    /// <summary>
    /// Eases towards 1, or towards 0.15 while the pointer is near a highlight, and is kept between
    /// draws.
    /// </summary>
    float darkness = 1;

    public HighlightShade() => Color = Color.Parse("#2E1A5C").WithAlpha(0.64f);

    /// <summary>
    /// Must be set before the first draw, which reads its children without a null check.
    /// </summary>
    public SceneObject HighlightContainer { get; set; } = null!;

    protected override void Draw(QuadBatcher quads)
    {
        var (areaCount, largestScale, isPointerNearHighlight) = (0, 0f, false);
        var pointerPosition = RectTransform.ScreenToLocal(World.Input.PointerPosition);
        foreach (var highlight in HighlightContainer.Children)
        {
            // Highlights that are inactive or shrunk to almost nothing take up no slot. Once four
            // are in use, later children are ignored.
            if (!highlight.IsActive || areaCount == AreaUniforms.Length || highlight.LocalScale.X < 0.01f)
                continue;
            var area = GetArea(highlight);
            isPointerNearHighlight |= pointerPosition is { } position && IsPointerNearHighlight(area, position);
            material.Set(AreaUniforms[areaCount++], new Vector4(area.Center, area.Width / 2, area.Height / 2));
            largestScale = MathF.Max(largestScale, highlight.LocalScale.X);
        }
        // The material keeps its values between draws, so slots that are no longer used must be
        // overwritten.
        while (areaCount < AreaUniforms.Length)
            material.Set(AreaUniforms[areaCount++], AreaOutsideScreen);
        // Covers a share of the remaining difference that grows with the frame time. At 60 frames
        // per second the share is about 0.13, so 1 first drops to about 0.89. The limit of 1
        // prevents overshooting in a long frame.
        darkness += ((isPointerNearHighlight ? 0.15f : 1) - darkness) * MathF.Min(1, Time.Delta * 8);
        // The shade appears while the highlights grow, and disappears while they shrink.
        var opacity = Color.A * darkness * MathF.Min(largestScale, 1);
        var bounds = RectTransform.Rect;
        // The texture coordinates equal the local positions, so the shader can compare them
        // directly with the areas.
        quads.Add(material, bounds,
            uvUpperLeft: new(bounds.Min.X, bounds.Max.Y), uvLowerRight: new(bounds.Max.X, bounds.Min.Y),
            Color.WithAlpha(opacity));
    }

    // A highlighted card grows upwards under the pointer, so the pointer may also be above the area.
    static bool IsPointerNearHighlight(Rect area, Vector2 pointer) =>
        new Rect(area.Min, area.Max + new Vector2(0, area.Height)).Contains(pointer);

    /// <summary>
    /// Converts the corners through world space, so the result includes the highlight's current
    /// scale and the hole grows and shrinks with the animation.
    /// </summary>
    Rect GetArea(SceneObject highlight)
    {
        var rect = RectTransform.Of(highlight).Rect;
        var (min, max) =
            (Object.ToLocal(highlight.ToWorld(new(rect.Min, 0))), Object.ToLocal(highlight.ToWorld(new(rect.Max, 0))));
        return new(min.AsVector2(), max.AsVector2());
    }
}
