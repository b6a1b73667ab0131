using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>
/// A blurred picture of all objects that cast shadows, seen from the light. It contains no depths, so surfaces that
/// receive shadows must be below all objects that cast them.
/// </summary>
sealed class ShadowMap : IDisposable
{
    const int Size = 256;

    readonly RenderTexture silhouettes = new("Shadow Shapes", Size, Size) { HasMipmaps = false };
    readonly RenderTexture blurred = new("Shadows", Size, Size) { HasMipmaps = false };
    readonly Material blurMaterial = new("Soften", Shader.Blur);

    public ShadowMap() => blurMaterial.MainTexture = silhouettes;

    public Texture Texture => blurred;

    public void Draw(Painter painter, VisibleSet visible, Lighting lighting)
    {
        silhouettes.Activate();
        painter.BeginView(ViewProjection(lighting), isUpsideDown: false);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        foreach (var (_, renderer) in visible.Opaque)
            if (renderer.Material!.Shadow == ShadowMode.Cast)
                painter.DrawWithShader(renderer, Shader.Silhouette, "", "SKINNED", coarse: true);
        blurred.Activate();
        painter.FillView(blurMaterial);
    }

    public void Dispose()
    {
        silhouettes.Dispose();
        blurred.Dispose();
    }

    /// <summary>The matrix that converts world coordinates to positions in the shadow map.</summary>
    public static Matrix4x4 ViewProjection(Lighting lighting)
    {
        var light = lighting.TowardsLight;
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(light.Z) < 0.9f ? Vector3.UnitZ : Vector3.UnitX, light));
        var (x, y) = (side / lighting.ShadowRadius, Vector3.Cross(light, side) / lighting.ShadowRadius);
        var center = lighting.ShadowCenter;
        return new Matrix4x4(
            x.X, y.X, 0, 0,
            x.Y, y.Y, 0, 0,
            x.Z, y.Z, 0, 0,
            -Vector3.Dot(x, center), -Vector3.Dot(y, center), 0, 1);
    }
}
