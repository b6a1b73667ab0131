/*
 * Draws the shadow casters as flat white shapes from the light's direction and blurs them into a
 * second texture, which Texture hands out. Draw does both passes and leaves the blurred texture as
 * the target, so the caller must choose its own target afterwards. GetViewProjection defines the
 * mapping from the world to the shadow picture.
 */
using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>
/// A blurred picture of all objects that cast shadows, seen from the light. An object also darkens surfaces above it,
/// because the picture contains no depths.
/// </summary>
sealed class ShadowMap : IDisposable
{
    const int SizeInPixels = 256;

    readonly RenderTexture silhouettes = new("Shadow Shapes", SizeInPixels, SizeInPixels) { HasMipmaps = false };
    readonly RenderTexture blurredSilhouettes = new("Shadows", SizeInPixels, SizeInPixels) { HasMipmaps = false };
    readonly Material blurMaterial = new("Soften", Shader.Blur);

    public ShadowMap() => blurMaterial.MainTexture = silhouettes;

    public Texture Texture => blurredSilhouettes;

    public void Draw(Painter painter, VisibleSet visibleObjects, Lighting lighting)
    {
        silhouettes.UseAsTarget();
        painter.BeginView(GetViewProjection(lighting), isViewFlipped: false);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        // Every shape has the same colour, so neither the order, the overlaps nor the side of a
        // triangle matters. Without blending, overlapping objects do not add up.
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        foreach (var (_, renderer) in visibleObjects.Opaque)
            if (renderer.Material!.Shadow == ShadowMode.Cast)
                painter.DrawWithOtherShader(renderer, Shader.Silhouette, keywords: "", skinnedKeywords: "SKINNED",
                    isForShadowMap: true);
        blurredSilhouettes.UseAsTarget();
        painter.FillView(blurMaterial);
    }

    public void Dispose()
    {
        silhouettes.Dispose();
        blurredSilhouettes.Dispose();
    }

    public static Matrix4x4 GetViewProjection(Lighting lighting)
    {
        var towardsLight = lighting.TowardsLight;
        // The cross product with a nearly parallel axis would be close to zero and could not be
        // normalized, so a light close to the Z axis uses X instead.
        var nonParallelAxis = MathF.Abs(towardsLight.Z) < 0.9f ? Vector3.UnitZ : Vector3.UnitX;
        var side = Vector3.Normalize(Vector3.Cross(nonParallelAxis, towardsLight));
        // Dividing by the radius maps the shadow area to -1 to 1: with radius 10, a point 5 units
        // to the side lands at 0.5. The direction to the light must have length 1, or the y axis
        // is scaled wrongly.
        var (xAxis, yAxis) =
            (side / lighting.ShadowAreaRadius, Vector3.Cross(towardsLight, side) / lighting.ShadowAreaRadius);
        var center = lighting.ShadowAreaCenter;
        // The third column is zero, so each point gets depth 0 and no object is cut off for being
        // too near or too far from the light.
        return new Matrix4x4(
            xAxis.X, yAxis.X, 0, 0,
            xAxis.Y, yAxis.Y, 0, 0,
            xAxis.Z, yAxis.Z, 0, 0,
            -Vector3.Dot(xAxis, center), -Vector3.Dot(yAxis, center), 0, 1);
    }
}
